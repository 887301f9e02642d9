// From what was chosen in a sheet to changed settings. Nothing is shown: see `useUpload`.
import { readPreferences } from '../../core/preferences.ts'
import { deleteAssets, type FileRemoval, uploadAssets } from '../../event/uploads/fileSettings.ts'
import { type FilePlace, placeFiles } from '../../event/uploads/placeFiles.ts'
import { isOnlyHere } from '../../event/uploads/sendFiles.ts'
import type { UploadSlot } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { FileSetting } from './fileSetting.ts'
import { joins, startingFiles } from './storedFiles.ts'

/**
 * Stores what was chosen in a setting's sheet: removals go first, then the new files. Answers nothing when there is nothing
 * to do, and later nothing when there were only removals.
 */
export function saveFiles(setting: FileSetting, chosen: readonly UploadSlot[]) {
  const before = startingFiles(setting)
  const places: readonly FilePlace[] = 'places' in setting ? setting.places : chosen.map(() => setting)
  // Empty ones are cleared again: the backend may know of a file that the booth never got.
  const removed = 'places' in setting && !joins(setting) ? places.filter((_, slot) => !chosen[slot]?.name) : []
  const added = places
    .map((place, slot) => ({ ...place, file: chosen[slot] ?? {} }))
    .filter(({ file: { uri } }, slot) => uri && (uri !== before[slot]?.uri || isOnlyHere(readPreferences(), uri)))

  if (!removed.length && !added.length) return undefined
  return save()

  async function save() {
    // The backend gets both in this order, and its silence holds up both only once.
    const removal = removed.length ? removeFiles(removed) : undefined
    const upload = added.length ? placeFiles(added).then((files) => uploadAssets(files, setting.options)) : undefined
    const [result] = await Promise.all([upload, removal])
    return result
  }
}

/** Clears file settings. */
export const removeFiles = (settings: readonly Omit<FileRemoval, 'val'>[]) =>
  deleteAssets(settings.map(({ key, deleteArray }) => ({ key, val: null, deleteArray })))
