// Settings that name files: the files come to the device, and the preferences get their paths.
import { FOLDER_AI_BASIC, FOLDER_AI_PRO } from '../../core/constants.ts'
import { parseList } from '../../core/json.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { listNodes } from '../../core/settingsTree.ts'
import { safeName, toCamel } from '../../core/texts.ts'
import { exists, externalFiles } from '../../platform/files.ts'
import { downloadAsset, nameOnDevice } from './downloads.ts'

type UploadedFile = { id?: number | string; filename?: string }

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

const isFileList = (value: unknown): value is string =>
  typeof value === 'string' && value.includes('filename') && value.includes('id')

function pathOf(key: string, { id = '', filename = '' }: UploadedFile) {
  const name = nameOnDevice(filename)
  if (key.includes('pe_ai_')) return `${externalFiles}/${FOLDER_AI_BASIC}/${name}`
  const prefix = prefixes.get(key)
  if (prefix) return `${externalFiles}/${FOLDER_AI_PRO}/${prefix}_${safeName(id)}_${name}`
  const ending = sounds.includes(key) && !name.includes('.mp3') ? '.mp3' : ''
  return `${externalFiles}/resources/${name}${ending}`
}

/** The preferences with the paths of all files that the event's settings name. What is on the device is not loaded again. */
export async function getAssets(preferences: Preferences): Promise<Preferences> {
  const next: Record<string, unknown> = { ...preferences }
  for (const node of listNodes(preferences.eventData ?? [])) {
    const value = await loadFiles(preferences, node)
    if (value !== undefined) next[toCamel(node.key ?? '')] = value
  }
  return next as Preferences
}

/** The value of the setting's field; undefined when the setting names no files, null when they can't be had. */
async function loadFiles(event: Preferences, { key = '', value }: EventDataNode) {
  if (!isFileList(value)) return undefined
  const files = parseList<UploadedFile>(value).filter(({ id, filename }) => id && filename)
  if (!files.length) return undefined

  const paths = files.map((file) => pathOf(key, file))
  const loaded: boolean[] = []
  for (const [position, { id = '' }] of files.entries()) {
    const path = paths[position] as string
    loaded.push((await exists(path)) || (await downloadAsset(event, id, path)) === 200)
  }

  if (withIds.includes(key)) return loaded.at(-1) ? { filename: paths, id: files.map(({ id }) => id) } : null
  if (lists.includes(key)) return loaded.at(-1) ? paths : null
  const present = paths.filter((_, position) => loaded[position])
  if (!present.length) return null
  return paths.length > 1 ? present : present[0]
}
