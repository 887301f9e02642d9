import { every } from '../../core/clock.ts'
import { joinable } from '../../core/joinable.ts'
import { MMKV_PENDING_MIRTELO } from '../../core/storageKeys.ts'
import { readJson, storageDel, storageGet, writeJson } from '../../core/store.ts'
import { findEndedOrders } from '../../gallery/reels/reels.ts'
import { showBanner } from '../../shell/banner.ts'
import { isGuestBusy } from '../../shell/guests.ts'
import { tellOperator } from '../../shell/tellOperator.ts'

type FindEnded = () => Promise<Record<'finished' | 'failed', readonly string[]>>

/** Tells the operator when a show reel that they ordered is finished, or can't be made. */
export function announceReels(findEnded: FindEnded = findEndedOrders) {
  const check = joinable(() => checkIfMirteloHasProcessed(findEnded))
  return every(30_000, () => {
    if (storageGet(MMKV_PENDING_MIRTELO) !== undefined && !isGuestBusy()) check()
  })
}

async function checkIfMirteloHasProcessed(findEnded: FindEnded) {
  const { finished, failed } = await findEnded()
  // Read only now: meanwhile another reel may have been ordered, or the event closed.
  const ordered = readJson<(number | string)[]>(MMKV_PENDING_MIRTELO) ?? []
  const isAmong = (ids: readonly string[]) => (id: number | string) => ids.includes(String(id))
  const pending = ordered.filter((id) => !isAmong([...finished, ...failed])(id))
  if (pending.length === ordered.length) return
  if (pending.length) writeJson(MMKV_PENDING_MIRTELO, pending)
  else storageDel(MMKV_PENDING_MIRTELO)
  if (ordered.some(isAmong(finished))) showBanner('SETTINGS_MIRTELO_CREATED', 'success', 3000)
  if (ordered.some(isAmong(failed))) tellOperator('SETTINGS_MIRTELO_ERROR')
}
