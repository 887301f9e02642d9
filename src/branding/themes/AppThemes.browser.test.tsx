/*
 * Drives the theme page inside the real navigation stack, from opening it to the written
 * preferences. The `cloud` helper decides whether the theme pack can be downloaded, which gives
 * one run with the built-in look alone and others with a full pack. The helpers find tiles by
 * their `aria-pressed` attribute. The tests follow the wait, the choice, the walk through the
 * small screens and the way back to `Main`.
 */
import { beforeEach, expect, onTestFinished, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { changeLanguage } from '../../i18n/i18n.ts'
import { getRoute, push, reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { themePages } from './themePages.ts'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const downloading = page.getByRole('dialog', { name: 'Downloading files...' })
const tiles = () => [...document.querySelectorAll('[aria-pressed]')].map(({ textContent }) => textContent)
const marked = () => [...document.querySelectorAll('[aria-pressed=true]')].map(({ textContent }) => textContent)

type ThemePage = keyof typeof themePages

/**
 * `Main` lies beneath the settings page, so a confirmed choice can go back to it; the tests take
 * the route `Main` as the sign that the page has closed.
 */
async function open(activePage: ThemePage, settings: Partial<Preferences> = {}) {
  setPreferences({ ...defaultPreferences, eventID: 7, ...settings })
  reset('Main')
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main') }} />)
  push('SettingsPage', { activePage, pageTitle: 'App Themes' })
}

// Undoes the failure that the first test sets up, so the later ones can download. The width of 800
// is also what the last test measures against.
beforeEach(async () => {
  await page.viewport(800, 1280)
  await cloud.mend('assets')
})

test('without a pack there is the built-in look, and the wait ends', async () => {
  await cloud.fail('assets', { status: 503 })
  await open('app_branding_app_themes', { appBrandingAppThemesLanding: 'wedding_2' })
  await expect.element(downloading).toBeVisible()
  await expect.element(downloading).not.toBeInTheDocument()
  // The stored `wedding_2` has no tile without the pack, so nothing is marked, not even the
  // built-in look.
  expect([tiles(), marked()]).toEqual([['Default'], []])

  await button('Default').click()
  expect(marked()).toEqual(['Default'])
  await button('Confirm').click()
  await expect.poll(getRoute).toBe('Main')
  expect(readPreferences().appBrandingAppThemesLanding).toBeFalsy()
})

test.each(Object.keys(themePages) as ThemePage[])(
  '%s shows a theme on three small screens before it is written',
  async (activePage) => {
    // The preference fields that this page writes. `all` gives each of them the same theme, as a
    // confirmed choice does.
    const fields = Object.values(themePages[activePage].settings)
    const all = (theme: string) => Object.fromEntries(fields.map((field) => [field, theme]))
    await open(activePage, all('mothers_day'))
    await expect.element(downloading).toBeVisible()
    await expect.element(button('Birthday')).toBeVisible()
    await expect.element(downloading).not.toBeInTheDocument()
    // The pack has a folder called Default as well; the picker drops it in favour of its own tile
    // for the built-in look.
    expect(tiles().filter((name) => name === 'Default')).toHaveLength(1)
    expect(marked()).toEqual(["Mother's Day"])
    const photo = () => document.querySelector('[data-route=SettingsPage] nav [aria-label=Photo] svg g g')
    // It had no files yet when the page opened.
    await expect.poll(photo).toBeTruthy()

    await button('Wedding 2').click()
    expect(marked()).toEqual(['Wedding 2'])
    // The choice belongs to the page and not to the screen shown, so the mark has to survive each
    // step.
    for (const name of ['Thank You', 'Session Countdown']) {
      await button('Next').click()
      await expect.element(page.getByText(`Preview - ${name}`)).toBeVisible()
      expect(marked()).toEqual(['Wedding 2'])
    }
    // The third screen is the last, so there is no way further.
    await expect.element(button('Next')).not.toBeInTheDocument()
    // Up to here the choice lives only in the page: the stored fields still name the theme from
    // the start.
    expect(readPreferences()).toMatchObject(all('mothers_day'))

    await button('Confirm').click()
    await expect.poll(getRoute).toBe('Main')
    expect(readPreferences()).toMatchObject(all('wedding_2'))
  },
)

test('the arrows stand at their edges in every language', async () => {
  // The language is shared by the tests in this file, whose locators use English names, so it is
  // put back even when this test fails.
  onTestFinished(() => changeLanguage('en'))
  changeLanguage('es')
  await open('app_branding_app_themes')
  await button('Siguiente').click()
  const previous = await button('Anterior').findElement()
  // A horizontal scale of -1: the one arrow icon is mirrored to point back.
  expect(getComputedStyle(previous).transform).toBe('matrix(-1, 0, 0, 1, 0, 0)')
  expect(button('Siguiente').element().getBoundingClientRect().right).toBeGreaterThan(700)
})
