/*
 * Runs the camera hook against the browser's fake camera, from the first picture to finished
 * files. Clips are really recorded and then examined with FFmpeg, so the tests wait in real time
 * while pictures come in. The failures covered are a missing microphone, a rate that the camera
 * lacks and a camera that stops delivering.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { renderHook } from 'vitest-browser-react'
import { setSpeed } from '../../core/clock.ts'
import { getVideoDuration } from '../../core/media/ffmpeg.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { getCamera } from '../../platform/devices/camera.ts'
import { probe } from '../../platform/ffmpeg.ts'
import { getRoute, reset } from '../../shell/navigation.ts'
import { useCamera } from './useCamera.tsx'

// The spies sit on objects that all tests here share, such as `navigator.mediaDevices`.
afterEach(() => vi.restoreAllMocks())

test.each([true, false])('a clip has its length, size and sound track, with a microphone: %s', async (microphone) => {
  const { result } = await renderHook(() => useCamera('front', 'cover'))
  await expect.poll(() => result.current.shape).toBeCloseTo(16 / 9)
  // Refused only after the picture is there, so the camera is already open and just the microphone
  // fails.
  if (!microphone) vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(new DOMException('none'))
  await result.current.startRecording()
  await expect.poll(() => result.current.recording).toBe(true)
  // A machine that is busy with other tests loses the last pictures.
  await new Promise((resolve) => setTimeout(resolve, 4000))
  await result.current.stopRecording()
  await expect.poll(() => result.current.videoFile).toMatchObject({ width: 1920, height: 1080 })

  const path = result.current.videoFile?.path ?? ''
  // Far below the four seconds waited, which leaves room for pictures lost on a busy machine.
  expect(Number(await getVideoDuration(path))).toBeGreaterThan(1)
  const report = await probe(path)
  // Holds without a microphone too, because joining the parts then adds a silent track.
  expect(report.ok && report.output).toContain('"codec_name": "aac"')
})

test('slow motion has its own rate, and music is recorded with all that is heard', async () => {
  updatePreferences({ slomoFPSRate: 60 })
  const { result } = await renderHook(() => useCamera('front', 'cover', false, false, true))
  await expect.poll(() => getCamera()?.track.getSettings().frameRate).toBe(60)
  const open = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  await result.current.startRecording('music')
  // Echo cancellation is off for music, as it would take the music out of the recording.
  expect(open).toHaveBeenCalledWith({ audio: expect.objectContaining({ echoCancellation: false }) })
  await new Promise((resolve) => setTimeout(resolve, 2000))
  await result.current.snapPhoto()
  await result.current.stopRecording()
  await expect.poll(() => result.current.videoFile).toMatchObject({ width: 1920, height: 1080 })
  // A photo asked for while the clip is being recorded leaves no photo file.
  expect(result.current.photoFile).toBeNull()
})

test('slow motion that the camera lacks is not recorded, and the next guest gets what it has', async () => {
  updatePreferences({ eventID: 1, slomoFPSRate: 240, cameraISO: 800 })
  reset('Gallery')
  const { result } = await renderHook(() => useCamera('front', 'cover', false, false, true))
  await expect.poll(() => getCamera()?.format.frameRate).toBe(240)
  await result.current.startRecording()
  // The clip is refused by the rate check before anything is recorded. The same step brings 240
  // down to 60 and ISO 800 to 0.
  expect(result.current.recording).toBe(false)
  expect(getRoute()).toBe('Main')
  expect(readPreferences()).toMatchObject({ slomoFPSRate: 60, cameraISO: 0 })
})

test('a camera that has stopped delivering is opened anew', async () => {
  const { result } = await renderHook(() => useCamera('front', 'cover'))
  await expect.poll(() => result.current.shape).toBeDefined()
  // The viewer accepts the request but never calls back, as if no further picture came.
  vi.spyOn(getCamera()?.viewer as HTMLVideoElement, 'requestVideoFrameCallback').mockReturnValue(0)
  // Makes the clock run faster, so the wait for a picture gives up sooner.
  setSpeed(10)
  await result.current.snapPhoto(true)
  setSpeed(1)
  expect(result.current.previewFile).toBeNull()
  // A shape means that a camera is open again, so the next photo can succeed.
  await expect.poll(() => result.current.shape).toBeDefined()
  await result.current.snapPhoto(true)
  await expect.poll(() => result.current.previewFile).not.toBeNull()
})
