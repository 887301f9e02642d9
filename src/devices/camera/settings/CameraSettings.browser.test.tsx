/*
 * Drives the whole camera page in a real browser against its fake cameras. The tests click through
 * tabs, rows and wheels as an operator would, then look at the stored preferences and at the
 * camera that is open. Much of this settles asynchronously, so they poll for the outcome instead
 * of reading it once.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { sleep } from '../../../core/clock.ts'
import { CameraLens, CameraType } from '../../../core/enums.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import { getCamera } from '../../../platform/devices/camera.ts'
import { CameraSettings } from './CameraSettings.tsx'

/**
 * Preferences are set before rendering, so the page's first render already sees them. Whatever a
 * test leaves out falls back to the defaults.
 */
const open = (preferences: Partial<Preferences> = {}) => {
  setPreferences({ ...defaultPreferences, eventID: 1, ...preferences })
  return render(<CameraSettings pageKey="menu_camera" pageTitle="Camera" />)
}

const row = (name: string) => page.getByRole('button', { name })

/** The wheel gives what stands in its middle. */
async function choose(entry: string) {
  // Looked up inside the dialog, because a row behind it can carry the same text in its own name.
  const button = page.getByRole('dialog').getByRole('button', { name: entry })
  await button.click()
  await expect.element(button).toHaveAttribute('aria-current', 'true')
  await page.getByRole('button', { name: 'Done' }).click()
}

// Higher than wide, so the page counts as upright and the tabs that the tests click can't be
// hidden.
beforeEach(() => page.viewport(800, 1280))

test('each side shows its own camera, and counts from then on', async () => {
  await open({ dslrConnectedCamera: 'D90' })
  await expect.poll(() => getCamera()?.device.name).toBe('fake_device_0')
  await page.getByRole('tab', { name: 'Back' }).click()
  expect(readPreferences()).toMatchObject({ camera: CameraType.BACK, dslrConnectedCamera: '' })
  await expect.poll(() => getCamera()?.device.name).toBe('fake_device_1')
  // Disabled because this camera offers fewer than two lenses.
  await expect.element(row('Lens Type')).toBeDisabled()
  // The tabs are guarded against double taps.
  await sleep(500)
  await page.getByRole('tab', { name: 'DSLR' }).click()
  await expect.element(row('Connect to DSLR camera')).toBeVisible()
})

test('a higher rate opens the camera anew, and brings what only slow motion has', async () => {
  await open()
  await expect.element(row('Slomo Video Recording')).toHaveTextContent('1920x1080 30 FPS')
  // At 30 the shutter row has no options and is filtered out, so it is absent and not merely
  // disabled.
  expect(row('Shutter Speed').elements()).toHaveLength(0)
  await row('Slomo Video Recording').click()
  await choose('60 FPS')
  await expect.poll(() => getCamera()?.track.getSettings().frameRate).toBe(60)
  await expect.element(row('Lens Type')).toHaveTextContent('Does not apply to Slomo.')

  await expect.element(row('Shutter Speed')).toHaveTextContent('Auto')
  // The sheet is guarded against double taps.
  await sleep(1000)
  await row('Shutter Speed').click()
  await choose('1/250s')
  // The wheel's 1/250s is stored in microseconds: 1,000,000 / 250 = 4000.
  expect(readPreferences()).toMatchObject({ slomoFPSRate: 60, cameraShutterSpeed: 4000, cameraISO: 0 })
  await expect.element(row('Shutter Speed')).toHaveTextContent('1/250s')
})

test('what the camera lacks is corrected, and nothing else', async () => {
  // The back lens must survive although the camera lacks it, since only the side that is open gets
  // its lens corrected.
  const others = { backCameraLensType: CameraLens.ULTRA, cameraExposure: 2 }
  await open({
    ...others,
    frontCameraLensType: CameraLens.TELE,
    slomoFPSRate: 60,
    cameraISO: 800,
    cameraShutterSpeed: 4000,
  })
  await expect.poll(readPreferences).toMatchObject({
    ...others,
    frontCameraLensType: CameraLens.WIDE,
    slomoFPSRate: 60,
    cameraISO: 0,
    cameraShutterSpeed: 4000,
  })
  // Corrections run when a newly opened camera has been learned, so 240 is stored first and falls
  // back to 60 afterwards.
  setPreferences({ ...readPreferences(), slomoFPSRate: 240 })
  await expect.poll(readPreferences).toMatchObject({ ...others, slomoFPSRate: 60, cameraShutterSpeed: null })
})

test('an answer for a side that was left corrects nothing', async () => {
  // Cameras that this page hasn't tried yet.
  const devices = (await navigator.mediaDevices.enumerateDevices()).map(({ kind, deviceId }) => {
    return { kind, deviceId, label: crypto.randomUUID() } as MediaDeviceInfo
  })
  vi.spyOn(navigator.mediaDevices, 'enumerateDevices').mockResolvedValue(devices)
  let refuse = () => {}
  // Stays pending until `refuse` is called, which lets the test leave the front side while its
  // camera is still being tried.
  const answer = new Promise<void>((_, reject) => {
    refuse = reject
  })
  const tries = vi.spyOn(MediaStreamTrack.prototype, 'applyConstraints').mockReturnValue(answer)
  await open({ frontCameraLensType: CameraLens.TELE })
  await expect.poll(() => tries.mock.calls.length).toBe(1)
  // Restored before the switch, so that the back camera gets real answers and only the front's try
  // stays open.
  tries.mockRestore()
  await page.getByRole('tab', { name: 'Back' }).click()
  refuse()
  await expect.element(row('Lens Type')).toBeVisible()
  // The front's late result is dropped by the effect's cleanup flag. Otherwise TELE would have
  // become WIDE, as in the test above.
  expect(readPreferences().frontCameraLensType).toBe(CameraLens.TELE)
})

test('a camera that is refused shows no picture, and the page goes on', async () => {
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(new DOMException('refused', 'NotAllowedError'))
  const { container } = await open()
  // With the camera away its abilities are empty, which leaves 30 as the only rate to choose.
  await expect.element(row('Slomo Video Recording')).toBeDisabled()
  expect(container.querySelector('video')).toBeNull()
  await page.getByRole('tab', { name: 'Back' }).click()
  expect(readPreferences().camera).toBe(CameraType.BACK)
})
