import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../core/clock.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../core/preferences.ts'
import { buildNodes, defaultTree } from '../core/tree/defaultTree.ts'
import { parseEventDataValue } from '../core/tree/settingValues.ts'
import { translateIfKey } from '../i18n/i18n.ts'
import { getBanner, hideBanner } from '../shell/banner.ts'
import { getEntries, reset } from '../shell/navigation.ts'
import { collectPages } from './collectPages.ts'
import { RowsPage } from './page/RowsPage.tsx'
import type { PageKey } from './registry.ts'
import { getSearchableKeys } from './rules/existingKeys.ts'
import { findSettings } from './search/findSettings.ts'
import { listOwnRows } from './search/ownRows.ts'

const eventData = buildNodes(defaultTree, translateIfKey, (node) => parseEventDataValue(node, true))
// Rows are only hidden by what a record says, and this one says nothing but that the event has no templates and effects.
const nothing = Object.entries(defaultPreferences).filter(([field]) => /Template|Filters$/.test(field))
const record = { ...Object.fromEntries(nothing), eventID: 1, eventAccessKey: 'key', eventData } as Preferences

test.each(Object.entries(collectPages()))('each row of %s answers a tap', async (key, Page) => {
  setSpeed(0)
  setPreferences(record)
  const { container } = await render(<Page pageKey={key} />)
  const silent = await tapRows(container)
  for (const button of container.querySelectorAll<HTMLElement>('[role=tab]')) {
    button.click()
    await pass(500)
    silent.push(...(await tapRows(container)))
  }
  expect(silent).toEqual([])
})

const findRows = (page: Element) => page.querySelectorAll<HTMLButtonElement>('main section button:has(b)')

const drives = { connectGoogleDrive: true, connectDropbox: true }
const booths = { mirrorBoothEnabled: true, experienceBoothEnabled: true }
const menu = eventData.flatMap(({ childs = [] }) => childs).filter(({ key = '' }) => key in collectPages())

test.each(menu)('the search finds each row of $title', async ({ key = '' }) => {
  setSpeed(0)
  setPreferences({ ...record, ...drives, ...booths })
  const Page = collectPages()[key as PageKey]
  const { container } = await render(<Page pageKey={key} />)
  const find = (term = '') =>
    findSettings(eventData, {
      term,
      pages: [],
      allowed: getSearchableKeys(),
      ownRows: listOwnRows(readPreferences()),
    }).find((group) => group.key === key)?.subItems ?? []
  const listMissing = () => {
    const titles = Array.from(findRows(container), (row) => row.querySelector('b')?.textContent ?? '')
    return titles.filter((title) => !find(title).some((hit) => hit.title === title))
  }
  const missing = listMissing()
  for (const button of container.querySelectorAll<HTMLElement>('[role=tab]')) {
    button.click()
    await pass(500)
    missing.push(...listMissing())
  }
  expect(missing).toEqual([])
})

test('the rows are found', async () => {
  setPreferences(record)
  const { container } = await render(<RowsPage pageKey="menu_sessions_timeouts" />)
  expect(findRows(container)).toHaveLength(6)
})

/** Answers those that neither changed a setting, nor opened a sheet or a page, nor said why they can't. */
async function tapRows(page: Element) {
  const silent: string[] = []
  const rows = () => findRows(page)
  const sheet = () => page.querySelector('[role=dialog]')
  for (let position = 0; position < rows().length; position++) {
    const row = rows()[position]
    if (!row || row.disabled) continue
    const look = () => [readPreferences(), getEntries(), getBanner()]
    const before = look()
    row.click()
    await pass(200)
    await expect
      .poll(() => sheet() || look().some((state, index) => state !== before[index]), { timeout: 500, interval: 5 })
      .toBeTruthy()
      .catch(() => silent.push(row.textContent))
    sheet()?.querySelector<HTMLElement>('[aria-label=Close]')?.click()
    reset('Main')
    // The next row may say the same.
    hideBanner()
    await pass(1000)
  }
  return silent
}
