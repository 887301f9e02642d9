// What the backend learns before this device leaves an event.

import { SharingAction } from '../../core/enums.ts'
import { sendLogEvent } from '../../core/internet/analytics.ts'
import { changeStatusEvent, isRefusal, isWithheld, thisDevice } from '../../core/internet/backend.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import { readWifiText } from '../../core/values/wifiText.ts'
import { forgetNetwork } from '../../platform/devices/wifi.ts'
import { SendOutQueue } from '../../queue/SendOutQueue.ts'
import { uploadStats } from '../../statistics/statistics.ts'
import { leaveEvent } from './leaveEvent.ts'

type Choice = {
  /** The other devices can upload nothing more. */
  forAll: boolean
  withAlbum: boolean
  /** The event is known to be closed. */
  alreadyClosed: boolean
}

type Ending = {
  /** The operator knows that the backend hasn't got all statistics. */
  withoutStatistics?: boolean
}

/** Unless the event was left, all of it is still here. */
export type Outcome = 'left' | 'refused' | 'statisticsLeft'

/** Closes the event, for this device or for all. Nothing of it goes before the backend has agreed. */
export async function closeEvent({ withAlbum, withoutStatistics, ...choice }: Choice & Ending): Promise<Outcome> {
  await SendOutQueue.shared.stop()
  if (!(await isReleased(readPreferences(), choice))) return goOn('refused')
  if (!(await uploadStats()) && !withoutStatistics) return goOn('statisticsLeft')
  sendLogEvent('closed_event')
  await leaveEvent({ withAlbum })
  return 'left'
}

/** Leaves a test event or ends a sharing station. No backend needs to agree: the event itself goes on. */
export async function exitEvent({ withoutStatistics }: Ending = {}): Promise<Outcome> {
  const { onlineSyncMode, isTestingEvent, drovanaStationNetworkInfo } = readPreferences()
  await SendOutQueue.shared.stop()
  const counts = onlineSyncMode && !isTestingEvent && !withoutStatistics
  if (counts && !(await uploadStats())) return goOn('statisticsLeft')
  const network = readWifiText(drovanaStationNetworkInfo)?.name
  if (network) forgetNetwork(network)
  await leaveEvent()
  return 'left'
}

/** Sends what guests wait for. */
export const sendQueue = () => SendOutQueue.shared.sendOutQueue(Object.values(SharingAction))

function goOn(outcome: Outcome) {
  sendQueue()
  return outcome
}

/** Tells the backend that this device is through with the event. Answers whether it may be. */
async function isReleased(
  { eventID, env, eventToken, eventAccessKey: accessKey, userToken }: Readonly<Preferences>,
  { forAll, alreadyClosed }: Pick<Choice, 'forAll' | 'alreadyClosed'>,
) {
  if (!eventID || !accessKey) return false
  const event = { env, eventID, accessKey, oldBackend: !eventToken }
  const { ok, status } = await changeStatusEvent({
    ...thisDevice,
    ...event,
    userToken: userToken ?? '',
    status: 'finished',
    applyToAll: forAll,
  })
  if (ok) return true
  // An event that another device has closed, or that was deleted, may take no changes. Nobody should be caught in it.
  return isRefusal(status) && (alreadyClosed || status === 404 || (await isWithheld(event)))
}
