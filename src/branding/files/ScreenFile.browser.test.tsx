/*
 * Runs the whole way of a guest screen's file in a real browser: choose it, confirm it, see it in
 * the small screen, then remove it. Each row names a page, a sample file and the choice that must
 * be marked afterwards. The steps build on each other, since the removal needs the file that the
 * first half has stored.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass } from '../../core/clock.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { externalFiles, listNames } from '../../platform/files.ts'
import type { PageKey } from '../../settings/registry.ts'
import { SettingsScreen } from '../../settings/SettingsScreen.tsx'
import { chooseFile } from '../../test/chooseFile.ts'
import { followWindow } from '../../ui/layout.ts'

const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * The text of the first pressed button in the document, which is the marked choice of the picker.
 */
const chosen = () => document.querySelector('[aria-pressed=true]')?.textContent

beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
  updatePreferences({ eventID: 7 })
})

// The record screen expects 'Files' even for a PNG, because its table sets `allowImageSelection`
// and the picker then never marks the gallery.
test.each<[PageKey, file: string, choice: string]>([
  ['app_branding_app_background', 'img/photo_example_bg.png', 'Gallery'],
  ['app_branding_attract_screen', 'art/party/closing.mp4', 'Files'],
  ['app_branding_in_between', 'art/party/closing.mp4', 'Files'],
  ['app_branding_thank_screen', 'img/photo_example_bg.png', 'Gallery'],
  ['app_branding_countdown_screen', 'art/party/closing.mp4', 'Files'],
  ['app_branding_record_screen', 'img/photo_example_bg.png', 'Files'],
  ['mirrorbooth_app_background', 'img/photo_example_bg.png', 'Gallery'],
  ['attract_screen_mirrorbooth_file', 'art/party/closing.mp4', 'Files'],
  ['mirrorbooth_countdown_screen', 'art/party/closing.mp4', 'Files'],
])('on %s the small screen shows %s until it is removed', async (activePage, file, choice) => {
  // Keeps the extension, so 'art/party/closing.mp4' becomes 'own.mp4'. The picker tells pictures
  // from other files by that extension.
  const name = `own.${file.split('.').at(-1)}`
  const shown = () => !!document.querySelector(`[aria-hidden] [src*="/${name}"]`)
  chooseFile(new File([await (await fetch(`/assets/${file}`)).blob()], name))
  await render(
    <div style={{ position: 'fixed', inset: 0 }}>
      <SettingsScreen activePage={activePage} />
    </div>,
  )
  // Read before a file is chosen, as the first choice is 'None' on some pages and the default on
  // others. Pressing the same button later asks for the removal.
  const builtIn = chosen() ?? ''
  await button(choice).click()
  await button('Select file').click()
  await button('Confirm').click()
  await expect.poll(shown).toBe(true)
  await expect.poll(chosen).toBe(choice)

  await pass(1000)
  await button(builtIn).click()
  await button('Confirm').click()
  await expect.poll(shown).toBe(false)
  // Clearing the setting is not enough: the copy in the resources folder has to go as well.
  await expect.poll(() => listNames(`${externalFiles}/resources`)).not.toContain(name)
})
