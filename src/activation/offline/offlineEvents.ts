// Events of the older backend come as a zip file with everything in it.
import { callOldBackend, type OldBackendCall, thisDevice } from '../../core/internet/backend.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { MMKV_APP_INSTALLED_BUILD, MMKV_PREFERENCES } from '../../core/storageKeys.ts'
import { saved, storageSet } from '../../core/store.ts'
import { random } from '../../core/values/random.ts'
import { cleanupLocalOverlayFiles } from '../../event/files/liveOverlays.ts'
import type { Loading } from '../../event/fillPreferences.ts'
import { deviceInfo } from '../../platform/device.ts'
import { copyAsset } from '../../platform/files.ts'
import { addEventStats } from '../../statistics/statistics.ts'
import { forgetEvent } from '../closing/leaveEvent.ts'
import { readDocument } from './document.ts'
import { archive, keepFolder, takeDescription, tidyFolders, unZipEvent } from './eventFolder.ts'
import { preferencesLoader } from './preferencesLoader.ts'
import { copySounds } from './sounds.ts'

export type { OldBackendCall }

/** Loads the event's zip file into the cache. Answers the status; only 200 means that it is there. */
export async function downloadZip({ onlineSync, testing, ...event }: OldBackendCall & { onlineSync?: boolean }) {
  const { eventID } = event
  const { ok, status } = await callOldBackend(
    { ...event, testing: testing || onlineSync },
    { query: { output: 'zip' }, saveTo: archive },
  )
  debugLog(`${ok ? 'Zip downloaded. Event id' : 'Can not download the zip file. Event Id:'} ${eventID}`)
  return status || 404
}

/** Puts a demo event that the application holds itself in place of a download. */
export async function copyDemoEvent(kind: 'Photo' | 'Spinner') {
  const name = kind === 'Photo' ? 'vedizizuru_event.zip' : 'spinner_event.zip'
  const copied = await copyAsset(`events/${name}`, archive)
  debugLog(
    copied.ok
      ? `Copied file from assests successfully: ${name}`
      : `Fail copying file from assests: ${name}. Error: ${copied.reason}`,
  )
  return copied.ok
}

/** Whether this device may use the event. */
export const checkStatusEvent = (event: OldBackendCall) => callOldBackend(event)

/** Makes the zip file in the cache the current event. After a failure the event before is still the current one. */
export async function loadZipEvent(event: Loading & { keepStatistics?: boolean }) {
  try {
    return await load(event)
  } finally {
    // Only what is on the disk outlives a crash.
    if (await saved(MMKV_PREFERENCES)) await tidyFolders()
  }
}

async function load(event: Loading & { keepStatistics?: boolean }) {
  const found = (await unZipEvent()) && (await takeDescription())
  if (!found) return false
  const document = readDocument(found.text, !!event.station)

  if (!event.current) {
    // A crash from here on leaves the booth without an event, not with half of one.
    setPreferences(defaultPreferences)
    await saved()
    await forgetEvent()
  }
  const folderName = await keepFolder(found.folder)
  if (!folderName) return false
  const sounds = await copySounds(folderName, document.audio)

  // Somebody has left the event while it was loaded again.
  if (event.current && readPreferences().eventID !== event.current.eventID) return false
  storageSet(MMKV_APP_INSTALLED_BUILD, deviceInfo.buildNumber)
  if (!event.keepStatistics && !event.demo) addEventStats(newStatistics())
  // Guests and operators went on meanwhile.
  const current = event.current && readPreferences()
  const preferences = preferencesLoader(document, { folderName, sounds }, { ...event, current })
  setPreferences(preferences)
  cleanupLocalOverlayFiles(preferences)
  return true
}

const newStatistics = () => ({
  session_data: {
    version: 1,
    // Tells the event's devices apart.
    station_id: 1 + Math.floor(random() * 1000),
    station_name: thisDevice.deviceName,
    totals: {
      cancelled_sessions: 0,
      shares_sms: 0,
      total_sessions: 0,
      shares_whatsapp: 0,
      shares_qr: 0,
      shares_general: 0,
      shares_email: 0,
    },
    data: [],
  },
})
