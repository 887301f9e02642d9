// The service cuts the guests out here: tests in Node have no browser that could.
import { beforeEach, expect, test, vi } from 'vitest'
import { getGuestFolder } from '../../core/guest.ts'
import { getVideoResolution } from '../../core/media/ffmpeg.ts'
import { defaultPreferences } from '../../core/preferences.ts'
import type { TemplatePhotoSlot } from '../../core/records.ts'
import { assetPath, copy, externalFiles } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { makeLayout } from '../../test/sessions.ts'
import type { Job } from '../job.ts'
import { layers } from '../photo/layers.ts'
import { makeAIPicture } from './ai.ts'
import { replaceBackgrounds } from './background.ts'
import { makeGlamorous } from './glam.ts'

const beach = assetPath('packs/assets_eu/bggallery/Beach.png')
/**
 * The tests count on `missing` being impossible to cut out. It stands in the middle, so that they
 * show what becomes of the photos before and after a failure.
 */
const photos = ['couple', 'missing', 'kids'].map((name) => ({ path: assetPath(`art/guests/${name}.png`) }))
const [couple, missing, kids] = photos as [{ path: string }, { path: string }, { path: string }]

const { selectedPhotoFilters: filters } = defaultPreferences
const backgroundGallery = { ...filters.backgroundGallery, onlineRemove: true, selectedPath: beach }
/**
 * The cast lets the job leave out what these steps don't use, such as `attempt`: they are called
 * directly here, not through `changePhotos`. The signal is never aborted.
 */
const job = {
  params: { sessionType: 'photo', template: makeLayout(3) },
  preferences: { ...defaultPreferences, selectedPhotoFilters: { ...filters, backgroundGallery } },
  folder: getGuestFolder(),
  signal: new AbortController().signal,
  say: vi.fn(),
  allow: vi.fn(),
} as unknown as Job

// The job and the service are shared by the tests. Calls left from an earlier one would spoil the
// counts below, and a failure ordered with `cloud.fail` would reach the next test.
beforeEach(async () => {
  vi.clearAllMocks()
  await Promise.all([cloud.forget('ai'), cloud.mend('ai')])
})

test('all photos get another background, and guests read which one is being made', async () => {
  const changed = await replaceBackgrounds([couple, kids], job)
  expect(changed).toEqual([couple, kids].map(() => ({ path: expect.stringContaining(job.folder) })))
  // Two different paths: the second result must not overwrite the first.
  expect(new Set(changed?.map(({ path }) => path)).size).toBe(2)
  // `flat` turns the argument lists of the calls into one list of messages. The last one comes
  // after the loop, so it appears only when all photos are done.
  expect(vi.mocked(job.say).mock.calls.flat()).toEqual([
    { text: 'Removing background\n(Photo 1/2)' },
    { text: 'Removing background\n(Photo 2/2)' },
    'PROCESS_MEDIA',
  ])
  expect(job.allow).toHaveBeenCalledWith(360_000)
})

test('a photo gets another background also where its place ends within a pixel', async () => {
  const whole = makeLayout(1)
  // The size has to be rounded, not cut off: 599.6 by 399.6 becomes 600 by 400, where cutting off
  // would give 599 by 399.
  const template = { ...whole, photos: whole.photos.map((slot) => ({ ...slot, width: 599.6, height: 399.6 })) }
  const [made] = (await replaceBackgrounds([couple], { ...job, params: { sessionType: 'photo', template } })) ?? []
  expect(made && (await getVideoResolution(made.path))).toEqual({ width: 600, height: 400 })
})

test('when one photo can’t get another background, none does', async () => {
  expect(await replaceBackgrounds([couple, missing, kids], job)).toBeUndefined()
  // Two calls for three photos: the loop returns at the second, so the third is never sent.
  expect(await cloud.calls('ai')).toHaveLength(2)
})

test('a photo whose guests chose no background keeps its own', async () => {
  // The entries go by position, the second one to `kids`. A photo that keeps its own background
  // counts as done; were it a failure, the couple would lose their new one too.
  const selectedPhotoFilters = { ...filters, backgroundGallery: { ...backgroundGallery, selectedPaths: [beach, ''] } }
  const preferences = { ...job.preferences, selectedPhotoFilters }
  const changed = await replaceBackgrounds([couple, kids], { ...job, preferences })
  expect(changed).toEqual([{ path: expect.stringContaining(job.folder) }, kids])
})

test('each photo that can be cut out becomes glamorous', async () => {
  // With the backdrop already in its place, `makeGlamorous` skips copying the asset.
  await copy(beach, `${externalFiles}/resources/glam_bg.png`)
  const made = { path: expect.stringContaining(job.folder) }
  // Unlike `replaceBackgrounds`, a failure in the middle costs only that photo its change, and the
  // order stays.
  expect(await makeGlamorous(photos, job)).toEqual([made, missing, made])
})

const made = expect.stringContaining(`${job.folder}/`)
// Each row gives the kinds of the places and the path expected in each. With regular and AI, the
// AI place is chosen and the guests' photo comes along. With regular alone, that place is the
// chosen one, so only the made picture is returned. Two places without a kind count as two photos,
// which also brings the guests' own.
test.each<[string, TemplatePhotoSlot['type'][], string[]]>([
  ['one for the AI picture', ['AI'], [made]],
  ['that of an operator’s own overlay', ['regular'], [made]],
  ['one for the photo, and one for the AI picture', ['regular', 'AI'], [couple.path, made]],
  ['two of no kind', [undefined, undefined], [couple.path, made]],
])('no place of a design stays empty: %s', async (_, kinds, paths) => {
  const whole = makeLayout(kinds.length)
  const photos = whole.photos.map((slot, index) => ({ ...slot, type: kinds[index] }))
  // Only places without a kind are counted, and at least one: two of no kind give 2, while regular
  // with AI gives 0 and therefore 1.
  const template = { ...whole, photos, numberOfPhotos: kinds.filter((kind) => !kind).length || 1 }
  const sessionType = 'photo_ai'
  const preferences = { ...defaultPreferences, peAiBasicEnabled: true, photoAISelectedID: 101 }
  // Goes on to `layers`, because what counts is the picture that ends up in each place. When the
  // step returns nothing, the couple's photo is used, as `changePhotos` would do.
  const draw = async () => {
    const changed = await makeAIPicture([couple], { ...job, params: { sessionType, template }, preferences })
    const composition = { purpose: 'picture', template, sessionType, photos: changed ?? [couple] } as const
    return layers(composition, preferences).map((layer) => 'path' in layer && layer.path)
  }
  expect(await draw()).toEqual(paths)
  await cloud.fail('ai', { status: 500 })
  // After the failure one photo has to fill each place, also where there are two.
  expect(await draw()).toEqual(kinds.map(() => couple.path))
})

// Sizes of the place, then the size asked of the service, as strings. 600 by 800 isn't wider than
// high, so it counts as portrait; 900 by 600 is landscape; equal sides leave the orientation
// undefined.
test.each([
  ['an upright', { width: 600, height: 800 }, { width: '800', height: '1024' }],
  ['a lying', { width: 900, height: 600 }, { width: '1024', height: '800' }],
  ['a square', { width: 600, height: 600 }, { width: '800', height: '800' }],
])('for %s place the AI makes a picture of its shape, however the screen stands', async (_, size, body) => {
  const whole = makeLayout(1)
  const template = { ...whole, photos: whole.photos.map((slot) => ({ ...slot, ...size })) }
  const styleChoice = { id: 12, name: 'comic', title: '', category: 'cartoon', preview: '', visible: true }
  const params = { sessionType: 'photo_ai', template, options: { styleChoice, customStyleChoice: null } } as const
  const preferences = { ...defaultPreferences, peAiBasicEnabled: false }
  // The photo claims to be landscape in all three cases, so a step that kept this value would fail
  // for the upright and the square place.
  await makeAIPicture([{ ...couple, orientation: 'landscape' }], { ...job, params, preferences })
  expect(await cloud.calls('ai')).toContainEqual(expect.objectContaining({ body: expect.objectContaining(body) }))
})
