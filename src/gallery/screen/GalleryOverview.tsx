import { useEffect, useEffectEvent, useState } from 'react'
import { InactivityHandler } from '../../branding/attract/InactivityHandler.tsx'
import { ScreenCustomBackground } from '../../branding/backgrounds/ScreenCustomBackground.tsx'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { hideBanner } from '../../shell/banner.ts'
import { navigate, setParams, useBackKey, useFocusEffect } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { Covered } from '../../ui/Covered.tsx'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { useSync } from '../sync/useSync.tsx'
import type { GalleryAccessTarget } from './access.ts'
import { addToCarousel } from './carousel.ts'
import { GalleryFooter } from './GalleryFooter.tsx'
import { GalleryHeader } from './GalleryHeader.tsx'
import css from './GalleryOverview.module.css'
import { ManageSheet } from './ManageSheet.tsx'
import { PendingSheet } from './pending/PendingSheet.tsx'
import { GalleryTiles } from './tiles/GalleryTiles.tsx'
import { type GalleryItem, getSessionType } from './tiles/rows.ts'
import { useAccess } from './useAccess.tsx'
import { useRecords } from './useRecords.ts'
import { useSelecting } from './useSelecting.ts'

/** The operator's view of all photos and films of the event that this booth has. */
export function GalleryOverview({ allowAccessManage, allowAccessPending }: Routes['Gallery']) {
  const [sheet, setSheet] = useState<GalleryAccessTarget>()
  const { items, ...gallery } = useRecords()
  const sync = useSync({ ...gallery, isManaging: !!sheet })
  const selecting = useSelecting(items, () => gallery.refresh(false))
  const guard = useTapGuard(1000)

  function openSheet(target: GalleryAccessTarget) {
    hideBanner()
    setSheet(target)
  }
  const { checkAccess, passcode, asksPasscode } = useAccess(guard, openSheet)
  const closeSheet = () => setSheet(undefined)

  useBackKey(() => !!sync.mode)
  useFocusEffect(() => {
    // Back from sharing several.
    selecting.resetSelection()
    if (!readPreferences().drovanaStationMode) gallery.refresh(sync.mode === 'online')
  })
  useEffect(() => {
    if (items) updatePreferences((now) => addToCarousel(now, items))
  }, [items])
  const openAllowed = useEffectEvent(openSheet)
  useEffect(() => {
    if (!allowAccessManage && !allowAccessPending) return
    setParams('Gallery', { allowAccessManage: false, allowAccessPending: false })
    openAllowed(allowAccessManage ? 'manageOptions' : 'pendingOverview')
  }, [allowAccessManage, allowAccessPending])

  const navToSharingPage = ({ path, name }: GalleryItem) =>
    guard(() => navigate('SharingPage', { mediaPath: path, sessionType: getSessionType(name), listFiles: items }))

  return (
    <InactivityHandler>
      <Covered when={asksPasscode}>
        <main className={css.page} inert={selecting.deleting}>
          <ScreenCustomBackground screen="gallery" />
          <GalleryHeader selecting={selecting} sync={sync} checkAccess={checkAccess} />
          <GalleryTiles items={items} selecting={selecting} sync={sync} onOpen={navToSharingPage} />
          <GalleryFooter selecting={selecting} sync={sync} canShare={!!items?.length} />
        </main>
        <ManageSheet
          show={sheet === 'manageOptions'}
          sync={sync}
          onRemove={() => selecting.start('remove')}
          onClose={closeSheet}
        />
        <PendingSheet
          show={sheet === 'pendingOverview'}
          pendingDownload={sync.pending}
          onQueue={() => guard(() => navigate('Queue', { navBackOnClose: true }))}
          onClose={closeSheet}
        />
        {sync.sheets}
      </Covered>
      {passcode}
    </InactivityHandler>
  )
}
