import { useState } from 'react'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { getAIFilters } from '../../core/internet/aiService.ts'
import { useFromPreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { PageProps } from '../../settings/registry.ts'
import { showBanner } from '../../shell/banner.ts'
import { goBack, push, useIsFocused } from '../../shell/navigation.ts'
import { Icon } from '../../ui/Icon.tsx'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { Catalogue } from '../catalogue/Catalogue.tsx'
import { CatalogueTile } from '../catalogue/CatalogueTile.tsx'
import { toggleCategory } from '../catalogue/CategoryPanel.tsx'
import {
  type Choice,
  hasAll,
  isEmptied,
  isSelected,
  listShelves,
  readChoice,
  readChosenIds,
  toChange,
  toggleAll,
  toggleFilter,
} from './chooseFilters.ts'
import css from './PhotoAIProFilters.module.css'

/** The AI service's styles, to choose those that guests can have. */
export function PhotoAIProFilters({ pageTitle, pageSubtitle }: PageProps) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  const [categories, setCategories] = useState<readonly string[]>([])
  const [opened, setOpened] = useState<string>()

  const ids = useFromPreferences(readChosenIds)
  const [choice, setChoice] = useState<Choice>({ ids, selected: [], allSelected: false })
  // A service that falls silent takes nothing away.
  const ask = async (_focused: boolean) => listShelves(await getAIFilters()) ?? choice.shelves ?? []
  const shelves = useAnswer(ask, useIsFocused())
  if (choice.shelves !== shelves || choice.ids !== ids) {
    setChoice(readChoice({ shelves, ids, allSelected: choice.allSelected }))
  }
  const { selected } = choice

  function chooseCategory(key?: string) {
    setCategories(toggleCategory(categories, key, shelves?.length ?? 0))
    if (key) setChoice({ ...choice, allSelected: false })
  }

  const open = (page: 'SETTINGS_AI_PREVIEW_FILTER' | 'SETTINGS_AI_MANAGE_EXP', items?: unknown) =>
    push('SettingsPage', {
      activePage: page,
      pageTitle: t(page),
      pageSection: t('SETTINGS_AI_PRO'),
      enableBack: true,
      items,
    })

  function save() {
    dataUploader([toChange(selected)])
    showBanner('SETTINGS_AI_SAVED_FILTERS', 'success')
  }

  function leave() {
    if (isEmptied(choice)) dataUploader([toChange([])])
    goBack()
  }

  return (
    <Catalogue
      title={pageTitle}
      subtitle={pageSubtitle}
      shelves={shelves}
      chosen={categories}
      onChoose={chooseCategory}
      opened={opened}
      onOpen={setOpened}
      isSelected={(filter) => isSelected(choice, filter)}
      onToggle={(filter) => setChoice(toggleFilter(choice, filter))}
      allSelected={hasAll(choice, opened)}
      onToggleAll={() => setChoice(toggleAll(choice, categories, opened))}
      drawItem={({ preview, title }) => <CatalogueTile picture={preview} name={title} />}
      drawMore={(filter) => (
        <button
          type="button"
          className={css.preview}
          onClick={() => guard(() => open('SETTINGS_AI_PREVIEW_FILTER', filter))}
        >
          <Icon name="eye_show" size={16} />
          {t('SETTINGS_PREVIEW')}
        </button>
      )}
      onClose={() => guard(leave)}
      manager={t('SETTINGS_AI_MANAGE_EXP')}
      onManage={() => guard(() => open('SETTINGS_AI_MANAGE_EXP'))}
      saveText={t('SETTINGS_AI_SAVE_FILTERS')}
      onSave={() => guard(save)}
      count={selected.length}
    />
  )
}
