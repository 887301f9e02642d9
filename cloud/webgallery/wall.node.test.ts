import { execFileSync } from 'node:child_process'
import { type Browser, chromium, type Page } from 'playwright-core'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { findProgram } from '../../scripts/programs.mjs'
import { newCloud } from '../../test/newCloud.ts'
import { eventFolder, findGallery, putObject } from '../../test/storage.ts'
import { controlCloud } from '../client.ts'

const EVENT = 300102
let cloud: ReturnType<typeof controlCloud>
let gallery: string

beforeEach(async () => {
  cloud = controlCloud(await newCloud())
  gallery = findGallery({ cloud }, EVENT)
})

const paint = (size: string) =>
  execFileSync('ffmpeg', [
    '-v',
    'error',
    '-f',
    'lavfi',
    '-i',
    `color=teal:s=${size}`,
    '-frames:v',
    '1',
    '-f',
    'apng',
    '-',
  ])
const upright = paint('40x60')

async function store(name: string, small: Buffer | undefined = upright) {
  const thumbnail = `${eventFolder(EVENT)}/thumbs/${name.replace(/\.(jpg|mp4)$/, '.png')}`
  if (small.length) await putObject({ cloud }, encodeURI(thumbnail), small)
  await putObject({ cloud }, encodeURI(`${eventFolder(EVENT)}/${name}`), upright)
}

/** The latest has the highest number. */
const nameOf = (number: number) => `${number}-20260912-2${String(number).padStart(5, '0')}.000-photo-4x6.jpg`

async function storeMany(from: number, to: number) {
  for (let next = from; next <= to; next += 50)
    await Promise.all(Array.from({ length: Math.min(50, to - next + 1) }, (_, index) => store(nameOf(next + index))))
}

test('each picture has its own shape, and nothing else is shown', async () => {
  const none = Buffer.alloc(0)
  await store('1-20260912-200100.000-photo-6x4.jpg', paint('60x40'))
  await store('2-20260912-200200.000-photo-4x6split.jpg', paint('20x60'))
  await store('3-20260912-200300.000-boomerang.mp4', paint('90x160'))
  await store('4-20260912-200400.000-photo-6x4.jpg', none)
  await store('10-20260912-200500.000-video.mp4', none)
  await store('Ann & Bob 100%.jpg')
  await store('notes.txt', none)
  const answer = await fetch(gallery)
  const page = await answer.text()
  const tiles = [
    ...page.matchAll(/<a id="([^"]+)".*?class="([^"]*)" style="--w: (\d+); --h: (\d+)">\s*<img src="([^"]+)"/gs),
  ]
  const shown = tiles.map(([, name, shape, width, height, small = '']) => [
    name,
    shape?.trim(),
    `${width}x${height}`,
    small.replace(/\?.*/, '').replace(/.*\/(page|small|storage)\/(.*\/)?/, '$1/'),
  ])
  expect(shown).toEqual([
    ['10-20260912-200500.000-video.mp4', 'film', '4x6', 'page/guests.webp'],
    ['4-20260912-200400.000-photo-6x4.jpg', 'lying', '6x4', 'storage/4-20260912-200400.000-photo-6x4.jpg'],
    ['3-20260912-200300.000-boomerang.mp4', 'film', '90x160', 'small/3-20260912-200300.000-boomerang.mp4'],
    ['2-20260912-200200.000-photo-4x6split.jpg', 'strip', '20x60', 'small/2-20260912-200200.000-photo-4x6split.jpg'],
    ['1-20260912-200100.000-photo-6x4.jpg', 'lying', '60x40', 'small/1-20260912-200100.000-photo-6x4.jpg'],
    ['Ann &#38; Bob 100%.jpg', '', '40x60', 'small/Ann%20%26%20Bob%20100%25.jpg'],
  ])
  for (const [, , , , , small = ''] of tiles) expect((await fetch(new URL(small, gallery))).status).toBe(200)

  const again = await fetch(gallery, { headers: { 'if-none-match': answer.headers.get('etag') ?? '' } })
  expect(again.status).toBe(304)
})

test.each([{ status: 403 }, { status: 500 }, { torn: true }, { silent: true }])(
  'a storage that fails is no empty gallery: %o',
  async (failure) => {
    await store(nameOf(1))
    await cloud.fail('storage', failure)
    const answer = await fetch(gallery)
    expect([answer.status, await answer.text()]).toEqual([503, expect.stringContaining('back in a moment')])
    await cloud.mend('storage')
    expect(await (await fetch(gallery)).text()).toContain(nameOf(1))
  },
)

let browser: Browser
beforeAll(async () => {
  browser = await chromium.launch({ executablePath: findProgram('chromium') })
  return () => browser.close()
})

async function openPhone() {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true })
  await page.clock.install()
  await page.goto(gallery)
  return page
}

const count = (page: Page) => page.locator('.wall > a').count()
const placeOf = async (page: Page, number: number) => (await page.locator(`[id="${nameOf(number)}"]`).boundingBox())?.y

test('an open gallery gets its first pictures, and waits for a storage that is away', async () => {
  await cloud.changeSettings(EVENT, { tab_background_select_type: 'color', tab_background_color_background: '#3F5A45' })
  const page = await openPhone()
  await page.getByText('The first pictures will be here soon').waitFor()
  await store(nameOf(1))
  await page.clock.runFor(10_000)
  await page.locator('.wall img').waitFor()
  await store(nameOf(2))
  await page.clock.runFor(10_000)
  await expect.poll(() => count(page)).toBe(2)
  expect(await placeOf(page, 2)).toBe(await placeOf(page, 1))

  await cloud.fail('storage', { status: 500 })
  await page.clock.runFor(10_000)
  expect(await count(page)).toBe(2)
  await page.reload()
  await page.getByText('The gallery will be back in a moment').waitFor()
  await cloud.mend('storage')
  await page.clock.runFor(10_000)
  await page.locator('.wall img').first().waitFor()
})

test('a long evening: all pictures come as guests scroll, new ones at the top, and nobody loses their place', async () => {
  await storeMany(1, 520)
  const page = await openPhone()
  expect(await count(page)).toBe(60)

  await store(nameOf(521))
  await page.clock.runFor(10_000)
  await expect.poll(() => page.locator('.wall > a').first().getAttribute('id')).toBe(nameOf(521))

  const old = page.locator(`[id="${nameOf(300)}"]`)
  await expect
    .poll(async () => {
      await page.evaluate(() => scrollTo(0, document.body.scrollHeight))
      return old.count()
    })
    .toBe(1)
  await old.scrollIntoViewIfNeeded()
  const place = await placeOf(page, 300)
  await store(nameOf(522))
  await page.clock.runFor(20_000)
  expect(await placeOf(page, 300)).toBe(place)

  await old.click()
  await page.locator('.viewer').waitFor()
  await page.goBack()
  await expect.poll(() => placeOf(page, 300)).toBeCloseTo(place as number, -1)
  expect(await page.locator(`[id="${nameOf(522)}"]`).count()).toBe(1)

  await expect
    .poll(
      async () => {
        await page.evaluate(() => scrollTo(0, document.body.scrollHeight))
        return count(page)
      },
      { timeout: 15_000 },
    )
    .toBe(522)
})
