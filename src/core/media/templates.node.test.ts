/*
 * Checks which layout and background files a session ends up with. A table of cases calls
 * `chooseTemplateFiles`, which only picks paths, so the files named there need not exist. The
 * other tests run `loadTemplateAndOverlay` down to the reading of JSON layouts, one with files it
 * writes first and one with the built-in layouts. Each case starts from the default preferences
 * and overrides only what it is about.
 */
import { expect, test } from 'vitest'
import { externalFiles, write } from '../../platform/files.ts'
import type { KalvionSessionType } from '../enums.ts'
import { defaultPreferences, type Preferences } from '../preferences.ts'
import type { TemplateDesign, TemplateLayout } from '../records.ts'
import { chooseTemplateFiles, loadTemplateAndOverlay } from './templates.ts'

/**
 * An empty name leaves an empty `positioning` entry but keeps its place in the list, so later
 * indexes don't shift.
 */
const design = (...names: string[]): TemplateDesign => ({
  overlays: names.map((name) => `/${name}.png`),
  previews: [],
  positioning: names.map((name) => name && `/${name}.json`),
  backgroundURL: names.map((name) => `/${name}.jpg`),
  templateID: [],
})
/**
 * The token makes entries count as full paths; without it they would be looked up in the event's
 * folder.
 */
const event = (set: Partial<Preferences>): Preferences => ({ ...defaultPreferences, eventToken: 'event', ...set })
const photos = event({ photoTemplateDesign: design('a', 'b', '') })
/**
 * Frames are a and b, sheets c and d, so a result's letter tells which list and position it came
 * from.
 */
const gif = event({ photoBurstVideoTemplateDesign: design('a', 'b'), photoBurstPhotoTemplateDesign: design('c', 'd') })
/**
 * Spread over an `event`, this takes the token away again, so "own.json" resolves inside the
 * folder "party".
 */
const offline = { eventToken: null, folderName: 'party' }

type Case = {
  what: string
  set: Preferences
  type?: KalvionSessionType
  /**
   * Index and printable index. Left out, the newest layout is taken but the first background; -1
   * matches no entry.
   */
  at?: [number?, number?]
  files: Partial<ReturnType<typeof chooseTemplateFiles>>
}
test.each<Case>([
  {
    what: 'the newest without a choice',
    set: event({ photoTemplateDesign: design('a', 'b') }),
    files: { template: '/b.json', background: 'file:///a.jpg' },
  },
  { what: 'the chosen one', set: photos, at: [1], files: { template: '/b.json', background: 'file:///b.jpg' } },
  {
    what: 'the built-in one before a choice',
    set: photos,
    at: [-1],
    files: { builtIn: 'PhotoTemplate_1', background: null },
  },
  { what: 'the built-in one for a lost file', set: photos, at: [2], files: { template: undefined } },
  {
    what: 'the file of an old event',
    set: event({
      ...offline,
      selectedPhotoTemplateID: 'CustomTemplate',
      photoTemplateDesign: { ...design(), positioning: 'own.json' },
    }),
    files: { template: `file://${externalFiles}/event/party/own.json` },
  },
  {
    what: 'frame and sheet of a GIF',
    set: gif,
    type: 'animatedvideogif',
    at: [1, 0],
    files: { template: '/b.json', printable: '/c.json', background: 'file:///c.jpg' },
  },
  {
    what: 'a sheet beside the frame',
    set: gif,
    type: 'animatedvideogif',
    at: [1, -1],
    files: { printable: '/d.json', background: 'file:///d.jpg' },
  },
  { what: 'no background without a sheet', set: gif, type: 'animatedgif', at: [1, -1], files: { background: null } },
])('a session takes $what', ({ set, type = 'photo', at = [], files }) => {
  // Only the listed fields are compared.
  expect(chooseTemplateFiles(set, type, ...at)).toMatchObject(files)
})

test('each photo of the printed sheet fills a frame of the GIF', async () => {
  const [frame, sheet] = [`${externalFiles}/frame.json`, `${externalFiles}/sheet.json`]
  const slot = { photoId: 0, centerX: 10, centerY: 10, width: 20, height: 20 }
  const layout = { width: 1080, height: 1080, numberOfPhotos: 0, photos: [], positionQR: [], version: 4 }
  const printable: TemplateLayout = { ...layout, numberOfPhotos: 2, photos: [slot, { ...slot, photoId: 1 }] }
  // Both files must be there before loading: without a readable frame a built-in layout would
  // serve, and the sheet's photos would not be carried over.
  await Promise.all([write(frame, JSON.stringify(layout)), write(sheet, JSON.stringify(printable))])
  const set = event({
    photoBurstVideoTemplateDesign: { ...design('a'), positioning: [frame] },
    photoBurstPhotoTemplateDesign: { ...design('b'), positioning: [sheet] },
  })
  // The slots of 20 by 20 at 10,10 grow to the frame's 1080 by 1080 at 0,0, while the sheet itself
  // comes back unchanged.
  const whole = { centerX: 0, centerY: 0, width: 1080, height: 1080 }
  expect(await loadTemplateAndOverlay(set, 'animatedvideogif', 0, 0)).toMatchObject({
    template: {
      numberOfPhotos: 2,
      photos: [
        { photoId: 0, ...whole },
        { photoId: 1, ...whole },
      ],
    },
    templatePrintableGif: printable,
  })
})

test('a layout that no longer exists gives way to the first of its kind', async () => {
  // The number at the end is replaced by 1, so `VideoTemplate_1` is read.
  const set = event({ selectedVideoTemplateID: 'VideoTemplate_99' })
  expect((await loadTemplateAndOverlay(set, 'video')).template).toMatchObject({ width: 1072, height: 1920 })
})
