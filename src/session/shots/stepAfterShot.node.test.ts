/*
 * Lists, for many settings, the steps that follow a shot until the session goes on. A row gives
 * the shots taken and what differs from the default preferences; the test then asks stepAfterShot
 * again and again, telling it which steps are done, and compares the whole sequence. No page is
 * rendered, so the order of the steps is tested by itself.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { type StepAfterShot, stepAfterShot, type TakenShots } from './stepAfterShot.ts'

/**
 * Fields left out are filled in by the test: a photo session with none taken and four due.
 */
type Case = Partial<TakenShots> & {
  set?: Partial<Preferences>
  gallery?: Partial<typeof defaultPreferences.selectedPhotoFilters.backgroundGallery>
  /** What follows the shot, one after the other. */
  steps: StepAfterShot[]
}

/**
 * Four planned clips, to match the four shots due.
 */
const clips = { multiVideo: true, videoExtraClips: '[{},{},{},{}]' }
const mirror = { mirrorBoothEnabled: true }
const television = { exScreenPhotoSessionInProgress: true, tvFunctionsShowBoth: true, showBothTvAnimations: true }

// With four due, taken 1 is the middle of a session and taken 4 its end. The interlude belongs to
// the middle; backgroundForAll, greatJob and televisionEnd come after the last shot. Among clips
// the retake prompt takes the place of nextClip, and with multiVideoAutoSkip neither appears.
test.each<Case>([
  { taken: 1, steps: ['interlude'] },
  { taken: 4, steps: [] },
  { taken: 1, sessionType: 'animatedvideogif', steps: ['nextPhoto'] },
  { taken: 1, due: 0, sessionType: 'animatedvideogif', steps: [] },
  { taken: 1, set: { retakePhotoVideo: true }, steps: ['retakePrompt', 'interlude'] },
  { taken: 4, set: { retakePhotoVideo: true }, steps: ['retakePrompt'] },
  { taken: 1, gallery: { selectInSession: true }, steps: ['backgroundForPhoto', 'interlude'] },
  { taken: 1, gallery: { selectOnceInSession: true }, steps: ['interlude'] },
  { taken: 4, gallery: { selectOnceInSession: true, randomFixed: true }, steps: ['backgroundForAll'] },
  { taken: 4, gallery: { randomFixed: true }, steps: ['randomBackground'] },
  { taken: 4, sessionType: 'photo_ai', gallery: { randomFixed: true, selectInSession: true }, steps: [] },

  { taken: 1, sessionType: 'video', due: 1, set: { retakePhotoVideo: true }, steps: [] },
  { taken: 1, sessionType: 'video', set: clips, steps: ['nextClip'] },
  { taken: 4, sessionType: 'video', set: clips, steps: [] },
  { taken: 1, sessionType: 'video', set: { ...clips, retakePhotoVideo: true }, steps: ['retakePrompt'] },
  { taken: 4, sessionType: 'video', set: { ...clips, retakePhotoVideo: true }, steps: ['retakePrompt'] },
  {
    taken: 1,
    sessionType: 'video',
    set: { ...clips, retakePhotoVideo: true, multiVideoAutoSkip: true },
    steps: [],
  },

  { taken: 4, set: mirror, steps: ['greatJob'] },
  { taken: 1, set: { ...mirror, complimentScreenMirrorboothFile: 'a.mp4' }, steps: ['compliment', 'interlude'] },
  { taken: 1, set: { ...mirror, complimentScreenMirrorboothFile: '[{"filename":"a.mp4"}]' }, steps: ['interlude'] },
  { taken: 4, set: television, steps: ['televisionEnd'] },
  { taken: 1, due: 1, isSelfie: true, set: { ...mirror, retakePhotoVideo: true }, steps: ['retakePrompt'] },
  { taken: 1, due: 1, isSelfie: true, set: television, steps: [] },
  { taken: 4, backgrounds: 1, set: television, gallery: { selectOnceInSession: true }, steps: ['backgroundForAll'] },
])('after shot $taken of 4 $sessionType $set $gallery: $steps', ({ set, gallery, steps, ...shots }) => {
  const { selectedPhotoFilters } = defaultPreferences
  // The gallery lies two levels deep and is merged level by level; spreading it in with the other
  // settings would lose its remaining defaults.
  const backgroundGallery = { ...selectedPhotoFilters.backgroundGallery, ...gallery }
  const preferences = {
    ...defaultPreferences,
    ...set,
    selectedPhotoFilters: { ...selectedPhotoFilters, backgroundGallery },
  }
  const done: StepAfterShot[] = []
  // Ends when no step is left, which relies on stepAfterShot not naming one that is already done.
  for (;;) {
    // The row's own values come last and so win over the three defaults.
    const step = stepAfterShot({ sessionType: 'photo', taken: 0, due: 4, ...shots }, preferences, done)
    if (!step) break
    done.push(step)
  }
  expect(done).toEqual(steps)
})
