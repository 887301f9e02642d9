/*
 * Goes through making a show reel on the tools page: first before any photo is written, which ends
 * in an error banner, then twice with one photo in the gallery. Each round starts at the same row,
 * and the clock is moved on by hand after the taps. The results are read from the banner and from
 * the navigation entries.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { externalFiles, write } from '../../platform/files.ts'
import { getBanner } from '../../shell/banner.ts'
import { getEntries } from '../../shell/navigation.ts'
import { AdvancedTools } from './AdvancedTools.tsx'

test('a show reel is made of what the gallery has, in a format that is asked for each time', async () => {
  setSpeed(0)
  setPreferences({ ...defaultPreferences, eventID: 1 })
  const button = (name: string | RegExp) => page.getByRole('button', { name })
  await render(<AdvancedTools pageKey="menu_tools" showHighlight />)
  async function ask() {
    await button(/^Create a new Mirtelo/).click()
    await pass(1000)
  }
  await ask()
  await expect.poll(() => getBanner().message).toBe('SETTINGS_MIRTELO_CREATE_ERROR')
  await write(`${externalFiles}/gallery/1-20260912-201500.000-photo-6x4.jpg`, 'a photo')

  // Leaves out the first entry, so that only what the test has opened remains.
  const opened = () =>
    getEntries()
      .slice(1)
      .map(({ params }) => params)
  await ask()
  await button(/^Square/).click()
  await button(/^Select$/).click()
  await pass(1000)
  expect(opened()).toMatchObject([{ activePage: 'mirtelo_create_new', template: 'Square' }])
  await ask()
  // Square was chosen last time, yet Portrait is pressed again: the choice isn't carried over.
  await expect.element(button(/^Portrait/)).toHaveAttribute('aria-pressed', 'true')
  await button(/^Select$/).click()
  await pass(1000)
  expect(opened()).toMatchObject([{ template: 'Square' }, { template: 'Portrait' }])
})
