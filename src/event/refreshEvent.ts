import { CameraType } from '../core/enums.ts'
import { readPreferences } from '../core/preferences.ts'
import { notBuilt } from '../platform/notBuilt.ts'
import { loadEventFromJSON } from './activation.ts'
import { thisDevice } from './backend.ts'
import { downloadZip } from './offline/offlineEvents.ts'

export type Refreshed = 'refreshed' | 'failed' | 'closed'

/**
 * Loads the current event again as its owner has left it at the backend. It stays as it was until all of it is there.
 * Nothing is answered for an event that no backend knows.
 */
export async function refreshEvent(): Promise<Refreshed | undefined> {
  const current = readPreferences()
  const { eventID, eventAccessKey: accessKey, eventToken, env, isDemoEvent, isTestingEvent, camera } = current
  if (!eventID || !accessKey) return undefined
  // A camera's own network has no internet.
  if (camera === CameraType.GOPRO) notBuilt('ManageGoPro.disconnectDevice')

  const event = { ...thisDevice, eventID, accessKey, testing: isTestingEvent }
  const fromZip = !eventToken
  if (fromZip && (await downloadZip(event)) !== 200) return 'failed'
  const loaded = await loadEventFromJSON({ ...event, fromZip, env, demo: isDemoEvent, keepStatistics: true, current })
  if (loaded === true) return 'refreshed'
  return loaded && loaded.toLowerCase() === 'event closed' ? 'closed' : 'failed'
}
