/*
 * Checks how readFilters sorts one stored list into timeline, sounds, surrounding clips and flags,
 * first for a mixed slow motion list and then for untouched defaults.
 */
import { expect, test } from 'vitest'
import { KalvionSessionType } from '../../../core/enums.ts'
import { VideoEffect } from '../../../core/media/videoEffects.ts'
import { defaultPreferences } from '../../../core/preferences.ts'
import { createEntry, createSlomoBoomerang } from '../../../event/effectEntries.ts'
import { readFilters } from './filters.ts'

const { BOUNCE, JUKEBOX, POSTROLL, PREROLL, SLOMO_TIMING } = VideoEffect
/**
 * The path may be a text, a list or absent, the three shapes that findClip has to cope with.
 */
const entry = (effect: VideoEffect, uri?: string | string[]) => createEntry(effect, '', uri)

test('effects stand on the timeline, and sounds and clips beside it', () => {
  // Of the three clips before the film the last is empty and is passed over, so 'two.mp4' wins
  // over 'one.mp4'. The one after it has no path and yields ''.
  const clips = [entry(PREROLL, 'one.mp4'), entry(PREROLL, ['two.mp4']), entry(PREROLL, ''), entry(POSTROLL)]
  const [timing, bounce, song] = [entry(SLOMO_TIMING), entry(BOUNCE), entry(JUKEBOX, ['song.mp3'])]
  // Timing and bounce stand at opposite ends, which shows that filtering keeps their order.
  const selectedSlomoFilters = [timing, ...clips, song, createSlomoBoomerang(), bounce]
  expect(
    readFilters(KalvionSessionType.slomo, { ...defaultPreferences, selectedSlomoFilters, slomoRecordingTime: 1 }),
  ).toEqual({
    currentEffects: [timing, bounce],
    musicFilters: [song],
    preRollUrl: 'two.mp4',
    postRollUrl: '',
    slomoBoomerang: true,
    customSlomoTiming: true,
    videoMaximumDuration: expect.any(Number),
  })
  // Without entries a video lasts as long as the preference says.
  expect(readFilters(KalvionSessionType.video, defaultPreferences)).toMatchObject({
    currentEffects: [],
    slomoBoomerang: false,
    customSlomoTiming: false,
    videoMaximumDuration: defaultPreferences.videoMaximumDuration,
  })
})
