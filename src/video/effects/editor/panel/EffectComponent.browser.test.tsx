/*
 * Runs the effect panel in a browser against the real preferences and checks that what it shows
 * and what is stored agree. Each test inserts entries the way the app does, opens the last one and
 * then acts by keyboard, finger or file choice. Covered are the controls each kind of effect
 * offers, the linked ends of fixed lengths, the lower limit of levels, colour codes, and the
 * upload and removal of an overlay's film.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../../../app/NoticeBanner.tsx'
import { VideoEffect } from '../../../../core/media/videoEffects.ts'
import { readPreferences, updatePreferences, usePreference } from '../../../../core/preferences.ts'
import type { VideoEffectEntry } from '../../../../core/records.ts'
import { uploadAssets } from '../../../../event/uploads/fileSettings.ts'
import { exists, externalFiles, fileAddress } from '../../../../platform/files.ts'
import { chooseFile } from '../../../../test/chooseFile.ts'
import { makeClip } from '../../../../test/films.ts'
import { moveFingers } from '../../../../test/finger.ts'
import { insertFilter } from '../../lists.ts'
import { EffectComponent } from './EffectComponent.tsx'

// With `spy` the real functions still run and their calls are recorded, so the upload test can
// look at what was passed.
vi.mock('../../../../event/uploads/fileSettings.ts', { spy: true })

beforeEach(() => updatePreferences({ eventID: 7 }))

const slider = page.getByRole('slider')
const code = page.getByRole('textbox')
const stored = () => readPreferences().selectedSlomoFilters

/** Opens the last of the effects, in slow motion of 10 seconds. */
async function open(...effects: VideoEffect[]) {
  for (const effect of effects) insertFilter('slomo', effect, 10)
  function Panel() {
    // Read from the preferences on each change, as the page does, so the panel always gets the
    // entry that was last stored.
    const effect = usePreference('selectedSlomoFilters').at(-1) as VideoEffectEntry
    return <EffectComponent sessionType="slomo" effect={effect} videoMaximumDuration={10} />
  }
  const { container } = await render(<Panel />)
  // Headings, paragraphs and spans in document order, which is the order the table below expects.
  const texts = () => [...container.querySelectorAll('h3, p, span')].map(({ textContent }) => textContent)
  return { texts }
}

test.each<[VideoEffect, shown: string[], markers: number, codes: number]>([
  [VideoEffect.OVERLAY_COLOR, ['Smoothing', '10%', 'Threshold', '30%', 'Select file'], 2, 1],
  [VideoEffect.OVERLAY_ALPHA, ['Only .mov files allowed', 'Select file'], 0, 0],
  [VideoEffect.OVERLAY_BLACK, ['Select file'], 0, 0],
  [VideoEffect.MONOCHROME, ['0.0 s', '10.0 s'], 2, 1],
  [VideoEffect.BEAUTIFIER, ['0.0 s', '10.0 s'], 2, 0],
  [VideoEffect.COLLAGE_2X2, ['0.0 s', '10.0 s'], 0, 0],
  [VideoEffect.ZOOM_IN, ['0.0 s'], 1, 0],
  [VideoEffect.SLOMO_TIMING, ['33%', '66%'], 2, 0],
])('what can be set of "%s"', async (effect, shown, markers, codes) => {
  const { texts } = await open(effect)
  expect(texts()).toEqual(shown)
  // Markers are counted as sliders: a free range has two, a fixed length one, as its end follows,
  // and an effect over the full length none. The two of the colour overlay are its levels.
  expect([slider.elements().length, code.elements().length]).toEqual([markers, codes])
})

test('an effect of fixed length takes its end along, and its twin stays', async () => {
  await open(VideoEffect.ZOOM_IN, VideoEffect.ZOOM_IN)
  slider.element().focus()
  await userEvent.keyboard('{ArrowRight}{ArrowRight}')
  // Two key presses move the start to 0.02, and the end goes from 0.3 to 0.32 with it. The first
  // entry is of the same effect and must not move, so an edit has to find its entry by more than
  // the effect's name.
  expect(stored()).toMatchObject([
    { timeStart: 0, timeEnd: 0.3 },
    { timeStart: 0.02, timeEnd: 0.32 },
  ])
})

test('a level never goes down to what counts as none', async () => {
  const { texts } = await open(VideoEffect.OVERLAY_COLOR)
  // Dragged far past the left end, where the slider alone would reach 0; the threshold beside it
  // must keep its 0.3.
  await (await moveFingers(slider.first(), [[0, 0]], [[-100, 0]]))()
  await expect.poll(texts).toContain('1%')
  expect(stored()).toMatchObject([{ smoothing: 0.01, threshold: 0.3 }])
})

test('guests get the colour that the panel shows', async () => {
  await open(VideoEffect.MONOCHROME)
  const color = () => stored()[0]?.color
  const error = page.getByText('This is not a valid hex color code.')
  await code.fill('#12345')
  await expect.element(error).toBeVisible()
  // Five digits make no colour, so the stored one is still in force while the error shows.
  expect(color()).toBe('#f7f6da')
  await code.fill('')
  await expect.element(error).not.toBeInTheDocument()
  // Leaving the empty field drops the typed text, and the stored colour's code returns.
  await userEvent.tab()
  await expect.element(code).toHaveValue('#f7f6da')
  await code.fill('#fe0')
  expect(color()).toBe('#ffee00')

  await page.getByRole('button', { name: 'Choose Color' }).click()
  await page.getByRole('slider', { name: 'Color' }).click()
  await page.getByRole('button', { name: 'Select', exact: true }).click()
  // The click lands mid-slider, so the pattern leaves some room in the first two digits.
  await expect.poll(color).toMatch(/^#[78].FFFF$/)
  await expect.element(code).toHaveValue(color())
})

test("an overlay's film is the one that is rendered, until it is removed", async () => {
  // A film of another overlay, kept in the same setting; the alpha panel must not take it for its
  // own.
  const other = '/kalvion/files/resources/overlay_black_a.mp4'
  updatePreferences({ slomoEffectsFiles: [other] })
  // The name fits but the content is no film, so the upload fails and the setting stays untouched.
  chooseFile(new File(['no film'], 'clip.MP4'))
  await render(<NoticeBanner />)
  await open(VideoEffect.OVERLAY_ALPHA)
  await page.getByRole('button', { name: 'Select file' }).click()
  await expect.element(page.getByText('Error uploading file. Please try again.')).toBeVisible()
  expect(readPreferences().slomoEffectsFiles).toEqual([other])

  // Now real film data under the same name, which shows that the content made the difference.
  const film = await (await fetch(fileAddress(await makeClip('clip.mp4', { seconds: 1 })))).blob()
  chooseFile(new File([film], 'clip.MP4'))
  await page.getByRole('button', { name: 'Select file' }).click()
  await expect.element(page.getByText('Succesfully uploaded file!')).toBeVisible()
  // The effect's key is put before the chosen name, which is how the panel finds its film again.
  const path = `${externalFiles}/resources/overlay_alpha_clip.MP4`
  expect(readPreferences().slomoEffectsFiles).toEqual([other, path])
  expect(await exists(path)).toBe(true)
  expect(vi.mocked(uploadAssets).mock.lastCall?.[0]).toMatchObject([
    { key: 'slomo_effects_files', file: { name: 'overlay_alpha_clip.MP4', type: 'video/quicktime' } },
  ])

  await page.getByRole('button', { name: 'Remove: overlay_alpha_clip.MP4' }).click()
  await page.getByRole('button', { name: 'Confirm' }).click()
  await expect.element(page.getByRole('button', { name: 'Select file' })).toBeVisible()
  // The other overlay's film goes as well, because the setting is removed as a whole.
  expect(readPreferences().slomoEffectsFiles).toEqual([])
})
