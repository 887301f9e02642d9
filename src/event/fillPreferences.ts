// What both kinds of events share on their way to preferences. Which part of an event's description fills which field
// stands in tables: mapping.json for the current backend, offline/mapping.json for the older one.
import { defaultPreferences, type Preferences } from '../core/preferences.ts'
import { readField, withField } from './fields.ts'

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

/** The fields that the way of loading settles, whatever the event says. */
export function settledByLoading({ accessKey, demo, testing, onlineSync, station }: Loading, eventStatus: string) {
  const fields: Partial<Preferences> = {
    eventAccessKey: accessKey,
    isDemoEvent: !!demo,
    // A device that only shows pictures isn't asked whether it tests.
    isTestingEvent: onlineSync || station ? eventStatus === 'test' : !!testing,
    onlineSyncMode: !!onlineSync,
    drovanaStationMode: !!station,
    drovanaStationNetworkInfo: station?.networkInfo ?? '',
    drovanaStationURL: station?.url ?? '',
    appBrandingEventLogo: station?.eventLogo ?? null,
    appBrandingAppBackgroundImage: station?.eventBackground ?? null,
  }
  if (station) fields.eventID = station.eventKey
  if (station?.eventName) fields.eventName = station.eventName
  return fields
}

export type Conversion = {
  field: string
  /** Where the values stand that the rule is given. */
  keys: string[]
  rule: string
  equal?: string | boolean
  matrix?: string
  prefix?: string
  otherwise?: string
}

/** What becomes of the values of a conversion's keys. Where a rule gives nothing, the field has its default. */
export type Rules = Record<string, ((values: readonly unknown[], conversion: Conversion) => unknown) | undefined>

type Mapping = {
  converted: Conversion[]
  /** Fields, and where their values stand in the description. */
  fromRecord: Record<string, string>
  /** The device's own choices, which stay when the event is loaded again. */
  carried: string[]
}

type Source = {
  record: object
  /** The value under a conversion's key. */
  find: (key: string) => unknown
  rules: Rules
  current?: Readonly<Preferences>
}

const generalRules: Rules = {
  trueWhenEqual: ([value], { equal }) => value === equal || undefined,
  trueWhenTruthy: (values) => values.every(Boolean) || undefined,
  trueWhenPositive: ([value]) => Number(value ?? 0) > 0,
}

/** What a conversion makes of the values of its keys. */
export const convert = (conversion: Conversion, find: Source['find'], rules: Rules) =>
  (rules[conversion.rule] ?? generalRules[conversion.rule])?.(conversion.keys.map(find), conversion)

/** Preferences in the making. A field that is filled with nothing has its default. */
export function newPreferences() {
  const fields: Record<string, unknown> = {}
  const defaults: Readonly<Record<string, unknown>> = defaultPreferences

  const fill = (path: string, given: unknown) => {
    const value = given ?? readField(defaults, path)
    const [name = '', ...inside] = path.split('.')
    const record = (fields[name] ?? defaults[name]) as object
    fields[name] = inside.length ? withField(record, inside.join('.'), value) : value
  }

  return {
    fields: fields as Partial<Preferences>,
    fill,
    /** Where several parts of a table name a field, the last one decides. */
    fillByTable({ converted, fromRecord, carried }: Mapping, { record, find, rules, current }: Source) {
      for (const conversion of converted) fill(conversion.field, convert(conversion, find, rules))
      for (const [field, path] of Object.entries(fromRecord)) fill(field, readField(record, path))
      for (const field of carried) fill(field, readField(current, field))
    },
  }
}
