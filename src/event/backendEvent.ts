// Makes the preferences of an event from its description. mapping.json tells which setting fills which field.
import { forceGDPR } from '../core/internet/analytics.ts'
import { type BackendEventRecord, resolveEnv } from '../core/internet/backend.ts'
import { enhanceEffect, oldEffect } from '../core/media/colorFilters.ts'
import type { Preferences } from '../core/preferences.ts'
import type { EventDataNode } from '../core/records.ts'
import { listNodes, mapNodes } from '../core/tree/settingsTree.ts'
import { getVideoStabSettings, parseEventDataValue } from '../core/tree/settingValues.ts'
import { parseList } from '../core/values/json.ts'
import { toCamel } from '../core/values/texts.ts'
import { config } from '../platform/config.ts'
import { externalFiles } from '../platform/files.ts'
import { nameOnDevice } from './files/downloads.ts'
import { type Loading, newPreferences, type Rules, settledByLoading } from './fillPreferences.ts'
import mapping from './mapping.json'

type Setting = EventDataNode['value']

/** What becomes of single settings. */
export const rules: Rules = {
  valueOrNull: ([value]) => (value === false ? undefined : value),
  notEmpty: ([value]) => (value === '' ? undefined : value),
  nameOrNone: ([value]) => (['', 'null', 'none'].includes(value as string) ? undefined : value),
  absolute: ([value]) => (value == null ? undefined : Math.abs(Number(value))),
  pairWithOne: ([value]) => (typeof value === 'number' && value ? [value, 1] : undefined),
  matrixWhenTruthy: ([value], { matrix }) =>
    value ? (matrix === 'oldEffect' ? oldEffect() : enhanceEffect()) : undefined,
  trueInConsentRegion: ([country, wanted]) => forceGDPR({ country: String(country ?? '') }) || wanted,
  stabilisationLevel: ([value]) => getVideoStabSettings(value as string | null | undefined),
  falseWhenNoPrinter: ([none, wanted]) => (none ? false : wanted),
  externalScreen: ([noTv, ...functions]) => noTv === false && functions.includes(true),
  // A switch decides whether there is one background for all photos or one for each.
  backgroundForAll: ([files, oneForEach]) => (oneForEach ? undefined : getBackgrounds(files)[0]),
  backgroundForEach: ([files, oneForEach]) => (oneForEach ? getBackgrounds(files) : undefined),
}

/** The backend names pictures of the background gallery; the device needs their paths. */
export const getBackgrounds = (files: unknown) =>
  parseList<{ filename?: string }>(String(files)).map(
    ({ filename }) => `${externalFiles}/background-gallery/${nameOnDevice(filename)}.png`,
  )

/** The event's preferences, without its templates and files, which have yet to be loaded. */
export function preferencesLoaderNew(record: BackendEventRecord, loading: Loading): Preferences {
  const eventData = mapNodes(record.event.data ?? [], (node) => ({ ...node, value: parseEventDataValue(node, true) }))
  // A key may stand twice in the tree: the first node with a value decides, also when its value is null.
  const settings = new Map<string, Setting>()
  for (const { key = '', value } of listNodes(eventData))
    if (value !== undefined && !settings.has(key)) settings.set(key, value)

  const { fields, fill, fillByTable } = newPreferences()
  const find = (key: string) => settings.get(key)
  for (const key of mapping.plain) fill(toCamel(key), find(key))
  for (const [key, names] of Object.entries(mapping.renamed)) for (const name of names) fill(name, find(key))
  fillByTable(mapping, { record, find, rules, current: loading.current })

  return {
    ...fields,
    ...(mapping.reset as Partial<Preferences>),
    eventData,
    env: resolveEnv(loading.env),
    galleryBucketID: record.event.bucket === 'US' ? config.STORAGE_BUCKET_US : config.STORAGE_BUCKET_EU,
    ...settledByLoading(loading, record.event.status),
  } as Preferences
}
