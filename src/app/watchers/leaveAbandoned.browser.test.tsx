/*
 * Opens stacks of screens above the main one, lets a hand-driven clock run, and checks when
 * leaveAbandoned leads back to it. The table covers how long each screen waits; the two tests
 * after it cover waiting that must be put off while a loader or a web page is shown. The watcher
 * starts anew before each test and stops after it, so no count reaches into the next one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../../core/preferences.ts'
import { getWebPage } from '../../platform/internet/links.ts'
import { getRoute, push, reset } from '../../shell/navigation.ts'
import type { RouteName } from '../../shell/screens.ts'
import { Loader } from '../../ui/Loader.tsx'
import { WebPageVeil } from '../WebPageVeil.tsx'
import { leaveAbandoned } from './leaveAbandoned.ts'

// Spying keeps the module's own functions at work, yet lets the last test replace the answer of
// getWebPage.
vi.mock('../../platform/internet/links.ts', { spy: true })

const MINUTE = 60_000
let stop = () => {}

beforeEach(() => {
  setSpeed(0)
  setPreferences({ ...defaultPreferences, eventID: 7 })
  reset('Main', {})
  stop = leaveAbandoned()
})
afterEach(() => stop())

/**
 * Every screen gets the same parameters, so a row needn't say which of its screens a flag is meant
 * for. The cast is there because they fit no single route's type.
 */
const open = (screens: readonly RouteName[], params = {}) => {
  for (const name of screens) push(name, params as never)
}

test.each<[minutes: number | 'never', screens: RouteName[], settings?: Partial<Preferences>, params?: object]>([
  [1, ['ScanQREvent']],
  [1, ['Gallery']],
  [1, ['Gallery', 'SharingPage']],
  [5, ['Gallery', 'Queue']],
  [5, ['Menu']],
  [5, ['Menu', 'SettingsPage']],
  [5, ['Menu', 'CloseEvent']],
  [5, ['Menu', 'SettingsPage', 'Onboarding'], {}, { fromSettings: true }],
  [5, ['SettingsPage', 'SharingPage'], {}, { mirteloItem: true }],
  ['never', ['Onboarding']],
  ['never', ['Menu', 'CloseEvent'], {}, { eventAlreadyClosed: true }],
  ['never', ['Session']],
  ['never', ['Session', 'SharingPage']],
  ['never', ['Gallery'], { onlineSyncMode: true }],
  ['never', ['Gallery', 'SharingPage'], { drovanaStationMode: true }],
  ['never', ['ScanQREvent'], { eventID: null }],
])('after %s minute(s) without a touch nobody finds %j open (%o)', async (minutes, screens, settings, params) => {
  // The row's settings come last, so that a row can also take the event away with a null ID.
  setPreferences({ ...defaultPreferences, eventID: 7, ...settings })
  open(screens, params)
  await pass(30_000)
  // Half a minute is gone already when this touch comes, and the count starts over from it. A
  // one-minute row is still open 59,999 ms after the touch and closed one millisecond later; a row
  // with 'never' is watched for an hour.
  window.dispatchEvent(new PointerEvent('pointerdown'))
  await pass((minutes === 'never' ? 60 : minutes) * MINUTE - 1)
  expect(getRoute()).toBe(screens.at(-1))
  await pass(1)
  expect(getRoute()).toBe(minutes === 'never' ? screens.at(-1) : 'Main')
})

test('nobody is sent away from what they wait for', async () => {
  open(['Menu', 'SettingsPage'])
  const { unmount } = await render(<Loader />)
  // The five-minute wait runs out twelve times here, and each time the loader makes it start
  // again. The last restart falls on the 60th minute, so five more minutes without the loader are
  // just enough.
  await pass(60 * MINUTE)
  expect(getRoute()).toBe('SettingsPage')
  await unmount()
  await pass(5 * MINUTE)
  expect(getRoute()).toBe('Main')
})

test('whoever reads a web page above the booth is still there', async () => {
  vi.mocked(getWebPage).mockReturnValue(() => {})
  open(['Gallery'])
  const { unmount } = await render(<WebPageVeil />)
  await pass(2 * MINUTE)
  expect(getRoute()).toBe('Gallery')
  await unmount()
  await pass(MINUTE)
  expect(getRoute()).toBe('Main')
})
