/*
 * Plays whole sessions in the app's own screens, with real recordings and only the processing
 * mocked, to see what becomes of a clip that is cut short or can't be stored. The outcome is read
 * from what was handed over to processing and from how often a MediaRecorder was started.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { updatePreferences } from '../../../core/preferences.ts'
import { getCamera } from '../../../platform/devices/camera.ts'
import { startProcessing } from '../../../processing/start.ts'
import { getEntries, reset } from '../../../shell/navigation.ts'
import { getStage, handedOver } from '../../../test/sessions.ts'
import { startSession } from '../../start.ts'

vi.mock('../../../processing/start.ts', () => ({
  startProcessing: vi.fn(),
  getProcessing: vi.fn(),
  canProcess: () => true,
  canReplaceBackground: () => true,
}))

/**
 * Browsers don't fire this event when a script stops a track, so it is dispatched by hand.
 */
const pullOut = () => getCamera()?.track.dispatchEvent(new Event('ended'))

beforeEach(async () => {
  vi.mocked(startProcessing).mockClear()
  reset('Main')
  await render(<StackView screens={collectScreens()} />)
  // With 0 seconds of countdown a clip goes straight to its recording.
  updatePreferences({ eventID: 1, countdownVideo: 0 })
})

test('a camera that is pulled out ends its clip, and what it had filmed goes to processing', async () => {
  startSession('video')
  await expect.poll(getStage).toBe('recording')
  // Media keep to real time.
  await new Promise((resolve) => setTimeout(resolve, 3000))
  pullOut()
  await expect.poll(handedOver).toHaveLength(1)
  expect(handedOver()[0]?.originalVideo).toMatchObject({ width: 1920, height: 1080, duration: expect.any(Number) })
})

test('guests are filmed only once for a disk that is full', async () => {
  // Kept before the spy takes its place, since the mock passes on whatever isn't a PUT and would
  // otherwise call itself.
  const request = window.fetch
  vi.spyOn(window, 'fetch').mockImplementation((address, options) =>
    options?.method === 'PUT'
      ? Promise.resolve(new Response('ENOSPC: no space left on device, write', { status: 500 }))
      : request(address, options),
  )
  const record = vi.spyOn(MediaRecorder.prototype, 'start')
  updatePreferences({ boomerangBounceDuration: 1 })
  startSession('boomerang')
  // The stack starts at Main, so without waiting for Session first the next line would pass before
  // anything had happened.
  await expect.poll(() => getEntries().at(-1)?.name).toBe('Session')
  await expect.poll(() => getEntries().at(-1)?.name).toBe('Main')
  expect(record).toHaveBeenCalledTimes(1)
  expect(handedOver()).toEqual([])
})

test('a camera that is pulled out before its first picture gets its second try at once', async () => {
  updatePreferences({ boomerangBounceDuration: 3 })
  // The real method, taken before the spy: the first recording starts through it and loses its
  // camera a task later, the second runs undisturbed.
  const { start } = MediaRecorder.prototype
  const record = vi.spyOn(MediaRecorder.prototype, 'start').mockImplementationOnce(function (
    this: MediaRecorder,
    part,
  ) {
    start.call(this, part)
    setTimeout(pullOut)
  })
  startSession('boomerang')
  await expect.poll(handedOver).toHaveLength(1)
  expect(record).toHaveBeenCalledTimes(2)
  expect(handedOver()[0]?.originalVideo).toBeDefined()
})
