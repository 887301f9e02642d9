// What the mosaic's wall consists of, on a screen and in the exported picture alike.
import type { Box, Size } from '../../../core/media/boxes.ts'
import type { Preferences } from '../../../core/preferences.ts'
import { parseRecord } from '../../../core/values/json.ts'
import { getGrid, isFree, type MosaicCell, readCells } from '../../../event/mosaicCells.ts'
import { ThemeColors } from '../../../ui/look/theme.ts'
import type { Layer, PictureLayer } from '../../photo/layers.ts'

/** The previews of the settings' three tabs, and the television's wall. */
export type WallKind = 'layout' | 'marking' | 'export' | 'television'

const wallFields = [
  'mosaicExportData',
  'mosaicLayoutOverlay',
  'mosaicLayoutArtworkFile',
  'mosaicLayoutFitImage',
  'mosaicLayoutOpacity',
  'mosaicLayoutPositioningWidth',
  'mosaicLayoutPositioningHeight',
  'mosaicLayoutPositioningX',
  'mosaicLayoutPositioningY',
  'mosaicMarkingWallBorderColor',
  'mosaicMarkingWallBackgroundColor',
  'mosaicMarkingWallTextColor',
  'mosaicMarkingWallTextSize',
  'mosaicShowPositions',
] as const satisfies (keyof Preferences)[]

export type WallSettings = Readonly<Pick<Preferences, (typeof wallFields)[number]>>

/** Of the preferences those that change the wall. */
export const pickWallSettings = (preferences: Readonly<Preferences>) =>
  Object.fromEntries(wallFields.map((field) => [field, preferences[field]])) as WallSettings

/** In the pixels of its tiles' template. */
export type Wall = Size & { cells: readonly MosaicCell[]; grid: Size; tile: Size; settings: WallSettings }

/** Undefined while the event has no mosaic, or no template for its tiles. */
export function measureWall(settings: WallSettings): Wall | undefined {
  const cells = readCells(settings)
  const grid = getGrid(cells)
  const tile = parseRecord<Size>(settings.mosaicLayoutOverlay)
  if (!tile) return undefined
  const [width, height] = [grid.width * tile.width, grid.height * tile.height]
  return width > 0 && height > 0 ? { width, height, cells, grid, tile, settings } : undefined
}

/** Of the exported picture. */
const MOST_PIXELS = 16_000_000

export const getExportScale = ({ width, height }: Size) => Math.min(1, Math.sqrt(MOST_PIXELS / (width * height)))

type Drawing = {
  kind: WallKind
  wall: Wall
  /** From the wall's pixels to those that are drawn. */
  scale: number
  /** The path of a tile's picture, by its name in the gallery. */
  findPicture: (name: string) => string
}

/** From the lowest to the highest. */
export const wallLayers = (drawing: Drawing): Layer[] => [...ground(drawing), ...tiles(drawing), ...cover(drawing)]

/** What lies over the tiles. */
export const cover = (drawing: Drawing) => [...artwork(drawing), ...borders(drawing), ...markings(drawing)]

/** One cell, or several. In whole pixels, or what lies beneath would shine through between the tiles. */
function boxAt({ wall: { tile }, scale }: Drawing, column: number, row: number, columns = 1, rows = 1): Box {
  const across = (tiles: number) => Math.round(tiles * tile.width * scale)
  const down = (tiles: number) => Math.round(tiles * tile.height * scale)
  const [left, top] = [across(column - 1), down(row - 1)]
  return { left, top, width: across(column - 1 + columns) - left, height: down(row - 1 + rows) - top }
}

const wholeBox = (drawing: Drawing) => boxAt(drawing, 1, 1, drawing.wall.grid.width, drawing.wall.grid.height)

export function ground(drawing: Drawing): Layer[] {
  const fill = drawing.wall.settings.mosaicMarkingWallBackgroundColor
  return fill && drawing.kind !== 'layout' ? [{ kind: 'box', box: wholeBox(drawing), fill }] : []
}

export function tiles(drawing: Drawing): PictureLayer[] {
  const { kind, wall, findPicture } = drawing
  if (kind !== 'export' && kind !== 'television') return []
  return wall.cells.flatMap(({ column, row, value }) =>
    value ? [{ kind: 'picture', path: findPicture(value), box: boxAt(drawing, column, row), fit: 'cover' }] : [],
  )
}

function artwork(drawing: Drawing): Layer[] {
  const { kind, wall, scale } = drawing
  const { mosaicLayoutArtworkFile: path, mosaicLayoutOpacity, mosaicLayoutFitImage, ...settings } = wall.settings
  if (!path) return []
  const opacity = kind === 'marking' ? 0.1 : mosaicLayoutOpacity / 100
  const whole = wholeBox(drawing)
  if (mosaicLayoutFitImage) return [{ kind: 'picture', path, box: whole, fit: 'cover', opacity }]
  const width = (whole.width * settings.mosaicLayoutPositioningWidth) / 100
  const height = (whole.height * settings.mosaicLayoutPositioningHeight) / 100
  // What stands in the middle is the artwork together with its left margin, so it moves by half of that.
  const margin = 2 * settings.mosaicLayoutPositioningX * scale - whole.width / 4
  const left = (whole.width - width + margin) / 2
  const top = settings.mosaicLayoutPositioningY * scale
  return [{ kind: 'picture', path, box: { left, top, width, height }, fit: 'cover', opacity }]
}

const countTo = (last: number) => Array.from({ length: last }, (_, index) => index + 1)

/** Around each column and each row, and so around each cell. */
function borders(drawing: Drawing): Layer[] {
  const { grid, settings } = drawing.wall
  // The layout is only shown on screens, which follow the theme.
  const isPlain = drawing.kind === 'layout'
  const color = isPlain ? 'var(--text)' : settings.mosaicMarkingWallBorderColor
  if (!color) return []
  return [
    ...countTo(grid.width).map((column) => boxAt(drawing, column, 1, 1, grid.height)),
    ...countTo(grid.height).map((row) => boxAt(drawing, 1, row, grid.width)),
  ].map((box) => ({ kind: 'box', box, border: { color, width: isPlain ? 0.5 : 1 } }))
}

/** They tell where a printed tile belongs. */
function markings(drawing: Drawing): Layer[] {
  const { kind, scale } = drawing
  const { grid, cells, settings } = drawing.wall
  if (kind === 'layout' || (kind === 'television' && !settings.mosaicShowPositions)) return []
  const taken = new Set(cells.filter((cell) => !isFree(cell)).map(({ column, row }) => `${column} ${row}`))
  const size = (settings.mosaicMarkingWallTextSize ?? 1) * 50 * scale
  const color = settings.mosaicMarkingWallTextColor || ThemeColors.mosaic_preview_text
  return countTo(grid.height).flatMap((row) =>
    countTo(grid.width)
      .filter((column) => kind === 'marking' || !taken.has(`${column} ${row}`))
      .map((column) => {
        const lines = [`C${column}`, `R${row}`]
        return { kind: 'text', lines, box: boxAt(drawing, column, row), size, color, align: 'center' }
      }),
  )
}
