import { afterEach, beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import testEvent from '../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../activation/loadEvent.ts'
import { NoticeBanner } from '../app/NoticeBanner.tsx'
import { WebSocketWatcher } from '../app/watchers/WebSocketWatcher.ts'
import { pass } from '../core/clock.ts'
import { readPreferences } from '../core/preferences.ts'
import { readListSetting } from '../event/lists.ts'
import { dataUploader } from '../event/sync/dataUploader.ts'
import { getEntries, reset } from '../shell/navigation.ts'
import { chooseFile } from '../test/chooseFile.ts'
import { cloud } from '../test/cloud.ts'
import { PhotoAISettings } from './PhotoAISettings.tsx'

const { id: eventID, accessKey } = testEvent

let stop = () => {}
beforeEach(async () => {
  await cloud.changeSettings(eventID, { pe_ai_basic_enabled: 'false' })
  expect(await loadEventFromJSON({ env: 'prod', eventID, accessKey })).toBe(true)
  stop = WebSocketWatcher()
  await render(
    <>
      <NoticeBanner />
      <PhotoAISettings pageKey="menu_photo_ai" pageTitle="Photo AI" />
    </>,
  )
})
afterEach(() => stop())

const button = (name: string | RegExp) => page.getByRole('button', { name })
const picture = async (name: string, size = 0) => {
  const content = await (await fetch('/assets/img/example_bg.png')).blob()
  chooseFile(new File([content, new Uint8Array(size)], name, { type: 'image/png' }))
}
const idsOf = (key: string) => readListSetting<{ id: number }>(key)?.map(({ id }) => id) ?? []

async function importBackground(maskSize?: number) {
  await button(/^Customize Filters/).click()
  await button('Import Custom Background').click()
  await picture('Our garden.png')
  await button('Select file').first().click()
  await expect.element(button('Our garden.png').first()).toBeVisible()
  await picture('Our garden mask.png', maskSize)
  await button('Select file').click()
  await button('Confirm').click()
}

test('a background is stored together with the mask that says where guests stand', async () => {
  const key = 'customize_filters_background'
  await importBackground()
  await expect.element(page.getByText('Succesfully uploaded file!')).toBeVisible()
  expect(readListSetting(`${key}_relation`)).toEqual([
    { background: expect.anything(), mask: expect.anything() },
    { background: idsOf(key).at(-1), mask: idsOf(`${key}_mask`).at(-1) },
  ])
  const [, , path] = readPreferences().customizeFiltersBackground?.filename ?? []
  expect(path).toMatch(/Our.*garden/)
})

test.each([
  ['a mask that is too large', 5_000_001, {}, /Select a file less than 5 MB/],
  ['a backend that refuses', 0, { status: 500 }, 'Error uploading file. Please try again.'],
])('%s leaves the event as it was', async (_, size, failure, text) => {
  const before = readPreferences().eventData
  if ('status' in failure) await cloud.fail('events', { ...failure, only: 'POST' })
  await importBackground(size)
  await expect.element(page.getByText(text)).toBeVisible()
  expect(readPreferences().eventData).toEqual(before)
  await cloud.mend('events')
})

test('what is no picture is not offered to guests', async () => {
  const before = readPreferences().eventData
  await button(/^Customize Filters/).click()
  await button('Import Custom Clothes').click()
  chooseFile(new File(['no picture'], 'coat.png', { type: 'image/png' }))
  await button('Select file').click()
  await button('Confirm').click()
  await expect.element(page.getByText('Error uploading file. Please try again.')).toBeVisible()
  expect(readPreferences().eventData).toEqual(before)
})

test('each mode has its own rows, and the one that another booth chooses closes the sheet of the other', async () => {
  await expect.element(button(/^Manage Filters/)).toBeVisible()
  await dataUploader([{ key: 'pe_ai_basic_enabled', val: true }])
  await expect.element(button(/^Manage Filters/)).not.toBeInTheDocument()
  await button(/^Upload New AI Scene/).click()
  await picture('moon.png')
  await button('Select file').click()
  await button('Confirm').click()
  await expect.element(page.getByText('New photo has successfully been uploaded!')).toBeVisible()
  expect(readPreferences().photoAICustomScenes).toMatchObject([{ category: 'faceswap', prompt: '' }])

  // Rows take one tap a second.
  await pass(1000)
  await button(/^Upload New AI Scene/).click()
  await expect.element(page.getByRole('dialog')).toBeVisible()
  await dataUploader([{ key: 'pe_ai_basic_enabled', val: false }])
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

test('what was open before the mode changed still leads on', async () => {
  await button(/^Customize Filters/).click()
  await expect.element(page.getByRole('dialog')).toBeVisible()
  await dataUploader([{ key: 'pe_ai_basic_enabled', val: true }])
  await button('Import Custom Clothes').click()
  await expect.element(page.getByRole('dialog', { name: 'Import Custom Clothes' })).toBeVisible()
})

test.each<[string, string[], object]>([
  ['SETTINGS_AI_SELECT_FILTERS', ['Customize Filters', 'Select Built-in Filters'], { pageSection: 'Photo AI Pro' }],
  ['SETTINGS_AI_GENERATE_FILTER', ['Customize Filters', 'Generate Custom Filter'], { pageSection: 'Photo AI' }],
  ['pe_ai_manage_filters', ['Manage Filters'], { pageTitle: 'Manage Filters', pageSection: 'Photo AI Pro' }],
  ['pe_ai_default_scenes', ['Customise'], { pageTitle: undefined, pageSection: 'Photo Effects' }],
  ['pe_ai_create_scene', ['Generate AI Photo Scenes'], { pageSection: 'Photo AI' }],
])('%s is reached by %j', async (activePage, taps, params) => {
  await dataUploader([{ key: 'pe_ai_basic_enabled', val: /_scenes?$/.test(activePage) }])
  for (const name of taps) await button(new RegExp(`^${name}`)).click()
  const pageTitle = taps.at(-1)
  await expect.poll(() => getEntries().at(-1)?.params).toMatchObject({ activePage, pageTitle, ...params })
  reset('Main')
})
