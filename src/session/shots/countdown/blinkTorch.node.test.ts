/*
 * Drives blinkTorch with a stopped clock and a mocked torch, counting how often the light went on
 * by the end of each second.
 */
import { expect, test, vi } from 'vitest'
import { pass, setSpeed } from '../../../core/clock.ts'
import { createListeners } from '../../../core/listeners.ts'
import { defaultPreferences, setPreferences } from '../../../core/preferences.ts'
import { lightTorch } from '../../../devices/camera/adjustCamera.ts'
import type { SessionState } from '../../SessionRun.ts'
import { blinkTorch } from './blinkTorch.ts'

const putOut = vi.fn()
// Vitest lifts this call above the constant before it; that works because putOut is read when
// lightTorch runs, not when the mock is made.
vi.mock('../../../devices/camera/adjustCamera.ts', () => ({ lightTorch: vi.fn(() => putOut) }))

test('the torch counts down: once for each second, four times for the last one, and then it is dark', async () => {
  setSpeed(0)
  setPreferences({ ...defaultPreferences, flashCountdown: true })
  const changes = createListeners()
  let count = 3
  const stop = blinkTorch({ getState: () => ({ count }) as SessionState, onChange: changes.add })
  const blinks: number[] = []
  for (; count >= 0; count--) {
    changes.tell()
    await pass(1000)
    blinks.push(vi.mocked(lightTorch).mock.calls.length)
  }
  stop()
  // Running totals after 3, 2, 1 and 0: one blink, one more, four more, none. Four blinks of 50 ms
  // dark and 50 ms lit take 400 ms, well within the last second.
  expect(blinks).toEqual([1, 2, 6, 6])
  expect(putOut).toHaveBeenCalledTimes(6)
  setSpeed(1)
})
