/*
 * Drives the real stack of screens through its public functions and compares it, bottom first,
 * with short texts. The stack and its clock are shared by the whole module, so each test starts
 * from a settled Main. Time moves on by `pass`, which lets a test look at the stack both during a
 * transition and after it. The last test follows how the stack holds back work that would disturb
 * a guest.
 */
import { beforeEach, expect, test } from 'vitest'
import { pass, setSpeed } from '../core/clock.ts'
import type { PageKey } from '../settings/registry.ts'
import { whenNoGuest } from './guests.ts'
import {
  close,
  getEntries,
  getRoute,
  goBack,
  navigate,
  push,
  rebuild,
  replace,
  reset,
  setParams,
} from './navigation.ts'

beforeEach(async () => {
  setSpeed(0)
  // Waiting after the reset lets Main finish entering and the old screens finish leaving.
  // Otherwise their phases would show up in the next test's stack.
  reset('Main', { hideAlerts: true })
  await pass(1000)
})

const settings = (activePage: PageKey) => ({ activePage })
/**
 * A phase is named only while a screen moves, so a plain name means that it has settled: "Search
 * entering" becomes "Search".
 */
const shown = () =>
  getEntries().map(({ name, params, phase }) => {
    const page = 'activePage' in params ? `(${params.activePage})` : ''
    return `${name}${page}${phase === 'there' ? '' : ` ${phase}`}`
  })

// Each row acts on Main, SettingsPage(menu_camera), Search. So `navigate` to the settings has to
// drop Search, while `push` has to put a second settings page above it.
test.each([
  {
    what: 'navigate returns to a screen in the stack, with the new parameters',
    act: () => navigate('SettingsPage', settings('menu_print')),
    stack: ['Main', 'SettingsPage(menu_print)'],
  },
  {
    what: 'navigate opens a screen that is not in the stack',
    act: () => navigate('Gallery'),
    stack: ['Main', 'SettingsPage(menu_camera)', 'Search', 'Gallery'],
  },
  {
    what: 'push opens the same route again',
    act: () => push('SettingsPage', settings('menu_print')),
    stack: ['Main', 'SettingsPage(menu_camera)', 'Search', 'SettingsPage(menu_print)'],
  },
  {
    what: 'replace takes the place of the top',
    act: () => replace('SettingsPage', settings('menu_print')),
    stack: ['Main', 'SettingsPage(menu_camera)', 'SettingsPage(menu_print)'],
  },
  { what: 'reset leaves one screen', act: () => reset('Thanks', { sessionType: 'photo' }), stack: ['Thanks'] },
  { what: 'goBack closes the top', act: goBack, stack: ['Main', 'SettingsPage(menu_camera)'] },
  {
    what: 'setParams changes a screen where it is',
    act: () => setParams('SettingsPage', settings('menu_print')),
    stack: ['Main', 'SettingsPage(menu_print)', 'Search'],
  },
  {
    what: 'close takes out a screen below the top',
    // Screens are closed by key, not by name, since the same route can be in the stack twice.
    // Index 1 is the settings page, below Search.
    act: () => close(getEntries()[1]?.key ?? -1),
    stack: ['Main', 'Search'],
  },
  { what: 'rebuild keeps the stack as it is', act: rebuild, stack: ['Main', 'SettingsPage(menu_camera)', 'Search'] },
])('$what', async ({ act, stack }) => {
  push('SettingsPage', settings('menu_camera'))
  push('Search')
  await pass(1000)
  act()
  await pass(1000)
  expect(shown()).toEqual(stack)
})

test('the last screen stays', () => {
  expect(goBack()).toBe(false)
  expect(getRoute()).toBe('Main')
})

// The order in the list is what is drawn over what: a replaced screen stays under its successor,
// but one that was closed stays above the screen it uncovers. Either goes once its time has
// passed.
test('screens that leave stay in view while they move, below a new one or above the old one', async () => {
  push('Search')
  expect(shown()).toEqual(['Main', 'Search entering'])
  replace('Gallery')
  expect(shown()).toEqual(['Main', 'Search leaving', 'Gallery entering'])
  await pass(1000)
  goBack()
  expect(shown()).toEqual(['Main', 'Gallery leaving'])
  await pass(1000)
  expect(shown()).toEqual(['Main'])
})

// No time passes here, so the work must run as soon as the stack changes, without waiting for a
// transition.
test('what would interrupt a guest waits for the end of the session, and happens once', () => {
  const done: string[] = []
  const reload = () => done.push('reload')
  whenNoGuest(reload)
  expect(done).toHaveLength(1)

  push('Session', { sessionType: 'photo' })
  // The same function is handed over twice during the session, but the count goes from 1 to 2
  // only.
  whenNoGuest(reload)
  whenNoGuest(reload)
  push('SharingPage')
  push('ShareQR', { mediaPath: '' })
  expect(done).toHaveLength(1)
  reset('Main')
  expect(done).toHaveLength(2)
  // A later change of screen must not run the work again: it was dropped from the waiting list
  // when it ran.
  navigate('Gallery')
  expect(done).toHaveLength(2)
})
