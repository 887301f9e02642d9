/*
 * Walks through the colour pages in a browser, from the first choices to an editor and back, and
 * compares the title, the colours of the small screen and the stored preferences. The route is
 * pushed before the screen is drawn, so that leaving the page has somewhere to go. A typed colour
 * is expected on the small screen first and in the preferences only after Confirm. Where a test
 * taps the arrow again, the clock first moves on by a second, the length of the page's tap guard.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass } from '../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import type { PageKey } from '../../settings/registry.ts'
import { SettingsScreen } from '../../settings/SettingsScreen.tsx'
import { getRoute, pressBackKey, push } from '../../shell/navigation.ts'
import { followWindow } from '../../ui/layout.ts'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const title = page.getByRole('heading', { level: 1 })
/** A sheet on its way out has a cross, too. */
const arrow = button('Close').first()
const code = page.getByRole('textbox')
const stored = () => readPreferences().appBrandingThemeColorHeaderButtonBgGallery
/** What the small screen shows is hidden from those who can't see it. */
const shown = () => getComputedStyle(document.querySelector('[aria-hidden] [aria-label="Gallery"]') as Element)

beforeEach(async () => {
  // The test of the picker counts on this height: its Select button must end below 1200.
  await page.viewport(800, 1280)
  followWindow()
  // The gallery is switched off for guests, yet `shown` needs its button, so the example's own
  // settings have to bring it back.
  updatePreferences({ eventID: 7, showGallery: false, appTheme: 'dark' })
})

async function open(activePage: PageKey) {
  const params = { activePage, pageTitle: 'Home Screen Theme Colors' }
  push('SettingsPage', params)
  await render(
    <div style={{ position: 'fixed', inset: 0 }}>
      <SettingsScreen {...params} />
    </div>,
  )
}

async function editGallery() {
  // The first tap enters a level, the second opens a sheet that asks which button is meant, and
  // the third answers it.
  for (const name of ['Header', 'Button Background', 'Gallery']) await button(name).click()
  await expect.element(title).toHaveTextContent('Button Background')
}

test('a colour shows at once, and is stored by the tick alone', async () => {
  await open('app_branding_theme_color')
  await editGallery()
  await code.fill('#b9644d')
  await userEvent.keyboard('{Enter}')
  await expect.poll(() => shown().backgroundColor).toBe('rgb(185, 100, 77)')
  // Going back drops the draft, so the small screen returns to the stored white.
  pressBackKey()
  await expect.element(title).toHaveTextContent('Header')
  await expect.poll(() => shown().backgroundColor).toBe('rgb(255, 255, 255)')
  expect(stored()).toBe('#FFFFFF')

  await button('Button Background').click()
  await button('Gallery').click()
  await code.fill('#12G')
  // The click first takes the focus from the field, so the code is read before the tick can act.
  // '#12G' is refused and the editor stays open.
  await button('Confirm').click({ force: true })
  await expect.element(page.getByText('This is not a valid hex color code.')).toBeVisible()
  await code.fill('#abc')
  await button('Confirm').click({ force: true })
  await expect.element(title).toHaveTextContent('Header')
  // The page puts a typed code in capitals but doesn't lengthen it.
  expect(stored()).toBe('#ABC')

  await pass(1000)
  await arrow.click()
  await button('More').click()
  await button('Reset to default').click()
  await expect.poll(stored).toBe('#FFFFFF')
  expect(readPreferences().appBrandingThemeColorHeaderButtonBgSettings).toBe('#676F90')
})

test('a double tap on the arrow leaves one level', async () => {
  await open('app_branding_theme_color')
  await editGallery()
  // The second tap meets the arrow of the level above, and only the guard keeps it from leaving
  // that as well.
  await arrow.dblClick()
  // Anchored, since a plain string would also match part of a longer title.
  await expect.element(title).toHaveTextContent(/^Header$/)
  await pass(1000)
  await arrow.click()
  await expect.element(title).toHaveTextContent('Home Screen Theme Colors')
})

test('the picker covers the page, and hands back a colour that nobody changed as it was', async () => {
  await open('app_branding_theme_color')
  await editGallery()
  await arrow.click()
  await button('Menu Background').click()
  const background = () => readPreferences().appBrandingThemeColorTopBackground
  const before = background()
  expect(before).toMatch(/^rgba/)
  await button('Choose Color').click()
  const select = button('Select')
  const { bottom } = (await select.findElement()).getBoundingClientRect()
  expect(bottom).toBeGreaterThan(1200)
  await select.click()
  // The field shows the code of a colour that is stored as 'rgba…'. Confirming both picker and
  // page without a change must keep the stored spelling, which the last line checks.
  await expect.element(code).toHaveValue('#FFFFFF00')
  await button('Confirm').click({ force: true })
  await expect.element(title).toHaveTextContent('Header')
  expect(background()).toBe(before)
})

test('a mirror’s header is reset to the theme, and its page is left from the only choice', async () => {
  updatePreferences({ mirrorboothThemeColorTopBackground: '#123456' })
  await open('mirrorbooth_theme_color')
  await button('More').click()
  await button('Reset to default').click()
  await expect.poll(() => readPreferences().mirrorboothThemeColorTopBackground).toBe('#1E1E1E')
  expect(readPreferences().mirrorboothThemeColorHeaderButtonBgSettings).toBe('#676F90')

  await editGallery()
  await code.fill('#b9644d22')
  await userEvent.keyboard('{Enter}')
  const box = button('Choose Color')
  // The second layer is 'none' where other pages have the squares, because this table sets
  // `seeThrough`.
  await expect.poll(() => getComputedStyle(box.element()).backgroundImage).toMatch(/^linear-gradient\([^#]*\), none$/)

  await box.click()
  const picker = page.getByRole('heading', { name: 'Button Block' })
  await expect.element(picker).toBeVisible()
  await expect.element(page.getByText('#B9644D22')).toBeVisible()
  // The first press closes the picker alone; the draft is still in the field afterwards.
  pressBackKey()
  await expect.element(picker).not.toBeInTheDocument()
  await expect.element(code).toHaveValue('#B9644D22')

  pressBackKey()
  await expect.element(title).toHaveTextContent(/^Header$/)
  await pass(1000)
  expect(getRoute()).toBe('SettingsPage')
  // The level above has Header as its only choice, so it is passed over and the whole page closes.
  pressBackKey()
  expect(getRoute()).toBe('Main')
})
