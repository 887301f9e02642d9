/*
 * Checks the page that manages overlays on the photo booth demo event: removing some and then all
 * of them, and looking at the layers of a template. The results are read both from the page and
 * from the preferences, as the design's parallel lists must lose the same positions. The event is
 * loaded before each test, because the tests alter its designs.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { cleanup, render } from 'vitest-browser-react'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { ONLINE_DEMO_PB_EVENT_ID, ONLINE_DEMO_PB_KEY } from '../../core/constants.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { externalFiles, put } from '../../platform/files.ts'
import { ManageCustomOverlays } from './ManageCustomOverlays.tsx'

/**
 * Names must match in full, or else "Photo (0)" would also find the card "AI Photo (0)".
 */
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * Tiles are told from other buttons by the dimensions in their names.
 */
const tiles = page.getByRole('button', { name: /\d+x\d+/ })

beforeEach(async () => {
  const demo = { env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY, demo: true }
  expect(await loadEventFromJSON(demo)).toBe(true)
})

test('operators remove what they have chosen, and then all the rest', async () => {
  const { photoTemplateDesign: before } = readPreferences()
  await render(<ManageCustomOverlays pageKey="SETTINGS_PHOTO_OVERLAYS_MANAGE" />)
  await expect.element(button('Photo (4)')).toBeVisible()
  await button('Select Files to Remove').click()
  await expect.element(button('Remove Selected Files (0)')).toBeDisabled()
  await button('Select all').click()
  // Clears the selection again, so that the count of 2 further down comes from the two tiles
  // alone.
  await button('Deselect all').click()
  await tiles.nth(1).click()
  await tiles.nth(3).click()
  await button('Remove Selected Files (2)').click()
  await button('Confirm').click()
  await expect.element(button('Photo (2)')).toBeVisible()
  // Tiles 1 and 3 of positions 0 to 3 were removed, so what remains must be the even positions of
  // the former lists, in their old order.
  const { templateID, previews } = readPreferences().photoTemplateDesign
  expect([templateID, previews]).toEqual(
    [before.templateID, before.previews].map((list) => list.filter((_, position) => position % 2 === 0)),
  )

  // Two photo overlays are left, yet four files are selected: selecting all reaches the other
  // cards too.
  await button('Select Files to Remove').click()
  await button('Select all').click()
  await button('Remove Selected Files (4)').click()
  await button('Confirm').click()
  for (const card of ['Photo (0)', 'AI Photo (0)', 'Photo GIF (0)']) await expect.element(button(card)).toBeVisible()
  await expect.element(button('Select Files to Remove')).toBeDisabled()
  expect(readPreferences().photoBurstPhotoTemplateDesign.overlays).toEqual([])
})

test('a photo template shows its layers, but no empty frame, and one of videos has none', async () => {
  const { photoTemplateDesign: design } = readPreferences()
  const empty = `${externalFiles}/overlays/empty.png`
  const canvas = new OffscreenCanvas(10, 10)
  // Gives the canvas a context without drawing anything, so the stored picture is fully
  // transparent.
  canvas.getContext('2d')
  await put(empty, await canvas.convertToBlob())
  // A preview serves as the background, since it is a picture that surely has something to show.
  const [background = ''] = design.previews
  // The first template gets an empty overlay and a visible background, the second an empty overlay
  // and whatever background it had.
  updatePreferences({
    photoTemplateDesign: {
      ...design,
      overlays: [empty, empty, ...design.overlays.slice(2)],
      backgroundURL: [background, ...(design.backgroundURL?.slice(1) ?? [])],
    },
  })
  await render(<ManageCustomOverlays pageKey="SETTINGS_PHOTO_OVERLAYS_MANAGE" />)
  await tiles.first().click()
  const sheet = page.getByRole('dialog', { name: 'Overlay Layers List' })
  await expect.element(sheet.getByText('Background')).toBeVisible()
  expect(sheet.getByText('Overlay', { exact: true }).elements()).toEqual([])
  await button('Done').click()
  // With its overlay empty, the second template has no layer to show, so its tile can't be tapped.
  await expect.element(tiles.nth(1)).toBeDisabled()

  // The first page has to go before the second is rendered, or the tiles of both would be found.
  await cleanup()
  const { photoBurstVideoTemplateDesign: gifs } = readPreferences()
  // The mark is set on one template so that its label can be waited for. The check at the end
  // doesn't retry, and tiles might be disabled merely because their details are not known yet.
  updatePreferences({ photoBurstVideoTemplateDesign: { ...gifs, is4k: [true, false] } })
  await render(<ManageCustomOverlays pageKey="SETTINGS_VIDEO_OVERLAYS_MANAGE" />)
  await expect.element(button('Animated GIF (2)')).toBeVisible()
  // All is known of the templates by then.
  await expect.element(page.getByText('4K')).toBeVisible()
  expect(tiles.all().every((tile) => tile.element().matches(':disabled'))).toBe(true)
})
