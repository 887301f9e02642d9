/*
 * Checks where `calculatePosition` puts an effect in its row, with and without a way back. The
 * length of the film isn't written in the table but comes from `getSessionDuration` for the same
 * entry, so the two calculations are tested against each other.
 */
import { expect, test } from 'vitest'
import { KalvionSessionType, SlomoRates } from '../../../../core/enums.ts'
import { VideoEffect } from '../../../../core/media/videoEffects.ts'
import { defaultPreferences } from '../../../../core/preferences.ts'
import type { VideoEffectEntry } from '../../../../core/records.ts'
import { getSessionDuration } from '../../../duration.ts'
import { calculatePosition, type Position } from './geometry.ts'

const { BOOMERANG, BOUNCE, SLOMO_TIMING, ZOOM_IN } = VideoEffect

test.each<
  [what: string, timing: [VideoEffect, number, number, maxLength?: number], runsBack: boolean, positions: Position[]]
>([
  ['an effect has its share of the film', [BOUNCE, 0.25, 0.75], false, [[25, 25]]],
  ['also of one that runs back', [BOUNCE, 0.25, 1], true, [[25, 0]]],
  ['one of fixed length keeps it, whatever the film was before', [ZOOM_IN, 0.5, 0.6, 3], false, [[50, 7]]],
  ['and ends with a shorter film', [ZOOM_IN, 0, 2.5, 10], false, [[0, 0]]],
  ['one from before the film until after it fills the row', [BOUNCE, -3, 7], false, [[0, 0]]],
  ['slow motion too', [SLOMO_TIMING, -3, 7], false, [[0, 0]]],
  ['one that ends before it begins has no length', [BOUNCE, 0.75, 0.5], false, [[75, 25]]],
  ['what is slow takes more', [SLOMO_TIMING, 0.33, 0.66], false, [[16.58, 17.09]]],
  [
    'and stands mirrored on the way back',
    [SLOMO_TIMING, 0.2, 0.8],
    true,
    [
      [7.14, 7.14],
      [7.14, 7.14],
    ],
  ],
  [
    'at its other end',
    [SLOMO_TIMING, 0, 0.5],
    true,
    [
      [0, 20],
      [20, 0],
    ],
  ],
])('%s', (_, [effect, timeStart, timeEnd, maxLength], slomoBoomerang, positions) => {
  const entry = { effect, timeStart, timeEnd, maxLength } as VideoEffectEntry
  // The way back has to be in the list for the duration and in the flag for the position, or the
  // two would speak of different films.
  const list = slomoBoomerang ? [entry, { effect: BOOMERANG } as VideoEffectEntry] : [entry]
  const preferences = { ...defaultPreferences, slomoFPSRate: SlomoRates._120 }
  const videoMaximumDuration = getSessionDuration(KalvionSessionType.slomo, list, preferences)
  const film = { videoMaximumDuration, slomoBoomerang, recorded: preferences.slomoRecordingTime }
  const found = calculatePosition(entry, film).map((position) => position.map((percent) => Number(percent.toFixed(2))))
  expect(found).toEqual(positions)
})
