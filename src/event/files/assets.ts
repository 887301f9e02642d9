// Settings that name files: the files come to the device, and the preferences get their paths.
import { FOLDER_AI_BASIC, FOLDER_AI_PRO } from '../../core/constants.ts'
import { getOwnFiles } from '../../core/media/ownFiles.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { DownloadedFileSetting, OwnFiles } from '../../core/records.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { safeName, toCamel } from '../../core/values/texts.ts'
import { exists, externalFiles } from '../../platform/files.ts'
import { type Downloads, downloadAsset, findFileID, nameOnDevice, noteFileID, startDownloads } from './downloads.ts'
import { parseFileList, type UploadedFileEntry } from './fileLists.ts'

/** Styles of the AI service, whose files lie together: a word and the id keep their names apart. */
const prefixes = new Map([
  ['customize_filters_clothes', 'clothes'],
  ['customize_filters_background', 'background'],
  ['customize_filters_background_mask', 'mask'],
  ['customize_filters_custom_filter_files', 'custom'],
  ['customize_filters_custom_composition_files', 'comp'],
])

const sounds = ['video_audio', 'slomo_audio', 'boomerang_audio', 'gif_animated_audio']

/** Settings whose field holds paths and ids. */
const withIds = [...sounds, 'bg_background_files_user', ...prefixes.keys()]
/** Settings whose field holds a list, also for a single file. */
const lists = ['video_effects_files', 'slomo_effects_files', 'boomerang_effects_files', 'gif_animated_effects_files']

/** The folder, below the booth's files, of what belongs to a setting. */
export const folderOf = (key: string) => (key.includes('pe_ai_') ? FOLDER_AI_BASIC : 'resources')

/** Where the booth's copy of a file lies: the fields of the preferences name it there. */
export function pathOf(key: string, { id, filename }: UploadedFileEntry) {
  const name = nameOnDevice(filename)
  const prefix = prefixes.get(key)
  if (prefix) return `${externalFiles}/${FOLDER_AI_PRO}/${prefix}_${safeName(id)}_${name}`
  const ending = sounds.includes(key) && !name.includes('.mp3') ? '.mp3' : ''
  return `${externalFiles}/${folderOf(key)}/${name}${ending}`
}

/** The paths of the files that a setting's field names, in whichever of its shapes. */
export function readPaths(preferences: Readonly<Preferences>, key: string) {
  const value = preferences[toCamel(key) as keyof Preferences] as OwnFiles | DownloadedFileSetting
  return getOwnFiles(value && typeof value === 'object' && 'filename' in value ? value.filename : value)
}

/** The preferences with the paths of all files that the event's settings name. */
export const getAssets = async (preferences: Preferences): Promise<Preferences> => ({
  ...preferences,
  ...(await loadAssets(preferences, startDownloads(preferences))),
})

/** By path: several settings may name one file, or other files of the same name, and what comes later has the last word. */
const loads = new Map<string, Promise<boolean>>()

/**
 * The fields of all settings that name files. What is on the device is not loaded again, unless `all` of the event's
 * settings now mean another file of its name.
 */
export async function loadAssets(
  preferences: Preferences,
  downloads: Downloads,
  all = preferences.eventData,
): Promise<Partial<Preferences>> {
  const listFiles = (key: string, value: unknown) =>
    parseFileList(value).map((file) => ({ id: file.id, path: pathOf(key, file) }))
  const named = new Set(
    listNodes(all ?? []).flatMap(({ key = '', value }) => listFiles(key, value).map(({ id, path }) => `${id} ${path}`)),
  )

  async function fetch(id: number | string, path: string) {
    const isThere = await exists(path)
    const known = findFileID(path)
    if (isThere && known === undefined) noteFileID(path, id)
    if (isThere && (known === undefined || named.has(`${known} ${path}`))) return true
    return (await downloadAsset(downloads, id, path)) === 200 || isThere
  }

  const load = (id: number | string, path: string) => {
    const earlier = Promise.resolve(loads.get(path)).catch(() => {})
    const next = earlier.then(() => fetch(id, path))
    loads.set(path, next)
    return next
  }

  const fields = listNodes(preferences.eventData ?? []).map(async ({ key = '', value }) => {
    const files = listFiles(key, value)
    const loaded = await Promise.all(files.map(({ id, path }) => load(id, path)))
    return files.length ? [[toCamel(key), toField(key, files, loaded)]] : []
  })
  return Object.fromEntries((await Promise.all(fields)).flat())
}

/** What the field of a setting with files holds; null when they can't be had. */
function toField(key: string, files: { id: number | string; path: string }[], loaded: boolean[]) {
  const paths = files.map(({ path }) => path)
  if (withIds.includes(key)) return loaded.at(-1) ? { filename: paths, id: files.map(({ id }) => id) } : null
  if (lists.includes(key)) return loaded.at(-1) ? paths : null
  const present = paths.filter((_, position) => loaded[position])
  if (!present.length) return null
  return paths.length > 1 ? present : present[0]
}
