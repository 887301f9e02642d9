// Makes an event the device's current one. Nothing here navigates: screens see the new `eventID` in the preferences.
import type { Languages } from '../core/enums.ts'
import { sendLogEvent } from '../core/internet/analytics.ts'
import { readJsonEvent } from '../core/internet/backend.ts'
import { debugLog, deleteFile } from '../core/log/debugLog.ts'
import { defaultPreferences, type Preferences, readPreferences } from '../core/preferences.ts'
import {
  MMKV_APP_INSTALLED_BUILD,
  MMKV_PREF_LANGUAGE,
  MMKV_PREFERENCES,
  MMKV_QUEUE,
  MMKV_STATS,
  OWN_WRITES,
  TEXTS_BEHIND,
} from '../core/storageKeys.ts'
import { storageDel, storageSet, writeJson } from '../core/store.ts'
import { listNodes } from '../core/tree/settingsTree.ts'
import { toCamel } from '../core/values/texts.ts'
import { getWifiUrl } from '../core/values/wifiText.ts'
import { getSceneFields } from '../event/aiScenes.ts'
import { preferencesLoaderNew } from '../event/backendEvent.ts'
import { readField, withField } from '../event/fields.ts'
import { cleanupLocalOverlayFiles } from '../event/files/liveOverlays.ts'
import { loadFiles } from '../event/files/loadFiles.ts'
import type { Loading, StationActivation } from '../event/fillPreferences.ts'
import { withLocalBackgrounds } from '../event/localBackgrounds.ts'
import mapping from '../event/mapping.json'
import { getEffectLists } from '../event/sessionEffects.ts'
import { applyChanges, type SettingChange } from '../event/sync/applyChanges.ts'
import { readOwnWrites, sendOwnWrites } from '../event/sync/ownWrites.ts'
import { UpdatingEventData } from '../event/sync/UpdatingEventData.ts'
import { unzip } from '../platform/archives.ts'
import { deviceInfo } from '../platform/device.ts'
import { copyAsset, exists, externalFiles } from '../platform/files.ts'
import { withThemeColors } from '../ui/look/theme.ts'
import { loadZipEvent } from './offline/offlineEvents.ts'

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

let loading: Promise<boolean | string> | undefined

/** Settles when no event is being loaded. */
export const endOfLoading = async () => void (await loading)

/**
 * Loads an event with its templates and files, and stores its preferences. Answers true then, false when that failed, or
 * the text with which the backend refused. After a failure the event before is still the current one. While one event is
 * being loaded, no other can be.
 */
export async function loadEventFromJSON(event: EventToLoad): Promise<boolean | string> {
  if (loading) return false
  const changes: SettingChange[] = []
  const stop = UpdatingEventData.shared.onChanges((more) => changes.push(...more))
  loading = load(event, changes).catch((error) => {
    debugLog(`Error loading the event ${event.eventID}: ${error}`)
    return false
  })
  try {
    return await loading
  } finally {
    loading = undefined
    stop()
  }
}

/** Settings that are changed while the current event is loaded again stay changed. */
async function load(event: EventToLoad, changes: readonly SettingChange[]) {
  if (!(await exists(`${menuIcons}/menu_photo.png`))) {
    await copyMenuIcons()
    await unzipMenuIcons()
  }
  if (event.onlineSync) sendLogEvent('sharing_station_online_loaded')
  if (event.station) sendLogEvent('sharing_station_drovana_loaded')
  if (event.fromZip) return loadZipEvent(event)

  // The backend would describe the event as it was before them.
  if (event.current && !(await sendOwnWrites())) return false
  const record = await readJsonEvent(event)
  if (typeof record !== 'object') return record ?? false
  storageSet(MMKV_APP_INSTALLED_BUILD, deviceInfo.buildNumber)

  const mapped = preferencesLoaderNew(record, event)
  const loaded = await complete(await loadFiles(mapped, record.event.id))
  // Somebody has left the event while it was loaded again.
  if (event.current && readPreferences().eventID !== event.current.eventID) return false
  const printer = event.current && event.demo ? ownPrinter(loaded) : []
  // What the backend has still not taken stays, too.
  const own = [...printer, ...readOwnWrites(), ...changes]
  const settings = [...listNodes(record.event.data ?? []), ...own.map(({ key, val }) => ({ key, value: val }))]
  const preferences = withThemeColors(
    event.current ? applyChanges(withLatestChoices(loaded, mapped), own) : loaded,
    settings.flatMap(({ key = '', value }) => (value ? [toCamel(key)] : [])),
  )

  // The preferences come last: whoever sees the new event finds the rest in place. They are not logged, since the whole
  // settings tree is among them.
  storageSet(MMKV_PREF_LANGUAGE, preferences.language || '')
  if (!event.keepStatistics) {
    writeJson(MMKV_STATS, [])
    writeJson(MMKV_QUEUE, [])
    storageDel(OWN_WRITES)
  }
  writeJson(MMKV_PREFERENCES, preferences)
  storageDel(TEXTS_BEHIND)
  if (event.current && changes.length > 0) UpdatingEventData.shared.complete(changes)
  cleanupLocalOverlayFiles(preferences)
  return true
}

/** Guests and operators go on while the files are loaded: the device's own choices are taken as they are by now. */
function withLatestChoices(loaded: Preferences, mapped: Preferences) {
  const now = readPreferences()
  // What the files have filled comes from the event. A demo event isn't described in every language that the booth speaks.
  const own = [...mapping.carried, ...(loaded.isDemoEvent ? ['language'] : [])].filter(
    (field) => readField(loaded, field) === readField(mapped, field),
  )
  return own.reduce(
    (next, field) => withField(next, field, readField(now, field) ?? readField(defaultPreferences, field)),
    withLocalBackgrounds(loaded, now),
  )
}

/** The backend of a demo event never learns which printer this booth has. */
function ownPrinter({ eventData }: Preferences): SettingChange[] {
  const described = new Map(listNodes(eventData ?? []).map(({ key, value }) => [key, value]))
  return listNodes(readPreferences().eventData ?? [])
    .filter(({ key, value }) => key?.startsWith('printing_selector_') && value !== described.get(key))
    .map(({ key = '', value = null }) => ({ key, val: value }))
}

/** What follows from the event's settings once its files are there. */
async function complete(preferences: Preferences): Promise<Preferences> {
  const scenes = await getSceneFields(preferences)
  return {
    ...preferences,
    drovanaWifiURL: getWifiUrl(preferences),
    ...getEffectLists(preferences),
    ...scenes,
  }
}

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
