/*
 * Renders the header in a browser against the app's navigation, preferences and clock, and checks
 * where its buttons lead and what they store. Time moves on through pass, so a second tap falls
 * inside a guard's wait until a test lets that wait run out. Each test starts from the same pages
 * and an empty list of favourites.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { getRoute, navigate, pressBackKey, push, reset } from '../../shell/navigation.ts'
import { SettingsHeader, type SettingsHeaderProps } from './SettingsHeader.tsx'

beforeEach(() => {
  // Without this, real time could run out a guard's wait between two clicks.
  setSpeed(0)
  updatePreferences({ favoriteMenuItems: [] })
  reset('Main')
  push('Search')
  // Three different pages lie on the stack, so a step back (Search) can be told from a reset
  // (Main).
  push('SettingsPage', { activePage: 'menu_sessions' })
})

/**
 * Without exact, a name such as "Select all" would also match "Deselect all".
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
const search = { key: 'sessions', title: 'beep' }

// The rows also fix which source wins: fromFavoriteMenu over enableBack, and fromFavoriteSettings
// over a search.
test.each<[SettingsHeaderProps, string]>([
  [{}, 'Main'],
  [{ enableBack: true, fromFavoriteMenu: true }, 'Main'],
  [{ enableBack: true }, 'Search'],
  [{ search }, 'Search'],
  [{ search, fromFavoriteSettings: true }, 'FavoritesFromLeft'],
])('back with %j leads to %s, once for a double tap', async (from, route) => {
  await render(<SettingsHeader title="Sessions" {...from} />)
  await button('Back').click()
  expect(getRoute()).toBe(route)
  // The header stays rendered, so a second tap that got through would move the route away from
  // Menu.
  navigate('Menu')
  await button('Back').click()
  expect(getRoute()).toBe('Menu')
  // As long as the wait that the header gives its guard.
  await pass(1000)
  await button('Back').click()
  expect(getRoute()).not.toBe('Menu')
})

test('the star adds the page to the favourites and takes it out again', async () => {
  await render(<SettingsHeader title="Sessions" subtitle="Essentials" pageKey="sessions" enableFavorite />)
  await button('Favorite').click()
  // Falls within the star's wait of 500 and is dropped. If it counted, the list would be empty
  // again.
  await button('Favorite').click()
  expect(readPreferences().favoriteMenuItems).toEqual([
    { key: 'sessions', title: 'Sessions', section: 'Essentials', order: 1 },
  ])
  await pass(500)
  await button('Favorite').click()
  expect(readPreferences().favoriteMenuItems).toEqual([])
})

test('the search bar keeps its term when it closes', async () => {
  const found = vi.fn()
  await render(<SettingsHeader title="Sessions" enableSearch showSearchResults={found} search={search} />)
  // The title of the search is reported as the first term, before anything is typed.
  expect(found.mock.lastCall).toEqual(['beep'])
  await button('Search').click()
  await expect.element(page.getByRole('heading')).not.toBeInTheDocument()
  const field = page.getByRole('textbox')
  await expect.element(field).toHaveFocus()
  await field.fill('flash')
  // While the bar is open this closes the bar, not the page. The term stays because it is no
  // longer "beep"; an unchanged one would be emptied.
  await button('Close').click()
  await expect.element(page.getByRole('heading')).toBeVisible()
  expect(getRoute()).toBe('SettingsPage')
  expect(found.mock.lastCall).toEqual(['flash'])
  await button('Search').click()
  await button('Clear').click()
  expect(found.mock.lastCall).toEqual([''])
})

test('what a page hands back late takes no letter away, and a new request is followed', async () => {
  const header = (title: string) => <SettingsHeader enableSearch alwaysOpenSearchBar search={{ title }} />
  const { rerender } = await render(header(''))
  const field = page.getByRole('textbox')
  for (const typed of ['fl', 'fla', 'flash']) await field.fill(typed)
  // Both terms were typed a moment ago, so they count as echoes. Followed as requests, they would
  // set the field back to "fla".
  for (const late of ['fl', 'fla']) await rerender(header(late))
  await expect.element(field).toHaveValue('flash')
  await rerender(header('beep'))
  await expect.element(field).toHaveValue('beep')
  // Once this has passed, typed terms are forgotten and the same "fla" counts as a request.
  await pass(1000)
  await rerender(header('fla'))
  await expect.element(field).toHaveValue('fla')
})

test("the device's back key closes what the button closes", async () => {
  const onClose = vi.fn()
  await render(<SettingsHeader title="Gallery" enableClose onClose={onClose} />)
  pressBackKey()
  expect(onClose).toHaveBeenCalledOnce()
  // The page's onClose has handled the key, so navigation takes no step back.
  expect(getRoute()).toBe('SettingsPage')
})

test('what acts on a choice waits for one', async () => {
  const act = vi.fn()
  const actions = { onConfirm: act, onSeenPress: act, toggleShowMenu: act }
  // A showToggleMenu of false still draws its button; only undefined leaves it out.
  await render(
    <SettingsHeader {...actions} confirmDisabled enableConfirm enableSeen enableSelectAll showToggleMenu={false} />,
  )
  for (const name of ['Confirm', 'Seen', 'Select all', 'Show menu']) await expect.element(button(name)).toBeDisabled()
})
