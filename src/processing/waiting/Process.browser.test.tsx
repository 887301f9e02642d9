/*
 * Runs processing as a whole in the browser, from `startProcessing` through the rendered screens
 * to the files that remain. The work goes on by itself after the start, so the tests poll for a
 * route, a message or a list of files. Settings, photos and the navigation stack are made anew
 * before each test, and the screens are rendered last. Two modules are spied on, so that single
 * tests can replace the encoder or the AI step.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import layout from '../../../assets/art/wedding/strip.json'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { getGuestFolder } from '../../core/guest.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { assetPath, copyAsset, externalFiles, list, makeFolder } from '../../platform/files.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { encodePicture } from '../../platform/workers/encoder.ts'
import { getEntries, getRoute, reset } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { getProcessing, startProcessing } from '../start.ts'
import { makeAIPicture } from '../steps/ai.ts'

// With `spy` the real functions keep working and only record their calls, until a test gives them
// another implementation.
vi.mock('../../platform/workers/encoder.ts', { spy: true })
vi.mock('../steps/ai.ts', { spy: true })

const template = layout as TemplateLayout
let photos: { path: string }[] = []

const start = (fileArray = photos, sessionType: 'photo' | 'photo_ai' = 'photo') =>
  startProcessing({
    sessionType,
    template,
    fileArray,
    overlayURL: assetPath('art/wedding/strip.png'),
    guestsInView: true,
  })

/**
 * Takes the id from the topmost screen, so it finds the run only while `Process` lies on top.
 */
const getRun = () => getProcessing((getEntries().at(-1)?.params as Routes['Process'] | undefined)?.run ?? 0)

/** Everything that results consist of. */
async function listFiles() {
  // A folder that doesn't exist yet counts as empty, and folders inside are left out: only files
  // make a result.
  const folders = ['gallery', 'gallery/thumbnails', 'print-strips', 'originals']
  const entries = await Promise.all(folders.map(async (folder) => (await list(`${externalFiles}/${folder}`)) ?? []))
  return entries.flat().filter(({ isFolder }) => !isFolder)
}

const sizeOf = async (place: string) => {
  const picture = await loadPicture(`${externalFiles}/${place}`)
  return [picture?.width, picture?.height]
}

beforeEach(async () => {
  // The session's id returns in the file names below, as in `12-…` and `original_12-…`.
  setPreferences({ ...defaultPreferences, eventID: 1, eventToken: 'event', sessionID: 12 })
  photos = ['couple', 'family', 'friends', 'kids'].map((name) => ({ path: `${getGuestFolder()}/${name}.png` }))
  await Promise.all(photos.map(({ path }) => copyAsset(`art/guests/${getNameFromPath(path)}`, path)))
  reset('Main')
  await render(<StackView screens={collectScreens()} />)
})

test('four photos become a strip, a sheet for the printer and a thumbnail, and the guests see the strip', async () => {
  start()
  await expect.poll(getRoute).toBe('SharingPage')
  const parameters = getEntries().at(-1)?.params as Routes['SharingPage']
  const name = getNameFromPath(parameters.mediaPath ?? '')
  expect(name).toMatch(/^12-\d{8}-\d{6}\.\d{3}-photo-4x6split\.jpg$/)
  const mediaPath = `file://${externalFiles}/gallery/${name}`
  expect(parameters).toEqual({ mediaPath, fromProcessPage: true, sessionType: 'photo' })
  // The sheet holds the width of two strips, 2 × 620 = 1240, at the same height. The thumbnail is
  // a third, rounded: 620 / 3 gives 207 and 1844 / 3 gives 615.
  expect(await sizeOf(`gallery/${name}`)).toEqual([620, 1844])
  expect(await sizeOf(`print-strips/${name}`)).toEqual([1240, 1844])
  expect(await sizeOf(`gallery/thumbnails/${name.replace('.jpg', '.png')}`)).toEqual([207, 615])

  // Split at the hyphens, the name gives the session, the day and the time. The originals must
  // carry the same day and time, which is how they can be matched with their result.
  const [, day, time] = name.split('-')
  const originals = [0, 1, 2, 3].map((index) => `original_12-${index}-${day}-${time}-photo.png`)
  expect((await list(`${externalFiles}/originals`))?.map((file) => file.name)).toEqual(originals)
})

test('guests who stop are back at once, and nothing of theirs stays', async () => {
  const before = await listFiles()
  let goOn = () => {}
  // Holds the encoder back until `goOn` is called, so the guests surely stop in the middle of the
  // work.
  const stopped = new Promise<void>((resolve) => {
    goOn = resolve
  })
  const encode = vi.mocked(encodePicture)
  encode.mockImplementation(() => stopped.then(() => new Blob(['late'])))
  start()
  await expect.poll(() => encode).toHaveBeenCalled()
  await expect.element(page.getByText('Processing file')).toBeVisible()
  // The screen below, which shows the photo just taken, is still in view.
  expect(document.querySelector('[data-route=Main]')?.matches('[data-hidden]')).toBe(false)
  await page.getByRole('button', { name: 'Stop processing & restart' }).click()
  expect(getRoute()).toBe('Main')
  // Only now does the encoder deliver, after the main screen is back: leaving must not wait for
  // it, and its late picture must neither be filed nor lead on to sharing.
  goOn()
  await expect.poll(listFiles).toEqual(before)
  expect(getRoute()).toBe('Main')
  // Later tests need the real encoder again.
  encode.mockRestore()
})

test('guests get their photo when the AI’s picture can’t be drawn', async () => {
  // A path is returned, so the step counts as successful, but it leads to JSON. The failure shows
  // only when the picture is drawn, and the run has to fall back on the guests' photo.
  vi.mocked(makeAIPicture).mockResolvedValueOnce([{ path: assetPath('art/wedding/strip.json') }])
  start(photos.slice(0, 1), 'photo_ai')
  await expect.poll(getRoute).toBe('SharingPage')
})

test('of a picture that can’t be filed only the camera’s photos stay', async () => {
  start()
  // Makes a folder where the picture should go, so that it can't be filed. The run exists as soon
  // as `start` returns, which lets the folder get there first.
  await makeFolder(`${getRun()?.mediaPath}/in the way`)
  await expect.element(page.getByText('There was an issue processing the result')).toBeVisible()
  // Cuts each name at its first hyphen, which removes the changing day and time: `original_12-0-…`
  // becomes `original_12`.
  const rest = async () => (await listFiles()).map(({ name }) => name.replace(/-.*/, ''))
  await expect.poll(rest).toEqual(['original_12', 'original_12', 'original_12', 'original_12'])
})

test('nothing stays of guests who stop before the work has begun', async () => {
  const before = await listFiles()
  start()
  // Called in the same turn as `start`, before anything asynchronous could go on.
  getRun()?.stopProcessing()
  // Long enough for whatever would still be copied.
  await new Promise((resolve) => setTimeout(resolve, 1000))
  expect(await listFiles()).toEqual(before)
})

// The failures come from different places: a missing file, a missing template and a capture for
// which no flow exists. Guests must get the same message and the same way back each time.
test.each([
  ['a photo that is gone', () => start([...photos.slice(1), { path: `${getGuestFolder()}/gone.jpg` }])],
  [
    'a template without photos',
    () => startProcessing({ sessionType: 'photo', template: null as never, fileArray: photos }),
  ],
  [
    'a way that is not there',
    () => startProcessing({ sessionType: 'boomerang', template, originalVideo: { path: '/' } }),
  ],
])('%s leads to a message and back to the main screen', async (_, begin) => {
  begin()
  await expect.element(page.getByText('There was an issue processing the result')).toBeVisible()
  await page.getByRole('button', { name: 'OK' }).click()
  expect(getRoute()).toBe('Main')
})
