// The booth's own changes on their way to the event's backend: in order, and one request at a time. They stand in the store
// until it has taken or refused them, so neither a page that is killed nor a backend that is away costs any.
import { after, ofDevice } from '../../core/clock.ts'
import { type EventIdentity, isSameEvent } from '../../core/internet/backend.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import { OWN_WRITES, WALL_BEHIND } from '../../core/storageKeys.ts'
import { readJson, writeJson } from '../../core/store.ts'
import { readRemoved } from '../files/removedTemplates.ts'
import { isBehind, noteBehind } from './behind.ts'
import { type Changes, deliver, toKeys } from './deliver.ts'
import { StateManager } from './StateManager.ts'

type OwnWrites = { event: EventIdentity; changes: Changes }

/** How long after its answer the backend may still tell of a change. */
const ECHO = 2000

/** The photos on the mosaic's wall. */
export const WALL = 'mosaic_export_data'

/** So many of the stored changes are in the request under way. */
let underWay = 0
/** The request under way, and the one after it, which has not begun. Each answers whether the backend has. */
let current: Promise<boolean> | undefined
let next: Promise<boolean> | undefined

/** What the backend of the open event has yet to learn. After a start it is to be sent again. */
export function readOwnWrites() {
  const stored = readJson<OwnWrites>(OWN_WRITES)
  return stored && isSameEvent(stored.event, readPreferences()) ? stored.changes : []
}

/** Whether it lacks any of it, or this booth's photos on the mosaic's wall, or has templates that were removed here. */
export const isBackendBehind = () =>
  readOwnWrites().length > 0 || isBehind(WALL_BEHIND) || readRemoved(readPreferences()).length > 0

/**
 * Sends changes, together with all that the backend has yet to learn. Answers true once it has answered, and false when it
 * can't be reached: who waits behind a request that is met with silence need not wait for another one.
 */
export async function sendOwnWrites(changes: Changes = []): Promise<boolean> {
  keep(changes)
  const before = current
  next ??= begin()
  const own = next
  ignoreEcho(changes, own)
  return (!before || (await before)) && own
}

/** What others have made of a setting since is newer than a change that has not arrived. */
export function dropOwnWrites(keys: readonly string[]) {
  const stored = readOwnWrites()
  const rest = stored.filter(({ key }, position) => position < underWay || !keys.includes(key))
  if (rest.length < stored.length) store(rest)
}

function keep(changes: Changes) {
  const stored = readOwnWrites()
  // The request under way may be one of an event that was left.
  if (stored.length === 0) underWay = 0
  if (changes.length > 0) store([...stored.slice(0, underWay), ...newestOf([...stored.slice(underWay), ...changes])])
}

function ignoreEcho(changes: Changes, request: Promise<unknown>) {
  const keys = toKeys(changes)
  StateManager.shared.setIsUpdating(true, keys)
  request.finally(() => after(ofDevice(ECHO), () => StateManager.shared.setIsUpdating(false, keys)))
}

const newestOf = (changes: Changes) =>
  changes.filter(({ key }, position) => position === changes.findLastIndex((one) => one.key === key))

function store(changes: Changes) {
  const { env, eventID } = readPreferences()
  writeJson(OWN_WRITES, changes.length > 0 ? ({ event: { env, eventID }, changes } satisfies OwnWrites) : undefined)
}

async function begin() {
  await current
  current = next
  next = undefined
  try {
    return await send()
  } finally {
    current = undefined
  }
}

async function send() {
  const changes = readOwnWrites()
  if (changes.length === 0) return true
  underWay = changes.length
  const event = readPreferences()
  const delivery = deliver(event, changes).catch((error) => {
    debugLog(`Error sending settings: ${error}`)
    return { left: changes, isSilent: true }
  })
  // Some of them may be older than the last call.
  ignoreEcho(changes, delivery)
  const { left, isSilent } = await delivery

  // Other booths may have put photos onto the wall of the mosaic since, which an old one would cover.
  const again = toKeys(left).filter((key) => key !== WALL)
  if (toKeys(changes).includes(WALL)) noteBehind(WALL_BEHIND, event, toKeys(left).includes(WALL))
  const stored = readOwnWrites()
  const rest = stored.filter(({ key }, position) => position >= underWay || again.includes(key))
  if (stored.length > 0) store(newestOf(rest))
  underWay = 0
  return !isSilent
}
