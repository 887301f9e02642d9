import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { every, Run } from '../../core/clock.ts'
import { useEvent } from '../../core/events.ts'
import { readPreferences } from '../../core/preferences.ts'
import { hideBanner, showBanner } from '../../shell/banner.ts'
import { useIsFocused } from '../../shell/navigation.ts'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { RetrieveAWSQueue } from '../files/RetrieveAWSQueue.ts'
import type { Gallery, Sync } from './useSync.tsx'

/** Downloads what the event's other booths have put online, until the operator has enough or leaves. */
export function useOnlineSync({ refresh, isRefreshing, isManaging }: Gallery): Sync {
  const [run, setRun] = useState<Run>()
  const [pending, setPending] = useState(0)
  const isFetching = useRef(false)
  const focused = useIsFocused()
  const guard = useTapGuard(1000)
  useEvent('galleryPendingFiles', setPending)

  function toggleOnlineSync() {
    setRun(run ? undefined : new Run())
    if (run) hideBanner()
    else showBanner('GALLERY_SYNC_TEXT', 'success', 10_000)
  }

  async function getPendingFiles({ signal }: Run) {
    const queue = RetrieveAWSQueue.shared
    if (isFetching.current || queue.isProcessing) return
    isFetching.current = true
    await queue.syncOnlineFilesToInAppGallery()
    if (queue.pendingFiles.length > 0 && !signal.aborted) {
      const { eventID } = readPreferences()
      setPending(queue.pendingFiles.length)
      await queue.retrieveAWSQueueAll()
      setPending(queue.pendingFiles.length)
      // Files that were on their way have arrived, also when nobody wants more by now.
      if (readPreferences().eventID === eventID) await refresh(true)
    }
    isFetching.current = false
  }

  const lookForMore = useEffectEvent((run: Run) => {
    // Shows what has come so far. Nothing moves under the finger of whoever is at a menu.
    if (pending > 0 && !isManaging && !isRefreshing()) refresh(true)
    getPendingFiles(run)
  })
  useEffect(() => (run && focused ? every(2000, () => lookForMore(run)) : undefined), [run, focused])

  useEffect(() => {
    if (!run) return
    return () => {
      run.cancel()
      RetrieveAWSQueue.shared.requestStop = true
    }
  }, [run])

  const toggle = () => void guard(toggleOnlineSync)
  return { mode: run && 'online', pending, loading: false, toggle, sheets: null }
}
