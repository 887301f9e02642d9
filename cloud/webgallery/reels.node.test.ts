// What guests find behind the link to a show reel.
import { execFileSync } from 'node:child_process'
import { readFile } from 'node:fs/promises'
import { type Browser, chromium } from 'playwright-core'
import { beforeAll, expect, test, vi } from 'vitest'
import { readSettings } from '../../host/settings.ts'
import { findProgram } from '../../scripts/programs.mjs'
import { NEW_API_KALVION_DEV, PUBLIC_GALLERY_URL_PROD } from '../../src/core/constants.ts'
import { getFilePathForSharing } from '../../src/core/internet/addresses.ts'
import { defaultPreferences, setPreferences } from '../../src/core/preferences.ts'
import { storeFile } from '../../test/storage.ts'
import { controlCloud } from '../client.ts'
import { accessTo } from '../events/access.ts'
import { account } from '../events/event.ts'
import testEvent from '../events/examples/testEvent.ts'

/**
 * Only the origin is passed on: whatever path the gallery's address has is dropped.
 */
const cloud = controlCloud(new URL(PUBLIC_GALLERY_URL_PROD).origin)
const { id } = testEvent
const photo = '1-20260912-204900.000-photo-4x6.jpg'
const event = { ...defaultPreferences, eventID: id, eventToken: 'known', qzUserID: account.id }

let browser: Browser
/** The name of a finished reel, and where its film lies. */
let name: string
/**
 * The reel's bytes as the backend serves them, against which the phone's download is compared.
 */
let film: Buffer

beforeAll(async () => {
  browser = await chromium.launch({ executablePath: findProgram('chromium') })
  // One frame of a test pattern, written to stdout as a JPEG, so that execFileSync returns the
  // picture itself. 40x60 has the 2:3 shape of the 4x6 in the photo's name.
  const picture = ['-f', 'lavfi', '-i', 'testsrc=s=40x60', '-frames:v', '1', '-f', 'mjpeg', '-']
  await storeFile({ cloud }, id, photo, execFileSync('ffmpeg', ['-v', 'error', ...picture]))

  const headers = { authorization: `Bearer ${accessTo(testEvent, readSettings()).token}` }
  const body = new FormData()
  const fields = { id_catalog: '2', id_event: String(id), size: 'square', token: account.token, media1: photo }
  for (const [field, value] of Object.entries(fields)) body.append(field, value)
  // The form has ten media and ten option fields. media1 already holds the photo, so the loop adds
  // media2 to media10 and option1 to option10, all empty.
  for (let field = 1; field <= 10; field++) {
    if (field > 1) body.append(`media${field}`, '')
    body.append(`option${field}`, '')
  }
  const backend = `${cloud.address}/events/prod/mirtelo`
  expect((await fetch(backend, { method: 'POST', headers, body })).status).toBe(200)
  // While the list is still empty, `reel` is undefined and reading its file throws. waitFor takes
  // that as "not yet" and asks again.
  const findReel = async () => {
    const [reel] = await (await fetch(`${backend}/${account.token}/${id}`, { headers })).json()
    return reel.file
  }
  // This limit has to stay below the 90 seconds of the whole hook, which also starts the browser
  // and loads the film.
  const file = await vi.waitFor(findReel, { timeout: 60_000, interval: 200 })
  // Cuts everything up to the last slash. The address is encoded, while the tests need the plain
  // name with its space.
  name = decodeURIComponent(file.replace(/.*\//, ''))
  film = Buffer.from(await (await fetch(file)).arrayBuffer())
  // Vitest calls a function returned from beforeAll once the file's tests are over.
  return () => browser.close()
}, 90_000)

test.each([
  ['production', {}],
  ['test', { env: NEW_API_KALVION_DEV }],
])('a phone plays, saves and shares the reel behind a link of the %s backend', async (_, env) => {
  // `env` comes last, so that it wins over the defaults within `event`.
  setPreferences({ ...event, ...env })
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true })
  await page.goto(getFilePathForSharing(name, true))
  const player = page.locator('video')
  // The poster's address may be relative, so it is resolved against the page that was finally
  // opened.
  const still = await page.request.get(new URL((await player.getAttribute('poster')) ?? '', page.url()).href)
  expect(still.headers()['content-type']).toBe('image/jpeg')
  await page.locator('.start').tap()
  await expect.poll(() => player.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0.2)

  // Waiting starts before the tap; a download that begins at once would otherwise be missed.
  const [download] = await Promise.all([page.waitForEvent('download'), page.locator('.save').tap()])
  expect(download.suggestedFilename()).toBe(name)
  expect(await readFile(await download.path())).toEqual(film)

  // The address is read rather than tapped, since a tap would open a share sheet or write to the
  // clipboard.
  const shared = await page.locator('.share').evaluate((link: HTMLAnchorElement) => link.href)
  await page.goto(shared)
  await page.locator('.row a').first().tap()
  await page.locator('.viewer').waitFor()
  await page.close()
})

test('what a link opens', async () => {
  setPreferences(event)
  // An empty name gives the link up to where a name belongs, so each check can append its own.
  const link = getFilePathForSharing('', true)
  const follow = async (address: string) => {
    const answer = await fetch(address)
    const page = await answer.text()
    // The order matters: a page with a film counts as such, whatever else it contains.
    const shown = page.includes('<video') ? 'film' : page.includes('class="soon"') ? 'not found' : 'message'
    return [answer.status, shown, page.includes('class="row"') ? 'others' : 'alone']
  }
  expect(await follow(link + name)).toEqual([200, 'film', 'others'])
  expect(await follow(link + encodeURIComponent(name))).toEqual([200, 'film', 'others'])
  // Where a phone has ended the link.
  expect(await follow(link + name.replace(/ .*/, ''))).toEqual([404, 'not found', 'alone'])
  // Replaces only the first occurrence of the number.
  expect(await follow(link.replace(String(id), '218900') + name)).toEqual([404, 'not found', 'alone'])
  expect(await follow(link.replace(String(id), '1') + name)).toEqual([404, 'message', 'alone'])

  // Changes the event for what follows, so it comes after the checks that expect other pictures
  // beside the film.
  await cloud.changeSettings(id, { tab_security_protection_mode: 'passcode', tab_security_passcode: '48123' })
  expect(await follow(link + name)).toEqual([200, 'film', 'alone'])
  await cloud.fail('events', { status: 500 })
  expect(await follow(link + name)).toEqual([503, 'message', 'alone'])
})
