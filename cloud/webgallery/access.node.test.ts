// Who sees which pictures, by each way into the gallery.
import { type Browser, chromium } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest'
import { readSettings } from '../../host/settings.ts'
import { findProgram } from '../../scripts/programs.mjs'
import { PUBLIC_GALLERY_URL_PROD } from '../../src/core/constants.ts'
import { getFilePathForSharing, getGalleryCodeUrl, getGalleryUrl } from '../../src/core/internet/addresses.ts'
import { defaultPreferences, setPreferences } from '../../src/core/preferences.ts'
import { storeFile } from '../../test/storage.ts'
import { controlCloud } from '../client.ts'
import { accessTo } from '../events/access.ts'
import { account } from '../events/event.ts'
import otherEvent from '../events/examples/ordinary.ts'
import testEvent from '../events/examples/testEvent.ts'
import { createDoor } from './access.ts'
import type { Gallery } from './galleries.ts'

const cloud = controlCloud(new URL(PUBLIC_GALLERY_URL_PROD).origin)
const mine = '1-20260912-204700.000-photo-4x6.jpg'
const theirs = '2-20260912-204900.000-photo-4x6.jpg'
const passcode = '01234'
const open = { tab_security_hide_gallery: 'false', tab_security_protection_mode: 'disabled' }
const guarded = { ...open, tab_security_protection_mode: 'passcode', tab_security_passcode: passcode }

const { accessKey: eventAccessKey } = accessTo(testEvent, readSettings())
let all: string
beforeAll(async () => {
  for (const name of [mine, theirs]) await storeFile({ cloud }, testEvent.id, name, Buffer.from('a photo'))
  const { id: qzUserID, token: userToken } = account
  const event = { eventID: testEvent.id, eventToken: 'known', eventAccessKey, qzUserID, userToken }
  setPreferences({ ...defaultPreferences, ...event })
  all = (await getGalleryUrl()) ?? ''
})
beforeEach(async () => {
  await cloud.changeSettings(testEvent.id, guarded)
})

/** Sends the passcode as a phone without scripts does. */
const enter = (address: string, passcode: string) =>
  fetch(address, { method: 'POST', body: new URLSearchParams({ passcode }), redirect: 'manual' })

/** What a guest finds behind a link: the passcode's slots, everybody's pictures, or only their own. */
async function follow(address: string, cookie = '') {
  const answer = await fetch(address, { headers: { cookie } })
  expect(answer.url).not.toContain(eventAccessKey)
  const page = await answer.text()
  if (page.includes('name="passcode"')) return 'asks'
  return page.includes(theirs) ? 'all' : page.includes(mine) ? 'own' : 'none'
}

test('each way into the gallery', async () => {
  const own = getFilePathForSharing(mine)
  const ways = [
    ['all pictures', all],
    ['one of all', `${all}&picture=${theirs}`],
    ['slide show', `${all}&slideshow=1`],
    ['running slide show', `${all}&slideshow=1&known=`],
    ['printed code', getGalleryCodeUrl() ?? ''],
    ['own link', own],
    ['own link, cut before the file', own.replace(/&.*/, '')],
    ['own link, cut in the file', own.replace(/file=.*/, 'file=')],
  ] as const
  const cookie = (await enter(all, passcode)).headers.get('set-cookie')?.split(';')[0]

  const found: Record<string, string[]> = Object.fromEntries(ways.map(([way]) => [way, []]))
  for (const [settings, shown] of [
    [open],
    [guarded],
    [guarded, cookie],
    [{ ...guarded, tab_security_passcode: '99999' }, cookie],
    [{ ...guarded, tab_security_hide_gallery: 'true' }, cookie],
  ] as const) {
    await cloud.changeSettings(testEvent.id, settings)
    for (const [way, address] of ways) found[way]?.push(await follow(address, shown))
  }

  expect(found).toEqual({
    // no passcode, before it, after it, after it was changed, hidden
    'all pictures': ['all', 'asks', 'all', 'asks', 'none'],
    'one of all': ['all', 'asks', 'all', 'asks', 'none'],
    'slide show': ['all', 'asks', 'all', 'asks', 'none'],
    'running slide show': ['all', 'asks', 'all', 'asks', 'none'],
    'printed code': ['all', 'asks', 'all', 'asks', 'none'],
    'own link': ['all', 'own', 'all', 'own', 'own'],
    'own link, cut before the file': ['none', 'none', 'none', 'none', 'none'],
    'own link, cut in the file': ['none', 'none', 'none', 'none', 'none'],
  })
})

test("a guest's link opens their own picture, and nothing of another event", async () => {
  await cloud.changeSettings(testEvent.id, open)
  await storeFile({ cloud }, otherEvent.id, theirs, Buffer.from('a photo'))
  const base = getFilePathForSharing('').replace(/\?.*/, '')
  const others = `${base}?next=${otherEvent.id}`
  const look = async (address: string) => (await fetch(address)).text()
  expect(await look(`${others}&file=${theirs}`)).toContain('uid=')
  const awaited = theirs.replace('20260912', new Date().toISOString().slice(0, 10).replaceAll('-', ''))
  for (const address of [
    others,
    `${others}&file=`,
    `${others}&file=${mine}`,
    `${others}&file=${awaited}`,
    `${others}&reel=Party.mp4`,
    `${others}&picture=${theirs}`,
    `${others}&slideshow=1&known=`,
    getFilePathForSharing('Party.mp4', true).replace(String(testEvent.id), String(otherEvent.id)),
  ]) {
    const page = await look(address)
    expect.soft(page, address).not.toContain(theirs)
    expect.soft(page, address).not.toContain('uid=')
  }
})

test('who has tried too often waits, and whoever knows the passcode gets in', async () => {
  const check = createDoor({ free: 3, turn: 100, patience: 250 })
  const gallery = { id: 1 } as Gallery
  const tryOut = (given: string) => check(gallery, passcode, given)
  for (let guest = 0; guest < 20; guest++) expect(await tryOut(passcode)).toBe('right')
  const start = performance.now()
  const script = await Promise.all(Array.from({ length: 50 }, () => tryOut('00000')))
  expect(script.filter((answer) => answer === 'wrong').length).toBeLessThan(8)
  expect(script).toContain('busy')
  expect(performance.now() - start).toBeGreaterThan(200)
  expect(await tryOut(passcode)).toBe('right')
  expect(await check({ id: 2 } as Gallery, passcode, passcode)).toBe('right')
})

describe('in a browser', () => {
  let browser: Browser
  beforeAll(async () => {
    // As guests' browsers are: without cookies for what is only a part of a page.
    browser = await chromium.launch({
      executablePath: findProgram('chromium'),
      args: ['--test-third-party-cookie-phaseout'],
    })
  })
  afterAll(() => browser.close())
  const phone = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true }

  test.each([
    ['by itself', ''],
    ['as a part of another web page', `<iframe src="ALL" width="390" height="800"></iframe>`],
    [
      "in the operator's preview",
      `<iframe src="ALL" width="390" height="800" sandbox="allow-scripts allow-same-origin allow-forms" credentialless></iframe>`,
    ],
  ])('the passcode opens the gallery %s', async (_, frame) => {
    const context = await browser.newContext(phone)
    const page = await context.newPage()
    // For browsers this name is another web site.
    await page.goto(frame ? cloud.address.replace('127.0.0.1', 'localhost') : all)
    if (frame) await page.setContent(frame.replace('ALL', all))
    const gallery = frame ? page.frameLocator('iframe') : page
    const field = gallery.getByRole('textbox')
    const write = async (digits: string) => {
      if (!frame) return page.keyboard.type(digits)
      for (const digit of digits) await gallery.getByRole('button', { name: digit, exact: true }).tap()
    }

    await write('99999')
    await gallery.getByText('Incorrect Passcode. Please retry.').waitFor()
    expect(await field.inputValue()).toBe('')
    await write(passcode)
    await gallery.locator('.wall a').first().tap()
    await gallery.locator('.viewer').waitFor()
    await context.close()
  })

  test('where a part of another web page may keep nothing, the gallery opens beside it', async () => {
    const context = await browser.newContext(phone)
    const page = await context.newPage()
    // Right, and without a cookie.
    await context.route(all, (route) =>
      route.request().method() === 'POST' && !route.request().isNavigationRequest()
        ? route.fulfill({ status: 200 })
        : route.continue(),
    )
    await page.goto(cloud.address.replace('127.0.0.1', 'localhost'))
    await page.setContent(`<iframe src="${all}" width="390" height="800"></iframe>`)
    const frame = page.frameLocator('iframe')
    for (const digit of passcode) await frame.getByRole('button', { name: digit, exact: true }).tap()
    const [beside] = await Promise.all([
      context.waitForEvent('page'),
      frame.getByRole('button', { name: 'Open' }).tap(),
    ])
    await beside.locator('.wall a').first().waitFor()
    await context.close()
  })
})
