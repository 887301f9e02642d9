/*
 * Lets an operator try a theme on small guest screens and writes it only on confirm. `ThemePicker`
 * reports the tapped theme, which becomes preview settings for `UIExample`; the arrows change only
 * the screen shown. Confirming turns the same choice into changes for the stored preferences and
 * leaves the page. The picker also reports its downloads, which show or hide the loader and make
 * the preview start afresh.
 */
import { useState } from 'react'
import { readPreferences, useFromPreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { PageProps } from '../../settings/registry.ts'
import { goBack } from '../../shell/navigation.ts'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { Tile } from '../../ui/Tile.tsx'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { BrandingPage } from '../preview/BrandingPage.tsx'
import { UIExample } from '../preview/UIExample.tsx'
import css from './AppThemes.module.css'
import { themeKey } from './paths.ts'
import { ThemePicker } from './ThemePicker.tsx'
import { type ThemeTable, toChanges } from './themePages.ts'

/**
 * `place` is an index into this list and into the table's fields alike, so the order here has to
 * match the order of `table.settings`.
 */
const screens = [
  { screen: 'home', subtitle: 'SETTINGS_APP_THEMES_PREVIEW_MAIN' },
  { screen: 'thanks', subtitle: 'SETTINGS_APP_THEMES_PREVIEW_TY' },
  { screen: 'countdown', subtitle: 'SETTINGS_APP_THEMES_PREVIEW_CD' },
] as const

/** Dresses the guests' screens in a ready-made theme, and shows three of them. */
export function AppThemes({ table, pageTitle }: PageProps & { table: ThemeTable }) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  const [place, setPlace] = useState(0)
  // `undefined` means that nothing was tapped yet, while an empty string is the built-in look. The
  // two must not be mixed up: only the first leaves the stored theme in the preview.
  const [chosen, setChosen] = useState<string>()
  // Goes to "over" once the first wait ends, or straight from "none" when a renewal brought more
  // themes. That changes the key of `UIExample` from "false" to "true" and mounts it anew, so it
  // looks for the theme's files again.
  const [wait, setWait] = useState<'none' | 'downloading' | 'over'>('none')
  const { screen, subtitle } = screens[place] ?? screens[0]

  const fields = Object.values(table.settings)
  // Falls back to the first field for a table that has fewer fields than there are screens.
  const field = fields[place] ?? fields[0]
  // `??` lets an empty `chosen` through, so a tap on the built-in look wins over a stored
  // `wedding_2`. With `||` the old theme would stay marked.
  const usedTheme = useFromPreferences((stored) => chosen ?? (field && stored[field]))
  // What is written is also what shows.
  const settings =
    chosen === undefined ? {} : Object.fromEntries(fields.map((field) => [field, themeKey(chosen) || table.builtIn]))

  const confirm = () =>
    guard(() => {
      // Reads the preferences at the moment of the tap, not those of the last render. `chosen` may
      // still be `undefined` here, when the operator confirms without picking.
      dataUploader(toChanges(table, readPreferences(), chosen))
      goBack()
    })

  return (
    <BrandingPage
      title={pageTitle}
      subtitle={t(subtitle)}
      enableConfirm
      onConfirm={confirm}
      stage={
        <>
          {/* The stored theme may have arrived only now. */}
          <UIExample key={`${wait === 'over'}`} screen={screen} settings={{ ...table.booth, ...settings }} />
          <div className={css.arrows}>
            {place > 0 && (
              <Tile
                icon="arrow"
                label={t('LABEL_PREVIOUS')}
                className={css.previous}
                onPress={() => setPlace(place - 1)}
              />
            )}
            {place < screens.length - 1 && (
              <Tile icon="arrow" label={t('LABEL_NEXT')} className={css.next} onPress={() => setPlace(place + 1)} />
            )}
          </div>
        </>
      }
      panel={
        <ThemePicker
          title={t('SETTINGS_APP_THEME_TITLE')}
          pack={table.pack}
          usedTheme={usedTheme}
          editValue={setChosen}
          downloadingFiles={(downloading) => setWait(downloading ? 'downloading' : 'over')}
        />
      }
    >
      <LoaderSheet modeless title={`${t('EXTERNAL_SCREEN_DOWNLOADING_FILES')}...`} show={wait === 'downloading'} />
    </BrandingPage>
  )
}
