/*
 * Draws the settings page that both booths share, told apart by the `Booth` passed in. The tabs
 * write the operator's choice to the preferences through `chooseBooth`. `useSetUp` follows that
 * preference, asks for missing files and answers `isOn`, on which the rows, the search and the
 * mirror box depend. What one booth has alone comes in through `more`, `edits` and `children`.
 */
import type { ReactNode } from 'react'
import { useFromPreferences } from '../../core/preferences.ts'
import { t, useTranslation } from '../../i18n/i18n.ts'
import type { Edit, Edits } from '../../settings/page/editors.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import { getDefaultRows, type SettingsItem } from '../../settings/page/sections.ts'
import type { PageProps } from '../../settings/registry.ts'
import { PageFooter } from '../../ui/page/PageFooter.tsx'
import { SettingsTabMenu } from '../../ui/page/SettingsTabMenu.tsx'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { useMirrorBox } from '../box/useMirrorBox.ts'
import type { Booth } from './booths.ts'
import { chooseBooth } from './setUp.ts'
import { useSetUp } from './useSetUp.tsx'

type Props = PageProps & {
  booth: Booth
  /** Rows that are no settings of the event. */
  more?: SettingsItem[]
  /**
   * Spread after the page's own edit, so an entry for `menu_mirrorbooth_branding` would replace
   * that one.
   */
  edits?: Edits
  /** More sheets. */
  children?: ReactNode
}

/** The page that switches a booth on. */
export function BoothSettings({ booth, more = [], edits, children, ...page }: Props) {
  useTranslation()
  // Stricter than the preference: while a question, a download or a failure is open, the booth
  // counts as off, so the tab stands at Disabled and the rows are hidden.
  const { isOn, sheets } = useSetUp(booth)
  const { status, isPairing, pair } = useMirrorBox(isOn)
  const settings = useFromPreferences(() => getDefaultRows(booth.settings))
  const branding = {
    key: 'menu_mirrorbooth_branding',
    option: 'submenu',
    title: t('SETTINGS_MIRROR_BOOTH_INSTRUCTIONS_APPEAREANCE_BTN'),
    description: t(booth.brandingText),
  }
  // The key is also the one under which the page with the connection steps is registered.
  const connect = {
    key: 'mirror_booth_connect',
    option: 'submenu',
    title: t('SETTINGS_MIRROR_BOOTH_SOLVANE_CONNECT'),
    description: t('SETTINGS_MIRROR_BOOTH_SOLVANE_CONNECT_DESCRIPTION'),
  }
  const sections = [
    { key: 'booth', title: t(booth.title), items: [branding, ...settings, ...more] },
    { key: 'box', title: t('SETTINGS_MIRROR_BOOTH_SOLVANE'), items: [connect] },
  ]
  // Either tab switches the other booth off too, since `chooseBooth` clears both fields before it
  // sets this one. The Activate button needs a booth with `showsActivation` that is on, not
  // pairing and NOT_ACTIVATED; while pairing runs, the loader takes its place.
  return (
    <RowsPage
      {...page}
      enableSearch={isOn}
      tabs={
        <SettingsTabMenu
          menuItems={[
            { value: 0, label: t('SETTINGS_MIRROR_DISABLED') },
            { value: 1, label: t('SETTINGS_MIRROR_ENABLED') },
          ]}
          activeTab={Number(isOn)}
          activeItemChanged={(next) => chooseBooth(booth, !!next)}
          buttonsStyle
        />
      }
      more={isOn ? sections : []}
      context={{
        solvaneStatus: t(`SETTINGS_MIRROR_BOOTH_SOLVANE_${status}`),
        solvaneError: status === 'CONNECTED',
      }}
      edits={{ menu_mirrorbooth_branding: openBranding, ...edits }}
    >
      {booth.showsActivation && (
        <>
          {isOn && !isPairing && status === 'NOT_ACTIVATED' && (
            <PageFooter text={t('SETTINGS_MIRROR_BOOTH_SOLVANE_NOT_ACTIVATED_BUTTON')} onPress={pair} />
          )}
          <LoaderSheet modeless title={t('SETTINGS_MIRROR_BOOTH_SOLVANE_ACTIVATING')} show={isPairing} />
        </>
      )}
      {sheets}
      {children}
    </RowsPage>
  )
}

/**
 * The texts are looked up when the edit runs, not when the module loads, so they are in the
 * language of that moment.
 */
const openBranding: Edit = () => ({
  page: 'menu_mirrorbooth_branding',
  title: t('SETTINGS_MIRROR_BOOTH_BRANDING'),
  section: t('SETTINGS_MARKETING'),
})
