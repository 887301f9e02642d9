import { CameraType, Languages } from '../core/enums.ts'
import { readPreferences } from '../core/preferences.ts'
import { notBuilt } from '../platform/notBuilt.ts'
import { loadEventFromJSON } from './activation.ts'
import { thisDevice } from './backend.ts'
import { downloadZip } from './offline/offlineEvents.ts'

export type Refreshed = 'refreshed' | 'failed' | 'closed'

/** The languages in which the backend describes a demo event; others leave it the choice. */
const describedIn = new Map(
  [Languages.EN, Languages.ES, Languages.PT].map((language) => [language.toString(), language]),
)

/**
 * Loads the current event again as its owner has left it at the backend. It stays as it was until all of it is there.
 * Answers as `loadEventFromJSON` does, and nothing for an event that no backend knows.
 */
export async function loadEventAgain() {
  const current = readPreferences()
  const { eventID, eventAccessKey: accessKey, eventToken, env, isDemoEvent, isTestingEvent, camera, language } = current
  if (!eventID || !accessKey) return undefined
  // A camera's own network has no internet.
  if (camera === CameraType.GOPRO) notBuilt('ManageGoPro.disconnectDevice')

  const event = { ...thisDevice, eventID, accessKey, testing: isTestingEvent, onlineSync: current.onlineSyncMode }
  const fromZip = !eventToken
  if (fromZip && (await downloadZip(event)) !== 200) return false
  return loadEventFromJSON({
    ...event,
    fromZip,
    env,
    demo: isDemoEvent,
    language: describedIn.get(language?.split('-')[0] ?? ''),
    keepStatistics: true,
    current,
  })
}

export async function refreshEvent(): Promise<Refreshed | undefined> {
  const loaded = await loadEventAgain()
  if (loaded === undefined) return undefined
  if (loaded === true) return 'refreshed'
  return loaded && loaded.toLowerCase() === 'event closed' ? 'closed' : 'failed'
}
