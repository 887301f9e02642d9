/*
 * Pins down what guests get between two photos, and the moment the page gives its answer. The
 * cases set preferences, render a page on a bare session with some shots taken, then move the
 * clock by hand and look at the shared answer mock. With the speed at 0 a wait can be checked to
 * the millisecond; the case with the voice sets the speed to 1 and polls instead.
 */
import type { ComponentType } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../../core/clock.ts'
import { type Preferences, updatePreferences } from '../../../core/preferences.ts'
import type { TemplateLayout } from '../../../core/records.ts'
import { setRandom } from '../../../core/values/random.ts'
import { externalFiles, write } from '../../../platform/files.ts'
import { SessionRun } from '../../SessionRun.ts'
import type { PageProps } from '../../stagePages.tsx'
import { NextPhoto } from '../NextPhoto.tsx'
import { Interlude } from './Interlude.tsx'

const answer = vi.fn()

/** After so many photos of a strip with four. */
async function show(taken: number, settings: Partial<Preferences> = {}, Page: ComponentType<PageProps> = Interlude) {
  // Has to come before the render: Interlude chooses its branch from the preferences while it
  // renders, and PhotosLeft draws its file just once.
  updatePreferences(settings)
  const session = new SessionRun('photo', {})
  const template = { numberOfPhotos: 4 } as TemplateLayout
  // Empty objects will do, as the page takes the length of the shots from the number due: 4 less 3
  // leaves 1, which gets the singular text.
  session.set({ shots: Array(taken).fill({}), layout: { template, backgroundURL: null } })
  await render(<Page session={session} state={session.getState()} answer={answer} />)
  return session
}

beforeEach(() => {
  answer.mockClear()
  setSpeed(0)
})

test.each([
  [2, '2 Photos Left'],
  [3, '1 Photo Left'],
])('after %i of four photos the guests read "%s" for a moment', async (taken, text) => {
  await show(taken)
  await expect.element(page.getByText(text)).toBeInTheDocument()
  // One millisecond short of the 1500 that PhotosLeft waits, so the next step of 1 has to bring
  // the answer.
  await pass(1499)
  expect(answer).not.toHaveBeenCalled()
  await pass(1)
  expect(answer).toHaveBeenCalledTimes(1)
})

/**
 * Frames 0 to 30 at 10 a second last 3 seconds, hence the 2999 and 1 milliseconds below.
 */
const second = JSON.stringify({ fr: 10, ip: 0, op: 30, w: 100, h: 100, layers: [] })
/**
 * The 3 is what countLeft gives after one photo of four.
 */
const ofTheme = `${externalFiles}/mirrorbooth/themes/Default/Inbetween/3.json`
const own = `${externalFiles}/resources/own.json`

test.each<[string, string, Partial<Preferences>]>([
  ['its theme’s transition for three photos', ofTheme, {}],
  ['the operator’s', own, { photoTransitionScreenMirrorboothFile: [own] }],
])('a mirror booth plays %s to its end', async (_, path, settings) => {
  await write(path, second)
  await show(1, { mirrorBoothEnabled: true, ...settings })
  // Time moves on once the drawing is in the page, so the 3000 milliseconds belong to the
  // animation and not to its loading.
  await expect.poll(() => document.querySelector('svg')).not.toBeNull()
  await pass(2999)
  expect(answer).not.toHaveBeenCalled()
  await pass(1)
  expect(answer).toHaveBeenCalledTimes(1)
  // The text is the fallback inside BoothAnimation and must not show beside a transition that
  // plays.
  expect(document.body).not.toHaveTextContent('Left')
})

test('a mirror booth speaks, and goes on when it has no transition', async () => {
  const recording = `${externalFiles}/mirrorbooth/audios/Photo transition animations/Inbetween-en-female-12.mp3`
  await write(recording, '')
  const sound = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue()
  const pause = vi.spyOn(HTMLMediaElement.prototype, 'pause')
  // A fixed draw makes the choice of the recording repeatable, so the path written above is the
  // one expected below.
  setRandom(() => 0.99)
  setSpeed(1)
  const session = await show(1, {
    mirrorBoothEnabled: true,
    mirrorboothVoiceOverAnimations: true,
    mirrorboothVoiceOverLanguage: 'english-female',
  })
  setRandom()
  await expect.poll(() => answer.mock.calls.length).toBe(1)
  // The contexts of the mock hold the element that play was called on.
  const voice = sound.mock.contexts.at(-1) as HTMLMediaElement
  expect(decodeURIComponent(voice.src)).toContain(recording)
  // The voice outlasts the page's answer; it is the session's silence that pauses it.
  expect(pause).not.toHaveBeenCalled()
  session.silence()
  expect(pause).toHaveBeenCalledTimes(1)
})

test('between the photos of a burst guests see themselves for a moment, but not in a mirror booth', async () => {
  await show(1, {}, NextPhoto)
  await pass(1499)
  expect(answer).not.toHaveBeenCalled()
  await pass(1)
  // The mock isn't cleared in between, so the 2 below is one answer after 1500 milliseconds and
  // one without a wait.
  await show(1, { mirrorBoothEnabled: true }, NextPhoto)
  await pass(0)
  expect(answer).toHaveBeenCalledTimes(2)
})
