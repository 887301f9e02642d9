// Templates that an operator has removed on this booth. As long as the event's backend still has one it lists it, and the
// booth would take it in again: the store remembers them, and the backend is told until it has deleted them.
import { type BackendAccess, callBackend, type EventIdentity, isSameEvent } from '../../core/internet/backend.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import { REMOVED_TEMPLATES } from '../../core/storageKeys.ts'
import { readJson, writeJson } from '../../core/store.ts'

type Id = number | string
type Event = BackendAccess & EventIdentity
type Removed = { event: EventIdentity; ids: Id[] }

/** Those of an event that its backend may still have. */
export function readRemoved(event: EventIdentity) {
  const stored = readJson<Removed>(REMOVED_TEMPLATES)
  return stored && isSameEvent(stored.event, event) ? stored.ids : []
}

function store({ env, eventID }: EventIdentity, ids: Id[]) {
  writeJson(REMOVED_TEMPLATES, ids.length > 0 ? ({ event: { env, eventID }, ids } satisfies Removed) : undefined)
}

/** Has the backend of the open event delete a template. That of a demo event has none of this booth's changes. */
export function deleteTemplate(id: Id) {
  const event = readPreferences()
  if (!event.eventToken || event.isDemoEvent) return
  store(event, [...readRemoved(event), id])
  deleteMedia(event, id)
}

/** Tells the backend of an event what it has yet to delete. Answers false when it can't be reached. */
export async function deleteRemoved(event: Event) {
  const statuses = await Promise.all(readRemoved(event).map((id) => deleteMedia(event, id)))
  return !statuses.includes(0)
}

/** Answers the status. Nobody depends on it. */
async function deleteMedia(event: Event, id: Id) {
  const { ok, status, reason } = await callBackend(event, ['media', 'templates', id], { method: 'DELETE' })
  if (!ok) debugLog(`The backend has not deleted the template ${id}: ${reason ?? status}`)
  const ids = readRemoved(event)
  if ((ok || status === 404) && ids.includes(id))
    store(
      event,
      ids.filter((other) => other !== id),
    )
  return status
}
