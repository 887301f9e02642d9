// Makes an event the device's current one. Nothing here navigates: screens see the new `eventID` in the preferences.
import { getWifiUrl } from '../core/addresses.ts'
import { sendLogEvent } from '../core/analytics.ts'
import { debugLog, deleteFile } from '../core/debugLog.ts'
import type { Languages } from '../core/enums.ts'
import type { Preferences } from '../core/preferences.ts'
import { allSessionTypes, sessionTypes } from '../core/sessionTypes.ts'
import {
  MMKV_APP_INSTALLED_BUILD,
  MMKV_PREF_LANGUAGE,
  MMKV_PREFERENCES,
  MMKV_QUEUE,
  MMKV_STATS,
} from '../core/storageKeys.ts'
import { storageSet, writeJson } from '../core/store.ts'
import { unzip } from '../platform/archives.ts'
import { deviceInfo } from '../platform/device.ts'
import { copyAsset, exists, externalFiles } from '../platform/files.ts'
import { getPhotoAIScenes } from './aiScenes.ts'
import { readJsonEvent } from './backend.ts'
import { preferencesLoaderNew } from './backendEvent.ts'
import { getAssets } from './files/assets.ts'
import { cleanupLocalOverlayFiles } from './files/liveOverlays.ts'
import { getOverlays } from './files/overlays.ts'
import type { Loading, StationActivation } from './fillPreferences.ts'
import { loadZipEvent } from './offline/offlineEvents.ts'
import { getSessionEffects } from './sessionEffects.ts'

export type { StationActivation }

export type EventToLoad = Loading & {
  /** The event comes from the older backend and lies in the cache as a zip file. */
  fromZip?: boolean
  eventID: number | string
  androidID?: string
  /** Letters and digits only. */
  deviceName?: string
  /** The event is loaded again: its statistics and its send-out queue stay. */
  keepStatistics?: boolean
  /** Of a demo event. */
  language?: Languages
}

/**
 * Loads an event with its templates and files, and stores its preferences. Answers true then, false when that failed, or
 * the text with which the backend refused. After a failure the event before is still the current one. Only one event can
 * be loaded at a time.
 */
export async function loadEventFromJSON(event: EventToLoad): Promise<boolean | string> {
  try {
    return await load(event)
  } catch (error) {
    debugLog(`Error loading the event ${event.eventID}: ${error}`)
    return false
  }
}

async function load(event: EventToLoad) {
  if (!(await exists(`${menuIcons}/menu_photo.png`))) {
    await copyMenuIcons()
    await unzipMenuIcons()
  }
  if (event.onlineSync) sendLogEvent('sharing_station_online_loaded')
  if (event.station) sendLogEvent('sharing_station_drovana_loaded')
  if (event.fromZip) return loadZipEvent(event)

  const record = await readJsonEvent(event)
  if (typeof record !== 'object') return record ?? false
  storageSet(MMKV_APP_INSTALLED_BUILD, deviceInfo.buildNumber)

  const testing = event.onlineSync || event.station ? record.event.status === 'test' : event.testing
  const mapped = preferencesLoaderNew(record, { ...event, testing })
  const withFiles = await getAssets(await getOverlays(mapped, record.event.id))
  cleanupLocalOverlayFiles(withFiles)
  const preferences = await complete(withFiles)

  // The preferences come last: whoever sees the new event finds the rest in place. They are not logged, since the whole
  // settings tree is among them.
  storageSet(MMKV_PREF_LANGUAGE, preferences.language || '')
  if (!event.keepStatistics) {
    writeJson(MMKV_STATS, [])
    writeJson(MMKV_QUEUE, [])
  }
  writeJson(MMKV_PREFERENCES, preferences)
  return true
}

/** What follows from the event's settings once its files are there. */
async function complete(preferences: Preferences): Promise<Preferences> {
  const { defaultScenes, customScenes, customFilters } = await getPhotoAIScenes(preferences)
  return {
    ...preferences,
    drovanaWifiURL: getWifiUrl(preferences),
    ...getAllEffects(preferences),
    photoAISelectedScenes: defaultScenes,
    photoAICustomScenes: customScenes,
    photoAICustomFilters: customFilters,
  }
}

/** The fields with the effects of all session types that have some. */
const getAllEffects = (preferences: Preferences): Partial<Preferences> =>
  Object.fromEntries(
    allSessionTypes.flatMap((type) => {
      const { effects } = sessionTypes[type]
      return effects ? [[effects.list, getSessionEffects(preferences, type)]] : []
    }),
  )

const menuIcons = `${externalFiles}/menu-icons`
const menuIconArchive = `${menuIcons}/temp.zip`

/** Undefined when the menu's icons are there. */
export async function copyMenuIcons() {
  if (await exists(`${menuIcons}/menu_video.png`)) return undefined
  return (await copyAsset('img/menu_icons.zip', menuIconArchive)).ok
}

/** Undefined when there is nothing to unpack. */
export async function unzipMenuIcons() {
  if (!(await exists(menuIconArchive))) return undefined
  const unpacked = await unzip(menuIconArchive, menuIcons)
  await deleteFile(menuIconArchive)
  return unpacked.ok
}
