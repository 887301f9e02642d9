// The photo mosaic's record, a setting of the event: a list of cells, of which each photo fills one.
import type { Size } from '../core/media/boxes.ts'
import { type Preferences, readPreferences } from '../core/preferences.ts'
import { parseList } from '../core/values/json.ts'
import type { SettingChange } from './sync/applyChanges.ts'
import { dataUploader } from './sync/dataUploader.ts'

export type MosaicCell = {
  /** Counted from 1, from the left. */
  column: number
  /** Counted from 1, from the top. */
  row: number
  /** Name of its photo in the gallery; null while it is free. */
  value: string | null
}

/** None when the event has no mosaic, or its record can't be read. */
export const readCells = ({ mosaicExportData }: Pick<Preferences, 'mosaicExportData'>) =>
  parseList<MosaicCell>(mosaicExportData).filter(
    (cell) => Number.isInteger(cell?.column) && Number.isInteger(cell?.row) && cell.column > 0 && cell.row > 0,
  )

export const isFree = ({ value }: MosaicCell) => !value

/** Whether the photo mosaic is on and waits for photos. */
export function hasFreeTile(preferences: Readonly<Preferences>) {
  const { mosaicLayoutEnablePhoto, mosaicLayoutArtworkFile, mosaicLayoutOverlay, mosaicExportData } = preferences
  if (!mosaicLayoutEnablePhoto || !mosaicLayoutArtworkFile || !mosaicLayoutOverlay || !mosaicExportData) return false
  return readCells(preferences).some(isFree)
}

/** How many columns and rows the wall has. */
export const getGrid = (cells: readonly MosaicCell[]): Size => ({
  width: Math.max(0, ...cells.map(({ column }) => column)),
  height: Math.max(0, ...cells.map(({ row }) => row)),
})

/** Whether it has another size than the one here. Booths only fill a wall, so this one is the backend's own. */
export const isOtherWall = (wall: string) =>
  JSON.stringify(getGrid(readCells({ mosaicExportData: wall }))) !==
  JSON.stringify(getGrid(readCells(readPreferences())))

/**
 * The backend's wall, with the photos of this booth's that it lacks, since changes of a wall are not sent again. They take
 * only cells that are free.
 */
export function withOwnPhotos(wall: string) {
  if (isOtherWall(wall)) return wall
  const [cells, own] = [readCells({ mosaicExportData: wall }), readCells(readPreferences())]
  const photos = new Map(own.map(({ column, row, value }) => [`${column} ${row}`, value]))
  const joined = cells.map((cell) => ({
    ...cell,
    value: cell.value || photos.get(`${cell.column} ${cell.row}`) || null,
  }))
  return joined.some(({ value }, position) => value !== cells[position]?.value) ? JSON.stringify(joined) : wall
}

/**
 * Whether the backend's wall has another size, or photos that are new here: then it is no echo of what was just put there
 * from here. Those of a wall that was just emptied are old.
 */
export function isNewWall(wall: string) {
  const count = (mosaicExportData: string | null) =>
    readCells({ mosaicExportData }).filter((cell) => !isFree(cell)).length
  const own = count(readPreferences().mosaicExportData)
  return isOtherWall(wall) || (own > 0 && count(withOwnPhotos(wall)) > own)
}

/** The change that the backend's wall means here. When it lacks photos of this booth's, both get the whole wall. */
export function joinWall(key: string, wall: string): SettingChange[] {
  const val = withOwnPhotos(wall)
  if (val === wall) return [{ key, val }]
  dataUploader([{ key, val }])
  return []
}

/** Puts a photo onto the wall. Another one may have taken its cell since it was made, and keeps it. */
export function fillCell({ column, row, value }: MosaicCell) {
  const cells = readCells(readPreferences())
  const filled = cells.map((cell) =>
    cell.column === column && cell.row === row && isFree(cell) ? { ...cell, value } : cell,
  )
  if (filled.some((cell, index) => cell !== cells[index]))
    dataUploader([{ key: 'mosaic_export_data', val: JSON.stringify(filled) }])
}
