import { type Preferences, readPreferences } from '../core/preferences.ts'
import { listNodes } from '../core/tree/settingsTree.ts'
import { parseEntries } from '../core/tree/settingValues.ts'

/** The entries of a setting that holds a list. Undefined when it holds something else, which nobody may write over. */
export function readListSetting<Entry>(
  key: string,
  { eventData }: Pick<Readonly<Preferences>, 'eventData'> = readPreferences(),
): Entry[] | undefined {
  const value = listNodes(eventData ?? []).findLast((node) => node.key === key && node.value)?.value
  const entries = parseEntries<Entry>({ key, value })
  return entries.length || !value || /^\s*(\[\s*\]|null)\s*$/.test(String(value)) ? entries : undefined
}

/** The entries of a field that holds a list, as it is or as JSON. One with anything else has none. */
export const readListField = <Entry>(preferences: Readonly<Preferences>, field: keyof Preferences) =>
  parseEntries<Entry>({ key: field, value: preferences[field] })
