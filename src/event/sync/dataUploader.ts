import { defaultPreferences, type Preferences, readPreferences, updatePreferences } from '../../core/preferences.ts'
import { mapNodes } from '../../core/settingsTree.ts'
import { notBuilt } from '../../platform/notBuilt.ts'
import { fieldsOf, readField, withField } from '../fields.ts'
import { getEffectLists } from '../sessionEffects.ts'

/** An edit of one of the event's settings. */
export type SettingChange = {
  /** The setting's key in the event's settings tree, such as "countdown_photos". */
  key: string
  /** As the preferences hold it; lists of files and effects as JSON. Null clears it. */
  val: string | boolean | number | readonly unknown[] | null
}

/** Changes settings of the event: here at once, and at the event's backend. Answers true once that has answered. */
export async function dataUploader(changes: readonly SettingChange[]): Promise<true | undefined> {
  if (!readPreferences().eventID || !changes.length) return undefined
  for (const { key, val } of changes) {
    updatePreferences((now) => {
      const eventData =
        now.eventData &&
        mapNodes(now.eventData, (node) => (node.key === key ? { ...node, value: val as string } : node))
      const flags = flagsOf[key]?.(val)
      if (flags) return { eventData, ...flags }
      return fieldsOf(key).reduce((next, field) => withField(next, field, fit(next, field, val)), { ...now, eventData })
    })
  }
  updatePreferences((now) => getEffectLists(now, changes))
  notBuilt('dataUploader')
  return undefined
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
