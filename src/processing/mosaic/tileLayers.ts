// What lies on a photo of the mosaic: its cell's part of the artwork, and the mark that tells where it belongs.
import type { Size } from '../../core/media/boxes.ts'
import type { Preferences } from '../../core/preferences.ts'
import { parseRecord } from '../../core/values/json.ts'
import type { MosaicCell } from '../../event/mosaicCells.ts'
import { makeFolder } from '../../platform/files.ts'
import type { PictureLayer, TextLayer } from '../photo/layers.ts'
import { getImagePortion } from './artwork.ts'
import { fitArtwork } from './fitArtwork.ts'

/** Pixels of the artwork on its way: at its full size no memory would hold a wall. */
const LARGEST_WALL = 12_500_000

/** Where a cell lies on the artwork, which is as large as the wall, or smaller by `scale`. */
export function placeCell({ column, row }: MosaicCell, grid: Size, tile: Size) {
  const width = tile.width * grid.width
  const height = tile.height * grid.height
  const scale = Math.min(1, Math.sqrt(LARGEST_WALL / (width * height)))
  return {
    scale,
    wall: { width: Math.round(width * scale), height: Math.round(height * scale) },
    part: { width: Math.round(tile.width * scale), height: Math.round(tile.height * scale) },
    x: tile.width * scale * (column - 1),
    y: tile.height * scale * (row - 1),
  }
}

/** Without an artwork, or with one that can't be read, there is none. The folder is for files on the way. */
export async function artworkLayer(
  cell: MosaicCell,
  grid: Size,
  { width, height }: Size,
  preferences: Readonly<Preferences>,
  folder: string,
): Promise<PictureLayer | undefined> {
  const { scale, wall, part, x, y } = placeCell(cell, grid, { width, height })
  const artwork = await fitArtwork(wall, scale, preferences)
  const path = `${folder}/cropped_${cell.value}`
  await makeFolder(folder)
  if (!artwork || !(await getImagePortion(artwork, path, part, x, y))) return undefined
  const box = { left: 0, top: 0, width, height }
  return { kind: 'picture', path, box, fit: 'stretch', opacity: preferences.mosaicLayoutOpacity / 100 }
}

const MARGIN = 40

/** Stands at the lower edge, as large as the mosaic's settings say. */
export function markingLayer(
  cell: MosaicCell,
  canvas: Size,
  preferences: Readonly<Preferences>,
): TextLayer | undefined {
  const { mosaicMarkingPhotoTextSize } = preferences
  const { height } = parseRecord<Partial<Size>>(preferences.mosaicLayoutOverlay) ?? {}
  if (!height || !mosaicMarkingPhotoTextSize) return undefined
  return drawMarking(cell, canvas, MARGIN, 14 + mosaicMarkingPhotoTextSize * 2 * (height / 400), preferences)
}

/** The mark in the colours of the mosaic's settings. */
export const drawMarking = (
  { column, row }: Pick<MosaicCell, 'column' | 'row'>,
  canvas: Size,
  margin: number,
  size: number,
  { mosaicMarkingPhotoTextColor, mosaicMarkingPhotoTextStrokeColor, ...preferences }: Readonly<Preferences>,
): TextLayer => ({
  kind: 'text',
  lines: [`C${column} / R${row}`],
  box: { left: margin, top: canvas.height - margin - size, width: canvas.width - 2 * margin, height: size },
  size,
  color: mosaicMarkingPhotoTextColor || 'black',
  align: (['center', 'right'] as const).find((side) => side === preferences.mosaicMarkingPhotoTextAlignment),
  outline: mosaicMarkingPhotoTextStrokeColor ? { color: mosaicMarkingPhotoTextStrokeColor, width: 2 } : undefined,
})
