// The booth's own changes on their way to the event's backend: in order, and one request at a time. Until a request has
// ended its changes stand in the store, so that a page that is killed leaves them to the next one.
import { after, ofDevice } from '../../core/clock.ts'
import { callBackend, type EventIdentity, isSameEvent } from '../../core/internet/backend.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import { OWN_WRITES } from '../../core/storageKeys.ts'
import { readJson, writeJson } from '../../core/store.ts'
import type { FormPart } from '../../platform/internet/http.ts'
import type { SettingChange } from './applyChanges.ts'
import { StateManager } from './StateManager.ts'

type OwnWrites = { event: EventIdentity; changes: readonly SettingChange[] }

/** How long after its answer the backend may still tell of a change. */
const ECHO = 2000

/** So many of the stored changes are in the request under way. */
let underWay = 0
/** The newest request, and the same one as long as it has not begun. */
let last = Promise.resolve()
let next: Promise<void> | undefined

/** Settles when the backend has answered to all changes so far. */
export const endOfOwnWrites = () => last

/** What the backend of the open event has yet to learn. After a start it is to be sent again. */
export function readOwnWrites() {
  const stored = readJson<OwnWrites>(OWN_WRITES)
  return stored && isSameEvent(stored.event, readPreferences()) ? stored.changes : []
}

/** Settles when the backend has answered, or can't be reached. Changes that come meanwhile go together with the next. */
export function sendOwnWrites(changes: readonly SettingChange[]) {
  keep(changes)
  if (!next) {
    StateManager.shared.setIsUpdating(true)
    next = last = last
      .then(send)
      .catch((error) => debugLog(`Error sending settings: ${error}`))
      .finally(() => after(ofDevice(ECHO), () => StateManager.shared.setIsUpdating(false)))
  }
  return next
}

function keep(changes: readonly SettingChange[]) {
  const stored = readOwnWrites()
  // The request under way may be one of an event that was left.
  if (stored.length === 0) underWay = 0
  const waiting = [...stored.slice(underWay), ...changes]
  const newest = waiting.filter(({ key }, position) => position === waiting.findLastIndex((one) => one.key === key))
  store([...stored.slice(0, underWay), ...newest])
}

function store(changes: readonly SettingChange[]) {
  const { env, eventID } = readPreferences()
  writeJson(OWN_WRITES, changes.length > 0 ? ({ event: { env, eventID }, changes } satisfies OwnWrites) : undefined)
}

async function send() {
  next = undefined
  const event = readPreferences()
  const changes = readOwnWrites()
  if (changes.length === 0) return
  underWay = changes.length
  const parts = [{ name: 'id_event', value: String(event.eventID) }, ...changes.flatMap(toPart)]
  try {
    const { ok, reason, status } = await callBackend(event, ['events'], { method: 'POST', parts, repeatable: true })
    if (!ok) debugLog(`The backend has not taken ${changes.map(({ key }) => key).join(', ')}: ${reason ?? status}`)
  } finally {
    const stored = readOwnWrites()
    if (stored.length > 0) store(stored.slice(underWay))
    underWay = 0
  }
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
