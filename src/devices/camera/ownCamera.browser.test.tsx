/*
 * Films and photographs with the browser's own camera, recorder and clock, and examines the
 * resulting files. Each test opens a camera, waits until it is there, starts a clip and calls the
 * answered function to get the file. The failures are made by replacing single browser methods,
 * mostly after the camera has opened, since camera and microphone both come from getUserMedia. An
 * undefined answer stands for a clip or photo that could not be had.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import type { KalvionSessionType } from '../../core/enums.ts'
import { getPictureLength, getVideoDuration } from '../../core/media/ffmpeg.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { getCamera } from '../../platform/devices/camera.ts'
import { probe } from '../../platform/ffmpeg.ts'
import { watch } from '../../test/films.ts'
import { backCamera, frontCamera } from './ownCamera.tsx'

let close: (() => void) | undefined
afterEach(() => close?.())

async function open(sessionType: KalvionSessionType) {
  // Kept outside the test so that the camera is closed even when an expectation fails.
  close = frontCamera.open(sessionType)
  await expect.poll(getCamera).toBeDefined()
}

/** A machine that is busy with other tests loses the last pictures. */
const film = () => new Promise((resolve) => setTimeout(resolve, 4000))

test.each([true, false])('a clip has its length, size and sound track, with a microphone: %s', async (microphone) => {
  await open('video')
  // Replaced after opening, because the camera needs the same method. The clip still has to
  // contain an aac track.
  if (!microphone) vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(new DOMException('none'))
  const stop = await frontCamera.startClip()
  await film()
  const clip = await stop?.()
  expect(clip).toMatchObject({ width: 1920, height: 1080 })

  const path = clip?.path ?? ''
  expect(Number(await getVideoDuration(path))).toBeGreaterThan(1)
  const report = await probe(path)
  expect(report.ok && report.output).toContain('"codec_name": "aac"')
})

test('a clip has nothing from before its encoder has begun, and is none without a picture since then', async () => {
  await open('video')
  // Taken before the spy replaces it; calling the replaced method from within the mock would go
  // round in circles.
  const { addEventListener } = MediaRecorder.prototype
  vi.spyOn(MediaRecorder.prototype, 'addEventListener').mockImplementation(function (
    this: MediaRecorder,
    type,
    listener,
  ) {
    const tell = listener as EventListener
    const late = (event: Event) => setTimeout(() => tell(event), 2000)
    // Just the start event is told two seconds late; the others come through at once.
    addEventListener.call(this, type, type === 'start' ? late : tell)
  })
  const stop = await frontCamera.startClip()
  const begun = performance.now()
  await new Promise((resolve) => setTimeout(resolve, 1000))
  const seconds = (performance.now() - begun) / 1000
  const clip = await stop?.()
  // About one second is filmed, so the limit is near 1.5. A clip that had kept the two delayed
  // seconds would be well over it.
  expect(Number(await getVideoDuration(clip?.path ?? ''))).toBeLessThan(seconds + 0.5)

  const stopAtOnce = await frontCamera.startClip()
  expect(await stopAtOnce?.()).toBeUndefined()
})

test('a clip lasts as long as it was filmed, though its last pictures are lost', async () => {
  await open('video')
  const { start } = MediaRecorder.prototype
  vi.spyOn(MediaRecorder.prototype, 'start').mockImplementation(function (this: MediaRecorder, part) {
    // The recorder gets nothing after its first 300 ms, though filming goes on for 1.5 seconds.
    // The picture still has to last longer than 1.4.
    this.addEventListener('start', () => setTimeout(() => this.pause(), 300))
    start.call(this, part)
  })
  const stop = await frontCamera.startClip()
  await new Promise((resolve) => setTimeout(resolve, 1500))
  const clip = await stop?.()
  expect(await getPictureLength(clip?.path ?? '')).toBeGreaterThan(1.4)
})

test('a microphone that is open and gives nothing costs nobody their clip', async () => {
  await open('video')
  const context = new AudioContext()
  // The stream of a suspended context has an audio track that is open but delivers no sound, which
  // differs from a microphone that is refused.
  await context.suspend()
  const { stream } = context.createMediaStreamDestination()
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockResolvedValue(stream)
  // The first attempt is lost to the silent microphone. The second has to succeed although the
  // same stream is still on offer.
  expect(await frontCamera.startClip()).toBeUndefined()
  const stop = await frontCamera.startClip()
  await new Promise((resolve) => setTimeout(resolve, 1000))
  expect(await stop?.()).toMatchObject({ width: 1920, height: 1080 })
})

test('slow motion has its own rate, and music is recorded with all that is heard', async () => {
  // Set before opening, since the camera is opened at the rate of its session.
  updatePreferences({ slomoFPSRate: 60 })
  await open('slomo')
  expect(getCamera()?.track.getSettings().frameRate).toBe(60)
  const listen = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  const stop = await frontCamera.startClip('music')
  // Echo cancellation would take the music that the machine itself plays out of the recording.
  expect(listen).toHaveBeenCalledWith({ audio: expect.objectContaining({ echoCancellation: false }) })
  await film()
  expect(await stop?.()).toMatchObject({ width: 1920, height: 1080 })
})

test('slow motion that the camera lacks is not recorded, and the next guest gets what it has', async () => {
  updatePreferences({ eventID: 1, slomoFPSRate: 240, cameraISO: 800 })
  await open('slomo')
  // The format holds the rate that was asked for, not the one delivered, and the difference
  // between them is what gives the camera away.
  expect(getCamera()?.format.frameRate).toBe(240)
  expect(await frontCamera.startClip()).toBeUndefined()
  // The 60 that is delivered passes the limit of 59.4 for 60 but not the 118.8 for 120, so 60
  // takes over. The sensitivity was chosen for the old rate and goes back to automatic.
  expect(readPreferences()).toMatchObject({ slomoFPSRate: 60, cameraISO: 0 })
})

test('a clip shows each picture when it was taken, also where its first ones are far between', async () => {
  const canvas = Object.assign(document.createElement('canvas'), { width: 320, height: 180 })
  const context = canvas.getContext('2d') as CanvasRenderingContext2D
  const draw = () => context.fillRect(0, 0, canvas.width, canvas.height)
  // Without a rate, the stream gets a new picture just when the canvas is drawn on, so the timers
  // below decide when pictures come.
  const stream = canvas.captureStream()
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async (wanted) => {
    // Refuses the microphone, as the canvas can stand in for the camera alone.
    if (!wanted?.video) throw new DOMException('none')
    return stream
  })
  let drawn = setInterval(draw, 50)
  close = backCamera.open('video')
  await expect.poll(() => getCamera()?.stream).toBe(stream)
  const stop = await backCamera.startClip()
  // Leaves a gap of a second right after the start, with no new picture until the white ones
  // begin.
  clearInterval(drawn)
  await new Promise((resolve) => setTimeout(resolve, 1000))
  context.fillStyle = 'white'
  drawn = setInterval(draw, 50)
  await new Promise((resolve) => setTimeout(resolve, 1000))
  const clip = await stop?.()
  clearInterval(drawn)
  const { picture } = await watch(clip?.path ?? '')
  // The earlier sample has to be black and the later one white. If the gap were closed up, white
  // would show too soon.
  expect([picture[5], picture[15]]).toEqual([expect.closeTo(0, 1), expect.closeTo(1, 1)])
})

test('it is ready for a shot once its guests see themselves, or after five seconds', async () => {
  await open('photo')
  const next = { sessionType: 'photo', template: null, taken: 0 } as const
  const LivePicture = () => frontCamera.useLivePicture()?.picture
  const answer = vi.fn()
  // Not awaited, because the answer has to stay open until the live picture is rendered below.
  frontCamera.getReady(next).then(answer)
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(answer).not.toHaveBeenCalled()
  const { container, unmount } = await render(<LivePicture />)
  await expect.poll(() => answer.mock.calls).toEqual([[true]])
  expect(container.querySelector('video')?.readyState).toBeGreaterThanOrEqual(HTMLMediaElement.HAVE_CURRENT_DATA)

  // With the picture gone, nobody sees themselves any more, and just the time limit can give the
  // second answer.
  await unmount()
  // From here the test moves the clock by hand: nothing may happen at 4999 ms, and the answer is
  // due at 5000.
  setSpeed(0)
  frontCamera.getReady(next).then(answer)
  await pass(4999)
  expect(answer).toHaveBeenCalledTimes(1)
  await pass(1)
  expect(answer.mock.calls).toEqual([[true], [true]])
})

test.each(['takePhoto', 'startClip'] as const)('a camera that delivers no more is opened anew: %s', async (take) => {
  await open('photo')
  const stuck = getCamera()
  // The callback is accepted but never called, as if no further picture came. Only this one video
  // element is changed, so the camera opened next works normally.
  vi.spyOn(stuck?.viewer as HTMLVideoElement, 'requestVideoFrameCallback').mockReturnValue(0)
  const { start } = MediaRecorder.prototype
  // Replaced for one call, so a recorder started later isn't paused.
  vi.spyOn(MediaRecorder.prototype, 'start').mockImplementationOnce(function (this: MediaRecorder, part) {
    start.call(this, part)
    this.pause()
  })
  // Shortens the waiting until the camera is given up; the normal speed returns before the new one
  // is used.
  setSpeed(10)
  expect(await frontCamera[take]()).toBeUndefined()
  setSpeed(1)
  // While no camera is open the old one stands in, so the polling ends at a new camera and not at
  // the gap between the two.
  await expect.poll(() => getCamera() ?? stuck).not.toBe(stuck)
  expect(await frontCamera.takePhoto()).toMatchObject({ width: 1920, height: 1080 })
})
