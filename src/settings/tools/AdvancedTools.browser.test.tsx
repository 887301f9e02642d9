import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { externalFiles, write } from '../../platform/files.ts'
import { getBanner } from '../../shell/banner.ts'
import { getEntries } from '../../shell/navigation.ts'
import { collectPages } from '../collectPages.ts'
import { AdvancedTools } from './AdvancedTools.tsx'

vi.mock('../collectPages.ts', { spy: true })

test('a show reel is offered as soon as there is a page for it, and made of what the gallery has', async () => {
  setSpeed(0)
  setPreferences({ ...defaultPreferences, eventID: 1 })
  const tool = page.getByRole('button', { name: /^Create a new Mirtelo/ })
  const screen = await render(<AdvancedTools pageKey="menu_tools" />)
  await expect.element(page.getByText('Delete Temporal Files')).toBeVisible()
  expect([tool.elements(), page.getByText('Mirtelo').elements()]).toEqual([[], []])

  vi.mocked(collectPages).mockReturnValue({ mirtelo_create_new: AdvancedTools })
  await screen.rerender(<AdvancedTools pageKey="menu_tools" showHighlight />)
  await tool.click()
  await pass(1000)
  await expect.poll(() => getBanner().message).toBe('SETTINGS_MIRTELO_CREATE_ERROR')
  await write(`${externalFiles}/gallery/1-20260912-201500.000-photo-6x4.jpg`, 'a photo')
  await tool.click()
  await pass(1000)
  await expect.poll(() => getEntries().at(-1)?.params).toMatchObject({ template: 'Portrait' })
})
