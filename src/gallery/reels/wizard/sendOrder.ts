import { date } from '../../../core/clock.ts'
import { isSameEvent } from '../../../core/internet/backend.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { MMKV_MIRTELO_USED, MMKV_PENDING_MIRTELO } from '../../../core/storageKeys.ts'
import { readJson, storageSet, writeJson } from '../../../core/store.ts'
import { postMirtelo } from '../postMirtelo.ts'
import type { MirteloTemplate, TemplateFormat } from '../records.ts'
import type { MirteloMediaChoice } from './choices.ts'
import { readOptions } from './options.ts'
import { createOrderForm } from './orderForm.ts'

type Order = { template: MirteloTemplate; format: TemplateFormat; choices: readonly MirteloMediaChoice[] }

/** Answers whether the backend makes the reel. The operator is told once that has ended. */
export async function sendOrder(order: Order, onProgress: (percent: number) => void) {
  // Nobody knows what it would ask for.
  if (!readOptions(order.template)) return false
  const event = readPreferences()
  const answer = await postMirtelo(createOrderForm({ ...order, event, time: date().getTime() }), onProgress)
  if (answer?.reelID == null) return false
  // The event may have been closed meanwhile.
  if (isSameEvent(readPreferences(), event)) remember(answer.reelID)
  return true
}

function remember(reel: number | string) {
  writeJson(MMKV_PENDING_MIRTELO, [...(readJson<(number | string)[]>(MMKV_PENDING_MIRTELO) ?? []), reel])
  storageSet(MMKV_MIRTELO_USED, 'true')
}
