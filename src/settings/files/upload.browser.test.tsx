// From the choice of a file to the booth's screen, by way of the backend, and back.
import { afterEach, beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import ordinary from '../../../cloud/events/examples/ordinary.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { WebSocketWatcher } from '../../app/watchers/WebSocketWatcher.ts'
import { Background } from '../../branding/backgrounds/Background.tsx'
import { readJsonEvent } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import { exists } from '../../platform/files.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import { FileEditor } from './FileEditor.tsx'
import { fileSettingOf } from './fileSetting.ts'

const { id: eventID, accessKey } = ordinary
const key = 'app_branding_app_background_image'
const event = { env: 'prod', eventID, accessKey }

let stop = () => {}
beforeEach(async () => {
  expect(await loadEventFromJSON(event)).toBe(true)
  stop = WebSocketWatcher()
})
afterEach(() => stop())

const isAtBackend = async (name: string) => JSON.stringify(await readJsonEvent(event)).includes(name)

test('a chosen background comes back from the backend, and leaves booth and backend again', async () => {
  // The setting is the backend's to change.
  const setting = { ...fileSettingOf({ key }), options: { skipEventDataUpdate: true } }
  const picture = await (await fetch('/assets/art/wedding/plain.png')).blob()
  chooseFile(new File([picture], 'our garden.png', { type: 'image/png' }))
  const screen = await render(
    <>
      <Background />
      <FileEditor setting={setting} show onClose={() => {}} />
    </>,
  )
  await page.getByRole('button', { name: 'Select file' }).click()
  await page.getByRole('button', { name: 'Confirm' }).click()
  const shown = () => {
    const picture = screen.container.querySelector('img')
    return picture?.naturalWidth ? picture.src : ''
  }
  await expect.poll(shown).toContain('garden')
  const path = readPreferences().appBrandingAppBackgroundImage as string
  expect([await exists(path), await isAtBackend('garden')]).toEqual([true, true])

  await page.getByRole('button', { name: /Remove/ }).click()
  await page.getByRole('dialog', { name: 'Confirmation' }).getByRole('button', { name: 'Confirm' }).click()
  await expect.poll(shown).not.toContain('garden')
  await expect.poll(async () => [await exists(path), await isAtBackend('garden')]).toEqual([false, false])
})
