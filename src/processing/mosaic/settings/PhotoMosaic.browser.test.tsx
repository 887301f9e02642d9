/*
 * Opens the mosaic's settings page in a browser, among the app's own screens, and checks what a
 * user meets there: rows that close once a photo is on the wall, tabs that are remembered, a
 * search that leads to a row, and the mark on the example photo. `open` fills the preferences and
 * then shows the page. Some tests go on to change the preferences under the open page, so they
 * also prove that it follows them without being opened anew.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { setSpeed } from '../../../core/clock.ts'
import { sendLogEvent } from '../../../core/internet/analytics.ts'
import {
  defaultPreferences,
  type Preferences,
  readPreferences,
  setPreferences,
  updatePreferences,
} from '../../../core/preferences.ts'
import { buildNodes, defaultTree } from '../../../core/tree/defaultTree.ts'
import { parseEventDataValue } from '../../../core/tree/settingValues.ts'
import { translateIfKey } from '../../../i18n/i18n.ts'
import type { PageKey } from '../../../settings/registry.ts'
import type { SettingsPageParams } from '../../../settings/routes.ts'
import { push, reset } from '../../../shell/navigation.ts'
import { emptyScreens } from '../../../test/emptyScreens.ts'

// With `spy` the real functions still run, and their calls are recorded.
vi.mock('../../../core/internet/analytics.ts', { spy: true })

/**
 * The page takes its rows and its tabs from this tree.
 */
const eventData = buildNodes(defaultTree, translateIfKey, (node) => parseEventDataValue(node, true))
/**
 * One row of cells, numbered from 1: `wall(null, 'a.jpg')` has a free cell in column 1 and a taken
 * one in column 2.
 */
const wall = (...values: (string | null)[]) =>
  JSON.stringify(values.map((value, index) => ({ column: index + 1, row: 1, value })))
/**
 * A locator searches anew at each use, so these can be made before there is a page.
 */
const button = (name: string | RegExp) => page.getByRole('button', { name })
const tab = (name: string) => page.getByRole('tab', { name })
const sheet = page.getByRole('dialog')

const borderColor = { key: 'mosaic_marking_wall_border_color', title: 'Border Color' }

async function open(activePage: PageKey, fields: Partial<Preferences>, found?: Partial<SettingsPageParams>) {
  // Set before the first render, which already needs them. `fields` comes last and so wins over
  // what stands above it.
  setPreferences({
    ...defaultPreferences,
    eventID: 1,
    eventData,
    mosaicLayoutArtworkFile: '/kalvion/files/resources/artwork.png',
    mosaicLayoutOverlay: '{"id":7,"width":1240,"height":1844}',
    ...fields,
  })
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main') }} />)
  push('SettingsPage', { activePage, pageTitle: 'Photo Mosaic', ...found })
}

beforeEach(async () => {
  await page.viewport(800, 1280)
  setSpeed(20)
  reset('Main')
  // Forgets the calls of the test before; the exact list of log events below depends on it.
  vi.clearAllMocks()
})

test('a photo that reaches the wall ends what would move it, until the wall is free again', async () => {
  await open('menu_photo_mosaic', { mosaicExportData: wall(null, null) })
  await button(/^Columns/).click()
  await expect.element(sheet).toBeVisible()
  // The photo arrives while the wheel for the columns is still open.
  updatePreferences({ mosaicExportData: wall(null, 'a.jpg') })
  await expect.element(sheet).not.toBeInTheDocument()
  await expect.element(button(/^Columns/)).toBeDisabled()
  await expect.element(button(/^Preview Layout/)).toBeEnabled()
  await expect.element(page.getByRole('switch', { name: /^Remove Background/ })).toBeEnabled()

  // Text that is cut short says nothing about photos, so the last readable answer, a wall in use,
  // still holds.
  updatePreferences({ mosaicExportData: '[{"column":' })
  await tab('Marking').click()
  await expect.element(button(/^Border Color/)).toBeDisabled()
  updatePreferences({ mosaicExportData: wall(null, null) })
  await expect.element(button(/^Border Color/)).toBeEnabled()
  await expect.element(sheet).not.toBeInTheDocument()
})

test('the open tab is this booth’s, and the next visit begins there', async () => {
  const flags = () => {
    const { photoMosaicTabLayout, photoMosaicTabMarking, photoMosaicTabExport } = readPreferences()
    return [photoMosaicTabLayout, photoMosaicTabMarking, photoMosaicTabExport]
  }
  // With no flag set, the page itself has to open the first tab and store that.
  await open('menu_photo_mosaic', { photoMosaicTabLayout: false })
  await expect.poll(flags).toEqual([true, false, false])
  await tab('Export').click()
  await expect.poll(flags).toEqual([false, false, true])
  await expect.element(button(/^Export Mosaic/)).toBeVisible()
  // The first event comes from the page's own choice, the second from the tap.
  expect(vi.mocked(sendLogEvent).mock.calls).toEqual([['photo_mosaic_tab_layout'], ['photo_mosaic_tab_export']])
  reset('Main')
  // No tab is named this time, so only the stored flag can lead to Export.
  push('SettingsPage', { activePage: 'menu_photo_mosaic' })
  await expect.element(tab('Export')).toHaveAttribute('aria-selected', 'true')
})

test('a search leads to a row in another tab, and the others are there once it is left', async () => {
  await open('menu_photo_mosaic', {}, { activeTab: 'photo_mosaic_tab_marking', search: borderColor })
  await expect.element(tab('Marking')).toHaveAttribute('aria-selected', 'true')
  await expect.element(button(/^Border Color/)).toBeVisible()
  // During the search its tab shows the found row alone.
  await expect.element(button(/^Text Alignment/)).not.toBeInTheDocument()
  await tab('Layout').click()
  await expect.element(button(/^Columns/)).toBeVisible()
})

test.each([
  ['one free cell', wall('a.jpg', null, 'b.jpg'), 'C2 / R1'],
  ['no free cell', wall('a.jpg'), 'C0 / R0'],
  ['no cells', null, ''],
  ['cells that can’t be read', '{', ''],
])('the example of a wall with %s', async (_, mosaicExportData, mark) => {
  await open('mosaic_marking_preview_photo', { mosaicExportData })
  const example = () => document.querySelector('svg:has(image[href*="mosaic_photo_example"])')
  // Without an svg this is undefined and not '', so the rows that expect no mark still wait for
  // the example to be drawn.
  await expect.poll(() => example()?.textContent).toBe(mark)
})
