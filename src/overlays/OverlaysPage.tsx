/*
 * Builds the photo and the video page from one component, which differ only in the table they
 * pass. The selected tab decides which overlay is shown and to which session type a new one is
 * added. The adding step is held here because the footer button starts it, while the sheets
 * themselves move it on or clear it.
 */
import { useState } from 'react'
import { useTranslation, withCount } from '../i18n/i18n.ts'
import type { PageProps } from '../settings/registry.ts'
import { push } from '../shell/navigation.ts'
import { SettingsHeader } from '../ui/header/SettingsHeader.tsx'
import layout from '../ui/page/ScrollingPage.module.css'
import { SettingsFooter } from '../ui/page/SettingsFooter.tsx'
import { SettingsTabMenu } from '../ui/page/SettingsTabMenu.tsx'
import { useTapGuard } from '../ui/touch/useTapGuard.ts'
import { type AddingStep, AddOverlay } from './AddOverlay.tsx'
import css from './OverlaysPage.module.css'
import { SessionOverlay } from './SessionOverlay.tsx'
import { type OverlayTable, type OverlayType, photoOverlays, videoOverlays } from './tables.ts'
import { useOverlayLists } from './useOverlayLists.ts'

export const PhotoOverlaysSettings = (props: PageProps) => <OverlaysPage {...props} table={photoOverlays} />
export const VideoOverlaysSettings = (props: PageProps) => <OverlaysPage {...props} table={videoOverlays} />

/** The event's overlays, to which operators add their own. */
function OverlaysPage({ table, pageKey, pageTitle, pageSubtitle, ...page }: PageProps & { table: OverlayTable }) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  // Until a list is known its length is undefined and not 0, so that the tab doesn't claim that
  // there are no overlays.
  const { lists } = useOverlayLists(table)
  // Also the key of the overlay view below, so changing the tab mounts that view afresh: its
  // position starts at the first overlay again, and no picture of the former tab lingers.
  const [type, setType] = useState<OverlayType>(table.tabs[0].type)
  // Undefined means that no sheet is open.
  const [step, setStep] = useState<AddingStep>()
  const openManager = () =>
    push('SettingsPage', {
      activePage: table.manager,
      pageTitle: t(table.manager),
      pageSection: pageTitle,
      enableBack: true,
    })

  return (
    <main className={layout.page}>
      <SettingsHeader title={pageTitle} subtitle={pageSubtitle} pageKey={pageKey} enableMenu enableFavorite {...page} />
      <SettingsTabMenu
        menuItems={table.tabs.map(({ type, label, place }) => ({
          label: withCount(t(label), lists?.[place]?.length),
          value: type,
        }))}
        activeTab={type}
        activeItemChanged={setType}
        scroll={table.scroll}
      />
      <div className={`${layout.body} ${css.body}`}>
        <SessionOverlay key={type} sessionType={type} />
      </div>
      <SettingsFooter
        topButtonText={t(table.manager)}
        topbuttonAltStyle
        topButtonPress={() => guard(openManager)}
        bottomButtonText={t('SETTINGS_PHOTO_OVERLAYS_ADD_BTN')}
        bottomButtonPress={() => setStep('source')}
      />
      <AddOverlay table={table} type={type} step={step} setStep={setStep} />
    </main>
  )
}
