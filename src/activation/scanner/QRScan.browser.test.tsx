/*
 * Drives the scanner in a real browser, with the app's own screens and a cloud that can be made to
 * fail. Before each test the texts of the known codes are fetched and the app starts at the
 * landing screen. Most tests hand the code over as a deep link, which needs no camera; others
 * choose a picture or play a film to the camera. The results are read from the current route, the
 * preferences and the words on the screen.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { setSpeed } from '../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { getCamera } from '../../platform/devices/camera.ts'
import { fileAddress } from '../../platform/files.ts'
import { request } from '../../platform/internet/http.ts'
import { getRoute, push, reset } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import { cloud } from '../../test/cloud.ts'
import { watchFor } from '../../test/watchFor.ts'

type Mode = Routes['ScanQREvent']

/**
 * Without `exact` a short name such as OK would also match a longer one that contains it.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })

let codes: Record<string, string>

beforeEach(async () => {
  // Mended first, as an earlier test may have left the service broken and the codes are fetched
  // from it next.
  await cloud.mend('events')
  codes = (await request(`${cloud.address}/events/codes`)).json() ?? {}
  setSpeed(4)
  reset('Landingscreen')
  await render(<StackView screens={collectScreens()} />)
})

/** A link is read as soon as the screen stands. */
const scan = (value = '', mode: Mode = {}) => push('ScanQREvent', { ...mode, deepLink: [{ value }] })

test.each([
  ['ordinary', {}, { eventName: 'Company Dinner', isTestingEvent: false }],
  ['old', {}, { eventToken: null, isTestingEvent: false }],
  ['testEvent', { isTestingEvent: true }, { isTestingEvent: true }],
  ['party', { onlineSync: true }, { eventName: 'Summer Party', onlineSyncMode: true }],
])('a code makes its event the current one: %s', async (name, mode, preferences) => {
  // Drops the calls made so far, so that the status changes counted below come from this scan.
  await cloud.forget('events')
  scan(codes[name], mode)
  await expect.poll(getRoute).toBe('Main')
  expect(readPreferences()).toMatchObject(preferences)
  const changes = async () => (await cloud.calls('events')).flatMap(({ query }) => query?.status ?? [])
  // `loadScanned` reports the device only for an event of the older backend that is neither a test
  // nor synced online. Of these rows only `old` is such an event.
  await expect.poll(changes).toEqual(name === 'old' ? ['kvnac_active'] : [])
})

// The second column is the name of a known code or, where there is none of that name, the text
// itself. `{"event_id":7}` would do as an event's code, but a scanner opened for a station doesn't
// take it.
test.each([
  ['a foreign code', '4006381333931', {}, 'Event QR is unrecognized'],
  ['a station that was asked for', '{"event_id":7}', { drovanaStation: true }, 'Event QR is unrecognized'],
  ['no backend', 'ordinary', {}, 'The event can not be downloaded'],
  ['no older backend', 'old', {}, 'The event can not be downloaded'],
])('%s: the scanner says so and goes on', async (_, code, mode, message) => {
  await cloud.fail('events', { torn: true })
  // The watch begins before the scan, because the scanner goes on by itself and the message may be
  // gone by the time of a later look.
  const says = watchFor(message)
  scan(codes[code] ?? code, mode)
  await expect.poll(says).toBe(true)
  // This button is enabled only in the state `ready`, so it shows that the scanner takes codes
  // again.
  await expect.element(button('Load from gallery')).toBeEnabled()
  expect([getRoute(), readPreferences().eventID]).toEqual(['ScanQREvent', null])
})

// The second row puts an `x` before the key: the event exists, but the key doesn't fit. Its
// message is expected in lower case after "Error: ", as the sheet writes it.
test.each([
  ['closed', (code = '') => code, 'This event has already been closed. Therefore, it cannot be activated again.'],
  ['ordinary', (code = '') => code.replace('"key":"', '"key":"x'), 'Error: there is no such event.'],
])('what the backend says stays until it was read: %s', async (name, change, message) => {
  scan(change(codes[name]))
  await expect.element(page.getByText(message)).toBeVisible()
  // OK has to come first, since Close stays disabled until the scanner is ready again.
  await button('OK').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await button('Close').click()
  await expect.poll(getRoute).toBe('Landingscreen')
})

test('only the code of the event in use opens the menu, and a picture of it only where there is no camera', async () => {
  const { event_id: eventID, key: eventAccessKey } = JSON.parse(codes.party ?? '')
  // The ID is stored as text whatever type the code has, which `isOfEvent` allows for by comparing
  // both as text.
  updatePreferences({ eventID: String(eventID), eventAccessKey })
  await expect.poll(getRoute).toBe('Main')
  const refuses = watchFor('Event QR is unrecognized')
  // A valid code, but of another event, so it must not open the menu.
  scan(codes.ordinary, { securityCheck: true })
  await expect.poll(refuses).toBe(true)
  await expect.element(button('Switch camera')).toBeVisible()
  await expect.element(button('Load from gallery')).not.toBeInTheDocument()

  // The camera has to be open before its track can be ended.
  await expect.poll(getCamera).toBeDefined()
  // Opening the camera again must fail too, or it would come back after the track has ended and
  // the gallery button would stay hidden.
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(new Error('unplugged'))
  getCamera()?.track.dispatchEvent(new Event('ended'))
  const picture = await (await fetch(fileAddress(`${cloud.address}/events/codes/party.png`))).blob()
  // The file is set up before the click that asks for it.
  chooseFile(new File([picture], 'code.png', { type: 'image/png' }))
  await button('Load from gallery').click()
  // The code leads to `Main` with `openSettingsPage` set, and from there the menu opens.
  await expect.poll(getRoute).toBe('Menu')
})

test('a code that is held before the camera is read', async () => {
  const code = await createImageBitmap(
    await (await fetch(fileAddress(`${cloud.address}/events/codes/ordinary.png`))).blob(),
  )
  // Plays the part of the camera: the code is drawn near the middle of a full picture, 400 pixels
  // wide.
  const canvas = Object.assign(document.createElement('canvas'), { width: 1920, height: 1080 })
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async () => canvas.captureStream())
  // A stream brings a picture only when something is drawn.
  const film = setInterval(() => canvas.getContext('2d')?.drawImage(code, 800, 300, 400, 400), 50)
  // Opened without a deep link, so the code can only come from the camera.
  push('ScanQREvent', {})
  await expect.poll(getRoute).toBe('Main')
  clearInterval(film)
  expect(readPreferences().eventName).toBe('Company Dinner')
})

test("another device's code makes this one a station", async () => {
  // The empty field after the address counts. Split at the semicolons, `K` is at position 5, `V`
  // at 6 and `N` at 7, where `readStationCode` looks for them.
  const station = 'WIFI:S:BoothNet;T:WPA;P:secret;U:http://10.0.0.2:8080;;K:station-7;V:1;N:Gala'
  scan(station, { drovanaStation: true })
  await expect.element(page.getByText("You're done! Ready to use Drovana")).toBeVisible()
  await button('OK').click()
  await expect.poll(getRoute).toBe('Main')
  // The station's key stands in for an event ID.
  expect(readPreferences()).toMatchObject({ eventID: 'station-7', eventName: 'Gala', drovanaStationMode: true })
})
