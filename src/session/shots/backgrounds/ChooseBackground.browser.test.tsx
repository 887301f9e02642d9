/*
 * Runs whole sessions in a browser and checks when guests are asked for a background and which
 * paths are stored for their photos. The helper begin writes an event's files and preferences and
 * starts the session; the tests then press buttons and read the stored gallery and the calls of
 * the mocked startProcessing. As processing is mocked, a finished session shows as one call with
 * its number of photos. The clock runs at ten times its speed, except where a test stops it to
 * measure a minute.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { pass, setSpeed } from '../../../core/clock.ts'
import type { KalvionSessionType } from '../../../core/enums.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import { externalFiles, write } from '../../../platform/files.ts'
import { startProcessing } from '../../../processing/start.ts'
import { getRoute, pressBackKey } from '../../../shell/navigation.ts'
import { cloud } from '../../../test/cloud.ts'
import { startSession } from '../../start.ts'

// Replacing a background counts as possible here; otherwise findBackgrounds would skip the
// question whatever files there are.
vi.mock('../../../processing/start.ts', () => ({
  startProcessing: vi.fn(),
  getProcessing: vi.fn(),
  canProcess: () => true,
  canReplaceBackground: () => true,
}))

const beach = `${externalFiles}/background-gallery/Beach.png`
const own = [1, 2].map((number) => `${externalFiles}/resources/custom-${number}.png`)

const gallery = () => readPreferences().selectedPhotoFilters.backgroundGallery
/**
 * One entry for each start of processing: [2] is a single start with two photos, [] none at all.
 */
const countPhotos = () => vi.mocked(startProcessing).mock.calls.map(([{ fileArray }]) => fileArray?.length)
const button = (name: string) => page.getByRole('button', { name, exact: true })

/** Two photos each, at an event with these files. The operator's second background never arrived. */
async function begin(
  choices: Partial<ReturnType<typeof gallery>>,
  files: readonly string[],
  type: KalvionSessionType = 'photo',
) {
  const photos = [0, 1].map((photoId) => ({ photoId, centerX: 300, centerY: 200, width: 600, height: 400 }))
  const template = { width: 600, height: 900, numberOfPhotos: 2, photos, positionQR: [], version: 4 }
  const positioning = `${externalFiles}/overlays/0.json`
  // Empty files will do, as their presence is what counts. A custom path left out of the list
  // isn't written, though the preferences below name both.
  for (const file of files) await write(file, '')
  await write(positioning, JSON.stringify(template))
  const { photoTemplateDesign, selectedPhotoFilters } = defaultPreferences
  // The selectedPath 'old' plays the event's own background, so that the tests can see it
  // unchanged after the session.
  setPreferences({
    ...defaultPreferences,
    eventID: 1,
    eventToken: 'event',
    photoTemplateDesign: { ...photoTemplateDesign, overlays: [''], positioning: [positioning] },
    bgBackgroundFilesUser: { filename: own, id: [1, 2] },
    selectedPhotoFilters: {
      ...selectedPhotoFilters,
      backgroundGallery: { ...selectedPhotoFilters.backgroundGallery, selectedPath: 'old', ...choices },
    },
  })
  // Comes last, when the template, the files and the preferences are in place.
  startSession(type)
}

beforeEach(async () => {
  // Set anew for each test, because one of them leaves the clock stopped.
  setSpeed(10)
  vi.mocked(startProcessing).mockClear()
  // Its pack of backgrounds would arrive during the session.
  await cloud.fail('assets', { status: 503 })
  await render(<StackView screens={collectScreens()} />)
})

test('each photo gets the background that was chosen for it, and may keep its own', async () => {
  // The slice writes just the first custom file, so no button may appear for the second.
  await begin({ selectInSession: true }, [beach, ...own.slice(0, 1)])
  await button('Custom 1').click()
  await button('Beach').click()
  await expect.element(button('Beach')).toHaveAttribute('aria-pressed', 'true')
  await expect.element(button('Custom 1')).toHaveAttribute('aria-pressed', 'false')
  await expect.element(button('Custom 2')).not.toBeInTheDocument()
  await button('Continue').click()
  // The choice for the second photo begins with nothing marked. Continuing at once adds an empty
  // path, which makes the stored list [beach, ''].
  await expect.element(button('Beach')).toHaveAttribute('aria-pressed', 'false')
  await button('Continue').click()
  await expect.poll(countPhotos).toEqual([2])
  expect(gallery()).toMatchObject({ selectedPaths: [beach, ''], selectedPath: 'old' })
})

test('one background for all photos is chosen after the last, also without the gallery', async () => {
  await begin({ selectOnceInSession: true }, own)
  // The single answer is stored once for each of the two photos, hence own[1] twice below.
  await button('Custom 2').click()
  await button('Continue').click()
  await expect.poll(countPhotos).toEqual([2])
  // The event's own serves again as soon as nobody is asked any more.
  expect(gallery()).toMatchObject({ selectedPaths: [own[1], own[1]], selectedPath: 'old' })
})

test('the photos of a GIF, whose guests are not asked, have the background of the event', async () => {
  await begin({ selectOnceInSession: true }, own, 'animatedvideogif')
  await expect.poll(countPhotos).toHaveLength(1)
  expect(gallery()).toMatchObject({ selectedPaths: [], selectedPath: 'old' })
})

// Each row has the settings, the files present and the paths stored. Asking for each photo stores
// nothing, while asking once stores an empty path for both photos. In the last row Beach is there
// but doesn't count, because customOnly admits just the operator's files.
test.each([
  ['for each photo', { selectInSession: true }, [], { selectedPaths: [] }],
  ['for all', { selectOnceInSession: true }, [], { selectedPaths: ['', ''] }],
  ['of the operator’s own', { selectOnceInSession: true, customOnly: true }, [beach], { selectedPaths: ['', ''] }],
])('where there is no background %s, nobody is asked', async (_, choices, files, stored) => {
  await begin(choices, files)
  await expect.poll(countPhotos).toEqual([2])
  expect(gallery()).toMatchObject(stored)
})

test.each([
  ['before the last photo leave nothing', { selectInSession: true }, 'Main', []],
  ['after it have their photos as they are', { selectOnceInSession: true }, 'Session', [2]],
])('guests who walk away %s', async (_, choices, route, handedOver) => {
  await begin(choices, [beach])
  await expect.element(button('Beach')).toBeVisible()
  // From here on time moves through pass alone, so the limit can be checked to the second: the
  // session still runs after 59 and is given up at 60.
  setSpeed(0)
  await button('Beach').click()
  await pass(59_000)
  expect(getRoute()).toBe('Session')
  await pass(1000)
  await expect.poll(countPhotos).toEqual(handedOver)
  expect(getRoute()).toBe(route)
  // Beach was tapped but not confirmed, so its path must not be stored. The filter drops the empty
  // paths that the completed session may have.
  expect(gallery().selectedPaths.filter(Boolean)).toEqual([])
})

test.each([
  ['its button', () => button('Close').click()],
  ['the back key', async () => pressBackKey()],
])('guests who close the choice with %s leave the session', async (_, close) => {
  await begin({ selectOnceInSession: true }, [beach])
  await expect.element(button('Beach')).toBeVisible()
  await close()
  await expect.poll(getRoute).toBe('Main')
  // Both photos were taken by then, yet closing hands none of them over.
  expect(countPhotos()).toEqual([])
})
