/*
 * Checks what the main screen does for the station: it counts down to the screen with the codes,
 * holds back while something covers it, and has the pages written at the right moments. The tests
 * move time on by `pass`, so each wait is an exact number of milliseconds. Writing pages is
 * mocked, which leaves its calls to be counted.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../../core/preferences.ts'
import { SendOutQueue } from '../../queue/SendOutQueue.ts'
import { getRoute, goBack, navigate } from '../../shell/navigation.ts'
import { openSharing } from '../../test/sharing.tsx'
import { HttpServer } from './HttpServer.ts'

/**
 * Switch, network code and address must all be set, or the timeout counts as 0 and the codes never
 * come up.
 */
const station: Partial<Preferences> = {
  activateDrovana: true,
  drovanaDeviceIP: '10.0.0.2:8080',
  drovanaWifiURL: 'WIFI:S:Party;T:WPA;P:00123;;',
  wifiName: 'Party',
  wifiPassword: '00123',
  screensaverTimeout: 10,
}
const button = (name: string) => page.getByRole('button', { name, exact: true })

/** Twice, as impatient people do, and anywhere on the screen. */
async function touchScreen() {
  const middle = () => document.elementFromPoint(innerWidth / 2, innerHeight / 2)
  // Waits until a button really lies in the middle of the screen, since a new screen may not be
  // there yet.
  await expect.poll(middle).toBeInstanceOf(HTMLButtonElement)
  const touched = middle() as HTMLButtonElement
  touched.click()
  touched.click()
}

async function open(settings: Partial<Preferences> = {}) {
  setPreferences({ ...defaultPreferences, eventID: 7, eventName: 'Emma & Noah', ...station, ...settings })
  await render(<StackView screens={collectScreens()} />)
  await expect.element(button('Settings')).toBeVisible()
}

beforeEach(() => {
  setSpeed(0)
  vi.spyOn(HttpServer, 'generateHTML').mockResolvedValue()
})

test('after a while the main screen shows the way to the station, and a touch leads back', async () => {
  await open()
  // With a timeout of 10 the change comes after (10 + 1) × 1000 ms, so the main screen is still
  // there at 10 seconds and gone at 11.
  await pass(10_000)
  expect(getRoute()).toBe('Main')
  await pass(1000)
  expect(getRoute()).toBe('DrovanaPreview')
  for (const text of ['WIFI:S:Party;T:WPA;P:00123;;', 'http://10.0.0.2:8080']) {
    await expect.element(page.getByRole('img', { name: text })).toBeVisible()
  }
  await expect.element(page.getByText("Join the WiFi network 'Party' password '00123'")).toBeVisible()

  await touchScreen()
  // The count starts anew on return, so ten more seconds aren't enough to leave again.
  await pass(10_000)
  expect(getRoute()).toBe('Main')
})

test('nobody loses the passcode that they are typing, nor a notice that they read', async () => {
  await open({ passwordRequired: true, passcode: '1234', isDemoEvent: true })
  await expect.element(button('Understood')).toBeVisible()
  // Nearly three times the timeout: a covered screen doesn't count at all, rather than counting
  // and waiting for its turn.
  await pass(30_000)
  expect(getRoute()).toBe('Main')
  await button('Understood').click()
  await pass(1000)

  await button('Settings').click()
  await expect.element(button('7')).toBeVisible()
  await pass(30_000)
  await expect.element(button('7')).toBeVisible()
  expect(getRoute()).toBe('Main')
  await page
    .getByRole('button', { name: /close|back/i })
    .first()
    .click()
  // The full 11 seconds are needed, as nothing of the time before counts.
  await pass(11_000)
  expect(getRoute()).toBe('DrovanaPreview')
})

test('the station’s pages follow the guests, also while the main screen lies below theirs', async () => {
  const generate = vi.mocked(HttpServer.generateHTML)
  // The getter itself is replaced because the hook reads isBusy afresh each second.
  const busy = vi.spyOn(SendOutQueue.shared, 'isBusy', 'get').mockReturnValue(true)
  await open()
  // This call comes from the main screen having focus, not from the queue, which is still busy.
  expect(generate).toHaveBeenCalledTimes(1)
  navigate('Gallery')
  await pass(3000)
  expect(generate).toHaveBeenCalledTimes(1)
  busy.mockReturnValue(false)
  // The first tick sees the queue go from busy to idle and asks for pages; the other two find it
  // idle already and add nothing.
  await pass(3000)
  expect(generate).toHaveBeenCalledTimes(2)
  // The third call comes from focus again.
  goBack()
  await expect.poll(() => generate.mock.calls.length).toBe(3)
})

test('guests of a station’s client take a file with them by two codes', async () => {
  const mediaPath = 'http://10.0.0.2:8080/Gallery/photo.jpg'
  const drovanaStationNetworkInfo = 'WIFI:S:Party;T:WPA;P:00123;;'
  await openSharing({ drovanaStationMode: true, drovanaStationNetworkInfo }, { mediaPath, fromProcessPage: false })
  await button('Scan QRs to download the file').click()
  for (const text of [drovanaStationNetworkInfo, mediaPath]) {
    await expect.element(page.getByRole('img', { name: text })).toBeVisible()
  }
  // Two quick touches must go back one step only, to the sharing page and not past it.
  await touchScreen()
  expect(getRoute()).toBe('SharingPage')
})
