import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import '../ui/base.css'
import { collectScreens } from '../app/collectScreens.ts'
import { getEntries, navigate, reset } from '../app/navigation.ts'
import { StackView } from '../app/StackView.tsx'
import { pass, setSpeed } from '../core/clock.ts'
import { buildNodes, defaultTree } from '../core/defaultTree.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../core/preferences.ts'
import { parseEventDataValue } from '../core/settingValues.ts'
import { translateIfKey } from '../i18n/i18n.ts'
import { RowsPage } from './RowsPage.tsx'
import type { PageKey } from './registry.ts'
import table from './rules/existingKeys.json'

test('try', async () => {
  setSpeed(0)
  const eventData = buildNodes(defaultTree, translateIfKey, (node) => parseEventDataValue(node, true))
  setPreferences({ ...defaultPreferences, eventID: 1, eventData })
  const silent: string[] = []
  let count = 0
  const start = performance.now()
  for (const key of Object.keys(table)) {
    const { container, unmount } = await render(<RowsPage pageKey={key} />)
    const rows = () => [...container.querySelectorAll<HTMLButtonElement>('main section:not([role]) button')]
    const n = rows().length
    for (let i = 0; i < n; i++) {
      const row = rows()[i]
      if (!row || row.disabled) continue
      count++
      const before = readPreferences()
      const entries = getEntries()
      const title = row.querySelector('b')?.textContent
      row.click()
      await pass(1200)
      await new Promise((r) => setTimeout(r))
      const dialog = container.querySelector('[role=dialog]')
      if (readPreferences() === before && getEntries() === entries && !dialog) silent.push(`${key}: ${title}`)
      dialog?.querySelector<HTMLElement>('[aria-label=Close]')?.click()
      await pass(1200)
      reset('Main')
      await pass(1200)
    }
    await unmount()
  }
  console.log(count, Math.round(performance.now() - start), silent.join('\n'))
  expect([count, ...silent]).toEqual([])
}, 60000)
