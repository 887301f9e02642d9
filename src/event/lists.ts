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
