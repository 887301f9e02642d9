import { useState } from 'react'
import { readPreferences } from '../../core/preferences.ts'
import { readListSetting } from '../../event/lists.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { PageProps } from '../../settings/registry.ts'
import { showBanner } from '../../shell/banner.ts'
import { goBack, push, useFocusEffect } from '../../shell/navigation.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { Catalogue } from '../catalogue/Catalogue.tsx'
import { CatalogueTile } from '../catalogue/CatalogueTile.tsx'
import { toggleCategory } from '../catalogue/CategoryPanel.tsx'
import { fetchCatalogue } from '../fetchCatalogue.ts'
import {
  hasAll,
  includes,
  leavesNone,
  type SceneShelf,
  toggleAll,
  toggleScene,
  toggleShelf,
  toShelves,
} from './chooseScenes.ts'
import { storeScenes } from './storeScenes.ts'
import { useChoice } from './useChoice.ts'

/** The AI service's scenes, of which operators choose those that guests can step into. */
export function DefaultPhotoAIScenes({ pageSubtitle }: PageProps) {
  const { t } = useTranslation()
  const isWide = useLayoutVariant().endsWith('landscape')
  const guard = useTapGuard(1000)
  const [shelves, setShelves] = useState<SceneShelf[]>()
  const [shown, setShown] = useState<readonly string[]>([])
  const [opened, setOpened] = useState<string>()
  const { stored, choice, change, forget } = useChoice(shelves ?? [])
  const shelf = shelves?.find(({ key }) => key === opened)

  useFocusEffect(() => {
    let isCurrent = true
    forget()
    // Who has chosen nothing yet sees all categories.
    if (!readPreferences().photoAISelectedScenes?.length) setShown([])
    setShelves((before) => (before?.length ? before : undefined))
    fetchCatalogue().then((scenes) => {
      if (isCurrent) setShelves((before) => (scenes ? toShelves(scenes) : (before ?? [])))
    })
    return () => {
      isCurrent = false
    }
  })

  function choose(category?: string) {
    setShown(toggleCategory(shown, category, shelves?.length ?? 0))
    if (category !== undefined && choice.allSelected) change({ ...choice, allSelected: false })
  }

  const save = () =>
    guard(() => {
      storeScenes(choice.scenes)
      forget()
      showBanner('SETTINGS_DEFAULT_SCENES_SAVED', 'success')
    })

  const leave = () =>
    guard(() => {
      const ids = readListSetting('pe_ai_default_scenes_ids')
      if (leavesNone({ choice, shelves: shelves ?? [], stored, ids })) storeScenes([])
      goBack()
    })

  const openManager = () =>
    guard(() =>
      push('SettingsPage', {
        activePage: 'SETTINGS_AI_MANAGE_SELECTION',
        pageSection: t('SETTINGS_AI_PHOTO_EFFECTS'),
      }),
    )

  return (
    <Catalogue
      title={t('SETTINGS_AI_PHOTO_SCENES_TITLE')}
      subtitle={pageSubtitle}
      shelves={shelves}
      chosen={shown}
      onChoose={choose}
      opened={opened}
      onOpen={setOpened}
      isSelected={(scene) => includes(choice.scenes, scene)}
      onToggle={(scene) => change(toggleScene(choice, scene))}
      allSelected={shelf ? hasAll(choice, shelf) : choice.allSelected}
      onToggleAll={() => change(shelf ? toggleShelf(choice, shelf) : toggleAll(choice, shelves ?? [], shown))}
      drawItem={({ name, preview, preview_landscape }) => (
        <CatalogueTile picture={isWide ? preview_landscape : preview} name={name} />
      )}
      onClose={leave}
      manager={t('SETTINGS_AI_MANAGE_SELECTION')}
      onManage={openManager}
      saveText={t('SETTINGS_SAVE_SELECTED_SCENES')}
      onSave={save}
      count={choice.scenes.length}
    />
  )
}
