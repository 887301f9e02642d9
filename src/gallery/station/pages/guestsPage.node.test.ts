// The station's page on a guest's phone.
import { readFile } from 'node:fs/promises'
import { type Browser, chromium } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { findProgram } from '../../../../scripts/programs.mjs'
import { defaultPreferences, setPreferences } from '../../../core/preferences.ts'
import { copyAsset, externalFiles } from '../../../platform/files.ts'
import { HttpServer } from '../HttpServer.ts'

/**
 * One browser serves all tests, and each test opens a context of its own in it.
 */
let browser: Browser
beforeAll(async () => {
  browser = await chromium.launch({ executablePath: findProgram('chromium') })
  setPreferences({ ...defaultPreferences, eventID: 7, activateDrovana: true, contactName: 'Rosa' })
  await HttpServer.startServer()
})
afterAll(() => browser.close())

const phone = { viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true }
/**
 * The minute is both the number and the time: 11 stands for a photo taken at 18:11, which the page
 * calls "Foto 18:11".
 */
const nameOf = (minute: number) => `${minute}-20260912-18${minute}00.000-photo-4x6.jpg`

/**
 * Settles once the pages are written, so a test may load them right after.
 */
async function take(minute: number, guests: string) {
  await copyAsset(`art/guests/${guests}.png`, `${externalFiles}/gallery/${nameOf(minute)}`)
  await HttpServer.generateHTML()
}

test('a guest finds the newest photo, saves it, and sees by itself what is new and what is wrong', async () => {
  await take(10, 'kids')
  await take(11, 'couple')
  // The language of the phone decides that of the page, hence the Dutch names below.
  const context = await browser.newContext({ ...phone, locale: 'nl-NL' })
  const page = await context.newPage()
  // Has to come before the page loads, so that its timers follow the test's clock.
  await page.clock.install()
  await page.goto(`http://127.0.0.1:${HttpServer.port}/`)
  const times = () => page.locator('#photos a').evaluateAll((tiles) => tiles.map((tile) => tile.ariaLabel))
  await expect.poll(times).toEqual(['Foto 18:11', 'Foto 18:10'])
  expect(await page.getByRole('link', { name: 'Contact opslaan' }).isVisible()).toBe(true)

  await page.getByRole('link', { name: 'Foto 18:11' }).tap()
  // The wait begins before the tap, or the download could start unnoticed.
  const [download] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('link', { name: 'Opslaan', exact: true }).tap(),
  ])
  expect(download.suggestedFilename()).toBe(nameOf(11))
  // The guest gets the gallery's file byte for byte, not the small picture from the start page.
  expect(await readFile(await download.path())).toEqual(await readFile('assets/art/guests/couple.png'))
  await page.goBack()

  await take(12, 'family')
  // Lets the page look for news by itself. Nothing reloads it.
  await page.clock.runFor(8000)
  await expect.poll(times).toEqual(['Foto 18:12', 'Foto 18:11', 'Foto 18:10'])
  await HttpServer.stopServer()
  await expect
    .poll(async () => {
      // Moves the page's clock on at each poll, as one failed look may not be enough for the
      // message.
      await page.clock.runFor(8000)
      return page.getByText('De photobooth is buiten bereik.').isVisible()
    })
    .toBe(true)
  // The photos that were already shown stay when the station is gone.
  expect(await times()).toHaveLength(3)
  // The server is started only once for all tests, so the next one needs it back.
  await HttpServer.startServer()
})

test('a phone without scripts still leads to the photos', async () => {
  await take(10, 'kids')
  const page = await (await browser.newContext({ ...phone, javaScriptEnabled: false })).newPage()
  await page.goto(`http://127.0.0.1:${HttpServer.port}/`)
  // Without scripts the way leads over plain links, from the start page to the media list and from
  // there to the file.
  await page.getByRole('link', { name: 'All photos' }).tap()
  await page.getByRole('link', { name: nameOf(10) }).tap()
  await expect.poll(() => page.url()).toContain(`/Gallery/${nameOf(10)}`)
})
