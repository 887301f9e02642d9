// From a code to its event.
import { changeStatusEvent, thisDevice } from '../../core/internet/backend.ts'
import type { StationActivation } from '../../event/fillPreferences.ts'
import type { TextKey } from '../../i18n/i18n.ts'
import type { Routes } from '../../shell/screens.ts'
import { loadEventFromJSON } from '../loadEvent.ts'
import { checkStatusEvent, copyDemoEvent, downloadZip, type OldBackendCall } from '../offline/offlineEvents.ts'
import type { EventCode } from './codes.ts'

/** What a code has led to, if not to an event: something went wrong here, or the backend has refused the event. */
export type Outcome = { name: 'failed'; text: TextKey } | { name: 'refused'; message: string } | { name: 'closed' }

const failed = (text: TextKey): Outcome => ({ name: 'failed', text })
const notLoaded = failed('BARCODE_SCANNING_FAILED_EVENT_DOWNLOADED')

/** Nothing is answered when the event is the current one: the screen below this one moves on then. */
export async function loadScanned(
  { fromZip, env, ...code }: EventCode,
  { isTestingEvent: testing = false, onlineSync = false }: Routes['ScanQREvent'],
): Promise<Outcome | undefined> {
  const event = { ...code, androidID: thisDevice.androidID, deviceName: thisDevice.deviceName || 'notfound', testing }
  if (fromZip && (await downloadZip({ ...event, onlineSync })) !== 200) return notLoaded
  const loaded = await loadEventFromJSON({ ...event, fromZip, env, onlineSync })
  if (loaded === false) return notLoaded
  if (typeof loaded === 'string')
    return loaded.toLowerCase() === 'event closed' ? { name: 'closed' } : { name: 'refused', message: loaded }
  const counts = fromZip && !testing && !onlineSync
  return counts && !(await activate(event)) ? failed('BARCODE_SCANNING_FAILED_EVENT_ACTIVATION') : undefined
}

/** The older backend wants to know which devices use an event. */
async function activate(event: OldBackendCall) {
  if (!(await checkStatusEvent(event)).ok) return false
  const change = { ...event, env: '', userToken: '', status: 'active', oldBackend: true } as const
  return (await changeStatusEvent(change)).status === 200
}

/** A station shows what another device takes. The demo event is all that it needs of its own. */
export const prepareStation = async () => ((await copyDemoEvent('Photo')) ? undefined : notLoaded)

export async function loadStation(station: StationActivation): Promise<Outcome | undefined> {
  const loaded = await loadEventFromJSON({ fromZip: true, env: '', eventID: '', accessKey: '', station })
  return loaded === true ? undefined : notLoaded
}
