// The files that settings hold now, as their sheets show them.
import { getNameFromPath } from '../../core/fileTypes.ts'
import { parseList } from '../../core/json.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import { listNodes } from '../../core/settingsTree.ts'
import { fieldsOf, readField } from '../../event/fields.ts'
import type { UploadedFileEntry } from '../../event/sync/fileSettings.ts'
import type { SheetFile, UploadSlot } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { FileSetting } from './fileSetting.ts'

/** Uploaded files that their settings don't name before the backend does, with what the settings hold until then. */
const expected = new Map<string, { eventID: unknown; value: unknown; file: SheetFile }>()

/** The value of a file setting. Not every one has a field. */
const readValue = (preferences: Readonly<Preferences>, key: string): unknown =>
  readField(preferences, fieldsOf(key)[0] ?? '') ||
  listNodes(preferences.eventData ?? []).find((node) => node.key === key)?.value

/** `before` is the record from before the upload: the event may be another one by now. */
export function expectFile(before: Readonly<Preferences>, key: string, file: SheetFile) {
  expected.set(key, { eventID: before.eventID, value: readValue(before, key), file })
}

export const forgetFile = (key: string) => expected.delete(key)

function findFile(preferences: Readonly<Preferences>, key: string): SheetFile | undefined {
  const value = readValue(preferences, key)
  const next = expected.get(key)
  if (next && next.eventID === preferences.eventID && next.value === value) return next.file
  const path = firstPath(value)
  return path ? { name: getNameFromPath(path), uri: path } : undefined
}

/** A setting holds a path, several, or the backend's list while the files aren't here yet. */
function firstPath(value: unknown): string | undefined {
  if (Array.isArray(value)) return value[0]
  if (typeof value !== 'string') return undefined
  return value.startsWith('[') ? parseList<UploadedFileEntry>(value)[0]?.filename : value
}

/** What the sheet begins with: the stored files, unless new ones join them. */
export function startingFiles(setting: FileSetting, preferences = readPreferences()): readonly UploadSlot[] {
  if ('places' in setting) {
    return setting.places.map(({ key }) => (joins(setting) ? undefined : findFile(preferences, key)) ?? {})
  }
  const file = joins(setting) ? undefined : findFile(preferences, setting.key)
  return file ? [file] : []
}

/** The chosen files don't take the place of others. */
export const joins = (setting: FileSetting) =>
  Boolean(
    setting.options?.isPhotoAICustom || setting.options?.isCustomOverlay || ('amount' in setting && setting.amount),
  )
