// The files of presets: effect lists that operators load in one step. They belong to this booth, not to an event.
import { KalvionSessionType } from '../../../core/enums.ts'
import { debugLog, deleteFile } from '../../../core/log/debugLog.ts'
import type { VideoEffectEntry } from '../../../core/records.ts'
import { getFileTime } from '../../../core/values/dates.ts'
import { parseRecord } from '../../../core/values/json.ts'
import { safeName } from '../../../core/values/texts.ts'
import { unzip } from '../../../platform/archives.ts'
import { copyAsset, externalFiles, type FileEntry, list, read, write } from '../../../platform/files.ts'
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

const folder = `${externalFiles}/presets`
const archive = `${folder}/temp.zip`

const folderOf = (type: FilmType) =>
  `${folder}/${type === KalvionSessionType.animatedVideoGif ? KalvionSessionType.animatedgif : type}`

/** Fetches the ready-made presets, which `unzipPresets` unpacks. Answers whether they are there. */
export async function copyPresets() {
  const copied = await copyAsset('presets/presets.zip', archive)
  debugLog(
    copied.ok ? 'Video Effect - Presets - Copy success' : `Video Effect - Presets - Copy error - ${copied.reason}`,
  )
  return copied.ok
}

export async function unzipPresets() {
  const unpacked = await unzip(archive, folder)
  if (!unpacked.ok) return debugLog(`Video Effect - Presets - Unzip fail: ${unpacked.reason}`)
  await deleteFile(archive)
  debugLog(`Video Effect - Presets - Unzip completed at ${folder}`)
}

/** The files of a session type's presets. */
export async function getPresets(type: FilmType): Promise<FileEntry[]> {
  const onFailure = (reason: string) => debugLog(`Video Effect - Presets - Reading files error: ${reason}`)
  return ((await list(folderOf(type), onFailure)) ?? []).filter(({ name }) => name !== '.DS_Store')
}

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
