// From an operator's design to the guests' sharing screen, and back to the buttons that come with the booth.
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import ordinary from '../../../cloud/events/examples/ordinary.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { readJsonEvent } from '../../core/internet/backend.ts'
import { readPreferences, updatePreferences, useFromPreferences } from '../../core/preferences.ts'
import { externalFiles, listNames, write } from '../../platform/files.ts'
import { getHeaderLook } from '../../sharing/look.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { ShareScreenCustomize } from './ShareScreenCustomize.tsx'

const { id: eventID, accessKey } = ordinary
const event = { env: 'prod', eventID, accessKey }

/**
 * Takes its look from the live preferences, so an upload or a reset shows on it without a new
 * render by the test.
 */
const GuestsHeader = () => <SettingsHeader {...useFromPreferences(getHeaderLook)} backDisabled enableCloseRight />

/**
 * A locator searches anew at each use, so it follows the button through redraws. `GuestsHeader` is
 * rendered ahead of the settings page, which makes its button the first match.
 */
const cross = page.getByRole('button', { name: 'Close' }).first()
/**
 * An `img` stands for an uploaded design, an `svg` for the button that comes with the booth.
 */
const drawn = (kind: 'img' | 'svg') => !!cross.element().querySelector(kind)

test('a design is on the button until a reset', async () => {
  expect(await loadEventFromJSON(event)).toBe(true)
  // Prepared before the tap on "Select file", which is what asks for a file.
  chooseFile(new File([await (await fetch('/assets/art/wedding/logo.png')).blob()], 'cross.png'))
  await render(
    <>
      <GuestsHeader />
      <ShareScreenCustomize pageKey="app_branding_sharing_button_designs" pageTitle="Designs" />
    </>,
  )
  await page.getByRole('button', { name: /^Cancel Button/ }).click()
  await page.getByRole('button', { name: 'Select file' }).click()
  await page.getByRole('button', { name: 'Confirm' }).click()
  await expect.element(page.getByRole('button', { name: /^Cancel Button/ })).toHaveTextContent('Uploaded')
  // Tells where the design is known: as a file in the device's resources, and by its name in the
  // event that the backend holds. An upload must reach both, and a reset must clear both.
  const places = async () => [
    (await listNames(`${externalFiles}/resources`)).includes('cross.png'),
    JSON.stringify(await readJsonEvent(event)).includes('cross.png'),
  ]
  expect(await places()).toEqual([true, true])
  await expect.poll(() => drawn('img')).toBe(true)
  expect(drawn('svg')).toBe(false)

  await page.getByRole('button', { name: 'More' }).click()
  await page.getByRole('button', { name: 'Reset to default' }).click()
  // The reset sends an empty string for the key, and the preference then reads as `null`.
  await expect.poll(() => readPreferences().buttonDesignCancel).toBe(null)
  await expect.poll(places).toEqual([false, false])
  await expect.poll(() => drawn('svg')).toBe(true)
})

test('one that is no picture gives way to the button that comes with the booth', async () => {
  const buttonDesignCancel = `${externalFiles}/resources/cross.png`
  // The file exists but can't be decoded as a picture, so the fallback has to come from the failed
  // drawing and not from a missing file.
  await write(buttonDesignCancel, '{')
  updatePreferences({ buttonDesignCancel })
  await render(<GuestsHeader />)
  await expect.poll(() => [drawn('img'), drawn('svg')]).toEqual([false, true])
})
