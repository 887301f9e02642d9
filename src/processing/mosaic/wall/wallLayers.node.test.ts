/*
 * Checks the wall's geometry and layers as plain data, without drawing anything. One sample event
 * runs through `pickWallSettings`, `measureWall` and `wallLayers`, and each case overrides only
 * the preferences it is about. The layers that come out are compared with boxes worked out by hand
 * at a scale of 0.05. The last two tables stop earlier: at the measured size, and at the scale for
 * the export.
 */
import { expect, test } from 'vitest'
import type { Box } from '../../../core/media/boxes.ts'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import { getExportScale, measureWall, pickWallSettings, type WallKind, wallLayers } from './wallLayers.ts'

type Change = Partial<Preferences>
/**
 * Without a value the cell is recorded with null, which makes it a free place.
 */
type Cell = [column: number, row: number, value?: string]
const toRecord = (...cells: Cell[]) =>
  JSON.stringify(cells.map(([column, row, value = null]) => ({ column, row, value })))

/** Three columns and two rows, of which the upper one in the middle is taken. */
const event: Preferences = {
  ...defaultPreferences,
  mosaicExportData: toRecord([1, 1], [2, 1, 'a.jpg'], [3, 1], [1, 2], [2, 2], [3, 2]),
  mosaicLayoutOverlay: '{"id":7,"width":1200,"height":1800}',
  mosaicLayoutArtworkFile: '/art.jpg',
  mosaicMarkingWallBorderColor: '#00ff00',
  mosaicMarkingWallBackgroundColor: '#ff0000',
}

/** A twentieth of its size, so that a cell has 60 × 90 points. */
function show(kind: WallKind, change: Change = {}) {
  // The change is spread last, so it wins over the sample event. A wall that can't be measured
  // gives no layers.
  const wall = measureWall(pickWallSettings({ ...event, ...change }))
  return wall ? wallLayers({ kind, wall, scale: 0.05, findPicture: (name) => `/tiles/${name}` }) : []
}

/**
 * 3 columns × 1200 × 0.05 = 180 across, and 2 rows × 1800 × 0.05 = 180 down.
 */
const whole = { left: 0, top: 0, width: 180, height: 180 }
const ground = { kind: 'box', box: whole, fill: '#ff0000' }
const tile = { kind: 'picture', path: '/tiles/a.jpg', box: { left: 60, top: 0, width: 60, height: 90 }, fit: 'cover' }
const artwork = (opacity: number, box: Box = whole) => ({
  kind: 'picture',
  path: '/art.jpg',
  box,
  fit: 'cover',
  opacity,
})
/**
 * Row by row, as `markings` goes through the grid. C2R1 is missing because a picture lies there.
 */
const free = ['C1R1', 'C3R1', 'C1R2', 'C2R2', 'C3R2']
const all = ['C1R1', 'C2R1', ...free.slice(1)]

test.each<[kind: WallKind, Change, layers: object[], border: object, marks: string[]]>([
  ['layout', {}, [artwork(0.5)], { color: 'var(--text)', width: 0.5 }, []],
  ['marking', {}, [ground, artwork(0.1)], { color: '#00ff00', width: 1 }, all],
  ['export', {}, [ground, tile, artwork(0.5)], { color: '#00ff00', width: 1 }, free],
  ['television', {}, [ground, tile, artwork(0.5)], { color: '#00ff00', width: 1 }, []],
  ['television', { mosaicShowPositions: true }, [ground, tile, artwork(0.5)], { color: '#00ff00', width: 1 }, free],
])('the wall of the kind %s with %o', (kind, change, layers, border, marks) => {
  const shown = show(kind, change)
  const isBorder = (layer: object) => 'border' in layer
  const isText = ({ kind }: { kind: string }) => kind === 'text'
  // Borders are boxes like the ground, so only their `border` key tells them apart. The order of
  // what remains counts: ground, tiles, artwork.
  expect(shown.filter((layer) => !isBorder(layer) && !isText(layer))).toEqual(layers)
  // One box for each of the three columns and one for each of the two rows.
  expect(shown.filter(isBorder)).toHaveLength(5)
  expect(shown.filter(isBorder)).toContainEqual({ kind: 'box', box: { ...whole, left: 60, width: 60 }, border })
  expect(shown.flatMap((layer) => (layer.kind === 'text' ? layer.lines.join('') : []))).toEqual(marks)
})

test('markings are as large as the wall and their setting make them', () => {
  // Markings come last in the wall, so the last layer is one of them. Its size is the setting × 50
  // × 0.05, so 12.5 stands for a setting of 5.
  expect(show('marking').at(-1)).toMatchObject({ size: 12.5, color: '#F99207', align: 'center' })
})

// For the second case the margin is 2 × 400 × 0.05 − 180 / 4 = −5, so left is (180 − 90 − 5) / 2 =
// 42.5, and top is −200 × 0.05 = −10.
test.each<[what: string, Change, Box]>([
  ['three quarters wide', { mosaicLayoutPositioningWidth: 75 }, { ...whole, width: 135 }],
  [
    'half as large, and moved',
    {
      mosaicLayoutPositioningWidth: 50,
      mosaicLayoutPositioningHeight: 50,
      mosaicLayoutPositioningX: 400,
      mosaicLayoutPositioningY: -200,
    },
    { left: 42.5, top: -10, width: 90, height: 90 },
  ],
])('artwork that is %s', (_, change, box) => {
  // The layout has neither ground nor tiles, so the artwork is its first layer.
  expect(show('layout', { ...change, mosaicLayoutFitImage: false })[0]).toEqual(artwork(0.5, box))
  // Its place counts only when it isn't fitted.
  expect(show('layout', change)[0]).toEqual(artwork(0.5))
})

// The grid reaches to the furthest cell: a record of C1R1 and C3R2 alone still measures 3 × 1200
// by 2 × 1800. A template without a size gives NaN, which is not above 0, so there is no wall.
test.each<[what: string, Change, size: object | undefined]>([
  ['places that its record leaves out', { mosaicExportData: toRecord([1, 1], [3, 2]) }, { width: 3600, height: 3600 }],
  ['no record', { mosaicExportData: null }, undefined],
  ['a broken record', { mosaicExportData: '[{"column":' }, undefined],
  ['no template', { mosaicLayoutOverlay: null }, undefined],
  ['a broken template', { mosaicLayoutOverlay: '{"id":7}' }, undefined],
])('a wall with %s', (_, change, size) => {
  const wall = measureWall(pickWallSettings({ ...event, ...change }))
  expect(wall && { width: wall.width, height: wall.height }).toEqual(size)
})

// 4000 × 4000 is exactly the limit of 16 million pixels and keeps its size. The second wall has
// 345.6 million, and the root of 16 / 345.6 is 0.21517, which makes about 5164 × 3098.
test.each([
  [4000, 4000, 1],
  [24_000, 14_400, 0.21517],
])('a wall of %i × %i pixels is exported at the scale %f', (width, height, scale) => {
  expect(getExportScale({ width, height })).toBeCloseTo(scale, 5)
})
