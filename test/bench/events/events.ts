// Loads events and changes their settings, and does nothing else, which measures how quickly that is done.
import { clearUserFolders } from '../../../src/activation/folders.ts'
import { loadEventFromJSON } from '../../../src/activation/loadEvent.ts'
import { ONLINE_DEMO_PB_EVENT_ID, ONLINE_DEMO_PB_KEY } from '../../../src/core/constants.ts'
import { readJsonEvent } from '../../../src/core/internet/backend.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../../../src/core/preferences.ts'
import { openStore } from '../../../src/core/store.ts'
import { preferencesLoaderNew } from '../../../src/event/backendEvent.ts'
import { UpdatingEventData } from '../../../src/event/sync/UpdatingEventData.ts'
import { connect } from '../../../src/platform/host.ts'

declare global {
  /** Milliseconds until the event of a code is the current one. */
  function load(code: string): Promise<number>
  /** Milliseconds until a whole settings tree fills the preferences, and until its text is parsed. */
  function map(): Promise<{ mapping: number; parsing: number }>
  /** Milliseconds until the event that was loaded last has a changed setting, and until its record is written. */
  function change(): { changing: number; writing: number }
}

connect()
await openStore()

globalThis.load = async (code) => {
  setPreferences(defaultPreferences)
  await clearUserFolders()
  const { event_id: eventID, key: accessKey, env } = JSON.parse(code)
  const begun = performance.now()
  if ((await loadEventFromJSON({ eventID, accessKey, env })) !== true) throw new Error('The event does not load')
  return performance.now() - begun
}

globalThis.map = async () => {
  const loading = { env: 'prod', accessKey: ONLINE_DEMO_PB_KEY, eventID: ONLINE_DEMO_PB_EVENT_ID }
  const record = await readJsonEvent(loading)
  if (typeof record !== 'object') throw new Error('The event has no description')
  const text = JSON.stringify(record)
  return { mapping: time(() => preferencesLoaderNew(record, loading)), parsing: time(() => JSON.parse(text)) }
}

globalThis.change = () => {
  let countdownPhotos = 0
  return {
    changing: time(() =>
      UpdatingEventData.shared.updateEventData([{ key: 'countdown_photos', val: ++countdownPhotos }]),
    ),
    writing: time(() => setPreferences({ ...readPreferences(), countdownPhotos: ++countdownPhotos })),
  }
}

/** One call is too short for the browser's clock. */
function time(action: () => unknown) {
  const times = 20
  const begun = performance.now()
  for (let time = 0; time < times; time++) action()
  return (performance.now() - begun) / times
}
