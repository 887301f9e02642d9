// Brings the statistics to the event's backend.
import { callBackend, callOldBackend, thisDevice } from '../core/internet/backend.ts'
import { joinable } from '../core/joinable.ts'
import { debugLog } from '../core/log/debugLog.ts'
import { type Preferences, readPreferences } from '../core/preferences.ts'
import { MMKV_STATS } from '../core/storageKeys.ts'
import { saved, storageGet } from '../core/store.ts'
import type { HttpRequest } from '../platform/internet/http.ts'
import { isDue, markUploaded } from './entries.ts'
import { changeStats, readStats } from './stored.ts'

/** After so many refusals the fault isn't the entries'. */
const ENOUGH = 10

/** What a backend took last. The older one gets its record again only when it has changed. */
let taken: string | undefined
/** Where the search for the next entry begins. After an upload that gave up, the next one goes on behind that entry. */
let start = 0

/** Answers whether the backend has all that was due. An upload that is under way is joined: it finds what is new. */
export const uploadStats = joinable(sendAll)

async function sendAll() {
  const refused = new Set<string>()
  for (;;) {
    // Read anew each time: guests go on sharing, and the operator may have loaded another event.
    const event = readPreferences()
    const text = event.isDemoEvent || event.gdprDisableUploads ? undefined : findDue(refused)
    if (!text) {
      start = 0
      return refused.size === 0
    }
    const { ok, status, reason } = await send(text, event)
    if (ok) {
      debugLog(`Uploading Stats for event with ID ${event.eventID}: success`)
      taken = text
      changeStats({ entries: (now) => markUploaded(now, text) })
      // After a crash at most one entry is sent again.
      await saved()
    } else {
      debugLog(`Error uploading Stats for event with ID ${event.eventID}. Error: ${reason ?? status}`)
      refused.add(text)
      if (status === 0 || refused.size === ENOUGH) return false
    }
  }
}

/** The JSON of the next entry, or of the whole record. */
function findDue(refused: ReadonlySet<string>) {
  const stats = readStats() ?? []
  if ('session_data' in stats) {
    const text = storageGet(MMKV_STATS) ?? ''
    return text === taken || refused.has(text) ? undefined : text
  }
  for (let step = 0; step < stats.length; step++) {
    const position = (start + step) % stats.length
    const entry = stats[position]
    if (!entry || !isDue(entry)) continue
    const text = JSON.stringify(entry)
    if (refused.has(text)) continue
    start = position + 1
    return text
  }
  return undefined
}

function send(text: string, event: Readonly<Preferences>) {
  const { eventToken, eventID, eventAccessKey } = event
  const post: HttpRequest = { method: 'POST', headers: { 'content-type': 'application/json; charset=UTF-8' }, text }
  if (eventToken) return callBackend(event, ['analytics'], post)
  // It wants to know no more of the device than a test event's calls tell.
  return callOldBackend({ ...thisDevice, eventID: eventID ?? '', accessKey: eventAccessKey ?? '', testing: true }, post)
}
