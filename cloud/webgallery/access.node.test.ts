// Who sees which pictures, by each way into the gallery.
import { type Browser, chromium } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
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
import { createDoor, writeTicket } from './access.ts'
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

const venue = '203.0.113.9'
const from = (network: string) => ({ 'x-forwarded-for': `${Math.random()}, ${network}` })
const gallery = { id: 1, token: 'known' } as Gallery

test.each([
  ['makes up its tickets, in the same network', () => [`page-${Math.random()}.made-up`, venue], ['right', 'right']],
  ['opens the page for each try', () => [writeTicket(gallery), '198.51.100.7'], ['right', 'right']],
  // Nothing tells it from a guest who has come without a picture.
  ['opens the page for each try, in the same network', () => [writeTicket(gallery), venue], ['busy', 'right']],
  ['comes from everywhere', () => [writeTicket(gallery), `${Math.random()}`], ['busy', 'right']],
])('an hour with a script that %s', async (_, script, expected) => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const door = createDoor()
  const enter = async (ticket: string, network: string, given: string) => {
    const request = new Request(all, {
      method: 'POST',
      headers: from(network),
      body: new URLSearchParams({ ticket, passcode: given }),
    })
    return door.check(gallery, passcode, await door.readGuest(gallery, request))
  }
  let looked = 0
  const found = new Set<string>()
  for (let second = 0; second < 3600; second++) {
    vi.setSystemTime(second * 1000)
    for (let tries = 0; tries < 3; tries++) {
      const [ticket = '', network = ''] = script()
      if ((await enter(ticket, network, '99999')) === 'wrong') looked++
    }
    if (second < 60 || second % 60) continue
    // One in ten guests mistypes.
    if (second % 600 === 0) await enter(writeTicket(gallery), venue, '01235')
    const page = await enter(writeTicket(gallery), venue, passcode)
    const picture = await enter(writeTicket(gallery, `${second}.jpg`), venue, passcode)
    found.add(`${page} ${picture}`)
  }
  vi.useRealTimers()
  expect([...found]).toEqual([expected.join(' ')])
  expect(looked).toBeLessThanOrEqual(50 + 3600 / 5)
})

test('guests get in at once while a script goes on guessing', async () => {
  const open = async (address: string, headers: Record<string, string>) => {
    const page = await fetch(address, { headers })
    const [, ticket = ''] = /name="ticket" value="([^"]+)"/.exec(await page.text()) ?? []
    return (passcode: string) =>
      fetch(page.url, { method: 'POST', headers, body: new URLSearchParams({ passcode, ticket }), redirect: 'manual' })
  }
  const answers: number[] = []
  const ended = new AbortController()
  const guess = async () => {
    while (!ended.signal.aborted) {
      const headers = { ...from('198.51.100.7'), cookie: `gallery-${testEvent.id}=${Math.random()}` }
      answers.push((await (await open(all, headers))('99999')).status)
    }
  }
  const script = Promise.all([guess(), guess(), guess(), guess()])
  await expect.poll(() => answers.includes(429), { timeout: 20_000 }).toBe(true)
  const own = await (await fetch(getFilePathForSharing(mine))).text()
  const [, toAll = ''] = /<h2><a href="([^"]+)"/.exec(own) ?? []
  for (const address of [getGalleryCodeUrl() ?? '', new URL(toAll.replaceAll('&#38;', '&'), all).href]) {
    const enter = await open(address, from(venue))
    expect((await enter(passcode)).status).toBe(303)
  }
  ended.abort()
  await script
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
