// The watchers that share an alert, in the order in which the booth starts them.
import { beforeEach, expect, test, vi } from 'vitest'
import { pass, setSpeed } from '../../core/clock.ts'
import {
  defaultPreferences,
  type Preferences,
  readPreferences,
  setPreferences,
  updatePreferences,
} from '../../core/preferences.ts'
import { onChange } from '../../core/store.ts'
import { HttpServer } from '../../gallery/station/HttpServer.ts'
import { closeAlert, getAlert, hideAlert } from '../../shell/alert.ts'
import { getEntries, getRoute, goBack, navigate, reset } from '../../shell/navigation.ts'
import { onCancelAlert, onConfirmAlert } from '../answerAlert.ts'
import { askForLogin } from './askForLogin.ts'
import { runStation } from './runStation.ts'

const dropbox = { connectDropbox: true }
const station = { activateDrovana: true }

const LOGIN = 'SETTING_CLOUD_WARNING'
const STATION = 'SETTINGS_ENABLE_DROVANA'

let stops: (() => void)[] = []

/** A booth that was started with these preferences, and stands on its main screen. */
function start(preferences: Partial<Preferences> = {}) {
  for (const stop of stops) stop()
  closeAlert()
  reset('Main')
  setPreferences({ ...defaultPreferences, eventID: 7, ...preferences })
  stops = [askForLogin(), runStation()]
}

const title = () => getAlert()?.title

beforeEach(() => {
  vi.spyOn(HttpServer, 'startServer').mockResolvedValue(false)
  setSpeed(0)
  start()
})

test.each<[Partial<Preferences>, title?: string]>([
  [dropbox, LOGIN],
  [{ ...dropbox, dropboxToken: 'token' }],
  [{ connectGoogleDrive: true }, LOGIN],
  [{ connectGoogleDrive: true, driveIsConnected: true }],
  [{ ...dropbox, dropboxToken: 'token', connectGoogleDrive: true }, LOGIN],
  [station, STATION],
  [{ ...dropbox, ...station }, STATION],
])('%o raises %s, when it is switched on and when the booth starts', (settings, expected) => {
  updatePreferences(settings)
  expect(title()).toBe(expected)
  start(settings)
  expect(title()).toBe(expected)
})

test.each([
  ['confirmed', onConfirmAlert, true],
  ['cancelled', onCancelAlert, false],
])('once %s, an alert rests until its own settings change', async (_, answer, stays) => {
  for (const settings of [dropbox, station]) {
    start()
    updatePreferences(settings)
    answer()
    await pass(2000)
    expect(title()).toBe(undefined)
    let changes = 0
    const stop = onChange(() => changes++)
    await pass(60_000)
    expect(changes).toBe(0)
    updatePreferences({ sessionID: 9 })
    stop()
    expect([changes, title()]).toEqual([1, undefined])
    expect(readPreferences().activateDrovana).toBe(settings === station && stays)
  }
})

test('a missing login leads to its page, whatever the alert says, but nobody who is in the settings', () => {
  updatePreferences({ ...dropbox, ...station })
  expect(title()).toBe(STATION)
  onConfirmAlert()
  expect(getEntries().at(-1)).toMatchObject({
    name: 'SettingsPage',
    params: {
      activePage: 'menu_google_drive_dropbox',
      pageSection: 'Print & Sharing',
      pageTitle: 'Google Drive and Dropbox',
    },
  })
  updatePreferences({ connectGoogleDrive: true })
  goBack()
  expect(title()).toBe(undefined)
})

test.each([
  ['', 'SettingsPage'],
  ['WIFI:S:Party;T:WPA;P:01234567;;', 'Main'],
])('a station with the network "%s" starts on the screen %s', (drovanaWifiURL, route) => {
  updatePreferences({ ...station, drovanaWifiURL })
  onConfirmAlert()
  expect(getRoute()).toBe(route)
})

test('an alert waits for the end of a session, and for one that begins by itself', () => {
  navigate('Session', { sessionType: 'photo' })
  updatePreferences({ ...dropbox, ...station })
  expect(title()).toBe(undefined)
  updatePreferences({ activateDrovana: false })
  reset('Main')
  expect(title()).toBe(LOGIN)
  navigate('Session', { sessionType: 'photo' })
  expect(title()).toBe(undefined)
  updatePreferences({ dropboxToken: 'token' })
  reset('Main')
  expect(title()).toBe(undefined)
})

test.each<[string, () => void]>([
  [
    'that nobody answered',
    () => {
      updatePreferences(dropbox)
      hideAlert()
    },
  ],
  ['after a restart in the middle of an event', () => start({ ...dropbox, sessionID: 2 })],
  ['of a booth with a passcode', () => updatePreferences({ ...dropbox, passwordRequired: true })],
  ['of a booth with a code', () => updatePreferences({ ...dropbox, qrRequired: true })],
  [
    'of a booth that is closed until the event begins',
    () =>
      updatePreferences({
        ...dropbox,
        idleLockScreen: true,
        idleLockScreenPin: '1234',
        idleLockScreenStartTime: '20:00',
      }),
  ],
])('an alert %s comes with the menu, until it is answered', (_, prepare) => {
  prepare()
  expect(title()).toBe(undefined)
  for (const _ of [1, 2]) {
    navigate('Menu')
    expect(title()).toBe(LOGIN)
    hideAlert()
    goBack()
    expect(title()).toBe(undefined)
  }
  navigate('Menu')
  onCancelAlert()
  goBack()
  navigate('Menu')
  expect(title()).toBe(undefined)
})
