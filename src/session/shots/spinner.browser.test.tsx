/*
 * Follows the spinner through whole sessions by the commands written to it over Bluetooth. The
 * platform's write is replaced by one that notes the text it is given, so a test compares the list
 * of commands with the stage the session has reached: 'O' as the turning begins, 'I' as it ends.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import '../../shell/guests.ts'
import { StackView } from '../../app/StackView.tsx'
import { setSpeed } from '../../core/clock.ts'
import { type Preferences, updatePreferences } from '../../core/preferences.ts'
import { BluetoothManager } from '../../devices/bluetooth/BluetoothManager.ts'
import { startProcessing } from '../../processing/start.ts'
import { reset } from '../../shell/navigation.ts'
import { getStage, handedOver, makeLayout, serveTemplates } from '../../test/sessions.ts'
import type { Stage } from '../stages.ts'
import { startSession } from '../start.ts'

vi.mock('../../processing/start.ts', () => ({
  startProcessing: vi.fn(),
  getProcessing: vi.fn(),
  canProcess: () => true,
  canReplaceBackground: () => true,
}))

/**
 * Mock factories run before the module's own constants exist, so the list they share with the
 * tests has to be hoisted too.
 */
const commands = vi.hoisted(() => [] as string[])
vi.mock('../../platform/devices/bluetooth.ts', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  async write(_: unknown, bytes: number[]) {
    commands.push(String.fromCharCode(...bytes).trim())
    return { ok: true }
  },
}))

beforeEach(async () => {
  setSpeed(4)
  // Emptied in place, because the mocked write keeps pushing to this same array.
  commands.length = 0
  vi.mocked(startProcessing).mockClear()
  Object.assign(BluetoothManager.shared, { id: '1', uuid: 'FFE0', type: 'relayControl' })
  await render(<StackView screens={collectScreens()} />)
  await serveTemplates(makeLayout(1))
  updatePreferences({ btDefaultTriggerBox: 'other' })
})

test('the spinner turns while its guests are filmed', async () => {
  updatePreferences({ boomerangBounceDuration: 8 })
  startSession('boomerang')
  await expect.poll(() => commands).toEqual(['O'])
  expect(getStage()).toBe('recording')
  await expect.poll(handedOver).toHaveLength(1)
  // The second command belongs to the end of the clip, and a repeated 'O' would fail here as well.
  expect(commands).toEqual(['O', 'I'])
})

// Both lengths are far longer than the test needs, so it is the walking away that stops the
// spinner and not the end of the stage.
test.each<[Stage, 'photo' | 'video', Partial<Preferences>]>([
  ['recording', 'video', { videoMaximumDuration: 90 }],
  ['countdown', 'photo', { countdownPhotos: 30, btDefaultSpinnerInPhotoSessions: true }],
])('it stops for guests who walk away from the %s of a %s', async (stage, sessionType, settings) => {
  updatePreferences(settings)
  startSession(sessionType)
  await expect.poll(() => commands).toEqual(['O'])
  expect(getStage()).toBe(stage)
  reset('Main')
  await expect.poll(() => commands).toEqual(['O', 'I'])
})

test('it stands still for photos, unless the operator wants it', async () => {
  startSession('photo')
  // Waits for the session to be over, as an empty list would prove nothing any earlier.
  await expect.poll(handedOver).toHaveLength(1)
  expect(commands).toEqual([])
})
