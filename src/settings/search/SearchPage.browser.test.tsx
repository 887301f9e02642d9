/*
 * Drives the search in a browser through the app's StackView, and checks both what is drawn and
 * which entries navigation holds. Before each test the clock's speed is set to 0 and the screens
 * are rendered, with Main left empty. A test then goes to the search itself and reads the params
 * of the top entry to see where a hit has led.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { setSpeed } from '../../core/clock.ts'
import { getEntries, navigate } from '../../shell/navigation.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'

/**
 * A string must match the whole name, so "Photo AI" doesn't find "Enable Photo AI" too.
 */
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const params = () => getEntries().at(-1)?.params

beforeEach(async () => {
  setSpeed(0)
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main') }} />)
})

test('two quick taps on a hit open its page once, and below it the search stays as it was', async () => {
  navigate('Search')
  const field = page.getByRole('textbox')
  await expect.element(field).toHaveFocus()
  await field.fill('photo')
  const hit = button('Enable Photo AI')
  await expect.element(hit).toBeInTheDocument()
  hit.element().scrollIntoView()
  // Taken after the scrolling, to compare with the place after the way back.
  const place = hit.element().getBoundingClientRect().top
  // No await stands between the clicks, so the second comes before the test has waited for the new
  // page.
  for (let tap = 0; tap < 2; tap++) (hit.element() as HTMLElement).click()
  expect(getEntries().map(({ name }) => name)).toEqual(['Main', 'Search', 'SettingsPage'])
  expect(params()).toEqual({
    activePage: 'menu_photo_functions',
    pageTitle: 'Photo Functions',
    pageSection: 'Photo',
    search: { key: 'show_photo_ai', title: 'Enable Photo AI' },
  })

  await button('Back').click()
  await expect.element(page.getByText('Showing results for "photo"')).toBeInTheDocument()
  await expect.element(field).toHaveValue('photo')
  expect(hit.element().getBoundingClientRect().top).toBe(place)
})

test('filters alone list their pages, and a hit on a tab opens it', async () => {
  navigate('Search')
  await button('Category Filters (0/30)').click()
  await button('Web Gallery Branding').click()
  await button('Photo AI').click()
  await button('Search').click()
  // The filters are closed now, so this is the chip of a chosen page, and the tap takes it out:
  // two pages become one.
  await button('Photo AI').click()
  await expect.element(button('Category Filters (1/30)')).toBeVisible()
  await expect.element(page.getByText(/^\d+ results found$/)).toBeVisible()
  // This line needs a term, and here only a page is chosen.
  await expect.element(page.getByText('Showing results for')).not.toBeInTheDocument()
  await button('Favicon').click()
  expect(params()).toMatchObject({
    activePage: 'menu_web_gallery_branding',
    activeTab: 'webgallery_branding_tab_logo',
  })
})
