/*
 * Checks two choices by tables: which flow takes a capture, and to whom a finished photo goes.
 * Each row begins with the expected name and then gives only what differs from defaultPreferences,
 * so that the difference is the reason for the answer. Rows with the same capture and other
 * preferences show which setting decides.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../core/preferences.ts'
import { type Audience, chooseAudience, chooseFlow, type Flow } from './flows.ts'

/**
 * Taken from the function itself, so that a change of its first parameter shows up in the rows as
 * a type error.
 */
type Capture = Parameters<typeof chooseFlow>[0]

const clip = { path: '/clip.mp4' }
const photos = [{ path: '/photo.jpg' }]
/**
 * The list of extra clips is kept as JSON text. One row below empties it and expects 'video', so
 * multiVideo alone is not enough for 'clips'.
 */
const clips = { multiVideo: true, videoExtraClips: '[{"id":1}]' }
const background = (change: Partial<Preferences['selectedPhotoFilters']['backgroundGallery']>) => {
  const { selectedPhotoFilters } = defaultPreferences
  // The test lays changes over the defaults only at the top level, so the whole
  // selectedPhotoFilters must be given here, or the other filters would be missing. Copying also
  // keeps the shared defaults unchanged.
  const backgroundGallery = { ...selectedPhotoFilters.backgroundGallery, ...change }
  return { selectedPhotoFilters: { ...selectedPhotoFilters, backgroundGallery } }
}

// The same random background is expected to lead to 'ai' for photo_ai and to 'background' for
// photo. With 'gopro' or a number in place of paths, one of the GoPro flows is expected, even when
// the experience booth is on.
test.each<[Flow, Capture, Partial<Preferences>?]>([
  ['video', { sessionType: 'video', originalVideo: clip }],
  ['video', { sessionType: 'slomo', originalVideo: clip }, clips],
  ['video', { sessionType: 'animatedvideogif', originalVideo: clip, fileArray: photos }],
  ['video', { sessionType: 'video', originalVideo: clip }, { ...clips, videoExtraClips: '' }],
  ['goproVideo', { sessionType: 'boomerang', originalVideo: 'gopro' }],
  ['clips', { sessionType: 'video', fileArray: [{ path: '/clip.mp4', adjustments: [] }] }, clips],
  ['goproClips', { sessionType: 'video', originalVideo: 'gopro' }, clips],
  ['goproPhotos', { sessionType: 'photo', fileArray: 4 }, { experienceBoothEnabled: true }],
  ['experience', { sessionType: 'photo_ai', fileArray: photos }, { experienceBoothEnabled: true }],
  ['ai', { sessionType: 'photo_ai', fileArray: photos }, background({ random: true })],
  ['background', { sessionType: 'photo', fileArray: photos }, background({ random: true })],
  ['background', { sessionType: 'animatedvideogif', fileArray: photos }, background({ stripBackgrounds: ['/b.png'] })],
  ['photos', { sessionType: 'photo', fileArray: photos }, background({ selectInSession: true })],
  ['photos', { sessionType: 'animatedvideogif', fileArray: photos }],
])('%s: %o', (flow, capture, preferences) => {
  expect(chooseFlow(capture, { ...defaultPreferences, ...preferences })).toBe(flow)
})

// An external screen alone is not enough for 'television'; with tvFunctionsShowBoth it goes before
// early sharing. Early sharing with all three methods switched off falls back to the sharing page.
test.each<[Audience, Partial<Preferences>]>([
  ['sharingPage', {}],
  ['sharingPage', { externalScreen: true }],
  ['television', { externalScreen: true, tvFunctionsShowBoth: true, earlySharing: true, sharingMethodSms: true }],
  ['earlySharing', { earlySharing: true, sharingMethodSms: true }],
  [
    'sharingPage',
    { earlySharing: true, sharingMethodSms: false, sharingMethodEmail: false, sharingMethodWhatsapp: false },
  ],
])('a finished photo goes to %s: %o', (audience, preferences) => {
  expect(chooseAudience({ ...defaultPreferences, ...preferences })).toBe(audience)
})
