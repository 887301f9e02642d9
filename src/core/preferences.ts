// The one record of the event's settings and the operator's choices: read it, follow it, change it.
import { createContext, createElement, type ReactNode, useContext, useMemo, useRef, useSyncExternalStore } from 'react'
import { debugLog } from './log/debugLog.ts'
import { defaultPreferences, type Preferences } from './preferenceFields.ts'
import { MMKV_PREFERENCES } from './storageKeys.ts'
import { freeze, onChange, readJson, writeJson } from './store.ts'
import { getChangedSettings, getChangedValues } from './tree/changedValues.ts'

export { defaultPreferences, type Preferences }

type StoredPreferences = Readonly<Preferences>

if (import.meta.env.DEV) freeze(defaultPreferences)

/** What readers look into without asking whether it is there. A record that an older build has stored may lack some. */
const lists = Object.fromEntries(
  Object.entries(defaultPreferences).filter(([, value]) => typeof value === 'object' && value !== null),
)

let parsed: StoredPreferences | undefined
let latest: StoredPreferences | undefined

/** The stored record, or undefined before the first one. What didn't change keeps its identity from record to record. */
function readStored() {
  const next = readJson<Preferences>(MMKV_PREFERENCES)
  if (next !== parsed) {
    latest = next && keepEqual(latest ?? defaultPreferences, { ...lists, ...next })
    parsed = next
  }
  return latest
}

/** The stored record; the defaults while there is none. It is shared: to change it, use `updatePreferences`. */
export const readPreferences = (): StoredPreferences => readStored() ?? defaultPreferences

/**
 * Changes fields of the stored record, in one step. A function gets the record as it is now, for changes that build on
 * it: a record that was read before an `await` would undo what others changed meanwhile.
 */
export function updatePreferences(change: Partial<Preferences> | ((now: StoredPreferences) => Partial<Preferences>)) {
  const now = readPreferences()
  const next = { ...now, ...(typeof change === 'function' ? change(now) : change) }
  if (Object.keys(getChangedValues(now, next)).length > 0) setPreferences(next)
}

/** Replaces the whole record. */
export function setPreferences(next: StoredPreferences) {
  const previous = readStored()
  writeJson(MMKV_PREFERENCES, next)
  debugLog('Preferences changed: ', () => describeChange(previous, next))
}

/** The changed fields. Two are long, so of the settings tree only the changed settings, and of the results only new ones. */
function describeChange(previous: StoredPreferences | undefined, next: StoredPreferences) {
  const changed = getChangedValues(previous, next)
  const { eventData, exScreenCarouselFiles: results } = changed
  return {
    ...changed,
    ...(eventData && { eventData: getChangedSettings(previous?.eventData ?? [], eventData) }),
    ...(results && {
      exScreenCarouselFiles: results.filter((file) => !previous?.exScreenCarouselFiles.includes(file)),
    }),
  }
}

const Previewed = createContext<StoredPreferences | undefined>(undefined)

/**
 * What is drawn inside sees these fields in place of the stored ones: guests' screens before anything is stored. Code that
 * calls `readPreferences` sees the stored record there, too.
 */
export function PreviewSettings({ settings, children }: { settings: Partial<Preferences>; children: ReactNode }) {
  const previewed = useContext(Previewed)
  const around = useSyncExternalStore(onChange, () => previewed ?? readPreferences())
  const value = useMemo(() => ({ ...around, ...settings }), [around, settings])
  return createElement(Previewed, { value }, children)
}

/** The whole record for a component, which is drawn again at every change. Prefer `usePreference`. */
export function usePreferences() {
  const previewed = useContext(Previewed)
  return { preferences: useSyncExternalStore(onChange, () => previewed ?? readStored()), setPreferences }
}

/** One field for a component, which is drawn again only when this field changes. */
export function usePreference<Field extends keyof Preferences>(field: Field): Preferences[Field] {
  const previewed = useContext(Previewed)
  return useSyncExternalStore(onChange, () => (previewed ?? readPreferences())[field])
}

/** What a rule makes of the record, for a component, which is drawn again only when that changes. */
export function useFromPreferences<Result>(rule: (preferences: StoredPreferences) => Result): Result {
  const previewed = useContext(Previewed)
  const latest = useRef<Result>(undefined)
  return useSyncExternalStore(onChange, () => {
    const next = rule(previewed ?? readPreferences())
    if (!isEqual(latest.current, next)) latest.current = next
    return latest.current as Result
  })
}

/** The next record, with the lists and records inside that didn't change taken from the previous one. */
const keepEqual = (previous: StoredPreferences, next: StoredPreferences) =>
  Object.fromEntries(
    Object.entries(next).map(([field, value]) => {
      const before = previous[field as keyof Preferences]
      return [field, isEqual(before, value) ? before : value]
    }),
  ) as StoredPreferences

function isEqual(one: unknown, other: unknown): boolean {
  // Something that is never equal to itself would be drawn without end.
  if (Object.is(one, other)) return true
  if (typeof one !== 'object' || typeof other !== 'object' || one === null || other === null) return false
  if (Array.isArray(one) !== Array.isArray(other)) return false
  const members = Object.entries(one)
  return (
    members.length === Object.keys(other).length &&
    members.every(([name, value]) => name in other && isEqual(value, other[name as keyof typeof other]))
  )
}
