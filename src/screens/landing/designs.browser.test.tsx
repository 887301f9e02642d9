/*
 * Tests which design a word from the remote configuration selects, and where the buttons of each
 * design lead. The word is put in through a spy on `retrieveValueRC`, and the reports are read
 * back from the test cloud. `open` only pretends to succeed, so its calls can be compared without
 * leaving the page.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { retrieveValueRC } from '../../core/internet/remoteConfig.ts'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { MMKV_PREF_LANGUAGE } from '../../core/storageKeys.ts'
import { storageSet } from '../../core/store.ts'
import { type TextKey, t } from '../../i18n/i18n.ts'
import { config } from '../../platform/config.ts'
import { open } from '../../platform/internet/links.ts'
import { getRoute, reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { LandingScreen } from './LandingScreen.tsx'

vi.mock('../../core/internet/remoteConfig.ts', { spy: true })
vi.mock('../../platform/internet/links.ts', { spy: true })

/**
 * The match is exact because one design's "360 Spinner" is also the beginning of the other's "360
 * Spinner Demo".
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })

beforeEach(async () => {
  // Reports of an earlier test would otherwise satisfy the expectations of the next.
  await cloud.forget('analytics')
  vi.mocked(open).mockReset().mockResolvedValue(true)
  setPreferences(defaultPreferences)
  reset('Landingscreen')
})

function show(design?: string) {
  // Set before rendering, since the screen asks for its design as soon as it mounts.
  vi.mocked(retrieveValueRC).mockReturnValue(design)
  return render(
    <div style={{ position: 'fixed', inset: 0 }}>
      <LandingScreen />
    </div>,
  )
}

const reports = async () =>
  (await cloud.calls('analytics')).map(({ body }) => {
    const { name, parameters } = body as { name: string; parameters: { landing?: string } }
    return [name, parameters.landing]
  })

// Only a known word selects the second design; an unknown one and none at all both give the old
// one, which is also the name that the reports carry.
test.each([
  ['variant1', '360 Spinner Demo', 'variant1'],
  ['variant2', '360 Spinner', 'old'],
  [undefined, '360 Spinner', 'old'],
])('the word %s from afar chooses a design, which names the demo events', async (word, demo, landing) => {
  await show(word)
  await button(demo).click()
  await expect.poll(getRoute).toBe('Onboarding')
  await expect.poll(reports).toEqual(
    expect.arrayContaining([
      ['landing', landing],
      ['demo_spinner', landing],
    ]),
  )
})

test('the empty word leaves the first screen empty', async () => {
  const { container } = await show('')
  await expect.poll(() => container.querySelector('main')?.textContent).toBe('')
  // Elements are counted besides the text, since an icon or a loader may hold no text.
  await expect.poll(() => container.querySelectorAll('main span, main button')).toHaveLength(0)
})

// Controls are given by text key, because their visible names depend on the language.
test.each<[design: string, control: TextKey, report: string, address: string]>([
  ['old', 'LANDINGSPAGE_TRY_OUT', 'try_now', config.SIGN_UP_URL_PT],
  ['old', 'MENU_SUPPORT', 'show_support', config.SUPPORT_URL_EN],
  ['variant1', 'LANDINGSPAGE_FIRST_EVENT_BTN', 'set_up_first_event', config.NEW_EVENT_URL],
  ['variant1', 'LANDINGSPAGE_TRIAL_BTN', 'try_it_now', config.SIGN_UP_URL_PT],
  ['variant1', 'LANDINGSPAGE_EVENTMANAGER_LINK', 'show_event_manager', config.EVENT_MANAGER_URL],
  ['variant1', 'LANDINGSPAGE_HELP', 'show_support', config.CONTACT_URL_PT],
])('in Portuguese, the design "%s" asks before %s opens a page', async (design, control, report, address) => {
  // Stored before `show`, as the screen picks its language on mounting. `t(control)` comes after
  // it and so gives the Portuguese name.
  storageSet(MMKV_PREF_LANGUAGE, 'pt-BR')
  await show(design)
  await button(t(control)).click()
  await expect.element(page.getByText(t('LEAVE_WARNING_TEXT'))).toBeVisible()
  expect(open).not.toHaveBeenCalled()
  await button(t('OPEN_URL')).click()
  await expect.poll(() => vi.mocked(open).mock.calls).toEqual([[address]])
  await expect.poll(reports).toContainEqual([report, design])
})

test('the second design leads to the ways to activate an event, and to the tutorials', async () => {
  await show('variant1')
  await button('Scan Event QR').click()
  await expect.element(button('Test Event')).toBeVisible()
  // An open sheet covers the page, so it has to go before the button beneath can be used.
  await button('Close').click()
  await button('Tutorials').click()
  expect(getRoute()).toBe('Tutorials')
})

test.each([
  ['at the edge', 'usual', '16px'],
  ['below the others', 'large', '20px'],
])('the lowest buttons of the second design are %s where people read %s letters', async (place, _, size) => {
  await page.viewport(800, 1422)
  const { style } = document.documentElement
  style.fontSize = size
  await expect.poll(() => getComputedStyle(document.documentElement).fontSize).toBe(size)
  await show('variant1')
  const lowest = (await button('Tutorials').findElement()).getBoundingClientRect()
  // Put back before the expectation, so that a failure doesn't leave large letters to the tests
  // that follow.
  style.fontSize = ''
  // In a window 1422 pixels high, a button counts as being at the edge when its bottom lies below
  // 1372. Larger letters make the page longer and push it out of that strip or past the window's
  // end.
  expect(innerHeight - lowest.bottom < 50 ? 'at the edge' : 'below the others').toBe(place)
})
