/*
 * Draws the overlay in a browser over files that the tests put in place, and checks two things:
 * which animation it picks, and when the words “still working” come up. The written animations
 * differ in width, and the drawn svg gives that width back. The booth cases stop the clock first,
 * so that pass alone carries an animation to its end.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { type Preferences, updatePreferences } from '../../core/preferences.ts'
import type { ExperienceSessionData } from '../../core/records.ts'
import { copyAsset, externalFiles, write } from '../../platform/files.ts'
import { ProcessingOverlay } from './ProcessingOverlay.tsx'

const own = `${externalFiles}/resources/own.json`
const film = `${externalFiles}/resources/own.MOV`
const broken = `${externalFiles}/resources/broken.mp4`
const theme = `${externalFiles}/mirrorbooth/themes/Default/Processing media/processingmedia.json`
const experience = `${externalFiles}/experiencebooth/experiences/Disco/theme/Processing Media/processingmedia.json`
const experienceSessionData = { key: 'disco' } as ExperienceSessionData

/** Two seconds of a picture whose width tells which one it is. */
const animation = (w: number) => JSON.stringify({ fr: 10, ip: 0, op: 20, w, h: 100, layers: [] })
/**
 * Undefined until an svg is drawn, so whoever asks has to poll.
 */
const getWidth = () => document.querySelector('svg')?.viewBox.baseVal.width

const show = (settings: Partial<Preferences>, preview = false) => {
  updatePreferences(settings)
  return render(<ProcessingOverlay preview={preview}>still working</ProcessingOverlay>)
}

// The number is the width of the animation that must win: 1 the theme’s, 2 the operator’s, 3 the
// experience’s. In the last case the preview drops the session’s data, so the theme’s is found,
// yet it loops because the experience booth is still enabled.
test.each<[string, number, boolean, Partial<Preferences>, boolean?]>([
  ['the theme’s once', 1, false, { mirrorBoothEnabled: true }],
  ['the theme’s for a file on its way', 1, false, { processingMediaScreenMirrorboothFile: '{"filename":"own.json"}' }],
  ['the theme’s for a file that is gone', 1, false, { processingMediaScreenMirrorboothFile: [`${own}.json`] }],
  ['the operator’s once', 2, false, { processingMediaScreenMirrorboothFile: [own] }],
  ['an experience’s again and again', 3, true, { experienceBoothEnabled: true, experienceSessionData }],
  ['no experience’s in a preview', 1, true, { experienceBoothEnabled: true, experienceSessionData }, true],
])('a booth plays %s', async (_, width, loops, settings, preview) => {
  // All three exist in every case, so the width proves a choice and not a lack of others.
  await Promise.all([write(theme, animation(1)), write(own, animation(2)), write(experience, animation(3))])
  setSpeed(0)
  await show(settings, preview)
  await expect.poll(getWidth).toBe(width)
  // 20 frames at 10 a second last 2000 ms: this stops one millisecond before the end.
  await pass(1999)
  expect(document.body).not.toHaveTextContent('still working')
  await pass(1)
  // Nothing moves any more, but guests see that the work goes on.
  if (loops) expect(document.body).not.toHaveTextContent('still working')
  else await expect.element(page.getByText('still working')).toBeInTheDocument()
})

test('a video plays in silence', async () => {
  await copyAsset('videos/default_attractscreen_wide.mp4', film)
  const { container } = await show({ processingMediaScreenMirrorboothFile: film })
  await expect.poll(() => container.querySelector('video')).toMatchObject({ muted: true, loop: false })
})

// Without a file the words are returned alone. The broken file does exist, so it is found and
// fails only in the Scene, whose onBroken brings up the words.
test.each([
  ['no animation', {}],
  ['a broken one', { processingMediaScreenMirrorboothFile: broken }],
])('with %s guests see at once that the work goes on', async (_, settings) => {
  await write(broken, 'no film')
  await show(settings)
  await expect.element(page.getByText('still working')).toBeInTheDocument()
})
