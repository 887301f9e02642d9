// The values of the event's settings tree arrive as texts.
import { debugLog } from './debugLog.ts'
import { Stabilisation } from './enums.ts'
import { parseList } from './json.ts'
import { isNumber } from './numbers.ts'
import { defaultPreferences } from './preferenceFields.ts'
import type { EventDataNode } from './records.ts'

/** Texts that may look like numbers: a number would lose leading zeros, a "+", or the spelling of a password. */
const texts = ['phone', 'idle_lock_screen_pin', 'passcode', 'wifi_name', 'wifi_password', 'event_name']

/** A setting's value as a boolean, number or text. Null means none; undefined, that it has no default either. */
export function parseEventDataValue(node: EventDataNode, useDefault = false) {
  const value = node.value || (useDefault ? node.default : null)
  if (node.option === 'toggle' || node.option === 'tab')
    return value === true || value === 'true' || (isNumber(value) && Number(value) === 1)
  if (value === '[]') return null
  // "Infinity" stays a text too: stored, the number would become null.
  const numeric = isNumber(value) && Number.isFinite(Number(value))
  return numeric && !texts.includes(node.key ?? '') ? Number(value) : value
}

/**
 * The entries of a setting that holds a list, as JSON or as it is. One with anything else has none: a single odd text must
 * not make the whole event unusable.
 */
export function parseEntries<Entry>({ key, value }: { key?: string; value?: unknown }): Entry[] {
  if (Array.isArray(value)) return value
  const entries = parseList<Entry>(String(value ?? ''))
  if (value && value !== '[]' && !entries.length) debugLog(`The setting ${key} holds no list`)
  return entries
}

/** The level that a stabilisation setting names. */
export function getVideoStabSettings(text?: string | null) {
  if (text == null) return defaultPreferences.videoStabilisation
  return stabilisations.get(text) ?? Stabilisation.OFF
}

const stabilisations = new Map([
  ['low', Stabilisation.LOW],
  ['normal', Stabilisation.NORMAL],
  ['max', Stabilisation.MAX],
])
