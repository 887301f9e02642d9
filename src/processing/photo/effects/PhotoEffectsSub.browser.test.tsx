/*
 * Checks in a real browser that the sample on the settings page agrees with the photos that
 * compose makes, and that the page stores and shows effects as expected. The colour test sends one
 * striped picture down both paths, a screenshot of ExampleImage and a canvas from compose, and
 * compares pixels. The other tests click through the page or change preferences, then read the DOM
 * and the stored filters. They share the preferences and the striped file that beforeEach writes.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { colorFilterPresets, enhanceEffect, oldEffect } from '../../../core/media/colorFilters.ts'
import { defaultPreferences, readPreferences, updatePreferences } from '../../../core/preferences.ts'
import type { TemplateLayout } from '../../../core/records.ts'
import { externalFiles, put } from '../../../platform/files.ts'
import { loadPicture } from '../../../platform/pictures.ts'
import { type Color, colorAt, isNear } from '../../../test/colors.ts'
import { compose } from '../compose.ts'
import { ExampleImage } from './ExampleImage.tsx'
import type { PhotoFilters } from './effects.ts'
import { PhotoEffectsSub } from './PhotoEffectsSub.tsx'

const { selectedPhotoFilters: none } = defaultPreferences
const stripes = ['#e08040', '#4080e0', '#40c060', '#f0e0d0']
const photo = `${externalFiles}/stripes.png`

// Four stripes of 20 pixels fill the height of 80. The file must exist before a test runs, because
// both the sample's background and the composed photo are loaded from its path.
beforeEach(async () => {
  updatePreferences({ eventID: 1 })
  const canvas = new OffscreenCanvas(80, 80)
  const pen = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D
  for (const [index, color] of stripes.entries()) {
    pen.fillStyle = color
    pen.fillRect(0, index * 20, 80, 20)
  }
  await put(photo, await canvas.convertToBlob())
})

/**
 * An unknown id gives null, so no filter at all. The last check of the colour test would then
 * fail, as it expects changed colours whenever something was chosen.
 */
const filter = (wanted: number) => colorFilterPresets.find(({ id }) => id === wanted)?.filter ?? null

test.each<[string, Partial<PhotoFilters>]>([
  ['no effect', {}],
  ['black and white', { blackwhite: true, blackwhitePercentage: [0.6, 1] }],
  ['a colour filter', { colorFilter: filter(14) }],
  ['a negative', { colorFilter: filter(28) }],
  ['old', { old: oldEffect() }],
  ['hue', { hue: true }],
  ['saturation', { saturate: true, saturatePercentage: [0.8, 1] }],
  ['brightness', { brightness: true }],
  ['contrast', { contrast: true }],
  [
    'all of it',
    { blackwhite: true, blackwhitePercentage: [0.3, 1], enhance: enhanceEffect(), hue: true, contrast: true },
  ],
])('photos with %s have the colours that were shown', async (_, chosen) => {
  // The striped picture is the background here and the photo in compose below, so both results
  // start from the same pixels.
  const selectedPhotoFilters = {
    ...none,
    ...chosen,
    backgroundGallery: { ...none.backgroundGallery, selectedPath: photo },
  }
  updatePreferences({ selectedPhotoFilters })
  // The slot is centred at 40, 40 and measures 80 by 80, so the photo covers the whole canvas and
  // no white edge gets into the samples.
  const slot = { centerX: 40, centerY: 40, width: 80, height: 80 }
  const template = { width: 80, height: 80, numberOfPhotos: 1, photos: [slot] } as unknown as TemplateLayout
  const made = await compose(
    { purpose: 'picture', sessionType: 'photo', template, photos: [{ path: photo }], overlayURL: null },
    readPreferences(),
  )

  const { container } = await render(
    <div style={{ position: 'relative', width: 80, height: 80 }}>
      <ExampleImage />
    </div>,
  )
  // Without the guest, who would stand before it.
  for (const picture of container.querySelectorAll('img')) {
    // The screenshot must not be taken before the remaining pictures are decoded, or it could miss
    // them.
    if (picture.src.endsWith('photo_example.png')) picture.remove()
    else await picture.decode()
  }
  const screenshot = await page.screenshot({ save: false, element: container.firstElementChild as Element })
  const shown = (await loadPicture(`data:image/png;base64,${screenshot}`)) as ImageBitmap
  // Samples the middle of each stripe, relative to the picture's height, since a screenshot may
  // have more pixels than the element. At a height of 80 the rows are 10, 30, 50 and 70.
  const read = (picture: ImageBitmap | HTMLCanvasElement) =>
    stripes.map((_, index) => colorAt(picture, picture.width / 2, ((index + 0.5) * picture.height) / stripes.length))
  const [before, after] = [read(shown), read(made?.picture as HTMLCanvasElement)]
  // A missing channel becomes NaN. Math.max then gives NaN too, which is not less than 3, so the
  // test fails instead of passing over the gap.
  const differences = before.flatMap((color, stripe) =>
    color.map((part, channel) => Math.abs(part - (after[stripe]?.[channel] ?? Number.NaN))),
  )
  expect(Math.max(...differences)).toBeLessThan(3)
  // The first stripe, #e08040, is 224, 128, 64. It must keep that colour without effects and lose
  // it with one. Otherwise two paths that both ignored an effect would still agree.
  expect(isNear(before[0] as Color, [224, 128, 64])).toBe(Object.keys(chosen).length === 0)
})

/**
 * Exact names keep "Hue" from also matching "Options: Hue".
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
const guest = () => document.querySelector<HTMLImageElement>('img:last-of-type')?.src

async function openEditor(effect: string) {
  await button('Edit Effects').click()
  await button(`Options: ${effect}`).click()
}

test('an effect is adjusted on the sample, and on only once it is confirmed', async () => {
  await render(<PhotoEffectsSub pageKey="pe_photo_effects" pageTitle="" />)
  // Undefined when there is no matrix in the page, because ColorLook leaves out its SVG filter for
  // an empty one.
  const colors = () => document.querySelector('feColorMatrix')?.getAttribute('values')
  const slide = async (keys: string) => {
    page.getByRole('slider').element().focus()
    await userEvent.keyboard(keys)
  }
  await openEditor('Hue')
  await expect.element(page.getByText('Adjust Hue')).toBeVisible()
  await expect.element(button('Undo')).toBeDisabled()
  const before = colors()
  await slide('{ArrowLeft}{ArrowLeft}')
  expect(colors()).not.toBe(before)
  await button('Undo').click()
  expect(colors()).toBe(before)
  await button('Redo').click()
  // Redo has brought the changed strength back, so closing now shows that an unconfirmed change is
  // dropped.
  await button('Close').click()
  expect(colors()).toBeUndefined()
  expect(readPreferences().selectedPhotoFilters).toEqual(none)

  await openEditor('Hue')
  await slide('{ArrowLeft}')
  await button('Confirm').click()
  // One key press moves the slider by 0.01, from the usual 0.5 to 0.49.
  expect(readPreferences().selectedPhotoFilters).toMatchObject({ hue: true, huePercentage: [0.49, 1] })
  await button('Edit Effects').click()
  await expect.element(button('Hue')).toHaveAttribute('aria-pressed', 'true')
  await button('Hue').click()
  await button('Old').click()
  await button('Done').click()
  // Switching hue off also puts its strength back from 0.49 to the usual 0.5.
  expect(readPreferences().selectedPhotoFilters).toMatchObject({ hue: null, huePercentage: [0.5, 1], old: oldEffect() })
  await button('More').click()
  await button('Reset to default').click()
  expect(readPreferences().selectedPhotoFilters).toEqual(none)
})

test("the sample's skin is smoothed once for each strength", async () => {
  await render(<PhotoEffectsSub pageKey="pe_photo_effects" pageTitle="" />)
  const loader = page.getByRole('dialog', { name: 'Applying effect...' })
  await openEditor('Beautifier')
  await expect.element(loader).toBeVisible()
  await expect.element(loader).not.toBeInTheDocument()
  const smooth = guest()
  expect(smooth).toContain('cache')
  await button('Close').click()
  expect(guest()).toContain('assets')
  await openEditor('Beautifier')
  // There is no wait for the loader this time: the picture made for this strength is expected at
  // once, at the same address.
  expect(guest()).toBe(smooth)
})

test('the sample stands before what photos get', async () => {
  // The background is the first img in the page, and its file name is enough to tell the cases
  // apart.
  const behind = () => document.querySelector('img')?.src.split('/').at(-1)
  const choose = (change: Partial<PhotoFilters>) => updatePreferences({ selectedPhotoFilters: { ...none, ...change } })
  const backgroundGallery = { ...none.backgroundGallery, selectedPath: photo }
  choose({})
  await render(<ExampleImage />)
  expect(behind()).toBe('example_bg.png')
  for (const [change, expected] of [
    [{ backgroundGallery }, 'stripes.png'],
    [{ backgroundGallery: { ...backgroundGallery, transparentBg: true } }, 'glam_bg.png'],
    [{ backgroundGallery, glam: true }, 'glam_bg.png'],
  ] as const) {
    choose(change)
    // Polls because the component renders the changed preference a little later than the update
    // itself.
    await expect.poll(behind).toBe(expected)
  }
})
