import { type CSSProperties, useEffect, useEffectEvent, useMemo, useState } from 'react'
import { spokenLine } from '../../../booth/mirror/paths.ts'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { readPreferences, useFromPreferences } from '../../../core/preferences.ts'
import type { TemplateLayout } from '../../../core/records.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { playSound } from '../../../platform/browser/sounds.ts'
import { isConnected } from '../../../platform/internet/network.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import { Loader } from '../../../ui/Loader.tsx'
import { useLayoutVariant } from '../../../ui/layout.ts'
import { FlatListItem } from '../../../ui/lists/FlatListItem.tsx'
import { ErrorSheet } from '../../../ui/sheet/ErrorSheet.tsx'
import css from './AISelector.module.css'
import { SceneButton } from './SceneButton.tsx'
import { countColumns, fetchScenes, getEventScenes, isForLandscape, lacksScenes, listTiles } from './scenes.ts'

type Props = {
  template: TemplateLayout | null
  onClose: () => void
  /** Takes the catalogue's id of a scene, or the address of its picture. */
  onConfirm: (value: number | string) => void
}

/** The event's scenes, to choose one. */
export function AISelector({ template, onClose, onConfirm }: Props) {
  const { t } = useTranslation()
  const layout = useLayoutVariant()
  const scenes = useScenes()
  const isWide = isForLandscape(template)
  const customName = t('SETTINGS_AI_CUSTOM_SCENE')
  const tiles = useMemo(() => scenes && listTiles(scenes, isWide, customName), [scenes, isWide, customName])

  // A single one needs no choice.
  const only = tiles?.length === 1 ? tiles[0]?.value : undefined
  const confirm = useEffectEvent(onConfirm)
  useEffect(() => {
    if (only !== undefined) confirm(only)
  }, [only])
  if (only !== undefined) return null

  return (
    <div className={css.page}>
      <SettingsHeader title={t('AI_SELECTOR_TEXT')} enableClose onClose={onClose} />
      {!tiles && <Loader big />}
      {!!tiles?.length && (
        <div
          className={`${css.scenes} ${isWide ? css.wide : ''}`}
          style={{ '--columns': countColumns(layout, isWide) } as CSSProperties}
        >
          <Invitation />
          {tiles.map((tile) => (
            <FlatListItem key={tile.key}>
              <SceneButton tile={tile} onPress={() => onConfirm(tile.value)} />
            </FlatListItem>
          ))}
        </div>
      )}
      <ErrorSheet text={t('ALERT_NO_INTERNET_ALT')} show={tiles?.length === 0} onClose={onClose} />
    </div>
  )
}

/** Undefined while the AI service is asked. None are left when there is no connection, since their pictures need it. */
function useScenes() {
  const [isOnline] = useState(isConnected)
  const known = useFromPreferences((now) => (lacksScenes(now) ? undefined : getEventScenes(now)))
  const asksService = isOnline && !known
  const fetched = useAnswer(async (asks: boolean) => (asks ? fetchScenes() : undefined), asksService)
  return isOnline ? (known ?? fetched) : []
}

/** The booth says what to do. */
function Invitation() {
  useEffect(() => {
    const line = spokenLine('chooseScene', readPreferences())
    return line ? playSound(line) : undefined
  }, [])
  return null
}
