/*
 * Works the background page as an operator would, and checks what ends up in the preferences and
 * which tiles are marked. Each test starts without a gallery folder, with a template of two photos
 * and with `random` switched on, so a choice that takes effect shows as `random: false`.
 * Unmounting and opening again stands for leaving the page: only what was stored survives it.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { readPreferences, updatePreferences } from '../../../core/preferences.ts'
import { externalFiles, remove, write } from '../../../platform/files.ts'
import { cloud } from '../../../test/cloud.ts'
import { makeLayout, serveTemplates } from '../../../test/sessions.ts'
import { withGallery } from '../chosenBackgrounds.ts'
import { downloadFiles } from '../gallery.ts'
import { BackgroundTab } from './BackgroundTab.tsx'

const folder = `${externalFiles}/background-gallery`
const inGallery = (name: string) => `${folder}/${name}.png`
const gallery = () => readPreferences().selectedPhotoFilters.backgroundGallery

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * Answers labels in the order of the page, not of choosing: City and then Arch still reads as
 * Arch, City.
 */
const marked = () =>
  page
    .getByRole('main')
    .getByRole('button', { pressed: true })
    .elements()
    .map((tile) => tile.getAttribute('aria-label'))

const frame = {
  page: { pageKey: 'pe_photo_effects' },
  tab: 'background',
  changeTab: () => {},
  isMenuVisible: true,
  toggleMenu: () => {},
} as const
const open = () => render(<BackgroundTab frame={frame} />)

beforeEach(async () => {
  await cloud.mend('assets')
  await remove(folder)
  await serveTemplates(makeLayout(2))
  updatePreferences((now) => withGallery(now, { random: true }))
})

test('where the gallery is missing it can be fetched, and a failure says so', async () => {
  // The request is held back until `mend`, so the page can be watched while the download is under
  // way.
  await cloud.fail('assets', { status: 503, held: true })
  // Another screen has begun it, and has nothing to tell yet.
  downloadFiles()
  const { unmount } = await open()
  await button('Download').click()
  // The click itself has to show this, since the first progress was told before the page was
  // there.
  await expect.element(page.getByText('Downloading files...')).toBeVisible()
  await cloud.untilHeld('assets')
  await cloud.mend('assets')
  await expect.element(page.getByText('The files cannot be downloaded.')).toBeVisible()
  await button('OK').click()
  await unmount()
  // Opening the page checks for the gallery again, so the question returns after a failure.
  await open()
  await button('Download').click()
  await button('Beach').click()
  expect(gallery()).toMatchObject({ selectedPath: inGallery('Beach'), random: false })
  await expect.poll(marked).toEqual(['Beach'])
})

test('a strip has one background for each photo, also for operators who walk away and come back', async () => {
  // Empty files will do, as the gallery is found by its file names.
  for (const name of ['Arch', 'Beach', 'City']) await write(inGallery(name), '')
  const { unmount } = await open()
  await button('More').click()
  await button('Options: Define Strip Background').click()
  await button('City').click()
  await expect.element(page.getByRole('heading', { name: 'Select Backgrounds (1/2)' })).toBeVisible()
  await expect.element(button('Confirm')).toBeDisabled()
  await unmount()

  await open()
  // Each tap is stored at once, so half a strip is still there without Confirm.
  await expect.poll(marked).toEqual(['City'])
  await button('More').click()
  await button('Options: Define Strip Background').click()
  await button('Arch').click()
  await button('Beach').click()
  await button('Confirm').click()
  // The order is that of choosing, one for each photo. Beach was tapped when both places were
  // taken, and is left out.
  expect(gallery()).toMatchObject({ stripBackgrounds: [inGallery('City'), inGallery('Arch')], random: false })
  await expect.element(button('None')).toHaveAttribute('aria-pressed', 'false')

  // One that was complete wins again when it is confirmed.
  updatePreferences((now) => withGallery(now, { random: true }))
  await button('More').click()
  await button('Options: Define Strip Background').click()
  // The strip was kept while `random` was on. No tile is tapped here, so Confirm alone has to
  // switch `random` off.
  await expect.poll(marked).toEqual(['Arch', 'City'])
  await button('Confirm').click()
  expect(gallery().random).toBe(false)

  // Without the tick they are given up.
  await button('More').click()
  // This button is the tick itself; the one beginning with "Options:" opens the page for choosing.
  await button('Define Strip Background').click()
  await button('Select Background in Session').click()
  await button('Done').click()
  expect(gallery()).toMatchObject({ stripBackgrounds: [], selectInSession: true })
})
