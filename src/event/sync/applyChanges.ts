import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { mapNodes } from '../../core/settingsTree.ts'
import { fieldsOf, readField, withField } from '../fields.ts'
import { getEffectLists } from '../sessionEffects.ts'

/** An edit of one of the event's settings. */
export type SettingChange = {
  /** The setting's key in the event's settings tree, such as "countdown_photos". */
  key: string
  /** As the preferences hold it; lists of files and effects as JSON. Null clears it. */
  val: string | boolean | number | readonly unknown[] | null
}

/** The record with settings changed, and with all that follows from them at once. Files and AI scenes come later. */
export function applyChanges(now: Readonly<Preferences>, changes: readonly SettingChange[]): Preferences {
  const next = changes.reduce(applyChange, now)
  return { ...next, ...getEffectLists(next, changes) }
}

function applyChange(now: Readonly<Preferences>, { key, val }: SettingChange): Preferences {
  const eventData =
    now.eventData && mapNodes(now.eventData, (node) => (node.key === key ? { ...node, value: val as string } : node))
  const flags = flagsOf[key]?.(val)
  if (flags) return { ...now, eventData, ...flags }
  return fieldsOf(key).reduce((next, field) => withField(next, field, fit(next, field, val)), { ...now, eventData })
}

/** Settings that are no field of their own in the preferences, or not only that. */
const flagsOf: Record<string, ((val: SettingChange['val']) => Partial<Preferences>) | undefined> = {
  language: (language) => (language ? { language: String(language), languageUpdateNeeded: true } : {}),
  app_protection_mode: (mode) => ({ qrRequired: mode === 'qr_code', passwordRequired: mode === 'passcode' }),
}

/** The setting of a list may be only a switch, which can empty the list but not fill it. */
function fit(now: Readonly<Preferences>, field: string, val: SettingChange['val']) {
  if (!Array.isArray(readField(defaultPreferences, field))) return val
  return val === true ? readField(now, field) : val || []
}
