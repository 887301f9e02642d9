import { every } from '../../core/clock.ts'
import { joinable } from '../../core/joinable.ts'
import { MMKV_PENDING_MIRTELO } from '../../core/storageKeys.ts'
import { readJson, storageDel, storageGet, writeJson } from '../../core/store.ts'
import { findFinishedReels } from '../../gallery/reels/reels.ts'
import { showBanner } from '../../shell/banner.ts'
import { isGuestBusy } from '../../shell/guests.ts'

type ReadReels = () => Promise<readonly { id?: number | string }[]>

/** Tells the operator when a show reel that they ordered is finished. */
export function announceReels(readReels: ReadReels = findFinishedReels) {
  const check = joinable(() => checkIfMirteloHasProcessed(readReels))
  return every(30_000, () => {
    if (storageGet(MMKV_PENDING_MIRTELO) !== undefined && !isGuestBusy()) check()
  })
}

async function checkIfMirteloHasProcessed(readReels: ReadReels) {
  const finished = (await readReels()).map(({ id }) => String(id))
  // Read only now: meanwhile another reel may have been ordered, or the event closed.
  const ordered = readJson<(number | string)[]>(MMKV_PENDING_MIRTELO) ?? []
  const pending = ordered.filter((id) => !finished.includes(String(id)))
  if (pending.length === ordered.length) return
  if (pending.length) writeJson(MMKV_PENDING_MIRTELO, pending)
  else storageDel(MMKV_PENDING_MIRTELO)
  showBanner('SETTINGS_MIRTELO_CREATED', 'success', 3000)
}
