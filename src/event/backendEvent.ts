// Makes the preferences of an event from its description. mapping.json tells which setting fills which field.
import { forceGDPR } from '../core/analytics.ts'
import { parseList } from '../core/json.ts'
import { enhanceEffect, oldEffect } from '../core/media/colorFilters.ts'
import { defaultPreferences, type Preferences } from '../core/preferences.ts'
import type { EventDataNode, VideoEffectEntry } from '../core/records.ts'
import { listNodes, mapNodes } from '../core/settingsTree.ts'
import { getVideoStabSettings, parseEventDataValue } from '../core/settingValues.ts'
import { toCamel } from '../core/texts.ts'
import { config } from '../platform/config.ts'
import { externalFiles } from '../platform/files.ts'
import { type BackendEventRecord, resolveEnv } from './backend.ts'
import { readField, withField } from './fields.ts'
import { nameOnDevice } from './files/downloads.ts'
import mapping from './mapping.json'

/** What another device's code says of the sharing station that it is. */
export type StationActivation = {
  /** The text of a code that joins its network. */
  networkInfo?: string
  url?: string
  eventKey: string
  eventName?: string | null
  eventLogo?: string | null
  eventBackground?: string | null
}

export type Loading = {
  env: string
  accessKey: string
  demo?: boolean
  testing?: boolean
  onlineSync?: boolean
  station?: StationActivation
  /** The preferences in use while the current event is loaded again. The device's own choices are kept. */
  current?: Readonly<Preferences>
}

type Setting = EventDataNode['value']
type Conversion = { field: string; keys: string[]; rule: string; equal?: string; matrix?: string }
type Rule = (values: Setting[], conversion: Conversion, loading: Loading) => unknown

/** What becomes of the values of a conversion's keys. Where a rule gives nothing, the field has its default. */
const rules: Record<string, Rule | undefined> = {
  valueOrNull: ([value]) => value,
  trueWhenEqual: ([value], { equal }) => value === equal || undefined,
  trueWhenTruthy: ([value]) => !!value || undefined,
  trueWhenPositive: ([value]) => Number(value ?? 0) > 0,
  notEmpty: ([value]) => (value === '' ? undefined : value),
  themeName: ([value]) => (['', 'null', 'none'].includes(value as string) ? undefined : value),
  absolute: ([value]) => (value == null ? undefined : Math.abs(Number(value))),
  pairWithOne: ([value]) => (typeof value === 'number' && value ? [value, 1] : undefined),
  matrixWhenTruthy: ([value], { matrix }) =>
    value ? (matrix === 'oldEffect' ? oldEffect() : enhanceEffect()) : undefined,
  stationName: ([value], _, { station }) => station?.eventName || value,
  trueInConsentRegion: ([country, wanted]) => forceGDPR({ country: String(country ?? '') }) || wanted,
  stabilisationLevel: ([value]) => getVideoStabSettings(value as string | null | undefined),
  falseWhenNoPrinter: ([none, wanted]) => (none ? false : wanted),
  externalScreen: ([noTv, ...functions]) => noTv === false && functions.includes(true),
  // A switch decides whether there is one background for all photos or one for each.
  backgroundForAll: ([files, oneForEach]) => (oneForEach ? undefined : getBackgrounds(files)[0]),
  backgroundForEach: ([files, oneForEach]) => (oneForEach ? getBackgrounds(files) : undefined),
  slomoBoomerangEntry: ([value]) => (value ? [slomoBoomerang()] : []),
}

/** The backend names pictures of the background gallery; the device needs their paths. */
const getBackgrounds = (files: Setting) =>
  parseList<{ filename?: string }>(String(files)).map(
    ({ filename }) => `${externalFiles}/background-gallery/${nameOnDevice(filename)}.png`,
  )

const slomoBoomerang = (): VideoEffectEntry => ({
  id: crypto.randomUUID(),
  effect: 'Boomerang',
  timeStart: 0,
  timeEnd: 1,
  countable: false,
  key: 'slomo_boomerang',
})

/** The event's preferences, without its templates and files, which have yet to be loaded. */
export function preferencesLoaderNew(record: BackendEventRecord, loading: Loading): Preferences {
  const { env, accessKey, demo = false, testing = false, onlineSync, station, current } = loading
  const eventData = mapNodes(record.event.data ?? [], (node) => ({ ...node, value: parseEventDataValue(node, true) }))
  // A key may stand twice in the tree: the first node with a value decides, also when its value is null.
  const settings = new Map<string, Setting>()
  for (const { key = '', value } of listNodes(eventData))
    if (value !== undefined && !settings.has(key)) settings.set(key, value)

  let next = {}
  const fill = (field: string, value: unknown) => {
    next = withField(next, field, value ?? readField(defaultPreferences, field))
  }
  // Where two tables name a field, the later one decides.
  for (const key of mapping.plain) fill(toCamel(key), settings.get(key))
  for (const [key, fields] of Object.entries(mapping.renamed))
    for (const field of fields) fill(field, settings.get(key))
  for (const conversion of mapping.converted as Conversion[]) {
    const values = conversion.keys.map((key) => settings.get(key))
    fill(conversion.field, rules[conversion.rule]?.(values, conversion, loading))
  }
  for (const [field, member] of Object.entries(mapping.fromRecord)) fill(field, readField(record, member))
  for (const field of mapping.carried) fill(field, readField(current, field))
  for (const field of mapping.alwaysDefault) fill(field, undefined)

  const { bucket } = record.event
  const event: Partial<Preferences> = {
    ...(mapping.reset as Partial<Preferences>),
    eventData,
    env: resolveEnv(env),
    eventAccessKey: accessKey,
    isDemoEvent: demo,
    isTestingEvent: testing,
    onlineSyncMode: onlineSync ?? defaultPreferences.onlineSyncMode,
    galleryBucketID: bucket === 'US' ? config.STORAGE_BUCKET_US : config.STORAGE_BUCKET_EU,
    drovanaStationMode: !!station,
    drovanaStationNetworkInfo: station?.networkInfo ?? '',
    drovanaStationURL: station?.url ?? '',
    appBrandingEventLogo: station?.eventLogo ?? null,
    appBrandingAppBackgroundImage: station?.eventBackground ?? null,
  }
  if (station) event.eventID = station.eventKey
  return { ...next, ...event } as Preferences
}
