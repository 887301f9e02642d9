/*
 * Makes real tiles from painted pictures and reads their pixels back, to check that a photo gets
 * the right part of the artwork, a mark and a cell. `openWall` paints the files and sets the
 * preferences; `addTile` then works from those, and its result is found through the cells' values.
 * Plain colours make the outcome easy to compute. The last test runs a whole photo session
 * instead, where the tile is handed on with the picture and the wall stays as it was.
 */
import { expect, onTestFinished, test } from 'vitest'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { setRandom } from '../../core/values/random.ts'
import { type MosaicCell, readCells } from '../../event/mosaicCells.ts'
import { externalCache, externalFiles, list, put } from '../../platform/files.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { readQueue } from '../../queue/records.ts'
import { type Color, colorAt, isNear } from '../../test/colors.ts'
import { photos } from '../flows/photos.ts'
import type { Job } from '../job.ts'
import { getMediaPath } from '../photo/outputFiles.ts'
import { addTile } from './tile.ts'

/**
 * The one photo covers the whole template, so every corner of a tile shows it.
 */
const template: TemplateLayout = {
  width: 400,
  height: 300,
  numberOfPhotos: 1,
  photos: [{ centerX: 200, centerY: 150, width: 400, height: 300 }],
  positionQR: [],
  version: 4,
}
const blue: Color = [40, 80, 200]
const photo = `${externalCache}/photo.png`
const artwork = `${externalFiles}/resources/artwork.png`

/** Each cell of the wall has a colour of its own on the artwork. */
const colorOf = ({ column, row }: Pick<MosaicCell, 'column' | 'row'>): Color => [column * 80, row * 100, 60]

/**
 * The mean of two colours, channel by channel: [80, 100, 60] of the first cell and blue [40, 80,
 * 200] give [60, 90, 130].
 */
const mix = (one: Color, other: Color) => one.map((value, channel) => (value + (other[channel] ?? 0)) / 2) as Color

/**
 * Three cells of 400 make a wall 1200 wide. At a scale of 1, half of that starting at 600 covers
 * the right half and leaves column 1 white.
 */
const half = { mosaicLayoutPositioningWidth: 50, mosaicLayoutPositioningX: 600 }

/**
 * Fields of 100 × 75 have the shape of the 400 × 300 template, so fitting the picture cuts nothing
 * off. `color` is asked with columns and rows counted from 1, as the cells are.
 */
async function paint(path: string, columns: number, rows: number, color: (column: number, row: number) => Color) {
  const canvas = new OffscreenCanvas(columns * 100, rows * 75)
  const context = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D
  for (let column = 0; column < columns; column++)
    for (let row = 0; row < rows; row++) {
      // An array in a template string is joined by commas, which gives `rgb(80,100,60)`.
      context.fillStyle = `rgb(${color(column + 1, row + 1)})`
      context.fillRect(column * 100, row * 75, 100, 75)
    }
  await put(path, await canvas.convertToBlob())
}

/** A wall of 3 × 2, of which the last cell is taken. */
async function openWall(change: Partial<Preferences> = {}) {
  await paint(photo, 1, 1, () => blue)
  await paint(artwork, 3, 2, (column, row) => colorOf({ column, row }))
  // Row by row, so index 5 is column 3 of row 2.
  const cells = [1, 2].flatMap((row) => [1, 2, 3].map((column) => ({ column, row, value: null as string | null })))
  const taken = cells.map((cell, index) => (index === 5 ? { ...cell, value: 'taken.jpg' } : cell))
  setPreferences({
    ...defaultPreferences,
    eventID: 1,
    mosaicLayoutArtworkFile: artwork,
    mosaicLayoutOverlay: JSON.stringify({ id: 1, ...template }),
    mosaicLayoutBgRemoval: false,
    mosaicMarkingPhotoTextSize: 20,
    mosaicMarkingPhotoTextColor: '#ff0000',
    mosaicMarkingPhotoTextStrokeColor: '#ffffff',
    mosaicMarkingPhotoTextAlignment: 'right',
    mosaicExportData: JSON.stringify(taken),
    ...change,
  })
  // Runs when the test is over, even if it failed, so that no fixed number reaches the next one.
  onTestFinished(() => setRandom())
}

const load = async (name: string) => (await loadPicture(getMediaPath(name))) as ImageBitmap
const names = () => readCells(readPreferences()).map(({ value }) => value)

test("a tile has its photo below its cell's part of the artwork, and tells where it belongs", async () => {
  await openWall()
  // Four fifths of six cells lead to the last one, which is taken: the first one is next.
  for (const fraction of [0.8, 0.3]) {
    setRandom(() => fraction)
    expect(await addTile([{ path: photo }], template)).toBe(true)
  }
  // The first tile went to index 0 and the second to index 2; index 5 was taken from the start.
  expect(names().map(Boolean)).toEqual([true, false, true, false, false, true])
  for (const cell of readCells(readPreferences())) {
    // 'taken.jpg' is only a name in the wall's data: the test never makes such a picture.
    if (!cell.value || cell.value === 'taken.jpg') continue
    const tile = await load(cell.value)
    expect([tile.width, tile.height]).toEqual([400, 300])
    const mixed = mix(colorOf(cell), blue)
    // Four points, 20 pixels in from the edges. A part cut from the wrong place would bring a
    // neighbour's colour into at least one of them.
    const corners = [20, 380].flatMap((x) => [20, 280].map((y) => isNear(colorAt(tile, x, y), mixed)))
    expect(corners, `corners of column ${cell.column}, row ${cell.row}`).toEqual([true, true, true, true])
    // Letters in red and white, on the right only.
    const [left, right] = [100, 300].map((x) => isNear(colorAt(tile, x, 238, 44), mixed))
    expect([left, right]).toEqual([true, false])
    expect(readQueue()?.map(({ path }) => path)).toContain(cell.value)
  }
})

// The last value is the colour expected over the photo in the first cell. Where the artwork is
// gone it is blue itself, as blue mixed with blue is the bare photo.
test.each<[string, Partial<Preferences>, Color]>([
  ['an artwork on the right half of the wall', { mosaicLayoutFitImage: false, ...half }, [255, 255, 255]],
  ['an artwork that is gone', { mosaicLayoutArtworkFile: '/kalvion/files/resources/gone.png' }, blue],
  ['a template that can’t be read', { mosaicLayoutOverlay: '{' }, colorOf({ column: 1, row: 1 })],
])('with %s the first tile is still made', async (_, settings, over) => {
  await openWall(settings)
  // Leads to the first cell, which is free, so the tile is found at index 0 below.
  setRandom(() => 0)
  expect(await addTile([{ path: photo }], template)).toBe(true)
  const tile = await load(names()[0] ?? '')
  // For the white wall this is about [148, 168, 228], far from both white and blue.
  expect(isNear(colorAt(tile, 20, 20), mix(over, blue))).toBe(true)
})

test.each([
  ['is full', '[{"column":1,"row":1,"value":"taken.jpg"}]'],
  ['can’t be read', '[{"column":'],
])('a wall that %s takes no tile', async (_, mosaicExportData) => {
  await openWall({ mosaicExportData })
  expect(await addTile([{ path: photo }], template)).toBe(false)
  // The text is left exactly as it was: a refused tile must not overwrite a wall, not even one
  // that can't be read.
  expect(readPreferences().mosaicExportData).toBe(mosaicExportData)
})

test('a session adds a tile to its picture, and still has its picture when the wall is full', async () => {
  // Runs one photo session on a fresh wall and answers what it added to its picture.
  const make = async (change: Partial<Preferences>) => {
    await openWall(change)
    const added: unknown[] = []
    // The random start tells this run's files from those of the other; the originals are counted
    // by it below.
    const fileName = `${crypto.randomUUID().slice(0, 8)}-20260101-120000.000-photo-6x4.jpg`
    const params = { sessionType: 'photo', template, isMosaic: true, fileArray: [{ path: photo }] } as const
    const job: Job = {
      params,
      preferences: readPreferences(),
      fileName,
      mediaPath: getMediaPath(fileName),
      folder: `${externalCache}/guests/1`,
      signal: new AbortController().signal,
      say: () => {},
      allow: () => {},
      // Runs the work at once, with a signal that nobody aborts.
      attempt: (work) => work(new AbortController().signal),
      add: async (files) => void added.push(files),
    }
    expect(await photos(params)?.(job)).toBe(true)
    const picture = await load(fileName)
    // The session's own picture keeps the photo's plain blue: the artwork goes into the tile
    // alone.
    expect(isNear(colorAt(picture, 200, 150), blue)).toBe(true)
    const originals = await list(`${externalFiles}/originals`)
    expect(originals?.filter(({ name }) => name.includes(fileName.slice(0, 8)))).toHaveLength(1)
    return added
  }
  // The full wall adds nothing, yet `make` has already checked that the session succeeded and has
  // its picture.
  expect(await make({ mosaicExportData: '[{"column":1,"row":1,"value":"taken.jpg"}]' })).toEqual([])
  const [files] = (await make({})) as [{ mosaicPath: string; mosaicPosition: MosaicCell }]
  // The position already carries the tile's name, although the stored wall doesn't have it yet.
  expect(files.mosaicPath).toBe(getMediaPath(files.mosaicPosition.value ?? ''))
  // The guests may still discard it.
  expect(names()).toEqual([null, null, null, null, null, 'taken.jpg'])
  expect(await load(files.mosaicPosition.value ?? '')).toMatchObject({ width: 400, height: 300 })
})
