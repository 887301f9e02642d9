/*
 * Drives whole capture sessions in a real browser, from startSession to the moment the shots are
 * handed to processing, which is mocked and makes no result. Tests steer the session's clock: sped
 * up to get through quickly, or stopped and moved by hand to check exact times. They act through
 * the buttons or through the current session's answer, then poll its stage, the screen, the files
 * and what was handed over. Cameras and the encoder are replaced where a late, missing or failing
 * answer matters.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import type { StyleSelector } from '../ai/guests/styles/StyleSelector.tsx'
import { collectScreens } from '../app/collectScreens.ts'
import '../shell/guests.ts'
import { StackView } from '../app/StackView.tsx'
import { pass, setSpeed } from '../core/clock.ts'
import { getGuestFolder } from '../core/guest.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../core/preferences.ts'
import { cameras } from '../devices/cameras.ts'
import { getCamera } from '../platform/devices/camera.ts'
import { exists, externalFiles, fileAddress, list, write } from '../platform/files.ts'
import { encodePicture } from '../platform/workers/encoder.ts'
import { startProcessing } from '../processing/start.ts'
import { getRoute, goBack, push, reset } from '../shell/navigation.ts'
import { tapAt } from '../test/finger.ts'
import { getCurrent, getStage, handedOver, makeLayout, serveTemplates, stopAt } from '../test/sessions.ts'
import { watchFor } from '../test/watchFor.ts'
import { dropHastyTaps } from '../ui/touch/hastyTaps.ts'
import { startSession } from './start.ts'

// The spy keeps the real encoder at work, so that photos are true pictures, and lets single calls
// be counted or held back.
vi.mock('../platform/workers/encoder.ts', { spy: true })
vi.mock('../processing/start.ts', () => ({
  startProcessing: vi.fn(),
  getProcessing: vi.fn(),
  canProcess: () => true,
  canReplaceBackground: () => true,
}))

const styleChoice = { id: 12, name: 'comic', title: 'Comic', category: 'cartoon', preview: '', visible: true }
const options = { styleChoice, customStyleChoice: null }
// Vitest hoists this mock above the constants. That works because styleChoice is read only on a
// click, long after it has its value.
vi.mock('../ai/guests/styles/StyleSelector.tsx', () => ({
  StyleSelector: ({ setStyleChoice }: Parameters<typeof StyleSelector>[0]) => (
    <button type="button" onClick={() => setStyleChoice(styleChoice)}>
      Comic
    </button>
  ),
}))

/**
 * The first design takes four photos and the second takes one. Tests that use slice(1) have a
 * single design, so their guests aren't asked to choose.
 */
const layouts = [makeLayout(4), makeLayout(1)]

/** Media keep to real time. */
const sleepReally = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

/** Waits until the guest can judge a photo, and answers it. */
async function judge(answer: 'Retake' | 'Continue' | 'Next') {
  // The photo must be read after the prompt appears and before the click, since a retake drops it
  // from the shots.
  await expect.poll(getStage).toBe('retakePrompt')
  const photo = getCurrent()?.getState().shots.at(-1)
  await page.getByRole('button', { name: answer }).click()
  return photo
}

/**
 * A locator looks for its element at each use, so this one can be made before there is a page.
 */
const shutter = page.getByRole('button', { name: 'Take a selfie' })
/**
 * Clips are handed over with a null fileArray, which counts as no photos here.
 */
const photosOf = (index: number) => handedOver()[index]?.fileArray ?? []

beforeEach(async () => {
  // The speed outlives a test, so a clock that an earlier test stopped with 0 has to be started
  // again.
  setSpeed(10)
  vi.mocked(startProcessing).mockClear()
  reset('Main')
  await render(<StackView screens={collectScreens()} />)
})

test('the guest picks a strip, and its four photos go to processing', async () => {
  await serveTemplates(...layouts)
  // Watching starts before the session does, because the interlude may have come and gone by the
  // time the photos are handed over.
  const sawInterlude = watchFor('3 Photos Left')
  startSession('photo')
  await page.getByRole('button', { name: '1' }).click()
  await expect.poll(handedOver).toHaveLength(1)
  expect(sawInterlude()).toBe(true)

  expect(handedOver()[0]).toMatchObject({
    originalVideo: null,
    sessionType: 'photo',
    template: layouts[0],
    overlayURL: `file://${externalFiles}/overlays/0.png`,
    songJukebox: '',
    isMosaic: false,
  })
  // Four different paths prove that no shot overwrote another.
  expect(new Set(photosOf(0).map(({ path }) => path)).size).toBe(4)
  for (const { path } of photosOf(0)) {
    const photo = await createImageBitmap(await (await fetch(fileAddress(path ?? ''))).blob())
    expect([photo.width, photo.height]).toEqual([1920, 1080])
  }
  // Until the result is there, the last one stands in the place of the live picture.
  const last = `img[src="${fileAddress(photosOf(0).at(-1)?.path ?? '')}"]`
  await expect.poll(() => document.querySelector<HTMLImageElement>(last)?.naturalWidth).toBe(1920)
  expect(document.querySelector('video')).toBeNull()

  // Back on its screen, the session takes its guests' photos again, with the same template.
  push('Search')
  // The session repeats when its screen gets the focus back, so the test makes sure that the other
  // screen has really come up before it returns.
  await expect.element(page.getByRole('textbox')).toBeVisible()
  goBack()
  await expect.poll(handedOver).toHaveLength(2)
  expect(photosOf(1)).toHaveLength(4)
  expect(photosOf(1)).not.toContainEqual(photosOf(0)[0])
})

test('guests who walk away from the designs leave nothing, however late the camera answers', async () => {
  await serveTemplates(...layouts)
  const path = `${getGuestFolder()}/preview.jpg`
  // Keeps the camera's promise open until the test calls answer, which it does after the session
  // has ended.
  let answer = () => {}
  const answered = new Promise<void>((resolve) => {
    answer = resolve
  })
  const preview = vi.spyOn(cameras.front, 'takePhoto').mockImplementation(async () => {
    await answered
    await write(path, 'the guests')
    return { path }
  })
  startSession('photo')
  const session = getCurrent()
  await expect.element(page.getByRole('button', { name: '1' })).toBeVisible()
  await expect.poll(() => preview).toHaveBeenCalled()
  // From here on time moves only through pass. The touch at 50 seconds starts the wait anew: 59
  // seconds later the session is still there, and it ends with the next one, 60 after the touch
  // and 110 in all.
  setSpeed(0)
  await pass(50_000)
  window.dispatchEvent(new Event('pointerdown'))
  await pass(59_000)
  expect(getRoute()).toBe('Session')
  await pass(1000)
  expect(getRoute()).toBe('Main')
  expect(session?.getState().stage).toBe('ended')
  answer()
  // Waits until the late camera has written its file. Without this the check below could pass
  // before there was anything to remove.
  await preview.mock.results[0]?.value
  await expect.poll(() => exists(path)).toBe(false)
  preview.mockRestore()
})

test('a guest who leaves gets no photo, however late the camera answers', async () => {
  await serveTemplates(...layouts.slice(1))
  // The spy also remembers the calls of earlier tests, and the poll below needs to see exactly
  // one.
  const encode = vi.mocked(encodePicture).mockClear()
  let answer = (_late: Blob) => {}
  // Only the first photo hangs. The second session gets the real encoder again.
  encode.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve
    }),
  )
  startSession('photo')
  await expect.poll(() => encode.mock.calls.length).toBe(1)
  reset('Main')
  answer(new Blob(['the last guest']))

  startSession('photo')
  await expect.poll(handedOver).toHaveLength(1)
  expect(photosOf(0)).toHaveLength(1)
  // The late answer is a few words of text, so a width of 1920 shows that this photo is the second
  // guest's own.
  expect(photosOf(0)[0]).toMatchObject({ width: 1920 })
  expect(await exists(photosOf(0)[0]?.path ?? '')).toBe(true)
})

test('the screen lights the guests for a second, however long the camera takes, and then they read what it does', async () => {
  await serveTemplates(...layouts.slice(1))
  // Stops the clock at the moment of the shot and never answers, so the light can't go out before
  // the test lets a second pass.
  const camera = vi.spyOn(cameras.front, 'takePhoto').mockImplementation(() => {
    setSpeed(0)
    return new Promise(() => {})
  })
  startSession('photo')
  await expect.poll(() => camera).toHaveBeenCalled()
  // CSS modules change class names, so the test looks for a part of the name.
  const light = () => document.querySelector('[class*=flash]')
  const notice = page.getByText('Processing file')
  await expect.poll(light).toBeInstanceOf(Element)
  expect(notice.query()).toBeNull()
  await pass(1000)
  await expect.element(notice).toBeVisible()
  expect(light()).toBeNull()
  camera.mockRestore()
})

test('without a camera the session waits for it, and goes on when it is there', async () => {
  await serveTemplates(...layouts.slice(1))
  const { mediaDevices } = navigator
  const open = vi.spyOn(mediaDevices, 'getUserMedia').mockRejectedValue(new DOMException('', 'NotFoundError'))
  setPreferences({ ...defaultPreferences, camera: 'back' })
  startSession('photo')
  await expect.element(page.getByText('Reconnecting')).toBeVisible()
  expect(getRoute()).toBe('Session')
  // The camera has to work again before the event is sent, or the attempt that follows it would be
  // refused too.
  open.mockRestore()
  mediaDevices.dispatchEvent(new Event('devicechange'))
  await expect.poll(handedOver).toHaveLength(1)
})

test('a camera that stays away leads back to the main screen', async () => {
  await serveTemplates(...layouts.slice(1))
  setSpeed(0)
  const open = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(new DOMException())
  startSession('photo')
  // Each poll moves the stopped clock on by a second, so the test needn't know how long the
  // session waits before it gives up.
  const routeLater = async () => {
    await pass(1000)
    return getRoute()
  }
  await expect.poll(routeLater).toBe('Main')
  open.mockRestore()
})

test('slow motion that the camera lacks leads back before anybody has posed for it', async () => {
  await serveTemplates(...layouts.slice(1))
  updatePreferences({ slomoFPSRate: 120 })
  const record = vi.spyOn(MediaRecorder.prototype, 'start')
  startSession('slomo')
  const session = getCurrent()
  await expect.poll(getRoute).toBe('Main')
  // No number was ever counted, so the guests were sent back before the countdown. The rate then
  // falls from 120 to 60.
  expect(session?.getState().count).toBe(0)
  expect(record).not.toHaveBeenCalled()
  expect(readPreferences().slomoFPSRate).toBe(60)
})

test('a photo that is taken again leaves nothing behind, and without an answer the guest goes on', async () => {
  await serveTemplates(makeLayout(2))
  // The long timeout keeps the prompt open while the test measures and answers. Further down it
  // becomes 1, so that the second photo's prompt runs out by itself.
  updatePreferences({ retakePhotoVideo: true, timeoutRetake: 600 })
  startSession('photo')
  await expect.poll(getStage).toBe('retakePrompt')
  // What the design cuts off is dark.
  const shadow = [...document.querySelectorAll('[class*=shadow]')].at(-1) as HTMLElement
  // The visible part must have a ratio of 1.5, give or take 0.05.
  expect(shadow.clientWidth / shadow.clientHeight).toBeCloseTo(600 / 400, 1)
  const blurred = await judge('Retake')
  const first = await judge('Continue')
  updatePreferences({ timeoutRetake: 1 })
  await expect.poll(handedOver).toHaveLength(1)
  expect(photosOf(0)).toHaveLength(2)
  expect(photosOf(0)[0]).toEqual(first)
  expect(await exists(first?.path ?? '')).toBe(true)
  expect(await exists(blurred?.path ?? '')).toBe(false)
})

test('a camera that keeps its shots says which ones the guest wants', async () => {
  // Numbers the shots in the order they are taken. The guest keeps 1, rejects 2 and keeps 3, so 1
  // and 3 are handed over, by place and without a file path.
  let taken = 0
  const keeping = { ...cameras.gopro, getReady: async () => true, takePhoto: async () => ({ place: ++taken }) }
  // Replaces what the getter returns, so code that asks for this camera gets the copy with the
  // faked methods.
  vi.spyOn(cameras, 'gopro', 'get').mockReturnValue(keeping)
  await serveTemplates(makeLayout(2))
  updatePreferences({ camera: 'gopro', retakePhotoVideo: true, timeoutRetake: 600 })
  startSession('photo')
  await judge('Continue')
  await judge('Retake')
  await judge('Continue')
  await expect.poll(handedOver).toHaveLength(1)
  expect(photosOf(0)).toEqual([{ place: 1 }, { place: 3 }])
})

test('guests choose a style, take a selfie for it at their own pace, and may take it again', async () => {
  await serveTemplates(...layouts.slice(1))
  updatePreferences({ peAiBasicEnabled: false, retakePhotoVideo: true, timeoutRetake: 1 })
  startSession('photo_ai')
  await page.getByRole('button', { name: 'Comic' }).click()
  await page.getByRole('button', { name: 'Next' }).click()
  await expect.element(page.getByRole('heading', { name: 'Take a selfie' })).toBeVisible()
  await shutter.click()

  const blurred = await judge('Retake')
  await shutter.click()
  await expect.poll(getStage).toBe('retakePrompt')
  // Nobody hurries them.
  await sleepReally(500)
  const selfie = await judge('Next')
  await expect.poll(handedOver).toHaveLength(1)
  expect(photosOf(0)).toEqual([selfie])
  expect(handedOver()[0]).toMatchObject({ sessionType: 'photo_ai', options, songJukebox: '' })
  expect(await exists(blurred?.path ?? '')).toBe(false)

  // From the sharing screen they come back with the same style; the next guests choose their own, also when the result
  // counts as a photo.
  push('Search')
  await expect.element(page.getByRole('textbox')).toBeVisible()
  goBack()
  await shutter.click()
  await judge('Next')
  await expect.poll(handedOver).toHaveLength(2)
  expect(handedOver()[1]).toMatchObject({ options })
  // With reloadSession the session counts as the next guests', so the style isn't carried over,
  // while going back to the screen did keep it.
  startSession('photo', { reloadSession: true })
  await expect.poll(getStage).toBe('aiProSelector')
})

test('guests who walk away from their selfie get their picture all the same', async () => {
  await serveTemplates(...layouts.slice(1))
  updatePreferences({ peAiBasicEnabled: false, peAiAutoStart: true, retakePhotoVideo: true })
  startSession('photo_ai')
  await expect.poll(getStage).toBe('aiProSelector')
  // Answers the stage directly, since this test isn't about the style page.
  getCurrent()?.answer('aiProSelector', { options })
  await expect.element(page.getByRole('button', { name: 'Retake' })).toBeVisible()
  setSpeed(0)
  // The touch sets the start of the 60 seconds, so that earlier activity doesn't matter.
  window.dispatchEvent(new Event('pointerdown'))
  await pass(60_000)
  await expect.poll(handedOver).toHaveLength(1)
})

test('guests see the selfie that a camera would keep', async () => {
  const path = `${getGuestFolder()}/selfie.jpg`
  // The type is written out so that the mock may also resolve to undefined, as it does once below.
  const takePreview = vi.fn(async (): Promise<{ path: string } | undefined> => ({ path }))
  const keeping = { ...cameras.gopro, getReady: async () => true, takePreview }
  vi.spyOn(cameras, 'gopro', 'get').mockReturnValue(keeping)
  await serveTemplates(...layouts.slice(1))
  updatePreferences({ camera: 'gopro', peAiBasicEnabled: false, retakePhotoVideo: true })
  startSession('photo_ai')
  await expect.poll(getStage).toBe('aiProSelector')
  getCurrent()?.answer('aiProSelector', { options })
  // One that didn't arrive is taken again.
  takePreview.mockResolvedValueOnce(undefined)
  await shutter.click()
  // The first press must have reached the camera before the second, or the empty answer might not
  // belong to it.
  await expect.poll(() => takePreview.mock.calls.length).toBe(1)
  await shutter.click()
  await expect.poll(getStage).toBe('retakePrompt')
  // Nothing writes this file, so only the image's address is checked, not its content.
  await expect.poll(() => document.querySelector(`img[src="${fileAddress(path)}"]`)).toBeInstanceOf(Element)
  await judge('Next')
  await expect.poll(handedOver).toHaveLength(1)
  expect(photosOf(0)).toEqual([{ path }])
})

test('a clip ends by itself and goes to processing, and its guests stay in view', async () => {
  // The recorder works in real time, so the clock that ends the clip has to run at the same pace.
  setSpeed(1)
  await serveTemplates(...layouts.slice(1))
  updatePreferences({ countdownVideo: 0, boomerangBounceDuration: 2 })
  startSession('boomerang')
  await expect.poll(handedOver).toHaveLength(1)
  const originalVideo = { width: 1920, height: 1080 }
  expect(handedOver()[0]).toMatchObject({ fileArray: null, originalVideo, guestsInView: true })
  expect(document.querySelector('video')).toBeNull()
  // A still of the clip stands where the live picture was.
  expect(document.querySelector<HTMLImageElement>('img[src$=".jpg"]')).toMatchObject({ naturalWidth: 1920 })
})

test('guests whom a mirror has praised don’t see the camera again before the wait', async () => {
  await serveTemplates(...layouts.slice(1))
  updatePreferences({ mirrorBoothEnabled: true })
  startSession('photo')
  await expect.poll(handedOver).toHaveLength(1)
  expect(handedOver()[0]).toMatchObject({ guestsInView: false })
  // Looks only inside the session's own screen, which must stay black here.
  expect(document.querySelector('[data-route=Session] :is(video, img)')).toBeNull()
})

test('a guest who leaves while the camera records leaves no film', async () => {
  await serveTemplates(...layouts.slice(1))
  startSession('video')
  await expect.poll(getStage).toBe('recording')
  await sleepReally(1000)
  // Taken while the guest is still there, so that the count below looks into this guest's folder
  // even after the session has ended.
  const folder = getGuestFolder()
  const countFiles = async () => (await list(folder))?.length ?? 0
  const end = vi.spyOn(MediaRecorder.prototype, 'stop')
  reset('Main')
  await expect.poll(() => end).toHaveBeenCalled()
  // Its last part still comes, and is removed.
  await sleepReally(500)
  // Counting at once could find an empty folder before the recorder has delivered its last part,
  // hence the pause above.
  await expect.poll(countFiles).toBe(0)
  expect(handedOver()).toEqual([])
})

test('nobody is filmed after leaving during the countdown, and a session that has ended ignores everything', async () => {
  setSpeed(1)
  await serveTemplates(...layouts.slice(1))
  updatePreferences({ countdownVideo: 10 })
  const record = vi.spyOn(MediaRecorder.prototype, 'start')
  startSession('video')
  const session = getCurrent()
  await expect.poll(getStage).toBe('countdown')
  reset('Main')
  // The check with toBe below asks for the very same object, so a late call may not even replace
  // the state with an equal one.
  const ended = session?.getState()
  expect(ended?.stage).toBe('ended')
  session?.set({ stage: 'countdown' })
  session?.answer('ended', { songJukebox: 'x' })
  session?.fail('late')
  expect(session?.getState()).toBe(ended)
  await sleepReally(1500)
  expect(record).not.toHaveBeenCalled()
})

test('a camera that is pulled out in the last seconds is waited for, and they are counted again', async () => {
  await serveTemplates(...layouts.slice(1))
  updatePreferences({ countdownPhotos: 5 })
  startSession('photo')
  await stopAt('countdown')
  // Refused before the track ends, or the session would get its camera back at once and never show
  // the notice.
  const open = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(new DOMException())
  // Browsers send this event when a device goes away, not when a script stops the track, so the
  // test sends it itself.
  getCamera()?.stream.getVideoTracks()[0]?.dispatchEvent(new Event('ended'))
  setSpeed(10)
  await expect.element(page.getByText('Reconnecting')).toBeVisible()
  open.mockRestore()
  navigator.mediaDevices.dispatchEvent(new Event('devicechange'))
  await expect.poll(() => getCurrent()?.getState().count).toBeGreaterThan(0)
  await expect.poll(handedOver).toHaveLength(1)
})

test('a session that starts by itself is the next guest’s, with the same design', async () => {
  await serveTemplates(...layouts)
  startSession('photo')
  await page.getByRole('button', { name: '2' }).click()
  await expect.poll(handedOver).toHaveLength(1)
  updatePreferences({ qrToStartData: { email: 'emma@example.com' } })
  // No design is clicked this time: the second session must take over the first one's choice.
  startSession('photo', { reloadSession: true })
  await expect.poll(handedOver).toHaveLength(2)
  expect(handedOver()[1]).toMatchObject({ template: layouts[1], overlayURL: handedOver()[0]?.overlayURL })
  expect(readPreferences().qrToStartData).toBeNull()
  // The earlier guest's photo is deleted while the new one stays. The deletion may come after the
  // handover, so it is polled.
  await expect.poll(() => exists(photosOf(0)[0]?.path ?? '')).toBe(false)
  expect(await exists(photosOf(1)[0]?.path ?? '')).toBe(true)
})

test('guests keep a design that its owner removes, and the next ones get what there is', async () => {
  // Reversed, so that the second design is the one with four photos, and removing it leaves the
  // one with a single photo.
  await serveTemplates(...layouts.toReversed())
  startSession('photo')
  await page.getByRole('button', { name: '2' }).click()
  await expect.poll(handedOver).toHaveLength(1)
  // Overlays and positions belong together by index, so both lists are cut to the same length.
  updatePreferences(({ photoTemplateDesign: { overlays, positioning = [], ...design } }) => ({
    photoTemplateDesign: { ...design, overlays: overlays.slice(0, 1), positioning: positioning.slice(0, 1) },
  }))
  push('Search')
  await expect.element(page.getByRole('textbox')).toBeVisible()
  goBack()
  await expect.poll(handedOver).toHaveLength(2)
  startSession('photo', { reloadSession: true })
  await expect.poll(handedOver).toHaveLength(3)
  // The same guests return and still get four photos from the removed design. Only the next ones
  // get the remaining design, with one.
  expect(handedOver().map(({ template }) => template.numberOfPhotos)).toEqual([4, 4, 1])
  expect(handedOver()[2]?.overlayURL).toBe(`file://${externalFiles}/overlays/0.png`)
})

test('whoever accepts an invitation gets the design that the event has by then, and keeps it', async () => {
  await serveTemplates(...layouts)
  const { photoTemplateDesign: both } = readPreferences()
  // Leaves the event with just one of its two designs, cutting both lists at the same index.
  const only = (index: number) => ({
    photoTemplateDesign: {
      ...both,
      overlays: both.overlays.slice(index, index + 1),
      positioning: both.positioning?.slice(index, index + 1),
    },
  })
  updatePreferences({ ...only(0), useQrToStart: true, retakePhotoVideo: true })
  startSession('photo')
  await expect.poll(getStage).toBe('qrToStart')
  // The event changes twice: to the second design before the invitation is accepted, and back to
  // the first before the photo is approved. Handing over the second proves that it was read on
  // acceptance and not again later.
  updatePreferences(only(1))
  getCurrent()?.answer('qrToStart', { hasContact: true })
  await expect.poll(getStage).toBe('retakePrompt')
  updatePreferences(only(0))
  await judge('Continue')
  await expect.poll(handedOver).toHaveLength(1)
  expect(handedOver()[0]).toMatchObject({ template: layouts[1], overlayURL: `file://${both.overlays[1]}` })
})

// The last one, since the booth then goes on dropping what tests tap too soon.
test('a second tap on the way to the selfie does not take it', async () => {
  dropHastyTaps()
  await serveTemplates(...layouts.slice(1))
  updatePreferences({ peAiBasicEnabled: false })
  startSession('photo_ai')
  await page.getByRole('button', { name: 'Comic' }).click()
  // Measured before the tap, because the button is gone once the next page shows.
  const { x, y, width, height } = page.getByRole('button', { name: 'Next' }).element().getBoundingClientRect()
  const place = new DOMRect(x + width / 2, y + height / 2)
  tapAt(place)
  await expect.poll(getStage).toBe('shutter')
  await sleepReally(200)
  // The shutter lies where the button was, so the second tap really hits it. That makes the
  // unchanged stage below meaningful: the tap arrived and was dropped.
  expect(tapAt(place, 200)).toBe(shutter.element())
  await sleepReally(200)
  expect(getStage()).toBe('shutter')
})
