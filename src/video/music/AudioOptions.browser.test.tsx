/*
 * Drives the sound settings in a real browser, from the button that shows the current song to the
 * stored preferences. The small page reads its filters from the preferences and hands them to both
 * the waveform and the sheets, so whatever a sheet stores comes back to the button without a
 * direct link between the two. Before each test the asset cloud is mended and the preferences are
 * set anew, because the tests change both.
 */
import { useState } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { defaultPreferences, readPreferences, setPreferences, useFromPreferences } from '../../core/preferences.ts'
import { assetPath, fileAddress } from '../../platform/files.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import { cloud } from '../../test/cloud.ts'
import { readFilters } from '../effects/editor/filters.ts'
import { AudioOptions } from './AudioOptions.tsx'
import { Waveform } from './Waveform.tsx'

/** As on the timeline. */
function Page() {
  const [show, setShow] = useState(false)
  const filters = useFromPreferences((preferences) => readFilters('boomerang', preferences))
  return (
    <>
      <button type="button" style={{ height: 36 }} onClick={() => setShow(true)}>
        Sound: <Waveform sessionType="boomerang" filters={filters} />
      </button>
      <AudioOptions
        sessionType="boomerang"
        currentAudioEffects={filters.musicFilters}
        show={show}
        onClose={() => setShow(false)}
      />
      <NoticeBanner />
    </>
  )
}

/**
 * A regular expression finds a button by how its name begins, which the sound button needs: its
 * name goes on with the title of the song.
 */
const tap = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click()
const row = (name: string) => page.getByRole('button', { name: `Sound: ${name}` })

beforeEach(async () => {
  await cloud.mend('assets')
  setPreferences({ ...defaultPreferences, eventID: 7 })
  await render(<Page />)
})

test('a song of the library is fetched, chosen and removed', async () => {
  // The first attempt has to end in a notice, and a second one from the same button has to work
  // without a reload.
  await cloud.fail('assets', { status: 503 })
  await tap(/^Sound/)
  await tap(/^Music templates/)
  await tap('Download')
  await expect.element(page.getByText('The files cannot be downloaded.')).toBeVisible()
  await tap('OK')

  await cloud.mend('assets')
  await tap(/^Sound/)
  await tap(/^Music templates/)
  await tap('Download')
  // Nothing is selected in a library that has just come, so there is nothing to confirm yet.
  await expect.element(page.getByRole('button', { name: 'Confirm' })).toBeDisabled()
  await tap('Swing Shoes.mp3')
  await tap('Confirm')
  await expect.element(page.getByText('Succesfully uploaded file!')).toBeVisible()
  await expect.element(row('Swing Shoes').getByRole('img')).toBeVisible()

  await tap(/^Sound/)
  await tap('Delete')
  await tap('Confirm')
  await expect.element(page.getByRole('img')).not.toBeInTheDocument()
})

test('a jukebox has up to three songs, and may leave the choice to chance', async () => {
  // One real song serves as the content of all three files, which differ in name alone.
  const song = await fetch(fileAddress(assetPath('packs/assets_us/Audio/Lounge Hour.mp3')))
  const content = await song.blob()
  await tap(/^Sound/)
  await tap(/^Jukebox/)
  const names = ['One.mp3', 'Two.mp3', 'Three.mp3']
  for (const name of names) {
    chooseFile(new File([content], name))
    await page.getByRole('button', { name: 'Select file' }).first().click()
    await expect.element(page.getByText(name)).toBeVisible()
  }
  const random = page.getByRole('switch', { name: 'Randomize music in session' })
  // A single click has to switch it off, so this also shows that it starts switched on.
  await random.click()
  await expect.element(random).not.toBeChecked()
  await tap('Select Music')
  // Of the three songs the button names the first.
  await expect.element(row('One.mp3')).toBeVisible()
  expect(readPreferences()).toMatchObject({
    boomerangJukeboxRandom: false,
    selectedBoomerangFilters: [{ effect: 'Jukebox', uri: names.map((name) => expect.stringContaining(name)) }],
  })
})
