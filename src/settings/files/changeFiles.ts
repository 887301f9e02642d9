// From what was chosen in a sheet to changed settings. Nothing is shown: see `useUpload`.
import { deleteAssets, type FileRemoval, uploadAssets } from '../../event/uploads/fileSettings.ts'
import { type FilePlace, placeFiles } from '../../event/uploads/placeFiles.ts'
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
    .filter(({ file }, slot) => file.uri && file.uri !== before[slot]?.uri)

  if (!removed.length && !added.length) return undefined
  return save()

  async function save() {
    if (removed.length) await removeFiles(removed)
    return added.length ? uploadAssets(await placeFiles(added), setting.options) : undefined
  }
}

/** Clears file settings. */
export const removeFiles = (settings: readonly Omit<FileRemoval, 'val'>[]) =>
  deleteAssets(settings.map(({ key, deleteArray }) => ({ key, val: null, deleteArray })))
