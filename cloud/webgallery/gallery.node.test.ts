/*
 * Starts a cloud server on a temporary folder for each test and looks at an event's gallery over
 * HTTP, in one test through Chromium. Settings are posted as a form, then the resulting pages and
 * files are checked. The tests ask whether anything an operator enters can run a script, whether
 * the look outlives a failing backend and a restart, and how phones may cache its files. The hooks
 * and tests share `data`, `cloud` and `browser`, so the tests must run one after another.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type Browser, chromium } from 'playwright-core'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { findProgram } from '../../scripts/programs.mjs'
import { findGallery, storeFile } from '../../test/storage.ts'
import { controlCloud } from '../client.ts'
import { startCloud } from '../server.ts'

const event = 300102
/**
 * The name has the form that `isAwaited` in guestFile.ts reads: a digit, the date, the time, then
 * a letter. The content is a PNG all the same.
 */
const photo = '1-20260912-204900.000-photo-4x6.jpg'
const png = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

let data: string
let cloud: Awaited<ReturnType<typeof startCloud>>
let browser: Browser | undefined

beforeEach(async () => {
  data = await mkdtemp(join(tmpdir(), 'gallery-'))
  cloud = await startCloud({ data })
  await storeFile({ cloud: controlCloud(cloud.address) }, event, photo, png)
})
// The server stops before its folder goes. Resetting `browser` keeps the next test, which may not
// launch one, from closing this one again.
afterEach(async () => {
  await browser?.close()
  browser = undefined
  await cloud.stop()
  await rm(data, { recursive: true })
})

/** As on the backend's page of the event. */
async function change(settings: Record<string, string | File>) {
  const body = new FormData()
  for (const [key, value] of Object.entries(settings)) body.append(key, value)
  await fetch(`${cloud.address}/events/settings/${event}`, { method: 'POST', body, redirect: 'manual' })
}

const look = async (address: string) => (await fetch(address)).text()

/** The files that a page loads from the gallery. */
const listFiles = (page: string) =>
  [...page.matchAll(/(?:src|href)="(\/webgallery\/(?:files|styles)\/[^"]+)"/g)].map(([, path]) => cloud.address + path)

test('no name, text, link, file or style of an event runs a script', async () => {
  // Both kinds of quote and the closing tags lead out of an attribute, a style sheet or a title,
  // wherever the text lands. Each alert in this test has its own number, so a failure tells which
  // way in was open.
  const attack = `"'></style></title><img src=x onerror=alert(1)><script>alert(2)</script>`
  const rows = [
    'logo_gallery_name',
    'text_header_message',
    'text_sub_header_message',
    'text_not_found',
    'logo_typeface_text',
  ]
  // `readLook` leaves header texts empty unless their switch is "true". Without these switches the
  // attack would never reach the page.
  const views = ['header_display_gallery', 'header_display_single', 'header_display_slideshow']
  // Uploaded below as logo.png. `findType` goes by the first bytes, and those of an SVG match none
  // of its types.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg"><script>alert(3)</script></svg>`
  // The outline at the end of the custom styles is a marker: `visit` looks for it to know that the
  // operator's style sheet was applied.
  await change({
    ...Object.fromEntries(rows.map((row) => [`tab_${row}`, attack])),
    ...Object.fromEntries(
      views.flatMap((view) => [
        [`tab_text_${view}`, 'true'],
        [`tab_text_sub_${view}`, 'true'],
      ]),
    ),
    tab_social_custom_text: attack,
    tab_social_web_link: 'javascript:alert(4)',
    tab_social_facebook_link: `https://example.com/${attack}`,
    tab_text_header_color: `red}${attack}`,
    tab_text_header_style: attack,
    tab_custom_css_global_code: `/* ${attack} */ body { background: url("javascript:alert(5)") } main { outline: 3px solid red }`,
    tab_logo_logo_upload: new File([svg], 'logo.png'),
    tab_social_facebook_icon: new File([png], `${attack}.png`),
    tab_background_upload_background: new File([`<html><script>alert(6)</script>`], 'background.html'),
  })
  browser = await chromium.launch({ executablePath: findProgram('chromium') })
  const page = await browser.newPage()
  const ran: string[] = []
  // An alert halts the page until it is answered, and with a listener Playwright leaves that to
  // the listener.
  page.on('dialog', (dialog) => {
    ran.push(dialog.message())
    return dialog.dismiss()
  })
  const gallery = findGallery({ cloud: controlCloud(cloud.address) }, event)
  const own = `${gallery.replace(/\?.*/, '')}?next=${event}&file=`
  const visit = async (address: string) => {
    await page.goto(address)
    expect(await page.locator('main').evaluate((main) => getComputedStyle(main).outlineWidth)).toBe('3px')
    // Markup that got through is caught here even if its script was kept from running.
    expect(await page.locator('a[href^="javascript"], img[src="x"]').count()).toBe(0)
  }
  for (const address of [gallery, `${gallery}&picture=${photo}`, `${gallery}&slideshow=1`, own + photo])
    await visit(address)

  // Even a mistake of our own would run nothing.
  await page.evaluate(() => document.body.insertAdjacentHTML('beforeend', '<img src="/x" onerror="alert(7)">'))
  // The image fails only after a request, so its handler would run later than the line above.
  await page.waitForTimeout(300)
  await change({ tab_security_protection_mode: 'passcode', tab_security_passcode: '48123' })
  await visit(gallery)
  expect(ran).toEqual([])
})

test('the look stays when the backend is away, also over a restart', async () => {
  await change({ tab_logo_gallery_name: 'Our day', tab_logo_logo_upload: new File([png], 'logo.png') })
  const gallery = findGallery({ cloud: controlCloud(cloud.address) }, event)
  const first = await look(gallery)
  expect(first).toContain('<title>Our day</title>')
  const [logo = ''] = listFiles(first)
  const { fail } = controlCloud(cloud.address)

  for (const failure of [{ status: 500 }, { torn: true }, { silent: true }]) {
    await fail('events', failure)
    expect(await look(gallery)).toBe(first)
  }
  // Only the first guest has waited for it.
  const begin = performance.now()
  expect(await look(gallery)).toBe(first)
  expect(performance.now() - begin).toBeLessThan(1500)

  const path = new URL(gallery)
  await cloud.stop()
  // The same folder as before, but perhaps another port, hence the address put together anew
  // below. Assigning to `cloud` lets `afterEach` stop this server.
  cloud = await startCloud({ data })
  await controlCloud(cloud.address).fail('events', { silent: true })
  expect(await look(cloud.address + path.pathname + path.search)).toContain('<title>Our day</title>')
  const answer = await fetch(cloud.address + new URL(logo).pathname)
  expect(answer.headers.get('content-type')).toBe('image/png')
  expect(Buffer.from(await answer.arrayBuffer())).toEqual(png)
})

test('phones get the files of the look, the latest styles and the fonts in use, and nothing else', async () => {
  await change({ tab_custom_css_global_code: 'a { color: red }', tab_text_header_style: 'Caveat' })
  const gallery = findGallery({ cloud: controlCloud(cloud.address) }, event)
  const page = await look(gallery)
  const [styles = ''] = listFiles(page)
  // Phones may keep this file for good, so changed styles need a new address, as checked below.
  expect((await fetch(styles)).headers.get('cache-control')).toContain('immutable')
  const [font = ''] = /\/webgallery\/page\/caveat[^"]+woff2/.exec(page) ?? []
  expect((await fetch(cloud.address + font)).headers.get('content-type')).toBe('font/woff2')
  expect(page).not.toContain('raleway')

  await change({ tab_custom_css_global_code: 'a { color: blue }' })
  expect(listFiles(await look(gallery))).not.toContain(styles)
  // A page opened before the change still asks for the old address. It gets the new styles, but
  // must not store them under it.
  const late = await fetch(styles)
  expect([await late.text(), late.headers.get('cache-control')]).toEqual(['a { color: blue }', 'no-store'])

  // An upload that the event doesn't have, an encoded slash that would lead out of the folder, and
  // a name that isn't one of the fonts.
  for (const path of [`files/${event}/1/frame.png`, `files/${event}/..%2F${event}.json/x`, 'page/package.json'])
    expect((await fetch(`${cloud.address}/webgallery/${path}`)).status).toBe(404)
})
