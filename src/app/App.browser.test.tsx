import { beforeEach, expect, onTestFinished, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../core/clock.ts'
import { defaultPreferences, readPreferences, updatePreferences } from '../core/preferences.ts'
import { MMKV_ONBOARDING_SEEN, MMKV_PREFERENCES, MMKV_QUEUE } from '../core/storageKeys.ts'
import { readJson, storageSet } from '../core/store.ts'
import { startSession } from '../session/start.ts'
import { showBanner } from '../shell/banner.ts'
import { getEntries, getRoute, push, rebuild, replace, reset } from '../shell/navigation.ts'
import { App } from './App.tsx'
import { collectScreens } from './collectScreens.ts'
import { startUp } from './startUp.ts'

function BrokenScreen(): never {
  throw new Error('a screen that cannot be drawn')
}

beforeEach(async () => {
  setSpeed(0)
  storageSet(MMKV_ONBOARDING_SEEN, 'true')
  reset('Landingscreen')
  rebuild()
  await render(<App screens={{ ...collectScreens(), Gallery: { screen: BrokenScreen } }} />)
})

test('a new device gets its preferences, an empty queue and the first screen', () => {
  expect(readJson(MMKV_PREFERENCES)).toEqual(JSON.parse(JSON.stringify(defaultPreferences)))
  expect(readJson(MMKV_QUEUE)).toEqual([])
  expect(getRoute()).toBe('Landingscreen')
})

test('at the start the print box is not connected, whatever was stored', () => {
  updatePreferences({ quenvarBoxConnected: true, printerSelected: ['DP'] })
  startUp()()
  expect(readPreferences()).toMatchObject({ quenvarBoxConnected: false, printerSelected: ['DP'] })
})

test('a screen arrives with the end of its animation, and only then hides the one below', async () => {
  const landing = page.getByRole('heading', { name: 'See how Kalvion works', includeHidden: true })
  const halt = document.createElement('style')
  halt.textContent = '* { animation-play-state: paused !important }'
  onTestFinished(() => halt.remove())
  document.head.append(halt)
  push('Search')
  await expect.poll(() => document.querySelector('[data-route=Search]')).not.toBeNull()
  await expect.element(landing).toBeVisible()
  halt.remove()
  await expect.element(landing).not.toBeVisible()
  expect(getEntries().map(({ phase }) => phase)).toEqual(['there', 'there'])
})

test('a banner rests above an open sheet, but not above one that is covered', async () => {
  const end = () => page.getByRole('button', { name: 'Saved' }).element().getBoundingClientRect().bottom
  const usual = innerHeight - 85
  showBanner({ text: 'Saved' }, 'success')
  await expect.poll(end).toBe(usual)
  await page.getByRole('button', { name: 'Need help?' }).click()
  await expect.poll(end).toBeLessThan(usual)
  expect(end()).toBeLessThan(page.getByRole('dialog').element().getBoundingClientRect().top)
  push('Search')
  await expect.poll(end).toBe(usual)
})

test('another theme builds the open screens anew, once no guest is in a session', async () => {
  const keys = () => getEntries().map(({ key }) => key)
  updatePreferences({ eventID: 'party' })
  await expect.poll(getRoute).toBe('Main')
  push('SettingsPage', { activePage: 'menu_general' })
  startSession('photo')
  await pass(1000)
  const before = keys()

  updatePreferences({ appTheme: 'dark' })
  await pass(1000)
  expect(document.documentElement.dataset.theme).toBe('dark')
  expect(keys()).toEqual(before)

  replace('Search')
  expect(keys()).not.toContain(before[0])
  expect(getEntries()).toMatchObject([
    { name: 'Main' },
    { name: 'SettingsPage', params: { activePage: 'menu_general' } },
    { name: 'Search' },
  ])
})

test('an error while drawing leads back to the main screen, with a word of regret', async () => {
  const notice = page.getByText('An error has occurred, please try again.')
  updatePreferences({ eventID: 'party' })
  await expect.poll(getRoute).toBe('Main')
  push('Gallery')
  await expect.element(notice).toBeVisible()
  expect(getRoute()).toBe('Main')
  await pass(4000)
  await expect.element(notice).not.toBeVisible()
})
