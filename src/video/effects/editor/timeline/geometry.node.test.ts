import { expect, test } from 'vitest'
import { KalvionSessionType, SlomoRates } from '../../../../core/enums.ts'
import { VideoEffect } from '../../../../core/media/videoEffects.ts'
import { defaultPreferences } from '../../../../core/preferences.ts'
import type { VideoEffectEntry } from '../../../../core/records.ts'
import { getSessionDuration } from '../../../duration.ts'
import { calculatePosition, type Position } from './geometry.ts'

const { BOOMERANG, BOUNCE, SLOMO_TIMING } = VideoEffect

test.each<[what: string, timing: [VideoEffect, number, number], runsBack: boolean, positions: Position[]]>([
  ['an effect has its share of the film', [BOUNCE, 0.25, 0.75], false, [[25, 25]]],
  ['also of one that runs back', [BOUNCE, 0.25, 1], true, [[25, 0]]],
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
])('%s', (_, [effect, timeStart, timeEnd], slomoBoomerang, positions) => {
  const entry = { effect, timeStart, timeEnd } as VideoEffectEntry
  const list = slomoBoomerang ? [entry, { effect: BOOMERANG } as VideoEffectEntry] : [entry]
  const preferences = { ...defaultPreferences, slomoFPSRate: SlomoRates._120 }
  const videoMaximumDuration = getSessionDuration(KalvionSessionType.slomo, list, preferences)
  const film = { videoMaximumDuration, slomoBoomerang, recorded: preferences.slomoRecordingTime }
  const found = calculatePosition(entry, film).map((position) => position.map((percent) => Number(percent.toFixed(2))))
  expect(found).toEqual(positions)
})
