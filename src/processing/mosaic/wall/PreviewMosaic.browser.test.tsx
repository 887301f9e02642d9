/*
 * Drives the settings screen in a real browser: which options each page offers, that download and
 * reset ask before they act and tell how it ended, and that leaving the page ends a running fill.
 * Tiles are mocked, so a fill gets just as far as a test lets it.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../../app/NoticeBanner.tsx'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../../core/preferences.ts'
import { externalFiles, list, read, remove, write } from '../../../platform/files.ts'
import { SettingsScreen } from '../../../settings/SettingsScreen.tsx'
import { getRoute, push } from '../../../shell/navigation.ts'
import { makeLayout, serveTemplates } from '../../../test/sessions.ts'
import { addTile } from '../tile.ts'

vi.mock('../tile.ts')

type Key = 'mosaic_layout_preview' | 'mosaic_marking_preview_wall' | 'mosaic_export_data'

const toRecord = (...values: (string | null)[]) =>
  JSON.stringify(values.map((value, index) => ({ column: index + 1, row: 1, value })))

const album = '/kalvion/album/EVENT 1'
const mosaicLayoutOverlay = '{"id":7,"width":600,"height":1800}'

async function open(activePage: Key, ...values: (string | null)[]) {
  updatePreferences({ mosaicExportData: toRecord(...values), mosaicLayoutOverlay })
  return render(
    <>
      <SettingsScreen activePage={activePage} pageTitle="Mosaic" />
      <NoticeBanner />
    </>,
  )
}

const button = (name: string) => page.getByRole('button', { name, exact: true })
const choose = async (option: string) => {
  await button('More').click()
  await button(option).click()
}

const [random, fill, download, reset] = ['Random Image', 'Fill the Mosaic', 'Download Wall', 'Reset Mosaic']
test.each<[Key, value: string | null, options: (string | undefined)[]]>([
  ['mosaic_layout_preview', null, []],
  ['mosaic_marking_preview_wall', null, [download]],
  ['mosaic_export_data', null, [random, fill, download, reset]],
  ['mosaic_export_data', 'a.jpg', [download, reset]],
])('%s with the tile %s has the options %j', async (key, value, options) => {
  setPreferences({ ...defaultPreferences, eventID: 1 })
  const { container } = await open(key, value)
  if (options.length) await button('More').click()
  // A page without options has no button to open the sheet, so the list is simply empty there.
  const shown = [...container.querySelectorAll('[role=dialog] li')].map(({ textContent }) => textContent)
  expect(shown).toEqual(options)
})

const sheet = page.getByRole('dialog')
const confirm = () => sheet.getByRole('button', { name: 'Confirm' }).click()

test('a wall is saved, and reset, after a question; what fails is no success', async () => {
  setPreferences({ ...defaultPreferences, eventID: 1 })
  await remove(album)
  await open('mosaic_export_data', 'a.jpg', null)
  await choose('Download Wall')
  await expect.element(sheet).toHaveTextContent('This download is a scaled version of the wall.')
  await confirm()
  await expect.element(page.getByText('Image saved successfully')).toBeVisible()
  await expect.element(sheet).not.toBeInTheDocument()

  await remove(album)
  // A plain file where the album's folder should be makes the export fail, and the notice must
  // then be the error.
  await write(album, 'no folder')
  await choose('Download Wall')
  await confirm()
  await expect.element(page.getByText('An error has occurred, please try again.')).toBeVisible()
  await remove(album)

  await choose('Reset Mosaic')
  await confirm()
  await expect.element(page.getByText('The mosaic has been successfully reset')).toBeVisible()
  // The cells keep their places and lose only their values. As the strings are compared, the order
  // of the keys counts too.
  expect(readPreferences().mosaicExportData).toBe(toRecord(null, null))
})

test('the way back is free while the wall fills, and ends it', async () => {
  await serveTemplates(makeLayout(1))
  // The overlay names template 7. Were it not among the chosen ones, the fill would end with an
  // error before it asked for a tile.
  updatePreferences(({ photoTemplateDesign }) => ({ photoTemplateDesign: { ...photoTemplateDesign, templateID: [7] } }))
  const original = `${externalFiles}/originals/one.jpg`
  let finish = (_: boolean) => {}
  // Each tile stays pending until finish is called, which holds the fill in its first step.
  vi.mocked(addTile).mockImplementation(() => new Promise((resolve) => (finish = resolve)))
  push('SettingsPage', { activePage: 'mosaic_export_data' })
  const screen = await open('mosaic_export_data', null, null)

  // There are no originals yet, and fillCell looks for them before it loads a template.
  await choose('Random Image')
  await expect.element(page.getByText('This requires one or more original session files')).toBeVisible()

  // An empty file will do, as only its name is looked at before the mocked addTile.
  await write(original, '')
  await choose('Fill the Mosaic')
  await expect.element(sheet).toHaveTextContent('Generating ...')
  await expect.element(button('More')).not.toBeInTheDocument()
  await expect.poll(() => vi.mocked(addTile).mock.calls).toHaveLength(1)
  await button('Back').click()
  expect(getRoute()).toBe('Main')
  // The test rendered this screen itself, so the change of route doesn't take it down.
  await screen.unmount()
  // The mock fills no cell, so both are still free when it succeeds. Without the abort, fillWall
  // would go round again and call addTile a second time.
  finish(true)
  // The next tile would have asked for the same before.
  await list(`${externalFiles}/originals`)
  await read(`${externalFiles}/overlays/0.json`)
  expect(addTile).toHaveBeenCalledTimes(1)
})
