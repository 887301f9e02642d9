// A session from its tap to what processing is given, for each type, and the ways out before that.
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../app/collectScreens.ts'
import '../shell/guests.ts'
import { StackView } from '../app/StackView.tsx'
import { setSpeed } from '../core/clock.ts'
import type { KalvionSessionType } from '../core/enums.ts'
import { guestFolders } from '../core/guest.ts'
import { type Preferences, readPreferences, updatePreferences } from '../core/preferences.ts'
import { getCamera } from '../platform/devices/camera.ts'
import { externalFiles, list, write } from '../platform/files.ts'
import { startProcessing } from '../processing/start.ts'
import { getRoute, reset } from '../shell/navigation.ts'
import { getCurrent, getStage, handedOver, makeLayout, serveTemplates, stopAt } from '../test/sessions.ts'
import type { Stage } from './stages.ts'
import { startSession } from './start.ts'

// Vitest lifts this above the imports, so the startProcessing imported above is already the mock.
// A session runs up to its handover, and nothing is processed after it.
vi.mock('../processing/start.ts', () => ({
  startProcessing: vi.fn(),
  getProcessing: vi.fn(),
  canProcess: () => true,
  canReplaceBackground: () => true,
}))

// Tests below set the clock to 1 or 20, so the speed is put back before each one. The mock would
// carry its calls over as well, and a handover of the last test could pass for one of this test.
beforeEach(async () => {
  setSpeed(4)
  vi.mocked(startProcessing).mockClear()
  reset('Main')
  await render(<StackView screens={collectScreens()} />)
})

/**
 * File names differ from run to run, so just the ending is compared. The size must match exactly.
 */
const photo = { path: expect.stringMatching(/\.jpg$/), width: 1920, height: 1080 }
const clip = { path: expect.stringMatching(/\.mp4$/), width: 1920, height: 1080, duration: expect.any(Number) }
/** Media keep to real time, and a clip needs pictures. */
const short = { videoMaximumDuration: 8, boomerangBounceDuration: 8, slomoRecordingTime: 8 }
/**
 * One address stands for a fixed song, several for a choice: the jukebox row further down passes
 * two.
 */
const song = (effect: string, ...uri: string[]) => [
  { id: '1', key: '', effect, timeStart: 0, timeEnd: 1, countable: true, uri },
]

// Shots end up in one of three fields, and the nulls prove that the others stay empty. A GIF takes
// its three photos from totalGifPhotos, although the layout is made with 2. The last row has clip
// settings that break off in the middle of their JSON: the session still ends with one plain
// video, because a single shot without a plan goes to originalVideo.
test.each<[KalvionSessionType, Partial<Preferences>, object]>([
  ['photo', {}, { fileArray: [photo, photo], originalVideo: null, clips: null }],
  // An experience brings its own scene.
  ['photo_ai', { experienceBoothEnabled: true }, { fileArray: [photo], originalVideo: null }],
  [
    'animatedvideogif',
    { totalGifPhotos: 3, selectedBurstFilters: song('Music', 'a.mp3') },
    { fileArray: [photo, photo, photo], songJukebox: 'a.mp3' },
  ],
  ['video', short, { originalVideo: clip, fileArray: null, clips: null }],
  ['boomerang', short, { originalVideo: clip, fileArray: null }],
  ['slomo', short, { originalVideo: clip, fileArray: null }],
  ['video', { ...short, multiVideo: true, videoExtraClips: '[{"recordTime"' }, { originalVideo: clip, clips: null }],
])('%s with %j goes to processing', async (sessionType, settings, given) => {
  // The templates must be there before the session starts, since play throws when its layout has
  // none.
  await serveTemplates(makeLayout(2))
  updatePreferences(settings)
  startSession(sessionType)
  await expect.poll(handedOver).toHaveLength(1)
  // Fields that a row doesn't name are not compared, so each row lists what matters for its type.
  expect(handedOver()[0]).toMatchObject({ sessionType, ...given })
  expect(getStage()).toBe('ended')
})

test('the guests of a video with several clips take one again, and say when the next begins', async () => {
  await serveTemplates(makeLayout(1))
  updatePreferences({
    multiVideo: true,
    videoExtraClips: '[{"recordTime":8,"speed":1},{"recordTime":8,"speed":"4","reverse":true}]',
    retakePhotoVideo: true,
  })
  startSession('video')
  // Three recordings give two clips. "Retake" removes the first shot and the loop in play records
  // it again, the first "Continue" keeps it and leads to the second clip, and the last one ends
  // the session. Another stage that waited for a tap in between would stall the test here.
  for (const answer of ['Retake', 'Continue', 'Continue']) {
    await expect.poll(getStage).toBe('retakePrompt')
    await page.getByRole('button', { name: answer }).click()
  }
  await expect.poll(handedOver).toHaveLength(1)
  // Speed 1 needs no adjustment. Speed "4" arrives as text and becomes 0.25, a quarter, and the
  // reversal comes before it in the list.
  expect(handedOver()[0]).toMatchObject({
    originalVideo: null,
    fileArray: null,
    clips: [
      { ...clip, adjustments: [] },
      { ...clip, adjustments: [{ type: 'reverse' }, { type: 'speed', value: 0.25 }] },
    ],
  })
})

test('guests keep their clips when the event takes only one from then on', async () => {
  await serveTemplates(makeLayout(1))
  updatePreferences({ ...clips, retakePhotoVideo: true })
  startSession('video')
  await expect.poll(getStage).toBe('retakePrompt')
  // The change falls while the prompt is open. leadsToNextShot counted the shots due before it
  // asked, so one of two is taken and the second clip still follows. With two shots collectShots
  // hands over clips, even when no plan is left.
  updatePreferences({ multiVideo: false })
  await page.getByRole('button', { name: 'Continue' }).click()
  await expect.poll(handedOver).toHaveLength(1)
  expect(handedOver()[0]).toMatchObject({ originalVideo: null, clips: [clip, clip] })
})

test('a video ends when its guests say so', async () => {
  await serveTemplates(makeLayout(1))
  // The test reads the running time from the page, which a faster clock could carry past 0:02
  // between two looks.
  setSpeed(1)
  startSession('video')
  await expect.element(page.getByText('0:02 / 1:30')).toBeVisible()
  // takeClip waits for the recording page or the longest time, whichever ends first. Here the page
  // does, long before 1:30.
  await page.getByRole('button', { name: 'Stop' }).click()
  await expect.poll(handedOver).toHaveLength(1)
  expect(handedOver()[0]).toMatchObject({ originalVideo: clip })
})

/**
 * Both levels are spread so that the other filters and gallery settings survive the change. It
 * reads the preferences when called, so it belongs inside a running test.
 */
const gallery = (change: object) => ({
  selectedPhotoFilters: {
    ...readPreferences().selectedPhotoFilters,
    backgroundGallery: { ...readPreferences().selectedPhotoFilters.backgroundGallery, ...change },
  },
})
const clips = { ...short, multiVideo: true, videoExtraClips: '[{"recordTime":8},{"recordTime":8}]' }

// The settings are functions because the rows are built before any test runs, and gallery must
// read the preferences of its own test. Long times, such as 90 seconds of video or 600 for the
// retake, keep a stage from ending by itself before the guest leaves.
test.each<[Stage, KalvionSessionType, () => Partial<Preferences>]>([
  ['qrToStart', 'photo', () => ({ useQrToStart: true })],
  ['motionTrigger', 'photo', () => ({ motionTrigger: true })],
  ['jukebox', 'video', () => ({ selectedVideoFilters: song('Jukebox', 'a.mp3', 'b.mp3'), videoJukeboxRandom: false })],
  ['countdown', 'photo', () => ({ countdownPhotos: 10 })],
  ['recording', 'video', () => ({ videoMaximumDuration: 90 })],
  ['retakePrompt', 'photo', () => ({ retakePhotoVideo: true, timeoutRetake: 600 })],
  ['backgroundForPhoto', 'photo', () => gallery({ selectInSession: true })],
  ['nextClip', 'video', () => clips],
  ['interlude', 'photo', () => ({})],
  ['nextPhoto', 'animatedvideogif', () => ({})],
])('guests who leave at the stage %s leave nothing that goes on', async (stage, sessionType, settings) => {
  await serveTemplates(makeLayout(2))
  await write(`${externalFiles}/background-gallery/beach.png`, '')
  updatePreferences(settings())
  startSession(sessionType)
  // Fetched before the guest leaves, to look at this very session afterwards. If none had begun,
  // the comparison below would fail on undefined instead of passing unnoticed.
  const session = getCurrent()
  await stopAt(stage)
  reset('Main')
  // Not polled: leaving must end the session and empty its shots at once, while files and camera
  // may take longer.
  expect(session?.getState()).toMatchObject({ stage: 'ended', shots: [] })
  // Whatever still runs should come to its end soon and show itself as a file or a handover.
  setSpeed(20)
  // Others may need the camera, and a film that was under way is finished first.
  await expect.poll(getCamera).toBeUndefined()
  const left = async () => {
    const folders = (await list(guestFolders)) ?? []
    return (await Promise.all(folders.map(({ path }) => list(path)))).flat()
  }
  // Files go asynchronously, so this is polled. The handovers are checked last, when a late one
  // has had its time.
  await expect.poll(left).toEqual([])
  expect(handedOver()).toEqual([])
})

test.each([
  ['gopro', 'There seems to be an issue with the GoPro connection', 'Ok'],
  ['dslr', 'There is an error connecting to the DSLR Camera', 'OK'],
])('guests of a missing %s read what is wrong, and are back', async (camera, text, button) => {
  await serveTemplates(makeLayout(1))
  updatePreferences({ camera: camera as Preferences['camera'], dslrConnectedCamera: 'X-100' })
  startSession('photo')
  await expect.element(page.getByText(text)).toBeVisible()
  // Without exact, "Ok" and "OK" would match each other.
  await page.getByRole('button', { name: button, exact: true }).click()
  await expect.poll(getRoute).toBe('Main')
  // Both rows start with X-100 stored. Only the DSLR's message makes the booth forget the camera,
  // while a GoPro's leaves it alone.
  expect(readPreferences().dslrConnectedCamera).toBe(camera === 'dslr' ? '' : 'X-100')
})

test('a DSLR leaves clips to the booth’s own camera', async () => {
  await serveTemplates(makeLayout(1))
  // No DSLR is connected here either, which ended the photo session above with a message. The clip
  // comes through because the DSLR isn't needed for it.
  updatePreferences({ ...short, camera: 'dslr', dslrUseDeviceFrontCamera: true })
  startSession('video')
  await expect.poll(handedOver).toHaveLength(1)
  expect(handedOver()[0]).toMatchObject({ originalVideo: clip })
})
