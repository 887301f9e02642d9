import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { SettingsRowSelector } from './SettingsRowSelector.tsx'
import { SettingsRowSwitch } from './SettingsRowSwitch.tsx'

beforeEach(() => setSpeed(0))

test('a row opens its editor at most once a second', async () => {
  const open = vi.fn()
  await render(<SettingsRowSelector title="Countdown" value="3 secs" onPress={open} />)
  const row = page.getByRole('button')
  await row.click()
  await pass(500)
  await row.click()
  expect(open).toHaveBeenCalledTimes(1)
  await pass(600)
  await row.click()
  expect(open).toHaveBeenCalledTimes(2)
})

test('a phone shows a long unit whole', async () => {
  await page.viewport(375, 812)
  await render(<SettingsRowSelector title="Durée" value="120 secondes" onPress={vi.fn()} />)
  const value = page.getByText('120 secondes').element()
  expect(value.scrollHeight).toBe(value.clientHeight)
})

test.each([
  ['Plain text.', 'Plain text.'],
  ['Read the <link-t>terms</link-t> first.\nThen start.', 'Read the \nThen start.'],
])('the description %j reads %j', async (description, text) => {
  updatePreferences({ showDescription: true })
  const { container } = await render(<SettingsRowSwitch title="Beep" description={description} value />)
  expect(container.querySelector('small')?.textContent).toBe(text)
  updatePreferences({ showDescription: false })
  await expect.poll(() => container.querySelector('small')).toBeNull()
})

test('the template preview with the id of a row is found in whichever design holds it', async () => {
  const none = { overlays: [], templateID: [] }
  updatePreferences({
    photoTemplateDesign: { ...none, previewFileIDs: [16], previews: ['/kalvion/files/a.png'] },
    slomoTemplateDesign: {
      ...none,
      previewFileIDs: [17, 16],
      previews: ['/kalvion/files/b.png', '/kalvion/files/c.png'],
    },
  })
  const { container } = await render(<SettingsRowSelector title="Overlay" previewImage value="17" onPress={vi.fn()} />)
  expect(container.querySelector('img')?.src).toMatch(/\/kalvion\/files\/b\.png$/)
})
