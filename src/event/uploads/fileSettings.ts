// Settings that hold files: their values are lists of uploaded files, their fields the paths of the booth's own copies.
// Operators wait for both functions. They end when the backend has been silent for 30 seconds, however much it was to get.
import { hasSound } from '../../core/media/ffmpeg.ts'
import { isVideo } from '../../core/media/fileTypes.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import type { Setting } from '../../core/tree/defaultTree.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { exists, externalCache, externalFiles, findEntry, link, remove } from '../../platform/files.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { copyFilm } from '../../ui/media/filmCopies.ts'
import { isVisible } from '../../ui/media/visible.ts'
import { readPaths } from '../files/assets.ts'
import type { UploadedFileEntry } from '../files/fileLists.ts'
import { filmSettings } from '../files/films.ts'
import { deleteUnnamed } from '../sync/clearedFiles.ts'
import { sendOwnWrites } from '../sync/ownWrites.ts'
import { UpdatingEventData } from '../sync/UpdatingEventData.ts'
import { hasBackend } from './sendFiles.ts'
import { uploadFiles } from './uploadFiles.ts'
import { uploadTemplate } from './uploadTemplate.ts'

export type UploadAsset = {
  /** The setting's key; for the operator's own overlays, the kind of template. */
  key: string
  file: { uri: string; name: string; type: string }
  /** Where the file lies on the booth afterwards; in a list, the path at the asset's own position. */
  val: string | readonly string[]
  /** Of a sound: whether it belongs to a jukebox. */
  name?: string
  /** Of an own overlay: where photos and codes stand. */
  customData?: object
}

/** A file with its one place on the booth. */
export type PlacedFile = UploadAsset & { val: string }

export type UploadOptions = {
  /** The one file is a template, no setting. */
  isCustomOverlay?: boolean
  /** The setting changes when the backend tells all devices of its new files; at once in an event without a backend. */
  skipEventDataUpdate?: boolean
  /** For pictures of the AI, which change their setting in the same way. */
  isPhotoAICustom?: boolean
  /** What the backend doesn't take isn't used here, either. */
  onlyStored?: boolean
  /** What can't be drawn is refused. */
  onlyPictures?: boolean
  /** What can't be heard is. */
  onlySounds?: boolean
  /** What guests couldn't see is: a picture, a film or an animation that is none. */
  onlyVisible?: boolean
}

export const FileUploadError = { SIZE: 'File size exceeded', TYPE: 'File type invalid', NONE: '' } as const

/** How the backend took the files: a success only when it has named them. `data` is what it answered. */
export type UploadAnswer = { error: false; status: number; data: unknown } | { error: true; status?: number }

export type UploadResult =
  | {
      /** The files are in place here. `isStored` tells whether the backend has them, too. */
      ok: true
      /** None when there was nobody to send them to. */
      results: readonly UploadAnswer[]
      /** The new files of settings, in the order of the assets; none when the backend refused them. */
      added: readonly UploadedFileEntry[]
      /** All that their settings hold now, by their keys. */
      lists: Readonly<Record<string, readonly UploadedFileEntry[]>>
    }
  /** Nothing was sent or changed. `value` is the limit in megabytes. */
  | { ok: false; text: string; value?: string }

/** Whether the files really arrived: those in place here may still have been refused by the backend. */
export const isStored = (result: UploadResult) => result.ok && !result.results.some(({ error }) => error)

/**
 * Puts files in place, sends them to the event's backend and changes their settings, which have them when this returns.
 * `placeFiles` makes the assets.
 */
export async function uploadAssets(assets: readonly UploadAsset[], options: UploadOptions = {}): Promise<UploadResult> {
  const files = assets.map(({ val, ...asset }, position) => ({
    ...asset,
    val: typeof val === 'string' ? val : (val[position] ?? ''),
  }))
  let result: UploadResult | undefined
  try {
    result = await upload(files, options)
    return result
  } finally {
    // A film may be as large as all that is left on the disk.
    for (const { file } of files) if (file.uri.startsWith(`${externalCache}/picked/`)) remove(file.uri)
    // The booth may keep its copy of a setting's file elsewhere.
    if (!options.isCustomOverlay || !result || !isStored(result)) await deleteUnnamed(files.map(({ val }) => val))
  }
}

async function upload(files: readonly PlacedFile[], options: UploadOptions): Promise<UploadResult> {
  const event = readPreferences()
  for (const { key, file, val } of files) {
    if (!(await exists(val))) {
      const placed = await link(file.uri, val)
      if (!placed.ok) throw new Error(`A file can't be uploaded: ${placed.reason}`)
    }
    const limit = getUploadRequirements(key, event.eventData)
    if (limit && ((await findEntry(val))?.size ?? 0) > limit * 1_000_000)
      return { ok: false, text: FileUploadError.SIZE, value: String(limit) }
    if (
      (options.onlyPictures && !(await isPicture(val))) ||
      (options.onlySounds && !(await hasSound(val))) ||
      (options.onlyVisible && !(await isVisible(val)))
    )
      return { ok: false, text: FileUploadError.TYPE }
  }
  // Screens may need a copy, and the backend may take minutes.
  for (const { key, val } of files) if (filmSettings.includes(key) && isVideo(val)) copyFilm(val)
  const [file] = files
  if (!options.isCustomOverlay || !file) return uploadFiles(event, files, options)
  const results = await uploadTemplate(event, file)
  return results ? { ok: true, results, added: [], lists: {} } : { ok: false, text: FileUploadError.NONE }
}

/** How many megabytes a file of the setting may have; 0 without a limit. */
export function getUploadRequirements(key: string, tree: readonly (EventDataNode | Setting)[] | null | undefined) {
  const detail = listNodes<EventDataNode | Setting>(tree ?? []).find((node) => node.key === key)?.detail
  // The tree that ships with the booth has them by their names.
  const size = Array.isArray(detail) ? detail.find((entry) => entry?.key === 'size')?.default : detail?.size
  return Number.parseInt(String(size), 10) || 0
}

async function isPicture(path: string) {
  const picture = await loadPicture(path)
  picture?.close()
  return !!picture
}

export type FileRemoval = {
  key: string
  /** What stays in the setting: nothing, or the rest of its list. */
  val: string | readonly string[] | null
  /** Files of the booth that go too. */
  deleteArray?: readonly { uri: string }[]
}

let removals: Promise<unknown> = Promise.resolve()

/** A removal may take a while, and a new file must not overtake it. */
export const endOfRemovals = () => removals

/**
 * Clears file settings, or takes files out of them, here and at the backend. Answers true once that has answered, and the
 * files are gone.
 */
export async function deleteAssets(items: readonly FileRemoval[], localOnly = false): Promise<true | undefined> {
  const event = readPreferences()
  if (!event.eventID) return undefined
  const sounds = event.isDemoEvent ? [] : items.filter(({ key }) => key.includes('audio'))
  const changes = [...items, ...sounds.map(({ key }) => ({ key: `${key}_type`, val: '' }))]
  const isSent = hasBackend(event) && !localOnly
  const answer = isSent && sendOwnWrites(changes.map(({ key, val }) => ({ key, val: val ?? '[]' })))
  const removal = UpdatingEventData.shared
    .updateEventData(changes)
    .then(() =>
      deleteUnnamed([
        ...items.flatMap(({ key }) => readPaths(event, key)),
        ...sounds.flatMap(({ key, deleteArray = [] }) => [waveformOf(key), ...deleteArray.map(({ uri }) => uri)]),
      ]),
    )
  removals = Promise.allSettled([removals, removal])
  await Promise.all([answer, removal])
  return event.isDemoEvent ? undefined : true
}

/** The picture of a session type's sound. */
const waveformOf = (key: string) =>
  `${externalFiles}/waveform/waveform-${key.replace('_audio', '').replace('gif_animated', 'animatedvideogif')}.png`
