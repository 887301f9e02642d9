// The files of presets: effect lists that operators load in one step. They belong to this booth, not to an event.
import { KalvionSessionType } from '../../../core/enums.ts'
import { archiveOf, listPack, unzipPack } from '../../../core/internet/packs.ts'
import { debugLog } from '../../../core/log/debugLog.ts'
import type { VideoEffectEntry } from '../../../core/records.ts'
import { getFileTime } from '../../../core/values/dates.ts'
import { parseRecord } from '../../../core/values/json.ts'
import { safeName } from '../../../core/values/texts.ts'
import { copyAsset, externalFiles, type FileEntry, read, write } from '../../../platform/files.ts'
import type { FilmType } from '../editor/filters.ts'

export type VideoEffectPreset = {
  name: string
  effects: readonly VideoEffectEntry[]
  /** The operator has made it. */
  custom?: boolean
}

export type PresetListItem = {
  name: string
  custom: boolean
  contents: readonly VideoEffectEntry[]
  fileName: string
}

const pack = { title: 'Video Effect - Presets', folder: `${externalFiles}/presets` }

const folderOf = (type: FilmType) =>
  `${pack.folder}/${type === KalvionSessionType.animatedVideoGif ? KalvionSessionType.animatedgif : type}`

/** Fetches the ready-made presets, which `unzipPresets` unpacks. Answers whether they are there. */
export async function copyPresets() {
  const copied = await copyAsset('presets/presets.zip', archiveOf(pack))
  debugLog(
    copied.ok ? 'Video Effect - Presets - Copy success' : `Video Effect - Presets - Copy error - ${copied.reason}`,
  )
  return copied.ok
}

export const unzipPresets = () => unzipPack(pack)

/** The files of a session type's presets. */
export const getPresets = (type: FilmType) => listPack({ ...pack, folder: folderOf(type) })

/** Without those that can't be read. */
export async function readPresets(type: FilmType): Promise<PresetListItem[]> {
  const presets = await Promise.all((await getPresets(type)).map(readPreset))
  return presets.filter((preset) => !!preset)
}

async function readPreset({ name: fileName, path }: FileEntry): Promise<PresetListItem | undefined> {
  const { name, effects, custom } = parseRecord<Partial<VideoEffectPreset>>(await read(path)) ?? {}
  if (typeof name === 'string' && Array.isArray(effects) && effects.every(isEntry))
    return { name, custom: custom === true, contents: effects, fileName }
  debugLog(`Video Effect - Presets - No preset: ${fileName}`)
}

const isEntry = (entry?: Partial<VideoEffectEntry> | null) =>
  typeof entry?.effect === 'string' && Number.isFinite(entry.timeStart) && Number.isFinite(entry.timeEnd)

/** Answers whether it is kept. */
export async function savePreset(type: FilmType, name: string, effects: readonly VideoEffectEntry[]) {
  const { day, clock } = getFileTime()
  // A file's name has room for 255 bytes only, and some letters take four.
  const path = `${folderOf(type)}/custom-preset-${safeName(name.slice(0, 50))}-${day}-${clock}.json`
  const preset: VideoEffectPreset = { name, effects, custom: true }
  const written = await write(path, JSON.stringify(preset))
  if (!written.ok) debugLog(`Video Effect - Presets - Saving error: ${written.reason}`)
  return written.ok
}
