// What guests can have of the AI service's styles: chosen, looked at and taken away again by an operator.
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import testEvent from '../../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { setSpeed } from '../../core/clock.ts'
import { readJsonEvent } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import { MMKV_AI_FILTERS } from '../../core/storageKeys.ts'
import { storageDel } from '../../core/store.ts'
import { getRoute, push } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { followWindow } from '../../ui/layout.ts'
import { readChosenIds } from './chooseFilters.ts'

const event = { env: 'prod', eventID: testEvent.id, accessKey: testEvent.accessKey }
const before = testEvent.settings.customize_filters_built_in_selected
const button = (name: string) => page.getByRole('button', { name, exact: true })
const stored = () => readChosenIds(readPreferences())

async function expectStored(ids: number[]) {
  expect(stored()).toEqual(ids)
  const setting = `"key":"customize_filters_built_in_selected"`
  const atBackend = async () =>
    JSON.stringify(await readJsonEvent(event))
      .split(setting)[1]
      ?.slice(0, 300)
  await expect.poll(atBackend).toContain(`"value":"${JSON.stringify(ids)}"`)
}

beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
  await cloud.changeSettings(event.eventID, { customize_filters_built_in_selected: before })
  expect(await loadEventFromJSON(event)).toBe(true)
  expect(stored()).toHaveLength(10)
  // Buttons take one tap a second.
  setSpeed(20)
  push('SettingsPage', { activePage: 'SETTINGS_AI_SELECT_FILTERS', pageTitle: 'Select Built-in Filters' })
})

const open = () => render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main', 'Landingscreen') }} />)

test('an operator chooses styles, sees what one does, and takes them away again', async () => {
  await open()
  await expect.element(button('Save Selected Filters (10)')).toBeEnabled()
  await button('Deselect all').click()
  await expect.element(button('Save Selected Filters')).toBeDisabled()
  await button('Marble').click()
  await button('Comic').click()
  await button('Save Selected Filters (2)').click()
  await expectStored([14, 12])

  // What is not saved is forgotten on the way.
  await button('Pencil').click()
  await button('Preview').first().click()
  const picture = () => page.getByRole('main').element().querySelector('img')?.src
  await expect.poll(picture).toBeTruthy()
  const person = picture()
  await page.getByRole('tab', { name: 'After' }).click()
  await expect.poll(picture).not.toBe(person)
  await expect.poll(picture).toBeTruthy()
  await button('Back').click()
  await expect.element(button('Save Selected Filters (2)')).toBeVisible()

  await button('Manage Experience').click()
  await button('Select Files to Remove').click()
  const tiles = () => page.getByRole('main').element().querySelectorAll('[aria-pressed]')
  await expect.poll(() => tiles().length).toBe(2)
  await page.elementLocator(tiles()[0] as Element).click()
  await button('Remove Selected Filters (1)').click()
  await expectStored([14])
  await button('Back').click()

  await expect.element(button('Save Selected Filters (1)')).toBeVisible()
  await button('Marble').click()
  await button('Close').click()
  await expect.poll(getRoute).toBe('Main')
  await expectStored([])
})

test('the catalogue is where it was once a category has been looked at', async () => {
  await page.viewport(412, 700)
  await open()
  await expect.element(button('Marble')).toBeVisible()
  const list = button('Marble').element().closest('[class*="_list"]') as Element
  list.scrollTop = 200
  await button('Art').last().click()
  await expect.element(button('Comic')).not.toBeInTheDocument()
  await button('Close').click()
  await expect.element(button('Comic')).toBeInTheDocument()
  expect(list.isConnected && list.scrollTop).toBe(200)
})

test('looking at the styles while the service refuses to tell them changes nothing', async () => {
  storageDel(MMKV_AI_FILTERS)
  await cloud.fail('ai', { status: 503 })
  await open()
  await expect.element(page.getByText(/internet connection/)).toBeVisible()
  await button('Manage Experience').click()
  await expect.element(page.getByText(/internet connection/).last()).toBeVisible()
  await button('Back').click()
  await button('Close').click()
  await expect.poll(getRoute).toBe('Main')
  await cloud.mend('ai')
  expect(stored()).toHaveLength(10)
})
