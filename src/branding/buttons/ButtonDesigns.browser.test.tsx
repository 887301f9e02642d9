import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass } from '../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { exists } from '../../platform/files.ts'
import type { PageKey } from '../../settings/registry.ts'
import { SettingsScreen } from '../../settings/SettingsScreen.tsx'
import { chooseFile } from '../../test/chooseFile.ts'
import { followWindow } from '../../ui/layout.ts'

const button = (name: string) => page.getByRole('button', { name, exact: true })
/** What the tile and the small screen show of a button: a picture, or the built-in drawing. */
const shown = (name: string) =>
  [...document.querySelectorAll(`[aria-label="${name}"]`)].map((button) => !!button.querySelector('img')?.naturalWidth)

async function open(activePage: PageKey) {
  await page.viewport(800, 1280)
  followWindow()
  return render(
    <div style={{ position: 'fixed', inset: 0 }}>
      <SettingsScreen activePage={activePage} />
    </div>,
  )
}

beforeEach(() => updatePreferences({ eventID: 7 }))

test.each([
  ['app_branding_button_designs', 'Photo', 'buttonDesignPhoto'],
  ['app_branding_header_button_designs', 'Gallery', 'buttonDesignGallery'],
  ['mirrorbooth_button_designs', 'Photo', 'mirrorboothButtonDesignPhoto'],
  ['mirrorbooth_header_button_designs', 'Gallery', 'mirrorboothButtonDesignGallery'],
] as const)('on %s "%s" gets a design, and loses it again', async (key, name, field) => {
  updatePreferences({ showGallery: false })
  const picture = await (await fetch('/assets/img/photo_example_bg.png')).blob()
  chooseFile(new File([picture], 'our logo.png', { type: 'image/png' }))
  await open(key)
  await expect.poll(() => shown(name)).toEqual([false, false])

  await page.getByText(name, { exact: true }).last().click()
  const sheet = page.getByRole('dialog', { name: 'Upload button designs' })
  const titles = sheet.getByRole('heading', { level: 3 })
  await expect.element(titles.first()).toBeVisible()
  const slot = titles.elements().findIndex(({ textContent }) => textContent === name)
  await sheet.getByRole('button', { name: 'Select file' }).nth(slot).click()
  await expect.element(sheet.getByRole('button', { name: 'our logo.png', exact: true })).toBeVisible()
  await sheet.getByRole('button', { name: 'Confirm' }).click()
  await expect.poll(() => shown(name)).toEqual([true, true])
  const path = readPreferences()[field] ?? ''

  await pass(1000)
  await button('More').click()
  await button('Reset to default').click()
  await expect.poll(() => shown(name)).toEqual([false, false])
  await expect.poll(() => exists(path)).toBe(false)
})

test.each([
  [
    'app_branding_button_positioning',
    'appBrandingButtonPositioningPosition',
    'Row',
    'Circular Path',
    'circular_path',
    'circular_path',
  ],
  [
    'mirrorbooth_button_positioning',
    'mirrorboothButtonPositioningPosition',
    'Circular Path',
    'Row (Top)',
    'row',
    'row_top',
  ],
] as const)('on %s a position is stored by its tap, and the small screen follows', async (...row) => {
  const [key, field, before, chosen, value, place] = row
  await open(key)
  await expect.element(button(before)).toHaveAttribute('aria-pressed', 'true')
  await button(chosen).click()
  await expect.element(button(chosen)).toHaveAttribute('aria-pressed', 'true')
  expect(readPreferences()[field]).toBe(value)
  await expect.poll(() => document.querySelector('nav')?.dataset.place).toBe(place)
})
