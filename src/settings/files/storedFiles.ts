// The files that settings hold now, as their sheets show them.
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { parseList } from '../../core/values/json.ts'
import { fieldsOf, readField } from '../../event/fields.ts'
import type { UploadedFileEntry } from '../../event/files/fileLists.ts'
import type { SheetFile, UploadSlot } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { FileSetting } from './fileSetting.ts'

/** Not every file setting has a field. */
function findFile(preferences: Readonly<Preferences>, key: string): SheetFile | undefined {
  const path = firstPath(
    readField(preferences, fieldsOf(key)[0] ?? '') ||
      listNodes(preferences.eventData ?? []).find((node) => node.key === key)?.value,
  )
  return path ? { name: getNameFromPath(path), uri: path } : undefined
}

/** Fields hold a path or several; the tree has the backend's list. */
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
