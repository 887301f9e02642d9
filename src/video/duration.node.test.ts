import { expect, test } from 'vitest'
import { CameraType, KalvionSessionType, SlomoRates } from '../core/enums.ts'
import { VideoEffect } from '../core/media/videoEffects.ts'
import { defaultPreferences, type Preferences } from '../core/preferences.ts'
import type { VideoEffectEntry } from '../core/records.ts'
import { getSessionDuration } from './duration.ts'

const { animatedVideoGif, boomerang, photo, slomo, video } = KalvionSessionType
const entry = (effect: VideoEffect, timeStart = 0, timeEnd = 1) => ({ effect, timeStart, timeEnd }) as VideoEffectEntry
const runsBack = entry(VideoEffect.BOOMERANG)
const clips = [
  { recordTime: '5', speed: 2 },
  { recordTime: 3.9, speed: 0.5 },
]

test.each<[KalvionSessionType, number, Partial<Preferences>?, VideoEffectEntry[]?]>([
  [photo, 0],
  [video, 90],
  [video, 11.5, { multiVideo: true, videoExtraClips: JSON.stringify(clips) }],
  [video, 8, { multiVideo: true, videoExtraClips: '[{"recordTime":5,"speed":0},{"recordTime":"3","speed":"fast"}]' }],
  [video, 90, { multiVideo: true, videoExtraClips: '[]' }],
  [animatedVideoGif, 6],
  [boomerang, 6],
  [boomerang, 3, { boomerangSpeed: 0, boomerangRepeats: 0 }],
  [slomo, 4.0775],
  [slomo, 8.155, {}, [runsBack]],
  [slomo, 9.8, { slomoFPSRate: SlomoRates._120 }, [entry(VideoEffect.SLOMO_TIMING, 0.2, 0.8)]],
  [slomo, 6.965, { camera: CameraType.GOPRO }],
])('%s takes %s seconds with %j', (type, seconds, settings, effects = []) => {
  expect(getSessionDuration(type, effects, { ...defaultPreferences, ...settings })).toBeCloseTo(seconds, 5)
})
