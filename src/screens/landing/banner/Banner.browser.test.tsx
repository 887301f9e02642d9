/*
 * Tests how the banner covers the page and closes, and when `getBanner` has something to show.
 * Both mocked modules keep their real code under a spy: most requests reach the test cloud, while
 * the last test puts its own document in place of the answer.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { date } from '../../../core/clock.ts'
import { MMKV_PROMOTIONAL_BANNER } from '../../../core/storageKeys.ts'
import { readJson, storageSet } from '../../../core/store.ts'
import { request, toAnswer } from '../../../platform/internet/http.ts'
import { open } from '../../../platform/internet/links.ts'
import { pressBackKey } from '../../../shell/navigation.ts'
import { cloud } from '../../../test/cloud.ts'
import { Banner } from './Banner.tsx'
import { getBanner } from './getBanner.ts'

vi.mock('../../../platform/internet/http.ts', { spy: true })
vi.mock('../../../platform/internet/links.ts', { spy: true })

const switchBanner = (state: 'on' | 'off') => request(`${cloud.address}/events/banner/${state}`, { method: 'POST' })

const picture = page.getByRole('button', { name: 'Open URL' })
const below = vi.fn()

beforeEach(async () => {
  // Resetting brings back the real `request`, which the last test replaces and `switchBanner`
  // needs.
  vi.mocked(request).mockReset()
  vi.mocked(open).mockReset().mockResolvedValue(true)
  below.mockReset()
  await switchBanner('on')
})

const show = () =>
  render(
    <Banner>
      <button type="button" onClick={below}>
        Below
      </button>
    </Banner>,
  )

test.each([
  ['the close button', () => page.getByRole('button', { name: 'Close' }).click()],
  ['a tap beside the picture', () => page.elementLocator(document.body).click({ position: { x: 5, y: 5 } })],
  ['the back key', pressBackKey],
])('the banner covers the page until %s', async (_, close) => {
  await show()
  await picture.click()
  // Opening the link must not close the banner, so it is looked for again after the call.
  await expect.poll(() => vi.mocked(open).mock.calls).toHaveLength(1)
  await expect.element(picture).toBeVisible()
  expect(page.getByText('Below').element().closest('[inert]')).not.toBeNull()

  await close()
  await expect.element(picture).not.toBeInTheDocument()
  // A precision of -4 allows a difference of less than 10,000 / 2 = 5000 milliseconds between the
  // stored time and now.
  expect(Date.parse(readJson<string>(MMKV_PROMOTIONAL_BANNER) as string)).toBeCloseTo(date().getTime(), -4)
  await page.getByText('Below').click()
  expect(below).toHaveBeenCalledTimes(1)
})

/**
 * A date in JSON has quotes around it, which `getBanner` cuts off before it parses the time.
 */
const minutesAgo = (minutes: number) => JSON.stringify(new Date(date().getTime() - minutes * 60_000))

// Three days are 4320 minutes: 2880 is too soon, 4321 is just enough. "soon" parses to NaN, and
// since no comparison with NaN holds, the banner stays away.
test.each([
  ['two days ago', minutesAgo(2 * 24 * 60), false],
  ['three days and a minute ago', minutesAgo(3 * 24 * 60 + 1), true],
  ['nobody knows when', '"soon"', false],
])('closed %s, the banner comes back: %s', async (_, closed, comesBack) => {
  storageSet(MMKV_PROMOTIONAL_BANNER, closed)
  expect(!!(await getBanner())).toBe(comesBack)
})

/**
 * The rows below spoil one field at a time, so a refusal can only come from that field.
 */
const good = { image: `${cloud.address}/events/banner.png`, link: 'https://example.org', enabled: true }

test.each([
  ['is no JSON', '<html>', false],
  ['holds nothing', 'null', false],
  ['is switched off', { ...good, enabled: false }, false],
  ['has a word for its switch', { ...good, enabled: 'false' }, false],
  ['has no link', { ...good, link: '' }, false],
  ['has a number for a picture', { ...good, image: 7 }, false],
  ['has a broken picture', { ...good, image: `${cloud.address}/events/codes` }, false],
  ['is whole', good, true],
])('a document that %s is shown: %s', async (_, document, isShown) => {
  // Texts go out as they stand, so that an answer which isn't JSON can be tried too.
  const text = typeof document === 'string' ? document : JSON.stringify(document)
  vi.mocked(request).mockReturnValue(toAnswer(async () => ({ status: 200, headers: {}, text })))
  expect(!!(await getBanner())).toBe(isShown)
})
