import { beforeEach, expect, test, vi } from 'vitest'
import {
  defaultPreferences,
  type Preferences,
  readPreferences,
  setPreferences,
  updatePreferences,
} from '../../../core/preferences.ts'
import { type MosaicCell, readCells } from '../../../event/mosaicCells.ts'
import { externalCache, externalFiles, list, put, remove, write } from '../../../platform/files.ts'
import { loadPicture } from '../../../platform/pictures.ts'
import { type Color, colorAt, isNear } from '../../../test/colors.ts'
import { makeLayout, serveTemplates } from '../../../test/sessions.ts'
import { addTile } from '../tile.ts'
import { exportWall, fillCell, fillWall, resetWall } from './tools.ts'

vi.mock('../tile.ts')

const toRecord = (columns: number, rows: number, names: string[] = []) =>
  JSON.stringify(
    Array.from({ length: columns * rows }, (_, index): MosaicCell => {
      // Cells run row by row: with 3 columns, index 4 is column 2, row 2. Cells beyond the given
      // names are free.
      return { column: (index % columns) + 1, row: Math.floor(index / columns) + 1, value: names[index] ?? null }
    }),
  )

/** Stripes of the same width. */
async function paint(path: string, ...colors: string[]) {
  const canvas = new OffscreenCanvas(200 * colors.length, 300)
  const pen = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D
  for (const [index, color] of colors.entries()) {
    pen.fillStyle = color
    pen.fillRect(200 * index, 0, 200, 300)
  }
  await put(path, await canvas.convertToBlob({ type: 'image/png' }))
}

const album = '/kalvion/album/EVENT 1'
// The export's check expects exactly one file in the album, so nothing may be left from an earlier
// test.
beforeEach(() => remove(album))

/**
 * Event 1 gives both the album's folder and the exported file their number.
 */
const openWall = (change: Partial<Preferences>) => setPreferences({ ...defaultPreferences, eventID: 1, ...change })

async function getExported() {
  const [file, ...others] = (await list(album)) ?? []
  expect(file?.name).toMatch(/^photo_mosaic_1_\d+\.jpg$/)
  expect(others).toEqual([])
  return (await loadPicture(file?.path ?? '')) as ImageBitmap
}

test('the exported wall has its tiles, the artwork over them, and markings where tiles are missing', async () => {
  const artwork = `${externalFiles}/resources/artwork.png`
  // White on the left and black on the right meet at x 300 of the wall, in the middle of the green
  // tile from 200 to 400. That is why green is probed at both 250 and 350.
  await paint(artwork, 'white', 'black')
  await paint(`${externalFiles}/gallery/red.jpg`, '#f00')
  await paint(`${externalFiles}/gallery/green.jpg`, '#0f0')
  // No file is written for gone.jpg, so its cell must show the wall's blue background, like the
  // cells without a name.
  openWall({
    mosaicExportData: toRecord(3, 2, ['red.jpg', 'green.jpg', 'gone.jpg']),
    mosaicLayoutOverlay: '{"id":7,"width":200,"height":300}',
    mosaicLayoutArtworkFile: artwork,
    mosaicMarkingWallBackgroundColor: '#0000ff',
    mosaicMarkingWallTextSize: 1,
  })
  const said: string[] = []
  expect(await exportWall('export', (status) => said.push(status))).toBeUndefined()
  expect(said).toEqual(['SETTINGS_MOSAIC_PREVIEW_DOWNLOAD_SAVING'])

  const picture = await getExported()
  // Three columns of 200 by two rows of 300, small enough to be exported at full size.
  expect([picture.width, picture.height]).toEqual([600, 600])
  // Half of it is the artwork's colour, which changes in the middle of the wall.
  const expected: [x: number, y: number, Color][] = [
    [100, 20, [255, 128, 128]],
    [250, 150, [128, 255, 128]],
    [350, 150, [0, 128, 0]],
    [500, 150, [0, 0, 128]],
    [100, 320, [128, 128, 255]],
    [500, 580, [0, 0, 128]],
  ]
  // Half white over red is 255, 128, 128, but JPEG shifts colours a little, so near is enough.
  for (const [x, y, color] of expected) expect(isNear(colorAt(picture, x, y), color), `${x}, ${y}`).toBe(true)
  // The markings.
  expect([100, 300, 500].map((x) => isNear(colorAt(picture, x, 450, 50), colorAt(picture, x, 320)))).not.toContain(true)
  // The export goes through a file in the cache, which must not stay behind.
  expect((await list(externalCache))?.filter(({ name }) => name.startsWith('photo_mosaic'))).toEqual([])
})

test('a large wall is exported smaller, and one that can’t be saved is no success', async () => {
  openWall({ mosaicExportData: toRecord(20, 8), mosaicLayoutOverlay: '{"id":7,"width":1200,"height":1800}' })
  expect(await exportWall('marking', () => {})).toBeUndefined()
  const { width, height } = await getExported()
  // At full size this would be 24000 by 14400. A scale of about 0.215 brings it to just under 16
  // million pixels.
  expect([width, height]).toEqual([5164, 3098])

  await remove(album)
  // With a file in the folder's place the album can't take the picture, although drawing it still
  // works.
  await write(album, 'no folder')
  expect(await exportWall('marking', () => {})).toBe('ERROR_GENERIC')
})

/** The second template is that of the tiles. */
async function openParty() {
  await serveTemplates(makeLayout(4), makeLayout(2))
  // The overlay's id is a string here and the template's a number: they are compared as text, so 8
  // is found at index 1, the layout with two photos.
  updatePreferences(({ photoTemplateDesign }) => ({
    mosaicExportData: toRecord(3, 1, ['a.jpg']),
    mosaicLayoutOverlay: '{"id":"8","width":600,"height":1800}',
    photoTemplateDesign: { ...photoTemplateDesign, templateID: [7, 8] },
  }))
  // The clip must be passed over, as only images can become tiles.
  for (const name of ['one.jpg', 'two.png', 'clip.mp4']) await write(`${externalFiles}/originals/${name}`, '')
  // The reset also drops the calls and the failing answer that another test may have set.
  vi.mocked(addTile).mockReset().mockImplementation(fillFirst)
}

async function fillFirst() {
  // Read anew on each call, so the second tile finds the first one in place. The mock has to fill
  // a cell whenever it answers true, or fillWall would never end.
  const cells = readCells(readPreferences())
  const free = cells.findIndex(({ value }) => !value)
  updatePreferences({
    mosaicExportData: JSON.stringify(cells.with(free, { ...cells[free], value: 'b.jpg' } as MosaicCell)),
  })
  return true
}

const getValues = () => readCells(readPreferences()).map(({ value }) => value)

test('all free cells are filled with earlier photos, and freed again', async () => {
  await openParty()
  expect(await fillWall(new AbortController().signal)).toBeUndefined()
  expect(getValues()).toEqual(['a.jpg', 'b.jpg', 'b.jpg'])
  for (const [photos, template] of vi.mocked(addTile).mock.calls) {
    expect(template.numberOfPhotos).toBe(2)
    // Photos are picked at random and may repeat, so each is only checked to be one of the two
    // images.
    expect(photos.map(({ path }) => /(one.jpg|two.png)$/.test(path))).toEqual([true, true])
  }
  resetWall()
  // The cell that was taken before the fill is freed as well.
  expect(getValues()).toEqual([null, null, null])
})

// In each case the cells stay free, so fillWall has to stop at the first problem and pass it on
// instead of trying forever. Template 9 isn't among the chosen 7 and 8, and no built-in one may
// step in for it.
test.each<[what: string, prepare: () => unknown, problem: string]>([
  ['earlier photos', () => remove(`${externalFiles}/originals`), 'SETTINGS_MOSAIC_PREVIEW_NOFILES'],
  ['its template', () => updatePreferences({ mosaicLayoutOverlay: '{"id":9}' }), 'ERROR_GENERIC'],
  ['photos that can be drawn', () => vi.mocked(addTile).mockResolvedValue(false), 'ERROR_GENERIC'],
])('without %s no cell is filled', async (_, prepare, problem) => {
  await openParty()
  await prepare()
  expect(await fillCell()).toBe(problem)
  expect(await fillWall(new AbortController().signal)).toBe(problem)
  expect(getValues()).toEqual(['a.jpg', null, null])
})
