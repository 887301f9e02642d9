// From chosen files to changed settings.
import { MIME } from '../../core/enums.ts'
import { getNameFromPath } from '../../core/fileTypes.ts'
import { readPreferences } from '../../core/preferences.ts'
import { nameOnDevice } from '../../event/files/downloads.ts'
import {
  deleteAssets,
  type FileRemoval,
  type UploadAsset,
  type UploadOptions,
  type UploadResult,
  uploadAssets,
} from '../../event/sync/fileSettings.ts'
import { exists, externalFiles, isSame } from '../../platform/files.ts'
import type { SheetFile, UploadSlot } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { FilePlace, FileSetting } from './fileSetting.ts'
import { expectFile, forgetFile, joins, startingFiles } from './storedFiles.ts'

/** The latest removal. It may take a while, and a new file must not overtake it. */
let removal: Promise<unknown> = Promise.resolve()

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
    return added.length ? uploadFiles(added, setting.options) : undefined
  }
}

/** Clears file settings. */
export function removeFiles(settings: readonly Omit<FileRemoval, 'val'>[]) {
  for (const { key } of settings) forgetFile(key)
  const removed = deleteAssets(settings.map(({ key, deleteArray }) => ({ key, val: null, deleteArray })))
  removal = Promise.allSettled([removal, removed])
  return removed
}

type ChosenFile = FilePlace & { file: SheetFile }

/** Gives chosen files their places and uploads them. Nothing is shown: see `useUpload`. */
export async function uploadFiles(files: readonly ChosenFile[], options?: UploadOptions) {
  const assets = await placeFiles(files)
  const before = readPreferences()
  const result = await uploadAssets(assets, options)
  if (options?.skipEventDataUpdate && isStored(result)) {
    for (const { key, file, val } of assets) expectFile(before, key, { name: file.name, uri: val })
  }
  return result
}

/** For those who upload the files themselves. */
export async function placeFiles(files: readonly ChosenFile[]) {
  await removal
  const assets: (UploadAsset & { val: string })[] = []
  // One after another: two of one name need two places.
  for (const { key, target, customData, file } of files) {
    const name = nameOnDevice(file.name)
    const path = `${externalFiles}/${target?.(name) ?? `resources/${name}`}`
    const uri = file.uri ?? ''
    const val = await findFreePath(path, uri, (path) => assets.some(({ val }) => val === path))
    assets.push({ key, file: { uri, name: getNameFromPath(val), type: mediaTypeOf(name) }, val, customData })
  }
  return assets
}

/** Files in place here may still have been refused by the backend. */
export const isStored = (result: UploadResult) => result.ok && !result.results.some(({ error }) => error)

const types = new Map<string, MIME>([
  ['jpg', MIME.JPEG],
  ['jpeg', MIME.JPEG],
  ['mp4', MIME.MP4],
  ['mov', MIME.MOV],
  ['json', MIME.JSON],
  ['mp3', MIME.MP3],
  ['ico', MIME.ICO_LEGACY],
])

/** The media type that the backend is told. It knows endings in capitals as pictures, too. */
export const mediaTypeOf = (name: string) => types.get(name.slice(name.lastIndexOf('.') + 1)) ?? MIME.PNG

/** Another file at the path may be in use, and would stay: the new one gets a number, "logo-1.png". */
async function findFreePath(path: string, uri: string, isTaken: (path: string) => boolean) {
  const [, start, ending = ''] = /^(.*?)(\.[^./]*)?$/.exec(path) ?? []
  for (let number = 0; ; number++) {
    const next = number ? `${start}-${number}${ending}` : path
    if (isTaken(next)) continue
    if (!(await exists(next)) || (await isSame(next, uri))) return next
  }
}
