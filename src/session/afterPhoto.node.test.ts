/*
 * Runs `stepAfterPhoto` over a table of sessions and expects one next step per row. A row names
 * only what differs from a photo session with four photos due: its gallery switches are laid over
 * the default preferences, and its other fields go into the first argument.
 */
import { expect, test } from 'vitest'
import { defaultPreferences } from '../core/preferences.ts'
import { type StepAfterPhoto, stepAfterPhoto, type TakenPhotos } from './afterPhoto.ts'

type Case = Partial<TakenPhotos> & {
  retakes?: boolean
  gallery?: Partial<typeof defaultPreferences.selectedPhotoFilters.backgroundGallery>
  next: StepAfterPhoto
}

// With `selectInSession`, two photos and one background give 2 > 1, so a background is asked for.
// With two backgrounds that no longer holds, and 2 < 4 leads to the interlude. The AI row ignores
// both gallery switches, because they count for plain photo sessions only.
test.each<Case>([
  { taken: 1, next: 'interlude' },
  { taken: 4, next: 'finished' },
  { taken: 1, sessionType: 'animatedvideogif', next: 'nextPhoto' },
  { taken: 4, retakes: true, next: 'retakePrompt' },
  { taken: 4, retakes: true, accepted: true, next: 'finished' },
  { taken: 2, backgrounds: 1, gallery: { selectInSession: true }, next: 'backgroundForPhoto' },
  { taken: 2, backgrounds: 2, gallery: { selectInSession: true }, next: 'interlude' },
  { taken: 1, gallery: { selectOnceInSession: true }, next: 'interlude' },
  { taken: 4, gallery: { selectOnceInSession: true, randomFixed: true }, next: 'backgroundForAll' },
  { taken: 4, gallery: { randomFixed: true }, next: 'randomBackground' },
  { taken: 4, sessionType: 'photo_ai', gallery: { randomFixed: true, selectInSession: true }, next: 'finished' },
])('after photo $taken of 4 $sessionType $gallery: $next', ({ retakes = false, gallery, next, ...photos }) => {
  const { backgroundGallery } = defaultPreferences.selectedPhotoFilters
  const preferences = {
    ...defaultPreferences,
    retakePhotoVideo: retakes,
    selectedPhotoFilters: {
      ...defaultPreferences.selectedPhotoFilters,
      backgroundGallery: { ...backgroundGallery, ...gallery },
    },
  }
  expect(stepAfterPhoto({ sessionType: 'photo', taken: 0, due: 4, ...photos }, preferences)).toBe(next)
})
