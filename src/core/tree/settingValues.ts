// The values of the event's settings tree arrive as texts.
import { Stabilisation } from '../enums.ts'
import { debugLog } from '../log/debugLog.ts'
import { defaultPreferences } from '../preferenceFields.ts'
import type { EventDataNode } from '../records.ts'
import { parseList } from '../values/json.ts'
import { isNumber } from '../values/numbers.ts'
import { listNodes } from './settingsTree.ts'

type Value = EventDataNode['value']

/** Texts that may look like numbers: a number would lose leading zeros, a "+", or the spelling of a password. */
const texts = ['phone', 'idle_lock_screen_pin', 'passcode', 'wifi_name', 'wifi_password', 'event_name']

/** What people type is one too. */
const isText = ({ key = '', option }: EventDataNode) =>
  option === 'input' || option === 'textarea' || texts.includes(key)

function decode(node: EventDataNode, value: Value) {
  if (value === '[]') return null
  if (isText(node)) return typeof value === 'number' ? String(value) : value
  // So booths send null.
  if (value === 'null') return null
  // "Infinity" stays a text too: stored, the number would become null.
  return isNumber(value) && Number.isFinite(Number(value)) ? Number(value) : value
}

/** A setting's value as a boolean, number or text. Null means none; undefined, that it has no default either. */
export function parseEventDataValue(node: EventDataNode, useDefault = false) {
  const value = node.value || (useDefault ? node.default : null)
  return node.option === 'toggle' || node.option === 'tab'
    ? value === true || value === 'true' || (isNumber(value) && Number(value) === 1)
    : decode(node, value)
}

const switches = new Map<Value, boolean>([
  ['true', true],
  ['false', false],
])

/** A value that another device or the backend has set, as a change of this setting in this settings tree has it. */
export function decodeLive(key: string, value: Value, tree: readonly EventDataNode[] | null) {
  // How many copies. The booth only asks whether there may be any.
  if (key === 'printing_selector_quenvar_extra_print') return Number(value) > 0
  const node = listNodes(tree ?? []).find((node) => node.key === key) ?? { key }
  return (isText(node) ? undefined : switches.get(value)) ?? decode(node, value) ?? null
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
