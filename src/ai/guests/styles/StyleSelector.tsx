import { useState } from 'react'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { getAIFilters } from '../../../core/internet/aiService.ts'
import { type Preferences, readPreferences, usePreferences } from '../../../core/preferences.ts'
import type { WorkflowStyle } from '../../../core/records.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Loader } from '../../../ui/Loader.tsx'
import { FlatListItem } from '../../../ui/lists/FlatListItem.tsx'
import { EmptyPage } from '../../../ui/page/EmptyPage.tsx'
import { SettingsTabMenu } from '../../../ui/page/SettingsTabMenu.tsx'
import { ErrorSheet } from '../../../ui/sheet/ErrorSheet.tsx'
import { getCustomFilters, isToyBox } from '../../workflows.ts'
import { listStyles } from './listStyles.ts'
import css from './StyleSelector.module.css'
import { StyleTile } from './StyleTile.tsx'

type Props = {
  /** Drawn as chosen. */
  styleChoice: WorkflowStyle | null
  setStyleChoice: (style: WorkflowStyle | null) => void
  /** Takes a toy box, on which the guests write before it is chosen. */
  setCustomizeStyle: (style: WorkflowStyle) => void
  onClose: () => void
}

/** The event's styles in their groups, to choose one. */
export function StyleSelector({ styleChoice, setStyleChoice, setCustomizeStyle, onClose }: Props) {
  const { t, messageText } = useTranslation()
  const list = useAnswer(readStyles, usePreferences().preferences)
  const [chosenTab, setChosenTab] = useState<string>()
  if (list === undefined) {
    return (
      <div className={css.wait}>
        <Loader big />
      </div>
    )
  }
  if (list === null) return <ErrorSheet text={t('ALERT_NO_INTERNET_ALT')} show onClose={onClose} />

  const { tabs, styles } = list
  const tab = tabs.find(({ value }) => value === chosenTab) ?? tabs[0]
  if (!tab) return <EmptyPage icon="ai">{t('AI_SELECTOR_EMPTY')}</EmptyPage>

  const isChosen = ({ id, key }: WorkflowStyle) => id === styleChoice?.id && key === styleChoice.key
  function press(style: WorkflowStyle) {
    if (isChosen(style)) setStyleChoice(null)
    else if (isToyBox(style)) setCustomizeStyle(style)
    else setStyleChoice(style)
  }
  return (
    <div className={css.page}>
      {tabs.length > 1 && (
        <div className={css.tabs}>
          <SettingsTabMenu
            menuItems={tabs.map(({ label, value }) => ({ label: messageText(label), value }))}
            activeTab={tab.value}
            activeItemChanged={setChosenTab}
            scroll={tabs.length > 4}
            buttonsStyle
          />
        </div>
      )}
      {/* Each group begins at its top. */}
      <div key={tab.value} className={css.grid}>
        {styles
          .filter(({ category }) => category === tab.value)
          .map((style) => (
            <FlatListItem key={style.key} stays>
              <StyleTile style={style} chosen={isChosen(style)} onPress={() => press(style)} />
            </FlatListItem>
          ))}
      </div>
    </div>
  )
}

/** Null when the service doesn't tell its styles, without which none can be made. */
async function readStyles(preferences: Readonly<Preferences> = readPreferences()) {
  const [catalogue, files] = await Promise.all([getAIFilters(), getCustomFilters()])
  if (typeof catalogue === 'string' || !catalogue.filters?.length) return null
  return listStyles(catalogue, preferences, files, 'solo')
}
