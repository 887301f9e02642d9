import { useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { date } from '../../../core/clock.ts'
import { updatePreferences } from '../../../core/preferences.ts'
import type { WorkflowStyle } from '../../../core/records.ts'
import { MMKV_AI_FILTERS } from '../../../core/storageKeys.ts'
import { writeJson } from '../../../core/store.ts'
import { pathOf } from '../../../event/files/assets.ts'
import { copyAsset } from '../../../platform/files.ts'
import { cloud } from '../../../test/cloud.ts'
import { fling, playHands } from '../../../test/finger.ts'
import { pressLostTaps } from '../../../ui/touch/lostTaps.ts'
import { StyleSelector } from './StyleSelector.tsx'

const setCustomizeStyle = vi.fn()
const onClose = vi.fn()

/** Keeps the choice, as the wizard does. */
function Wizard() {
  const [styleChoice, setStyleChoice] = useState<WorkflowStyle | null>(null)
  return (
    <div style={{ display: 'flex', flexDirection: 'column', height: '100vh' }}>
      <StyleSelector {...{ styleChoice, setStyleChoice, setCustomizeStyle, onClose }} />
    </div>
  )
}

const style = (id: number, title: string, category: string, name = '') => {
  const preview = '/kalvion/assets/art/wedding/plain.png'
  return { id, title, category, name, preview, visible: true }
}
const categories = [
  { id: 'cartoon', name: 'Cartoon' },
  { id: 'toys', name: 'Toys' },
]
const comics = Array.from({ length: 30 }, (_, index) => style(100 + index, `Comic ${index + 10}`, 'cartoon'))
const filters = [...comics, style(11, 'Figure', 'toys', 'toy-box-figure'), { ...style(3, '', ''), visible: false }]

const serve = (ids: number[], styles = filters) => {
  writeJson(MMKV_AI_FILTERS, { date: date().getTime(), data: { filters: styles, categories } })
  updatePreferences({ customizeFiltersBuiltInSelected: JSON.stringify(ids) })
}
const tile = (name: string) => page.getByRole('button', { name, exact: true })
const chosen = () =>
  page
    .getByRole('button', { pressed: true })
    .elements()
    .map((element) => element.getAttribute('aria-label'))

beforeEach(() => vi.clearAllMocks())

test('guests choose a style, or write on a toy box', async () => {
  serve(filters.map(({ id }) => id))
  await render(<Wizard />)
  await tile('Comic 10').dblClick()
  expect(chosen()).toEqual(['Comic 10'])
  await tile('Comic 39').click()
  expect(chosen()).toEqual(['Comic 39'])
  await tile('Comic 39').click()
  expect(chosen()).toEqual([])

  await page.getByRole('tab', { name: 'Toys' }).click()
  await tile('Figure').click()
  expect(setCustomizeStyle).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ id: 11 }))
  expect(chosen()).toEqual([])
})

test('a double tap chooses right after a fling, too', async () => {
  pressLostTaps()
  serve([100, 11])
  await render(<Wizard />)
  await fling(page.getByRole('tablist'), [0, 90])
  await new Promise((resolve) => setTimeout(resolve, 300))
  await playHands(tile('Comic 10'), [0, [0, 0]], [60], [160, [0, 0]], [220])
  expect(chosen()).toEqual(['Comic 10'])
})

test('guests see the pictures that the event brings', async () => {
  serve([100])
  const path = pathOf('customize_filters_background', { id: 7, filename: 'Beach.png' })
  await copyAsset('art/wedding/plain.png', path)
  updatePreferences({ customizeFiltersBackground: { filename: [path], id: [7] } })
  await render(<Wizard />)
  await page.getByRole('tab', { name: 'Background' }).click()
  await expect.element(tile('Beach')).toBeVisible()
  await expect.poll(() => tile('Beach').element().querySelector('img')?.naturalWidth).toBeGreaterThan(0)
})

test('a style whose picture is missing shows a sign for one', async () => {
  const missing = { ...style(100, 'Comic', 'cartoon'), preview: 'file:///kalvion/files/missing.png' }
  serve([100, 101], [missing, style(101, 'Sketch', 'cartoon')])
  await render(<Wizard />)
  const signs = () =>
    ['Comic', 'Sketch'].map((name) => {
      const sign = tile(name).query()?.querySelector('svg')
      return !!sign && getComputedStyle(sign).display !== 'none'
    })
  await expect.poll(signs).toEqual([true, false])
})

test('guests learn that there is nothing to choose, and are led back when the service is silent', async () => {
  serve([])
  const { unmount } = await render(<Wizard />)
  await expect.element(page.getByText('There are no AI scenes available.')).toBeVisible()
  await unmount()

  writeJson(MMKV_AI_FILTERS, {})
  await cloud.fail('ai', { status: 503 })
  await render(<Wizard />)
  await page.getByRole('button', { name: 'OK' }).click()
  expect(onClose).toHaveBeenCalledOnce()
  await cloud.mend('ai')
})
