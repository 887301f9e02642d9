/*
 * Runs goProCamera and the fetching and deleting of its shots against a fake camera that answers
 * over HTTP. Before each test the fake is switched on, announced as a wired GoPro and given one
 * film of its own. Tests then open a session with `begin`, take shots and compare what `fetch`
 * loads with the contents they gave. `goPro` and `leave` are shared, and a test that doesn't use
 * `begin` has to set `leave` itself, because the cleanup calls it.
 */
import { afterAll, afterEach, beforeEach, expect, test } from 'vitest'
import { FakeGoPro } from '../../../test/devices/goPro.ts'
import { pass, setSpeed } from '../../core/clock.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { config } from '../../platform/config.ts'
import { externalCache, listNames, read, remove } from '../../platform/files.ts'
import type { NextShot } from '../cameras.ts'
import { changeGoPro } from './goPro.ts'
import { goProCamera } from './goProCamera.ts'
import { deleteLastMedia, fetchShots } from './shots.ts'

const folder = `${externalCache}/guest`
/**
 * Nobody keeps the controller, so this signal never aborts.
 */
const { signal } = new AbortController()
const photo: NextShot = { sessionType: 'photo', template: null, taken: 0 }

// This camera needs no rest.
setSpeed(0)
/**
 * Calls pass(100) every 10 ms while the tests run. The interval would outlive them if afterAll
 * didn't clear it.
 */
const time = setInterval(pass, 10, 100)
afterAll(() => clearInterval(time))

let goPro: FakeGoPro
let leave: () => void
// Pressing twice leaves a film that belongs to no guest, so every count of files below includes
// it. It shows up a little later, hence the poll.
beforeEach(async () => {
  goPro = new FakeGoPro()
  goPro.isOnCable = true
  Object.assign(config, await goPro.switchOn())
  updatePreferences({ goProHost: config.GOPRO_URL })
  changeGoPro({ connectionMethod: 'wired', idConnected: '1', modelName: 'HERO9 Black' })
  goPro.press(true)
  goPro.press(false)
  await expect.poll(() => goPro.files).toHaveLength(1)
})
// Some tests have left already. Aborting a second time does nothing.
afterEach(async () => {
  leave()
  await goPro.switchOff()
  await remove(folder)
})

async function begin(next = photo) {
  leave = goProCamera.open(next.sessionType)
  expect(await goProCamera.getReady(next)).toBe(true)
}

/** The camera gives each photo another content. */
async function takePhoto(content: string) {
  // The content has to be set before the shutter, since the camera hands it to the next photo.
  goPro.photo = Buffer.from(content)
  return goProCamera.takePhoto()
}

/**
 * Undefined from fetchShots is passed on, so tests can tell no shots from an empty list.
 */
const fetch = async (...places: number[]) => {
  const paths = await fetchShots(places, folder, signal)
  return paths && Promise.all(paths.map((path) => read(path)))
}

test('guests get the photos that they took and wanted, in their order', async () => {
  await begin()
  expect(await takePhoto('one')).toEqual({ place: 1 })
  await takePhoto('two')
  // The same wishes are already in `told`, and the session has begun, so a second getReady sends
  // nothing.
  const heard = goPro.heard.length
  await goProCamera.getReady({ ...photo, taken: 2 })
  // What the camera has been told already costs no time.
  expect(goPro.heard).toHaveLength(heard)
  await takePhoto('three')
  // Places count from 1: 1 and 3 leave out "two".
  expect(await fetch(1, 3)).toEqual(['one', 'three'])
})

test('guests wait for a camera that is just coming back, and for no other', async () => {
  leave = goProCamera.open('photo')
  // The connection method stays, which means a camera on its way back, so getReady waits. Once the
  // method is gone too, it gives up at once.
  changeGoPro({ idConnected: undefined })
  const isReady = goProCamera.getReady(photo)
  setTimeout(() => changeGoPro({ idConnected: '1' }), 300)
  expect(await isReady).toBe(true)
  changeGoPro({ connectionMethod: undefined, idConnected: undefined })
  expect(await goProCamera.getReady(photo)).toBe(false)
})

test('a film that earlier guests left behind does not belong to the next ones', async () => {
  await begin({ ...photo, sessionType: 'video' })
  goPro.delay = 150
  const stop = await goProCamera.startClip()
  // The guests leave while their film is still running, and only then is it stopped.
  leave()
  await stop?.()
  await begin()
  // The film from the setup and the one left behind. The new session counts neither, so its first
  // photo has place 1.
  expect(goPro.files).toHaveLength(2)
  goPro.delay = 0
  await takePhoto('ours')
  expect(await fetch(1)).toEqual(['ours'])
})

test('guests who go on before their photo has come get it, and the next ones only theirs', async () => {
  await begin()
  await takePhoto('first')
  leave()
  // Started before the next session begins but awaited after its photo, so the two sessions
  // overlap.
  const first = fetchShots([1], folder, signal, 3000)
  await begin()
  await takePhoto('second')
  expect(await read((await first)?.[0] ?? '')).toBe('first')
  expect(await fetch(1)).toEqual(['second'])
})

test('a film that nobody could stop ends before the next guests begin', async () => {
  // Filming starts outside any session. Only the clearing up in `begin` can end it, which makes
  // the second file.
  goPro.press(true)
  await begin()
  expect(goPro.files).toHaveLength(2)
  await takePhoto('ours')
  expect(await fetch(1)).toEqual(['ours'])
})

test('a film whose end the camera did not hear is theirs once it has come back', async () => {
  await begin({ ...photo, sessionType: 'video' })
  const stop = await goProCamera.startClip()
  await goPro.switchOff()
  // Not awaited yet: stopping is tried again until the camera hears it, and it can't before it is
  // switched on below.
  const film = stop?.()
  await goPro.switchOn()
  expect(await film).toEqual({ place: 1 })
  expect(await fetch(1)).toEqual(['a film'])
})

test('a camera that came back is asked to obey again, and guests see themselves', async () => {
  await goPro.switchOff()
  leave = goProCamera.open('photo')
  // Without a next shot, getReady only waits until the session has begun, and configures nothing.
  const ready = goProCamera.getReady()
  await goPro.switchOn()
  expect(await ready).toBe(true)
  expect(await goProCamera.takePreview?.()).toMatchObject({ path: expect.stringContaining('.JPG') })

  await goPro.switchOff()
  // A shutter that fails counts no shot, so "ours" still gets place 1.
  expect(await takePhoto('missed')).toBe(undefined)
  const again = goProCamera.getReady(photo)
  await goPro.switchOn()
  expect(await again).toBe(true)
  await takePhoto('ours')
  expect(await fetch(1)).toEqual(['ours'])
})

// Each row spoils the loading in another way. The last name would lead out of the folder, and
// getMedia refuses names with a slash or two dots.
test.each<[string, () => unknown]>([
  ['breaks off', () => goPro.fail('/videos', 'half')],
  ['has lost them', () => goPro.fail('/videos', 404)],
  ['names them as paths', () => Object.assign(goPro.files.at(-1) ?? {}, { n: '../GX000002.JPG' })],
])('a camera that %s gives no shots, and leaves nothing behind', async (_, spoil) => {
  await begin()
  await takePhoto('one')
  await spoil()
  expect(await fetch(1)).toBe(undefined)
  // A file that came only half must not stay in the folder either.
  expect(await listNames(folder)).toEqual([])
})

test('the camera loses its newest file only when the guests have it on the booth', async () => {
  await begin()
  await takePhoto('one')
  await takePhoto('two')
  await deleteLastMedia()
  // The film, "one" and "two": nothing was fetched yet, so nothing may go.
  expect(goPro.files).toHaveLength(3)
  await fetch(1, 2)
  // Somebody presses the camera's own button.
  goPro.press(true)
  await deleteLastMedia()
  // The newest file is now one that the guests didn't take, so it stays. Once it is popped, "two"
  // is the newest again and is deleted.
  expect(goPro.files).toHaveLength(4)
  goPro.files.pop()
  await deleteLastMedia()
  expect(goPro.files.map(({ content }) => String(content))).toEqual(['a film', 'one'])

  // Of guests before them, the next ones delete nothing.
  leave()
  await begin()
  await deleteLastMedia()
  expect(goPro.files).toHaveLength(2)
})

test('fewer shots than were taken are none', async () => {
  await begin()
  await takePhoto('one')
  await takePhoto('two')
  // One of two shots is missing. A shorter list could put a photo in the wrong place, so the
  // answer is undefined.
  goPro.files.pop()
  expect(await fetch(1, 2)).toBe(undefined)
})
