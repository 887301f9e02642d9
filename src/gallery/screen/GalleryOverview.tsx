/*
 * Puts the gallery together: the tiles, the header and footer around them, and the sheets to
 * manage, remove and see what is pending. Requests for protected things go through `checkAccess`,
 * and `openAllowed` carries out those that are allowed. The records feed the tiles, the downloads
 * and the selection, while one state tells which sheet is open, so there is never more than one of
 * this page's own.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { InactivityHandler } from '../../branding/attract/InactivityHandler.tsx'
import { ScreenCustomBackground } from '../../branding/backgrounds/ScreenCustomBackground.tsx'
import { readPreferences, updatePreferences, useFromPreferences } from '../../core/preferences.ts'
import { isProtected } from '../../settings/passcode/checkPasscode.ts'
import { hideBanner } from '../../shell/banner.ts'
import { navigate, setParams, useBackKey, useFocusEffect } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { Covered } from '../../ui/Covered.tsx'
import { useUnderWay } from '../../ui/touch/underWay.ts'
import { ABANDONED, useIdle } from '../../ui/touch/useIdle.ts'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { useSync } from '../sync/useSync.tsx'
import type { GalleryAccessTarget, GallerySheet } from './access.ts'
import { addToCarousel } from './carousel.ts'
import { GalleryFooter } from './GalleryFooter.tsx'
import { GalleryHeader } from './GalleryHeader.tsx'
import css from './GalleryOverview.module.css'
import { ManageSheet } from './ManageSheet.tsx'
import { PendingSheet } from './pending/PendingSheet.tsx'
import { RemovalSheet } from './RemovalSheet.tsx'
import { GalleryTiles } from './tiles/GalleryTiles.tsx'
import { type GalleryItem, getSessionType } from './tiles/rows.ts'
import { useAccess } from './useAccess.tsx'
import { useRecords } from './useRecords.ts'
import { useSelecting } from './useSelecting.ts'

/** The operator's view of all photos and films of the event that this booth has. */
export function GalleryOverview({ allowAccessManage, allowAccessPending }: Routes['Gallery']) {
  const [sheet, setSheet] = useState<GallerySheet | 'removal'>()
  const { items, ...gallery } = useRecords()
  // Any open sheet counts as managing, the one that confirms a removal too.
  const sync = useSync({ ...gallery, isManaging: !!sheet })
  const selecting = useSelecting(items, () => gallery.refresh(false))
  const guard = useTapGuard(1000)

  // `openAllowed` is declared further down, which works because function declarations are hoisted.
  const { checkAccess, admit, endVisit, passcode, asksPasscode } = useAccess(guard, openAllowed)
  const closeSheet = () => setSheet(undefined)

  // Runs once access is granted. Selecting, the queue and the downloads return early; only the two
  // targets left over name a sheet.
  function openAllowed(target: GalleryAccessTarget) {
    if (target === 'remove') return selecting.start('remove')
    if (target === 'uploads') return void guard(() => navigate('Queue', { navBackOnClose: true }))
    if (target === 'sync') {
      // From now on it is the guests' device, or no longer.
      endVisit()
      return sync.toggle()
    }
    hideBanner()
    setSheet(target)
  }

  // Where nothing protects the menu, a guest may have switched the downloads on.
  const isGuarded = useFromPreferences(isProtected)
  useUnderWay(!!sync.mode)
  // Local downloads hold people here in any case, online ones only if the menu is protected. With
  // online downloads and no passcode, going back stays possible.
  const isHeld = sync.mode === 'local' || (sync.mode === 'online' && isGuarded)
  useBackKey(() => isHeld)
  // Nobody goes on where the operator has stopped.
  useIdle(true, ABANDONED, () => {
    // The visit ends along with the sheet and the selection, so the next person does not inherit
    // the operator's access.
    endVisit()
    closeSheet()
    selecting.resetSelection()
  })
  useFocusEffect(() => {
    // Back from sharing several.
    selecting.resetSelection()
    if (!readPreferences().drovanaStationMode) gallery.refresh(sync.mode === 'online')
  })
  useEffect(() => {
    // The update works on the preferences as they are at that moment. It waits until the records
    // are loaded, as `items` is undefined before.
    if (items) updatePreferences((now) => addToCarousel(now, items))
  }, [items])
  // Gives the effect below the latest `admit` without making it a dependency, so a new function
  // does not run the effect again.
  const goOn = useEffectEvent(admit)
  useEffect(() => {
    if (!allowAccessManage && !allowAccessPending) return
    // Reset before anything opens, so the request is used once. The change runs the effect again,
    // which then stops at the check above.
    setParams('Gallery', { allowAccessManage: false, allowAccessPending: false })
    // If both are set, the options win and the overview is not opened.
    goOn(allowAccessManage ? 'manageOptions' : 'pendingOverview')
  }, [allowAccessManage, allowAccessPending])

  // The whole list goes along with the chosen file. The guard keeps a quick second tap from
  // opening the page twice.
  const navToSharingPage = ({ path, name }: GalleryItem) =>
    guard(() => navigate('SharingPage', { mediaPath: path, sessionType: getSessionType(name), listFiles: items }))

  return (
    <InactivityHandler>
      <Covered when={asksPasscode}>
        <main className={css.page} inert={selecting.deleting}>
          <ScreenCustomBackground screen="gallery" />
          <GalleryHeader selecting={selecting} sync={sync} isHeld={isHeld} checkAccess={checkAccess} />
          <GalleryTiles items={items} selecting={selecting} sync={sync} onOpen={navToSharingPage} />
          <GalleryFooter
            selecting={selecting}
            sync={sync}
            canShare={!!items?.length}
            onRemove={() => setSheet('removal')}
            onStopSync={() => checkAccess('sync')}
          />
        </main>
        <ManageSheet show={sheet === 'manageOptions'} sync={sync} onChoose={checkAccess} onClose={closeSheet} />
        <PendingSheet
          show={sheet === 'pendingOverview'}
          pendingDownload={sync.pending}
          onQueue={() => checkAccess('uploads')}
          onClose={closeSheet}
        />
        <RemovalSheet show={sheet === 'removal'} onConfirm={selecting.deleteSelected} onClose={closeSheet} />
        {sync.sheets}
      </Covered>
      {passcode}
    </InactivityHandler>
  )
}
