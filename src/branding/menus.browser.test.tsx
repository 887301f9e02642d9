import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { defaultPreferences, setPreferences } from '../core/preferences.ts'
import '../ui/base.css'
import { AppBranding } from './AppBranding.tsx'
import { TemplateBranding } from './TemplateBranding.tsx'

test('an event without a settings tree has twelve rows in four sections', async () => {
  setPreferences({ ...defaultPreferences, eventID: 1, eventData: null })
  const { container } = await render(<AppBranding pageKey="menu_app_branding" />)
  const count = (selector: string) => container.querySelectorAll(`main section ${selector}`).length
  expect([count('h2'), count('b')]).toEqual([4, 12])
})

test('an operator reads where templates are made, whatever was searched for', async () => {
  await render(<TemplateBranding pageKey="menu_template_branding" search={{ title: 'Colors' }} />)
  await page.getByRole('button', { name: /^Manage Template/ }).click()
  await expect.element(page.getByRole('dialog')).toHaveTextContent(/Access Kalvion Designer/)
  await page.getByRole('button', { name: 'OK' }).click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

test('a page of an event that has none of its rows says so', async () => {
  const childs = [{ key: 'other', option: 'toggle', title: 'Other' }]
  setPreferences({ ...defaultPreferences, eventID: 1, eventData: [{ key: 'menu_template_branding', childs }] })
  await render(<TemplateBranding pageKey="menu_template_branding" />)
  await expect.element(page.getByText('0 results found')).toBeVisible()
})
