/*
 * Renders ChooseTemplate in a real browser with a mocked camera and follows a session's guests
 * from the first picture to the choices handed over. Each test lends a camera where it needs one,
 * then calls open, which sets the preferences, creates the session and renders the screen. Taps go
 * through buttons named by position, and results are read from the calls of answer. Time moves by
 * pass, so waits such as the tap guard's 500 ms are crossed on purpose. The list of taken photos
 * is shared and starts anew with each lent camera.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../../core/clock.ts'
import type { CameraType, KalvionSessionType } from '../../../core/enums.ts'
import { getGuestFolder } from '../../../core/guest.ts'
import { defaultPreferences, type Preferences, setPreferences, updatePreferences } from '../../../core/preferences.ts'
import { cameras, type Shot } from '../../../devices/cameras.ts'
import { exists, externalFiles, write } from '../../../platform/files.ts'
import { SessionRun } from '../../SessionRun.ts'
import { ChooseTemplate } from './ChooseTemplate.tsx'

/**
 * Serves each design of these tests as its positioning file. Its custom text counts once
 * showPersonalizeCaptions is on, as in the test without a network.
 */
const layout = { width: 600, height: 900, photos: [], customTexts: [{ type: 'text', options: { text: '' } }] }
const file = (name: string) => `${externalFiles}/${name}`
const design = (...names: string[]) => ({
  overlays: names.map((name) => file(`${name}.png`)),
  previews: [],
  positioning: names.map(() => file('layout.json')),
  templateID: [],
})

let taken: string[] = []

/** The camera gives a file each time. */
function lendCamera(type: CameraType, takePhoto?: () => Promise<Shot | undefined>) {
  // The count names the files, so a newly lent camera starts again at 0.jpg.
  taken = []
  const take = async () => {
    // A new name for each photo, 0.jpg and then 1.jpg, lets a test tell a fresh picture from the
    // one before.
    const path = `${getGuestFolder()}/${taken.length}.jpg`
    taken.push(path)
    await write(path, 'the guests')
    return { path }
  }
  // Copies the real entry before the getter is mocked below. Without takePreview, takePhoto is
  // what gives a picture.
  const camera = { ...cameras[type], getReady: async () => true, takePhoto: takePhoto ?? take, takePreview: undefined }
  vi.spyOn(cameras, type, 'get').mockReturnValue(camera)
}

async function open(type: KalvionSessionType, set: Partial<Preferences>) {
  // Starts from the defaults, so a camera or design set by one test does not reach the next.
  setPreferences({ ...defaultPreferences, eventToken: 'event', ...set })
  const session = new SessionRun(type, {})
  const answer = vi.fn()
  const screen = await render(<ChooseTemplate session={session} state={session.getState()} answer={answer} />)
  return { session, answer, ...screen }
}

/**
 * An exact name keeps "1" from also matching a longer name that contains it.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
const photos = { photoTemplateDesign: design('a', 'b') }

beforeEach(async () => {
  // The clock stands still until a test calls pass, so no guard or wait ends by chance.
  setSpeed(0)
  await write(file('layout.json'), JSON.stringify(layout))
})

test('guests see themselves anew, at most once a second, and leave no photo', async () => {
  lendCamera('front')
  const { answer, unmount } = await open('photo', photos)
  // Looks for the end of the address, since the folder and scheme before the file name don't
  // matter. It reads taken at each poll and so follows the newest photo.
  const shown = () => document.querySelector(`image[href$="${taken.at(-1)?.split('/').at(-1)}"]`)
  await expect.poll(shown).toBeTruthy()
  await button('Refresh').click()
  // No time has passed since the first photo, so this tap on Refresh takes none.
  expect(taken).toHaveLength(1)
  await pass(1000)
  await button('Refresh').click()
  await expect.poll(shown).toBeTruthy()
  expect(taken).toHaveLength(2)
  // The replaced photo is deleted while the screen is still open; the last one goes when it
  // closes.
  await expect.poll(() => exists(taken[0] ?? '')).toBe(false)
  await button('2').click()
  await expect
    .poll(() => answer.mock.calls)
    .toMatchObject([[{ templateIndex: 1, overlayURL: `file://${file('b.png')}` }]])
  await unmount()
  await expect.poll(() => exists(taken[1] ?? '')).toBe(false)
})

test('guests of a GIF choose its frame, then its sheet; where there is only one they are not asked', async () => {
  // What both halves of this test expect: frame a at position 0 and sheet d at position 1 of its
  // own list.
  const frame = { templateIndex: 0, overlayURL: `file://${file('a.png')}` }
  const sheet = { printableGifIndex: 1, overlayURLPrintableGif: `file://${file('d.png')}` }
  const photoBurstPhotoTemplateDesign = design('c', 'd')
  lendCamera('front')
  const one = await open('animatedvideogif', {
    photoBurstVideoTemplateDesign: design('a'),
    photoBurstPhotoTemplateDesign,
  })
  // The only frame was picked without a tap, so the first question is already about the sheet.
  await expect.element(page.getByText('Select a Photo GIF overlay')).toBeVisible()
  await button('2').click()
  await expect.poll(() => one.answer.mock.calls).toMatchObject([[{ ...frame, ...sheet }]])
  await one.unmount()

  const two = await open('animatedvideogif', {
    photoBurstVideoTemplateDesign: design('a', 'b'),
    photoBurstPhotoTemplateDesign,
  })
  await expect.element(page.getByText('Select a GIF overlay')).toBeVisible()
  await button('1').click()
  await expect.element(page.getByText('Select a Photo GIF overlay')).toBeVisible()
  // As the second tap of two.
  await button('1').click()
  // The guard swallowed this tap. Had it counted, sheet c would be picked and the answer given.
  expect(two.answer).not.toHaveBeenCalled()
  await pass(500)
  await button('2').click()
  await expect.poll(() => two.answer.mock.calls).toMatchObject([[{ ...frame, ...sheet }]])
})

test('a design that leaves while guests of a GIF choose its sheet gives them no other frame', async () => {
  lendCamera('front')
  const { answer } = await open('animatedvideogif', {
    photoBurstVideoTemplateDesign: design('a', 'b', 'c'),
    photoBurstPhotoTemplateDesign: design('d', 'e'),
  })
  await button('2').click()
  await expect.element(page.getByText('Select a Photo GIF overlay')).toBeVisible()
  // Without a, design b moves from position 1 to 0. The lists are read anew, which voids the pick
  // of b and brings the first question back.
  updatePreferences({ photoBurstVideoTemplateDesign: design('b', 'c') })
  await expect.element(page.getByText('Select a GIF overlay')).toBeVisible()
  await pass(500)
  await button('1').click()
  await expect.element(page.getByText('Select a Photo GIF overlay')).toBeVisible()
  await pass(500)
  await button('2').click()
  // The first button now stands for b, so index and address both belong to it. Keeping the old
  // index 1 would have meant c.
  await expect
    .poll(() => answer.mock.calls)
    .toMatchObject([[{ templateIndex: 0, overlayURL: `file://${file('b.png')}`, printableGifIndex: 1 }]])
})

test('without a network guests learn why they can’t have their own texts, and choose again', async () => {
  lendCamera('front')
  const { answer } = await open('photo', { ...photos, showPersonalizeCaptions: true })
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  await button('1').click()
  await expect.element(page.getByText('Please make sure you have an active internet connection')).toBeVisible()
  await button('OK').click()
  // A refused design is not added to the picks, so the same list stays open for another try.
  expect(answer).not.toHaveBeenCalled()
  online.mockReturnValue(true)
  await pass(1000)
  await button('1').click()
  await expect.poll(() => answer.mock.calls).toMatchObject([[{ captionsAvailable: true }]])
})

test('without a readable design the session goes on', async () => {
  lendCamera('front')
  // With neither layout readable there is nothing to choose from, and the answer is the one for no
  // picks: index -1 and no address.
  const positioning = [file('missing.json'), file('missing.json')]
  const { answer } = await open('photo', { photoTemplateDesign: { ...photos.photoTemplateDesign, positioning } })
  await expect.poll(() => answer.mock.calls).toMatchObject([[{ templateIndex: -1, overlayURL: '' }]])
})

test('a pick waits for the photo that an attached camera is still taking', async () => {
  // Replaced at once by the promise's own resolve, so that the test decides when the camera is
  // done.
  let give = (_photo?: Shot) => {}
  const photo = new Promise<Shot | undefined>((resolve) => {
    give = resolve
  })
  lendCamera('gopro', () => photo)
  const { answer } = await open('photo', { ...photos, camera: 'gopro' })
  await button('1').click()
  await pass(1000)
  expect(answer).not.toHaveBeenCalled()
  // Ends the photo without a picture. The waiting pick goes through all the same, and just once.
  give()
  await expect.poll(() => answer.mock.calls).toHaveLength(1)
})

test.each(['dslr', 'gopro'] as const)('a missing %s is reported at once', async (camera) => {
  // No camera is lent and nothing is tapped; opening the screen has to be enough for the alert.
  const { session } = await open('photo', { ...photos, camera })
  await expect.poll(() => session.getState().stage).toBe('cameraAlert')
})

test('slow motion is not disturbed for a photo', async () => {
  lendCamera('front')
  // At 120 pictures a second canPreview refuses the booth's own camera; at 30 it would allow it.
  await open('slomo', { slomoTemplateDesign: design('a', 'b'), slomoFPSRate: 120 })
  // Waits until the designs are drawn, since the checks for absence below would also pass on an
  // empty screen.
  await expect.element(button('2')).toBeVisible()
  expect(taken).toEqual([])
  expect(button('Refresh').elements()).toEqual([])
})
