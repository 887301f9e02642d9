// The slide show in a browser, for hours, with what happens to it at a party.
import { readFile } from 'node:fs/promises'
import { setTimeout as wait } from 'node:timers/promises'
import { type Browser, type BrowserContextOptions, chromium } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { findProgram } from '../../scripts/programs.mjs'
import { PUBLIC_GALLERY_URL_PROD } from '../../src/core/constants.ts'
import { findGallery, storeFile } from '../../test/storage.ts'
import { controlCloud } from '../client.ts'
import testEvent from '../events/examples/testEvent.ts'

const cloud = controlCloud(new URL(PUBLIC_GALLERY_URL_PROD).origin)
const photo = (minute: number) => `${minute}-20260912-18${minute}00.000-photo-4x6.jpg`
const film = '14-20260912-181400.000-video.mp4'
const store = async (name: string, path: string) =>
  storeFile({ cloud }, testEvent.id, name, await readFile(`assets/${path}`))

let browser: Browser
let address: string
beforeAll(async () => {
  browser = await chromium.launch({ executablePath: findProgram('chromium') })
  await store(photo(10), 'art/guests/kids.png')
  await store(photo(11), 'art/guests/couple.png')
  await store(photo(12), 'art/guests/couple.svg')
  await store(photo(13), 'art/guests/family.png')
  await store(film, 'effects/black_fade.mp4')
  address = `${findGallery({ cloud }, testEvent.id)}&slideshow=1`
})
afterAll(() => browser.close())

async function open(options?: BrowserContextOptions) {
  const context = await browser.newContext(options)
  const page = await context.newPage()
  await page.clock.install()
  await page.goto(address)
  const prints = page.locator('.frame .print:not(.gone)')
  /** What is seen one after the other. */
  async function watch(changes: number) {
    const seen = [await nameOf()]
    while (seen.length <= changes) {
      await page.clock.runFor(500)
      // The clock runs ahead of what has to load.
      await wait(20)
      const name = await nameOf()
      if (name !== seen.at(-1)) seen.push(name)
    }
    return seen
  }
  const nameOf = async () => (await prints.getAttribute('src'))?.replace(/.*\//, '') ?? ''
  return { context, page, watch, nameOf }
}

test('shows all pictures again and again, new ones first, and goes on without internet', async () => {
  const { context, page, watch } = await open({ viewport: { width: 1080, height: 1920 } })
  // Number 12 is broken.
  expect(await watch(4)).toEqual([film, photo(13), photo(11), photo(10), film])

  await store(photo(15), 'art/guests/friends.png')
  expect((await watch(2)).slice(1)).toContain(photo(15))

  await context.setOffline(true)
  const offline = await watch(14)
  expect(new Set(offline.slice(-8))).toEqual(new Set([photo(10), photo(11), photo(13), photo(15)]))
  expect(await page.locator('.frame .print').count()).toBe(1)

  await store(photo(16), 'art/guests/kids.png')
  await context.setOffline(false)
  expect(await watch(4)).toContain(photo(16))
  await context.close()
})

test('a tap brings the controls, a forgotten pause ends, and what the operator changes arrives', async () => {
  const { context, page, watch, nameOf } = await open({ viewport: { width: 390, height: 844 }, hasTouch: true })
  const pause = page.getByRole('button', { name: 'Pause' })
  await pause.waitFor()
  await page.clock.runFor(3000)
  await pause.waitFor({ state: 'hidden' })
  const { x = 0, y = 0 } = (await page.locator('.pause').boundingBox()) ?? {}
  // The second tap is still meant for the picture.
  for (let taps = 0; taps < 2; taps++) await page.touchscreen.tap(x + 20, y + 20)
  expect(await pause.getAttribute('aria-pressed')).toBe('false')
  await wait(500)
  await pause.tap()
  expect(await pause.getAttribute('aria-pressed')).toBe('true')
  const paused = await nameOf()
  await page.clock.runFor(4 * 60_000)
  expect(await nameOf()).toBe(paused)
  await page.clock.runFor(60_000)
  await watch(1)

  await cloud.changeSettings(testEvent.id, {
    tab_text_header_display_slideshow: 'true',
    tab_text_header_message: 'Dance!',
  })
  await expect
    .poll(async () => {
      await page.clock.runFor(1000)
      return page.getByText('Dance!').isVisible()
    })
    .toBe(true)
  await page.keyboard.press('Escape')
  await page.locator('.wall').waitFor()
  await context.close()
})
