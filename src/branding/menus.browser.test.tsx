/*
 * Renders the branding menus in a browser and uses them as an operator would. The first test
 * counts what a page shows without data from an event, the next stores a voice through its wheel,
 * and the last two look at the template page with a search and with foreign rows. Preferences are
 * shared between the tests, so those that depend on them set them before rendering.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { setSpeed } from '../core/clock.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../core/preferences.ts'
import { AppBranding } from './AppBranding.tsx'
import { MirrorBoothBranding } from './MirrorBoothBranding.tsx'
import { TemplateBranding } from './TemplateBranding.tsx'

test.each([
  ['menu_app_branding', AppBranding, 4, 12],
  ['menu_mirrorbooth_branding', MirrorBoothBranding, 5, 20],
])('without a settings tree %s has its sections and rows', async (pageKey, Page, sections, rows) => {
  // Without `eventData` there is no tree to read, so the rows must come from the app's own
  // defaults.
  setPreferences({ ...defaultPreferences, eventID: 1, eventData: null })
  const { container } = await render(<Page pageKey={pageKey} />)
  // Counts inside the sections of `main` only, so the page header adds nothing: an `h2` for each
  // section and a `b` for each row.
  const count = (selector: string) => container.querySelectorAll(`main section ${selector}`).length
  expect([count('h2'), count('b')]).toEqual([sections, rows])
})

test('a voice is stored once it was chosen', async () => {
  setSpeed(20)
  const stored = () => readPreferences().mirrorboothVoiceOverLanguage
  setPreferences({ ...defaultPreferences, eventID: 1 })
  await render(<MirrorBoothBranding pageKey="menu_mirrorbooth_branding" />)
  const row = page.getByRole('button', { name: /^Voice Over Language/ })
  const done = page.getByRole('button', { name: 'Done' })
  await expect.element(row).toHaveTextContent('Default')
  await row.click()
  // No voice is chosen yet, so there is nothing to confirm. Picking one enables the button, and
  // only pressing it stores the voice.
  await expect.element(done).toBeDisabled()
  await page.getByRole('button', { name: 'English (male)' }).click()
  await expect.element(done).toBeEnabled()
  await done.click()
  // Polled, because the value may arrive some time after the click.
  await expect.poll(stored).toBe('english-male')
  await expect.element(row).toHaveTextContent('English (male)')
})

test('an operator reads where templates are made, whatever was searched for', async () => {
  // The search does not match the row's title, yet the row must be there to press.
  await render(<TemplateBranding pageKey="menu_template_branding" search={{ title: 'Colors' }} />)
  await page.getByRole('button', { name: /^Manage Template/ }).click()
  await expect.element(page.getByRole('dialog')).toHaveTextContent(/Access Kalvion Designer/)
  await page.getByRole('button', { name: 'OK' }).click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

test('a page of an event that has none of its rows says so', async () => {
  const childs = [{ key: 'other', option: 'toggle', title: 'Other' }]
  // The only child has a key that is not a row of this page, so nothing is left to list. This
  // differs from having no tree, where the defaults step in.
  setPreferences({ ...defaultPreferences, eventID: 1, eventData: [{ key: 'menu_template_branding', childs }] })
  await render(<TemplateBranding pageKey="menu_template_branding" />)
  await expect.element(page.getByText('0 results found')).toBeVisible()
})
