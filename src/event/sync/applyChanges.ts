// What a change of settings makes of the preferences at once. Which setting fills which field is told by mapping.json, and
// what changes do besides by changes.json.
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { dark_theme, light_theme } from '../../core/themeColors.ts'
import { defaultTree } from '../../core/tree/defaultTree.ts'
import { listNodes, mapNodes } from '../../core/tree/settingsTree.ts'
import { parseEntries, parseEventDataValue } from '../../core/tree/settingValues.ts'
import { getWifiUrl } from '../../core/values/wifiText.ts'
import { rules as loadingRules } from '../backendEvent.ts'
import table from '../changes.json'
import { fieldsOf, readField, withField } from '../fields.ts'
import { isFileList } from '../files/fileLists.ts'
import { type Conversion, convert, type Rules } from '../fillPreferences.ts'
import mapping from '../mapping.json'
import { getEffectLists, moveSlomoBoomerang } from '../sessionEffects.ts'

/** An edit of one of the event's settings. */
export type SettingChange = {
  /** The setting's key in the event's settings tree, such as "countdown_photos". */
  key: string
  /** As the preferences hold it; lists of files and effects as JSON. Null clears it. */
  val: string | boolean | number | readonly unknown[] | null
}

/**
 * The record with settings changed, and with all that follows from them at once. The files of a list are still to be
 * fetched, and AI scenes to be asked for: until then their fields stay as they are.
 */
export function applyChanges(now: Readonly<Preferences>, changes: readonly SettingChange[]): Preferences {
  const latest = new Map(changes.map((change) => [change.key, change]))
  const nodes = new Map<string, EventDataNode>()
  const eventData =
    now.eventData &&
    mapNodes(now.eventData, (node) => {
      const change = latest.get(node.key ?? '')
      if (!change) return node
      nodes.set(change.key, node)
      const value = decode(node, change.val)
      return value === node.value ? node : { ...node, value }
    })

  const changed = changes.reduce((next, change) => applyChange(next, change, nodes.get(change.key)), {
    ...now,
    eventData,
  })
  const next = { ...changed, drovanaWifiURL: getWifiUrl(changed) }
  return { ...next, ...getEffectLists(next, changes) }
}

/** The setting of a list may be only a switch in the tree. */
const decode = (node: EventDataNode, val: SettingChange['val']) =>
  parseEventDataValue({
    ...node,
    value: Array.isArray(val) && node.option === 'toggle' ? !!val.length : (val as string),
  })

/** What settings fill. No change reaches the event's identity, a token, or what the booth notes for itself. */
const fillable = new Set([...listNodes(defaultTree).map(({ key }) => key), ...table.withoutNode].flatMap(fieldsOf))

/** Files of settings that nobody on the booth needs have a field, too, once they were loaded. */
const hasField = (now: Readonly<Preferences>, field: string) =>
  fillable.has(field) && [defaultPreferences, now].some((record) => readField(record, field) !== undefined)

const conversions: Conversion[] = [
  // What several settings decide together follows other rules while the event is open.
  ...mapping.converted.filter(({ keys }) => keys.length === 1),
  ...table.converted,
]

const rules: Rules = {
  ...loadingRules,
  absolute: ([value]) => Math.abs(Number(value)) || 0,
  amount: ([value]) => [Number(value) || 0, 1],
  numbers: ([value], { keys: [key] }) => {
    const list = parseEntries<number>({ key, value })
    return list.length ? list : undefined
  },
}

const colors = new Map(Object.entries(table.colors)) as Map<string, keyof typeof light_theme>

function applyChange(now: Preferences, { key, val }: SettingChange, node?: EventDataNode): Preferences {
  const decoded = node && !Array.isArray(val) ? decode(node, val) : val
  const color = colors.get(key)
  const value = decoded || !color ? decoded : (now.appTheme === 'dark' ? dark_theme : light_theme)[color]
  let next = now

  const areAwaited = now.eventToken && isFileList(value)
  if (!areAwaited && !table.treeOnly.includes(key))
    for (const field of fieldsOf(key))
      if (hasField(now, field)) next = withField(next, field, fit(next, key, field, value) ?? getDefault(field, node))

  const find = (other: string) => (other === key ? value : readField(next, fieldsOf(other)[0] ?? ''))
  for (const conversion of conversions)
    if (conversion.keys.includes(key)) {
      const { field } = conversion
      next = withField(next, field, convert(conversion, find, rules) ?? getDefault(field))
    }

  // Without `equal`, any value has these consequences.
  for (const { keys, equal = value, fields } of table.further)
    if (keys.includes(key) && equal === value) next = { ...next, ...fields }
  return key === 'slomo_boomerang'
    ? { ...next, selectedSlomoFilters: moveSlomoBoomerang(!!value, next.selectedSlomoFilters) }
    : next
}

/** The value in the form that the field's readers expect. */
function fit(now: Readonly<Preferences>, key: string, field: string, value: unknown) {
  // The setting of a list may be only a switch, which can empty the list but not fill it.
  if (Array.isArray(readField(defaultPreferences, field)))
    return value === true ? readField(now, field) : value ? [value].flat() : []
  if (!value || !table.withIds.includes(key)) return value
  // Files that were just chosen have no ids yet.
  const paths = [value].flat() as string[]
  return { filename: paths, id: paths.map(getNameFromPath) }
}

/**
 * What a field holds once its setting was emptied: the same as after the next load. The tree has null for 0, too: a number
 * is always that.
 */
function getDefault(field: string, node?: EventDataNode) {
  const normal = readField(defaultPreferences, field)
  if (typeof normal === 'number') return 0
  return (node && parseEventDataValue({ ...node, value: null }, true)) ?? normal
}
