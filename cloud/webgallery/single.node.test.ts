// A guest's own picture, and the pictures of the gallery one by one, on phones and with real services.
import { execFileSync } from 'node:child_process'
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { findProgram } from '../../scripts/programs.mjs'
import { eventFolder, findGallery, storeFile } from '../../test/storage.ts'
import { controlCloud } from '../client.ts'
import { startCloud } from '../server.ts'
import { isAwaited } from './guestFile.ts'

const EVENT = 300102
const DAY = 24 * 60 * 60 * 1000

let browser: Browser
let cloud: ReturnType<typeof controlCloud>
let data: string
let gallery: string

// Vitest runs the returned function as the cleanup. One browser serves the whole run, and each
// test opens contexts of its own in it.
beforeAll(async () => {
  browser = await chromium.launch({ executablePath: findProgram('chromium') })
  return () => browser.close()
})
// Each test gets a new data folder and a new cloud, so `nameOf(1)` can be stored in one test
// without turning up in the next.
beforeEach(async () => {
  data = await mkdtemp(join(tmpdir(), 'single-'))
  const { address, stop } = await startCloud({ data })
  cloud = controlCloud(address)
  gallery = findGallery({ cloud }, EVENT)
  return async () => {
    // The server has to stop before its folder goes, or it could still write into it.
    await stop()
    await rm(data, { recursive: true })
  }
})

/**
 * The first argument is the lavfi source that follows `-i`. The last `-` sends the result to
 * stdout, which comes back as a Buffer. When ffmpeg fails this throws while the module loads, so
 * no test starts.
 */
const make = (...output: string[]) => execFileSync('ffmpeg', ['-v', 'error', '-f', 'lavfi', '-i', ...output, '-'])
const photo = make('color=teal:s=40x60', '-frames:v', '1', '-f', 'mjpeg')
/**
 * MP4 normally needs an output in which ffmpeg can seek back. A pipe has none, so the film is
 * written in fragments.
 */
const film = make('testsrc=s=40x60:d=1', '-pix_fmt', 'yuv420p', '-movflags', 'frag_keyframe', '-f', 'mp4')

const store = (name: string) => storeFile({ cloud }, EVENT, name, name.endsWith('mp4') ? film : photo)
/**
 * Cuts off the query with the key to the whole gallery, and names just the event and one file.
 * Encoding keeps a name with a slash, such as one in `thumbs/`, within its parameter.
 */
const linkTo = (name: string) => `${gallery.replace(/\?.*/, '')}?next=${EVENT}&file=${encodeURIComponent(name)}`
const change = (settings: Record<string, string>) => cloud.changeSettings(EVENT, settings)

/** As booths name what they make. The highest number is the latest. */
const nameOf = (number: number, { type = 'photo-4x6.jpg', daysAgo = 0 } = {}) => {
  // The day is counted in UTC. A negative `daysAgo` gives a day ahead: -1 is tomorrow.
  const day = new Date(Date.now() - daysAgo * DAY).toISOString().slice(0, 10).replaceAll('-', '')
  // The number comes twice, in front and as two digits behind 2049: `nameOf(7)` begins with `7-`
  // and ends with `204907.000-photo-4x6.jpg`.
  return `${number}-${day}-2049${String(number).padStart(2, '0')}.000-${type}`
}

/**
 * A new context shares no cookies with earlier ones, so every call is a new guest. The size is a
 * phone's unless the options bring another.
 */
async function open(address: string, options?: BrowserContextOptions) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, ...options })
  const page = await context.newPage()
  await page.goto(address)
  return page
}

test.each([
  [nameOf(1), true],
  [`copy_${nameOf(1)}`, true],
  [nameOf(12, { type: 'gif_animated.mp4', daysAgo: 3 }), true],
  // Another place on earth can be a day ahead.
  [nameOf(1, { daysAgo: -1 }), true],
  [nameOf(1, { daysAgo: 9 }), false],
  [nameOf(1, { type: 'photo.png' }), false],
  ['1-20269999-204900.000-photo.jpg', false],
  ['holiday.jpg', false],
  ['', false],
])('whether "%s" may still come: %s', (name, expected) => expect(isAwaited(name)).toBe(expected))

test('a picture that is on its way appears by itself', async () => {
  const name = nameOf(1)
  await cloud.fail('storage', { status: 500 })
  const page = await open(linkTo(name))
  expect(await page.textContent('.instant')).toContain('The gallery will be back in a moment')
  await cloud.mend('storage')
  await page.reload()
  expect(await page.textContent('.instant')).toContain('Your picture is on its way')
  expect(await page.locator('.save').count()).toBe(0)

  expect(await page.locator('.more').count()).toBe(0)

  // A reload would wipe this mark from the window. That it is still there at the end shows that
  // the script changed the page in place.
  await page.evaluate(() => Object.assign(window, { isSame: true }))
  // The waiting page asks 3 seconds after it has loaded. Should that be too early, it asks again
  // 3.75 seconds later, well within the time that `waitFor` allows.
  await store(name)
  await page.locator('.save').waitFor()
  await page.getByRole('link', { name: 'See all pictures' }).waitFor()
  expect(await page.locator('.stage img').evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(40)
  expect(await page.evaluate(() => 'isSame' in window)).toBe(true)
})

test('guests save their picture, and share it without the key to all others', async () => {
  const name = nameOf(1)
  await store(name)
  const tap = async (page: Page) => {
    // The wait for the download has to begin before the tap, or a quick one could be missed. The
    // double tap stands for an impatient guest and must still bring the file.
    const [download] = await Promise.all([page.waitForEvent('download'), page.locator('.save').dblclick()])
    expect(download.suggestedFilename()).toBe(name)
    expect(await readFile(await download.path())).toEqual(photo)
  }

  const own = await open(linkTo(name), { permissions: ['clipboard-read', 'clipboard-write'] })
  await tap(own)
  await own.locator('.share').click()
  await own.getByText('Link copied').waitFor()
  expect(await own.evaluate(() => navigator.clipboard.readText())).toBe(linkTo(name))

  // This address holds the gallery's key, yet what is shared from it must be the link to the one
  // picture.
  const one = await open(`${gallery}&picture=${name}`)
  await tap(one)
  await one.evaluate(() => {
    navigator.share = async (data) => void Object.assign(window, { shared: data?.url })
  })
  await one.locator('.share').click()
  expect(await one.evaluate(() => Reflect.get(window, 'shared'))).toBe(linkTo(name))
})

test('iPhones save a picture from their own sheet, or as a download when that stays closed or the line is slow', async () => {
  const name = nameOf(1)
  await store(name)
  const page = await open(linkTo(name), { userAgent: 'iPhone' })
  await page.evaluate(() =>
    Object.assign(navigator, {
      canShare: () => true,
      share: async ({ files: [file] = [] }: { files?: File[] }) => {
        // The mark left by the first share makes the second one fail, as when the sheet stays
        // closed.
        if ('saved' in window) throw new DOMException('', 'NotAllowedError')
        Object.assign(window, { saved: `${file?.name} ${file?.type} ${file?.size}` })
      },
    }),
  )
  await page.locator('.save').click()
  await expect.poll(() => page.evaluate(() => Reflect.get(window, 'saved'))).toBe(`${name} image/jpeg ${photo.length}`)

  const download = async () => {
    await page.waitForTimeout(2000)
    const [file] = await Promise.all([page.waitForEvent('download'), page.locator('.save').dblclick()])
    expect(file.suggestedFilename()).toBe(name)
  }
  await download()
  // Without the mark the sheet would work again, so its absence at the end shows that the slow
  // request never got as far as sharing.
  await page.evaluate(() => Reflect.deleteProperty(window, 'saved'))
  // The script's own request gets no answer.
  await page.route('**save=1', (route) => (route.request().isNavigationRequest() ? route.continue() : undefined))
  await download()
  expect(await page.evaluate(() => 'saved' in window)).toBe(false)
})

test('what a link opens, and what leads on from there', async () => {
  await Promise.all([store(nameOf(1)), store(nameOf(2))])
  const look = async (address: string) => {
    const answer = await fetch(address)
    const text = await answer.text()
    return { status: answer.status, all: text.includes('See all pictures'), small: text.includes('class="row"') }
  }
  const own = linkTo(nameOf(1))
  expect(await look(own)).toEqual({ status: 200, all: true, small: true })
  // One is too old to be awaited, the others are no names of guest files. The soft check goes on
  // after a failure, so each name is reported.
  for (const name of [nameOf(1, { daysAgo: 30 }), `thumbs/${nameOf(1).replace('jpg', 'png')}`, '..'])
    expect.soft(await look(linkTo(name)), name).toMatchObject({ status: 404 })

  await change({ tab_security_protection_mode: 'passcode', tab_security_passcode: '48123' })
  expect(await look(own)).toEqual({ status: 200, all: true, small: false })
  // Without the cookie for the passcode the request ends at the door, so a page comes instead of a
  // file.
  const saved = await fetch(`${gallery}&picture=${nameOf(2)}&save=1`)
  expect(saved.headers.get('content-disposition')).toBeNull()

  await change({ tab_security_hide_gallery: 'true' })
  expect(await look(own)).toEqual({ status: 200, all: false, small: false })
  // A guest's own file is handled before the gallery is checked for being hidden, so saving it
  // still works.
  expect((await fetch(`${own}&save=1`)).headers.get('content-disposition')).toContain('attachment')
})

test('the viewer leads through all pictures, and back to the wall in one step', async () => {
  // Newest first, as on the wall: position 0 is number 40 and position 27 is number 13.
  const names = Array.from({ length: 40 }, (_, index) => nameOf(40 - index))
  for (const name of names) await store(name)
  const page = await open(gallery, { viewport: { width: 1440, height: 900 } })
  await page.locator('.wall a').nth(2).click()
  // The viewer writes the address only once the reel stands still, so this has to poll.
  const isAt = (position: number) =>
    expect.poll(() => new URL(page.url()).searchParams.get('picture'), { timeout: 5000 }).toBe(names[position])

  await page.locator('.reel.ready').waitFor()
  for (let step = 0; step < 5; step++) await page.keyboard.press('ArrowRight')
  await isAt(7)
  // Starts at 7 and goes on by four: 11, 15, 19, 23. The reel must fetch further neighbours on the
  // way.
  for (let position = 8; position < 24; position += 4) {
    for (let step = 0; step < 4; step++) await page.locator('.next').click()
    await isAt(position + 3)
  }

  // Its neighbour was deleted after the page had come.
  const folder = join(data, 'storage/objects')
  const key = `us/${eventFolder(EVENT)}/${names[27]}`
  await rm(join(folder, encodeURIComponent(key)))
  // From 23 this leads to 28 either way: the missing picture is skipped if it has already left the
  // reel, or hands over to its right neighbour when it fails.
  for (let step = 0; step < 4; step++) await page.keyboard.press('ArrowRight')
  await isAt(28)

  await page.keyboard.press('Escape')
  await page.waitForURL(gallery)
  // The blank page, the wall and the viewer. Steps replace the viewer's entry, and going back adds
  // none, whereas following a link to the wall would make four.
  expect(await page.evaluate(() => history.length)).toBe(3)
})

test('films play only while they are in the middle, and with their sound only after a tap', async () => {
  const [boomerang, video] = [nameOf(2, { type: 'boomerang.mp4' }), nameOf(1, { type: 'video.mp4' })]
  await Promise.all([store(boomerang), store(video)])
  const page = await open(`${gallery}&picture=${boomerang}`, { viewport: { width: 1440, height: 900 } })
  const running = () =>
    page
      .locator('video')
      .evaluateAll((films: HTMLVideoElement[]) =>
        films.map(({ paused, muted }) => (paused ? 'still' : muted ? 'silent' : 'heard')),
      )
  await expect.poll(running).toEqual(['silent', 'still'])
  await page.locator('.next').click()
  // The boomerang stops on leaving the middle. The video doesn't loop, so it waits for a tap even
  // there.
  await expect.poll(running).toEqual(['still', 'still'])
  await page.locator('.now .start').click()
  await expect.poll(running).toEqual(['still', 'heard'])
})

test('on a slow line what a guest has come for is the first', async () => {
  const [picture, film] = [nameOf(2), nameOf(5, { type: 'video.mp4' })]
  await Promise.all([nameOf(1), picture, nameOf(3), nameOf(4), film].map(store))
  const page = await open('about:blank')
  const asked = new Set<string>()
  let arrive = () => {}
  let arrived: Promise<void>
  await page.route(/\/(storage|small)\//, async (route) => {
    const address = route.request().url()
    // Leaves the bare file name, with `small` in front when the small version was asked for, so
    // both can be told apart.
    asked.add(address.replace(/.*\/(storage|webgallery)\/(small)?.*\//, '$2'))
    await arrived
    await route.continue()
  })
  for (const [address, first] of [
    [linkTo(picture), [picture]],
    [`${gallery}&picture=${picture}`, [picture]],
    [linkTo(film), [film, `small${film}`]],
  ] as const) {
    // Leaves the former page first, so that its late requests don't count for the next one.
    await page.goto('about:blank')
    asked.clear()
    arrived = new Promise((resolve) => {
      arrive = resolve
    })
    // Waiting for the load event would never end, since the pictures are held back until `arrive`
    // is called.
    await page.goto(address, { waitUntil: 'commit' })
    await expect.poll(() => asked.size).toBe(first.length)
    // Gives requests that should not come yet the time to show up.
    await page.waitForTimeout(1000)
    expect([...asked].sort()).toEqual(first)
    arrive()
    // Once the first has come, at least two more must follow: three in all for a picture, four for
    // the film with its still.
    await expect.poll(() => asked.size).toBeGreaterThan(first.length + 1)
  }
})
