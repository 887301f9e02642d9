// Brings changes of settings to the event's backend, and finds out which of them it takes.
import { now, ofDevice } from '../../core/clock.ts'
import { callBackend, isRefusal, isSameEvent } from '../../core/internet/backend.ts'
import { createListeners } from '../../core/listeners.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import type { FormPart } from '../../platform/internet/http.ts'
import { tellOperator } from '../../shell/tellOperator.ts'
import type { SettingChange } from './applyChanges.ts'

export type Changes = readonly SettingChange[]

/** So long changes are sent one by one. A backend that is broken takes none of them. */
const PATIENCE = 30_000

export const toKeys = (changes: Changes) => changes.map(({ key }) => key)

const refusals = createListeners<[keys: readonly string[], told: Set<string>]>()
/**
 * Calls the listener with the settings that the backend refuses to change. It adds those to `told` of which the operator
 * learns elsewhere. Answers the function that removes it.
 */
export const onRefusal = refusals.add

type Delivery = { left: Changes; isSilent: boolean }

/** Answers the changes that are to be sent again. What the backend refuses is not among them. */
export async function deliver(event: Readonly<Preferences>, changes: Changes): Promise<Delivery> {
  const parts = [{ name: 'id_event', value: String(event.eventID) }, ...changes.flatMap(toPart)]
  const { ok, reason, status } = await callBackend(event, ['events'], { method: 'POST', parts, repeatable: true })
  if (ok) return { left: [], isSilent: false }
  debugLog(`The backend has not taken ${toKeys(changes).join(', ')}: ${reason ?? status}`)
  if (!status) return { left: changes, isSilent: true }
  if (changes.length > 1 && isAboutValue(status)) return deliverEach(event, changes)
  if (!isRefusal(status)) return { left: changes, isSilent: false }
  refuse(event, toKeys(changes))
  return { left: [], isSilent: false }
}

/** What was refused counts here all the same, until the booth next reads the event. */
function refuse(event: Readonly<Preferences>, keys: readonly string[]) {
  const told = new Set<string>()
  refusals.tell(keys, told)
  if (isSameEvent(event, readPreferences()) && keys.some((key) => !told.has(key)))
    tellOperator('SETTINGS_CHANGE_REFUSED')
}

/** Statuses that speak of a value, not of the whole event. */
const isAboutValue = (status: number) => status >= 500 || [400, 413, 422].includes(status)

/** A single bad value costs no other, and holds none up. */
async function deliverEach(event: Readonly<Preferences>, changes: Changes): Promise<Delivery> {
  const end = now() + ofDevice(PATIENCE)
  const left: SettingChange[] = []
  for (const [position, change] of changes.entries()) {
    const delivery = await deliver(event, [change])
    left.push(...delivery.left)
    if (delivery.isSilent || now() > end)
      return { left: [...left, ...changes.slice(position + 1)], isSilent: delivery.isSilent }
  }
  return { left, isSilent: false }
}

/** The backend knows an effect by its key. A list that can't be read is left out. */
function toPart({ key, val }: SettingChange): FormPart[] {
  if (!/^(video|slomo|boomerang|gif_animated)_effects$/.test(key)) return [{ name: key, value: String(val) }]
  try {
    const entries: { key: string }[] = JSON.parse(val as string)
    return [{ name: key, value: JSON.stringify(entries.map((entry) => ({ ...entry, effect: entry.key }))) }]
  } catch {
    return []
  }
}
