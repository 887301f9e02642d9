/*
 * Drives the preset buttons in a browser and reads the outcome from the preferences rather than
 * from the timeline on screen. The steps build on each other: a downloaded preset fills the
 * timeline, which is then saved under a new name, emptied and filled again from the saved file.
 * The failing save comes last, because it replaces the presets' folder.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import ordinary from '../../../../cloud/events/examples/ordinary.ts'
import { loadEventFromJSON } from '../../../activation/loadEvent.ts'
import { NoticeBanner } from '../../../app/NoticeBanner.tsx'
import { setSpeed } from '../../../core/clock.ts'
import { readPreferences, useFromPreferences } from '../../../core/preferences.ts'
import { externalFiles, remove, write } from '../../../platform/files.ts'
import { readFilters } from '../editor/filters.ts'
import { loadPreset } from '../lists.ts'
import { PresetComponent } from './PresetComponent.tsx'

const type = 'video'
const folder = `${externalFiles}/presets`
const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
const shown = () => readFilters(type, readPreferences()).currentEffects.map(({ effect }) => effect)

/**
 * Reads the filters from the preferences on each change, so a loaded preset comes back as props
 * and enables the save button.
 */
function Editor() {
  const filters = useFromPreferences((preferences) => readFilters(type, preferences))
  return (
    <>
      <PresetComponent sessionType={type} filters={filters} />
      <NoticeBanner />
    </>
  )
}

test('an operator loads a preset, keeps the timeline as another one, and reads when that fails', async () => {
  expect(await loadEventFromJSON({ env: 'prod', eventID: ordinary.id, accessKey: ordinary.accessKey })).toBe(true)
  // Empties the timeline, which is why the save button is disabled at first.
  loadPreset(type, [])
  // A sheet takes one tap in a second.
  setSpeed(20)
  await render(<Editor />)
  const save = page.getByRole('button', { name: 'Save as preset' })
  await expect.element(save).toBeDisabled()

  await tap('Load preset')
  await tap('Download')
  await page.getByText('Retro TV').click()
  await tap('Confirm')
  await expect.poll(shown).toEqual(['CRT Base', 'CRT 3'])

  await save.click()
  // The list shows this name as typed, slash included, because it is read from the file's contents
  // and not from the file name.
  await page.getByRole('textbox').fill('../Ours')
  await page.getByRole('dialog').getByRole('button', { name: 'Save as preset' }).click()
  loadPreset(type, [])
  await expect.poll(shown).toEqual([])
  await tap('Load preset')
  await page.getByText('../Ours').click()
  await tap('Confirm')
  await expect.poll(shown).toEqual(['CRT Base', 'CRT 3'])

  // A file where the folder should be.
  await remove(folder)
  await write(folder, '')
  await save.click()
  await page.getByRole('dialog').getByRole('button', { name: 'Save as preset' }).click()
  setSpeed(1)
  await expect.element(page.getByText('An error has occurred, please try again.')).toBeVisible()
})
