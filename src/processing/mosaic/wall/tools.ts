// What operators do with the wall. Each tool answers what went wrong, or nothing when all went well.
import { date } from '../../../core/clock.ts'
import { writeToAlbum } from '../../../core/media/album.ts'
import { isImage } from '../../../core/media/fileTypes.ts'
import { loadTemplateAndOverlay } from '../../../core/media/templates.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { parseRecord } from '../../../core/values/json.ts'
import { pickOne } from '../../../core/values/random.ts'
import { isFree, readCells } from '../../../event/mosaicCells.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import type { TextKey } from '../../../i18n/i18n.ts'
import { externalCache, externalFiles, list, put, remove } from '../../../platform/files.ts'
import { draw } from '../../photo/draw.ts'
import { encode, getMediaPath } from '../../photo/outputFiles.ts'
import { addTile } from '../tile.ts'
import { getExportScale, measureWall, pickWallSettings, type WallKind, wallLayers } from './wallLayers.ts'

type Problem = TextKey | undefined

/** Makes one picture of the wall, and puts it into the event's album. A tile that is missing leaves its cell free. */
export async function exportWall(kind: WallKind, say: (status: TextKey) => void): Promise<Problem> {
  const preferences = readPreferences()
  const wall = measureWall(pickWallSettings(preferences))
  if (!wall) return 'ERROR_GENERIC'
  const scale = getExportScale(wall)
  const size = { width: Math.round(wall.width * scale), height: Math.round(wall.height * scale) }
  const picture = await draw(size, wallLayers({ kind, wall, scale, findPicture: getMediaPath }))
  say('SETTINGS_MOSAIC_PREVIEW_DOWNLOAD_SAVING')
  const jpeg = picture && (await encode(picture, 'image/jpeg'))
  const path = `${externalCache}/photo_mosaic_${preferences.eventID}_${date().getTime()}.jpg`
  const isSaved = jpeg && (await put(path, jpeg)).ok && (await writeToAlbum(path))
  remove(path)
  return isSaved ? undefined : 'ERROR_GENERIC'
}

/** What the camera took, as processing keeps it. */
export const getLocalOriginals = () => list(`${externalFiles}/originals`)

/** Fills a free cell with a tile of earlier photos. */
export async function fillCell(): Promise<Problem> {
  const originals = ((await getLocalOriginals()) ?? []).filter(({ name }) => isImage(name))
  if (!originals.length) return 'SETTINGS_MOSAIC_PREVIEW_NOFILES'
  const template = await loadTileTemplate()
  const photos = Array.from({ length: template?.numberOfPhotos ?? 0 }, () => pickOne(originals) ?? { path: '' })
  return template && photos.length && (await addTile(photos, template)) ? undefined : 'ERROR_GENERIC'
}

async function loadTileTemplate() {
  const preferences = readPreferences()
  const id = String(parseRecord<{ id?: unknown }>(preferences.mosaicLayoutOverlay)?.id)
  const index = preferences.photoTemplateDesign.templateID.findLastIndex((known) => String(known) === id)
  // Without one, a built-in template would take its place, and not fit the cells.
  return index < 0 ? undefined : (await loadTemplateAndOverlay(preferences, 'photo', index)).template
}

/** Fills all free cells, one after another. */
export async function fillWall(signal: AbortSignal): Promise<Problem> {
  while (!signal.aborted && readCells(readPreferences()).some(isFree)) {
    const problem = await fillCell()
    if (problem && !signal.aborted) return problem
  }
  return undefined
}

/** Frees all cells. The tiles stay in the gallery. */
export function resetWall() {
  const cells = readCells(readPreferences()).map(({ column, row }) => ({ column, row, value: null }))
  if (cells.length) dataUploader([{ key: 'mosaic_export_data', val: JSON.stringify(cells) }])
}
