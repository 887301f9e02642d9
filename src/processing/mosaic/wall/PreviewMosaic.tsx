/*
 * Shows the wall for one of three settings pages and offers the tools that fit that page. A picked
 * option either runs a tool at once through useTool or first puts a question into state, whose
 * confirmation then runs it. Tools change the preferences, and the wall and the options follow
 * from there.
 */
import { useState } from 'react'
import { useFromPreferences } from '../../../core/preferences.ts'
import { isFree } from '../../../event/mosaicCells.ts'
import { type TextKey, useTranslation } from '../../../i18n/i18n.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import type { IconName } from '../../../ui/Icon.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { useScreenSize } from '../../../ui/useScreenSize.ts'
import { MosaicWall } from './MosaicWall.tsx'
import css from './PreviewMosaic.module.css'
import { exportWall, fillCell, fillWall, resetWall } from './tools.ts'
import { tell, useTool } from './useTool.tsx'
import { measureWall, pickWallSettings, type WallKind } from './wallLayers.ts'

/**
 * A page key that isn't listed here falls back to the layout, which has no tools.
 */
const kinds: Record<string, WallKind | undefined> = {
  mosaic_layout_preview: 'layout',
  mosaic_marking_preview_wall: 'marking',
  mosaic_export_data: 'export',
}

type Option = { title: TextKey; icon: IconName; act: () => void }

/** Asked before something is done. */
type Question = { title: TextKey; text: TextKey; act: () => void }

/** The wall as the event's settings make it, and the tools for it. */
export function PreviewMosaic({ pageKey, pageTitle, pageSubtitle }: PageProps) {
  const { t } = useTranslation()
  const kind = kinds[pageKey] ?? 'layout'
  const screen = useScreenSize()
  // Taken from the latest settings, while MosaicWall keeps the last readable ones. With a broken
  // record the options vanish although the wall still stands.
  const wall = measureWall(useFromPreferences(pickWallSettings))
  const { use, isBusy, notice } = useTool()
  const [isOpen, setOpen] = useState(false)
  const [question, setQuestion] = useState<Question>()

  const download = () =>
    setQuestion({
      title: 'SETTINGS_MOSAIC_PREVIEW_DOWNLOAD',
      text: 'SETTINGS_MOSAIC_PREVIEW_DOWNLOAD_DESC',
      // The tool answers with a problem's text key or with undefined, so the text given here is
      // meant for the second case alone.
      act: () => use((say) => exportWall(kind, say), 'SETTINGS_MOSAIC_PREVIEW_DOWNLOAD_DONE'),
    })
  const reset = () =>
    setQuestion({
      title: 'SETTINGS_MOSAIC_PREVIEW_RESET_TITLE',
      text: 'SETTINGS_MOSAIC_PREVIEW_RESET_DESC',
      // Resetting returns at once and reports no problem, so it tells its success itself instead
      // of going through the hook.
      act: () => {
        resetWall()
        tell('SETTINGS_MOSAIC_PREVIEW_RESET_DONE', 'success')
      },
    })

  function getOptions(): Option[] {
    if (!wall || kind === 'layout') return []
    if (kind === 'marking') return [{ title: 'SETTINGS_MOSAIC_PREVIEW_DOWNLOAD', icon: 'reset', act: download }]
    // Filling the whole wall goes on tile by tile and needs the signal to be stopped. A single
    // tile takes none.
    const fillers: Option[] = [
      { title: 'SETTINGS_MOSAIC_PREVIEW_RANDOM', icon: 'random', act: () => use(fillCell) },
      { title: 'SETTINGS_MOSAIC_PREVIEW_FILL', icon: 'mosaic', act: () => use((_, signal) => fillWall(signal)) },
    ]
    // A full wall has no use for the fillers: with a.jpg in its only cell, just download and reset
    // remain.
    return [
      ...(wall.cells.some(isFree) ? fillers : []),
      { title: 'SETTINGS_MOSAIC_PREVIEW_DOWNLOAD', icon: 'download', act: download },
      { title: 'SETTINGS_MOSAIC_PREVIEW_RESET_TITLE', icon: 'reset', act: reset },
    ]
  }
  // The sheet hands back the title it displayed, so the options are translated here and looked up
  // by that text. Two options with the same translation would both run the first.
  const options = getOptions().map((option) => ({ ...option, title: t(option.title) }))

  return (
    <main>
      <SettingsHeader
        title={pageTitle}
        subtitle={pageSubtitle}
        enableBack
        enableMore={options.length > 0 && !isBusy}
        onMore={() => setOpen(true)}
      />
      <div className={css.wall}>
        <MosaicWall kind={kind} width={screen.width - 20} height={screen.height - 200} />
      </div>
      <SettingsBottomSheet
        iconList
        show={isOpen}
        title={pageTitle}
        options={options}
        onConfirm={(title) => {
          // Closed first, because download and reset open the second sheet.
          setOpen(false)
          options.find((option) => option.title === title)?.act()
        }}
        onClose={() => setOpen(false)}
      />
      <SettingsBottomSheet
        alert
        show={!!question}
        title={question && t(question.title)}
        value={question && t(question.text)}
        onConfirm={() => {
          setQuestion(undefined)
          // This is still the question of the current render, so clearing the state before doesn't
          // lose it.
          question?.act()
        }}
        onClose={() => setQuestion(undefined)}
      />
      {notice}
    </main>
  )
}
