/*
 * Drives the operator's menu through the real screens and navigation stack, and checks where each
 * entry leads. The tests share the global preferences, storage and stack, which beforeEach puts
 * back before it renders the app. Most expectations read the stack or the top screen's params,
 * since the menu speaks to the main screen and the settings through these.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { loadEventFromJSON } from '../../../activation/loadEvent.ts'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { pass, setSpeed } from '../../../core/clock.ts'
import { ONLINE_DEMO_PB_EVENT_ID, ONLINE_DEMO_PB_KEY } from '../../../core/constants.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../../core/preferences.ts'
import { MMKV_UPDATES_READ } from '../../../core/storageKeys.ts'
import { storageDel, storageGet, storageSet } from '../../../core/store.ts'
import { getEntries, getRoute, goBack, navigate, push, rebuild, reset } from '../../../shell/navigation.ts'
import { cloud } from '../../../test/cloud.ts'

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * A screen on its way out is still among the entries, and would spoil the comparison of the stack.
 */
const screens = () => getEntries().filter(({ phase }) => phase !== 'leaving')
const stack = () => screens().map(({ name }) => name)
const params = () => screens().at(-1)?.params
/**
 * The veil that closes the menu is clicked at this point instead of at its middle.
 */
const besideMenu = { position: { x: 400, y: 300 } }
const demo = { env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY }

beforeEach(async () => {
  setSpeed(1)
  storageDel(MMKV_UPDATES_READ)
  // Undoes the failure that the test about news causes, so that the order of tests doesn't matter.
  await cloud.mend('events')
  setPreferences({ ...defaultPreferences, eventID: 7, eventName: 'Gala' })
  reset('Main')
  rebuild()
  await render(<StackView screens={collectScreens()} />)
})

test('two quick taps open one page, whose menu marks it, changes it and leads back', async () => {
  navigate('Menu')
  const timeOuts = button('Session Time outs')
  await expect.element(timeOuts).toBeVisible()
  // Both clicks are sent straight to the element in one go, with no waiting between them, so the
  // second falls within the menu's tap guard.
  for (let tap = 0; tap < 2; tap++) (timeOuts.element() as HTMLElement).click()
  expect(stack()).toEqual(['Main', 'Menu', 'SettingsPage'])
  const opened = { activePage: 'menu_sessions_timeouts', pageTitle: 'Session Time outs', pageSection: 'Essentials' }
  expect(params()).toEqual(opened)

  // This menu is opened from a settings page, so closing it goes back to that page.
  await button('Menu').click()
  await expect.element(timeOuts).toHaveAttribute('aria-current', 'page')
  await button('Close').click(besideMenu)
  expect(stack()).toEqual(['Main', 'Menu', 'SettingsPage'])

  // However long operators look round, the stack stays as low as this.
  await pass(1000)
  await button('Menu').click()
  await button('Sessions').click()
  expect(stack()).toEqual(['Main', 'Menu', 'SettingsPage'])
  expect(params()).toMatchObject({ activePage: 'menu_sessions' })
  // Under the page lies the menu that was opened from the main screen. Closing that one navigates
  // to Main and asks it to hide its alerts.
  goBack()
  await button('Close').click(besideMenu)
  expect(stack()).toEqual(['Main'])
  expect(params()).toEqual({ hideAlerts: true })
})

test('a page from the favourites is marked among them, and a closed section stays closed', async () => {
  updatePreferences({ favoriteMenuItems: [{ key: 'menu_camera', title: 'Camera', order: 1 }] })
  push('Menu', { activeMenuItem: 'Camera', fromSettings: true, highlightFavorite: true })
  await expect.element(button('Camera').first()).toHaveAttribute('aria-current', 'page')
  await expect.element(button('Camera').last()).not.toHaveAttribute('aria-current')
  // Folding the section removes its own Camera entry, so the name now fits the favourite alone.
  await button('Essentials').click()
  await expect.element(button('Camera')).toHaveAttribute('aria-current', 'page')
  goBack()
  // The menu is built again from the preferences, where the fold was saved.
  navigate('Menu')
  await expect.element(button('Sessions')).not.toBeInTheDocument()
  await button('Camera').click()
  expect(params()).toMatchObject({ activePage: 'menu_camera', pageSection: 'Favorites', fromFavoriteMenu: true })
})

test('news that nobody has read are counted, and broken ones change nothing', async () => {
  navigate('Menu')
  await expect.element(button(/3 Updates$/)).toBeVisible()
  expect(storageGet(MMKV_UPDATES_READ)).toBe('[]')
  await cloud.fail('events', { status: 503 })
  push('Updates')
  // Of these entries one matches an item of the news, which leaves 2 of 3 unread. The null and the
  // unknown number count for nothing.
  storageSet(MMKV_UPDATES_READ, '["1", null, 99]')
  goBack()
  await expect.element(button(/2 Updates$/)).toBeVisible()
  // Text that is no JSON counts as nothing read, so all 3 are unread again.
  storageSet(MMKV_UPDATES_READ, 'broken')
  await expect.element(button(/3 Updates$/)).toBeVisible()
})

test('the main screen is asked to refresh and to close the event, a test event is left here', async () => {
  navigate('Menu')
  await button('Refresh Event').click()
  expect(stack()).toEqual(['Main'])
  await button('Confirm to Refresh the Event').click()
  navigate('Menu')
  await button('Close Event').click()
  await expect.element(button('Continue to Close Event')).toBeVisible()
  // Once a password protects the menu, the main screen is told to close without its alert, and the
  // code page follows directly.
  updatePreferences({ passwordRequired: true })
  navigate('Menu')
  await button('Close Event').click()
  await expect.poll(getRoute).toBe('CloseEvent')

  // A test event has an exit of its own, which leads to the landing screen without passing through
  // the main screen's question.
  await loadEventFromJSON({ ...demo, testing: true })
  navigate('Menu')
  await button('Exit Test Event').click()
  await expect.poll(getRoute).toBe('Landingscreen')
  expect(readPreferences().eventID).toBe(null)
})

test('a station is left after a question', async () => {
  await loadEventFromJSON(demo)
  updatePreferences({ onlineSyncMode: true })
  navigate('Menu')
  await button('Close Online Sync Mode').click()
  // The question also offers the queue, and taking that keeps the station as it is. Only the
  // second answer, below, leaves it.
  await button('Manage sharing queue').click()
  await expect.poll(getRoute).toBe('Queue')
  navigate('Menu')
  // Time runs faster from here, so that waits on the way out don't hold up the test.
  setSpeed(100)
  await button('Close Online Sync Mode').click()
  await button('Exit sharing station').click()
  await expect.poll(getRoute).toBe('Landingscreen')
})
