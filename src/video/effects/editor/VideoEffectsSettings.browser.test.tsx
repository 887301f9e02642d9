import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { loadEventFromJSON } from '../../../activation/loadEvent.ts'
import { pass } from '../../../core/clock.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { MMKV_VIDEOEFFECTS_LAST_TAB } from '../../../core/storageKeys.ts'
import { storageGet, storageSet } from '../../../core/store.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { VideoEffectsSettings } from './VideoEffectsSettings.tsx'

const films = { env: 'prod', eventID: 300111, accessKey: 'a1b2c3d4-0111-4000-8000-000000300111' }

beforeEach(async () => expect(await loadEventFromJSON(films)).toBe(true))

const button = (name: string) => page.getByRole('button', { name, exact: true })
const tab = (name: string) => page.getByRole('tab', { name })
const open = (key?: string) =>
  render(<VideoEffectsSettings pageKey="menu_video_effects" search={key ? { key, title: '' } : undefined} />)

test('the page opens at what was searched for, else where it was last', async () => {
  const { unmount } = await open('vf_boomerang')
  await expect.element(tab('Boomerang')).toHaveAttribute('aria-selected', 'true')
  expect(storageGet(MMKV_VIDEOEFFECTS_LAST_TAB)).toBeUndefined()
  await tab('GIF').click()
  expect(readPreferences()).toMatchObject({ vfVideo: false, vfBoomerang: false, vfSlomo: false, vfGifAnimated: true })
  await unmount()

  await open()
  await expect.element(tab('GIF')).toHaveAttribute('aria-selected', 'true')
})

test('the question whether to remove an effect goes with it', async () => {
  storageSet(MMKV_VIDEOEFFECTS_LAST_TAB, 'slomo')
  await open()
  await button('Monochrome').click()
  await button('Delete').click()
  await expect.element(page.getByText('Are you sure you want to remove the effect Monochrome?')).toBeVisible()
  const timing = readPreferences().selectedSlomoFilters.filter(({ effect }) => effect === 'Slomo timing')
  dataUploader([{ key: 'slomo_effects', val: JSON.stringify(timing) }])
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()

  await button('Slomo timing').click()
  await expect.element(page.getByRole('heading', { name: 'Adjust Slomo timing' })).toBeVisible()
  expect(page.getByRole('dialog').elements()).toEqual([])
})

test('an edit reaches the event with the tick, and stays on the booth without it', async () => {
  storageSet(MMKV_VIDEOEFFECTS_LAST_TAB, 'slomo')
  await open()
  const isSent = (part: string) => JSON.stringify(readPreferences().eventData).includes(part)
  const move = async (end: string) => {
    await button('Slomo timing').click()
    page.getByRole('slider').last().element().focus()
    await userEvent.keyboard('{ArrowRight}')
    await button(end).click()
    await expect.element(button('Preview effects')).toBeVisible()
  }
  const end = () => readPreferences().selectedSlomoFilters[0]?.timeEnd
  const before = end() ?? 0
  await move('Close')
  expect([end(), isSent(String(end()))]).toEqual([before + 0.01, false])
  await pass(1000)
  await move('Confirm')
  expect(isSent(String(end()))).toBe(true)
})
