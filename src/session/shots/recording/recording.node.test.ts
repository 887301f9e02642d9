/*
 * Checks the pure rules for clips: how long one may last, how a planned clip is adjusted, when
 * there is a plan and how times are written. Settings are laid over the defaults, so a row names
 * just what differs from them.
 */
import { expect, test } from 'vitest'
import type { KalvionSessionType } from '../../../core/enums.ts'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import { getAdjustments, getClipPlan, type PlannedClip } from '../../../video/clipPlan.ts'
import { displayTimeformat, getLongestClip } from './recording.ts'

const clips = (videoExtraClips: string) => ({ multiVideo: true, videoExtraClips })
const turn = { motionTrigger: true, motionTriggerAutostop: true }
const experienceSessionData = { maxRecordingTime: 15 } as Preferences['experienceSessionData']

// The last column shows which source wins: the experience's 15 seconds go before the 60 of a turn,
// and a planned clip before the type's own setting. A text is read as an integer first, so '0.5'
// gives 0 and is then read as 0.5. What comes out as 0 or NaN falls back to the default, as 'soon'
// does to 1.5.
test.each<[KalvionSessionType, number, object, number]>([
  ['video', 0, {}, 90],
  ['boomerang', 0, {}, 1.5],
  ['slomo', 0, { slomoRecordingTime: '4' }, 4],
  // Less than a second is read as it stands, and what is no time isn't.
  ['slomo', 0, { slomoRecordingTime: '0.5' }, 0.5],
  ['boomerang', 0, { boomerangBounceDuration: 'soon' }, 1.5],
  ['slomo', 0, { slomoRecordingTime: 0 }, 3.5],
  ['video', 0, clips('[{"recordTime":5},{"recordTime":"10"}]'), 5],
  ['video', 1, clips('[{"recordTime":5},{"recordTime":"10"}]'), 10],
  ['video', 0, clips('[{"recordTime":0}]'), 90],
  ['video', 0, clips('[{"recordTime":'), 90],
  ['slomo', 0, clips('[{"recordTime":5}]'), 3.5],
  ['video', 0, turn, 60],
  ['video', 0, { ...turn, experienceBoothEnabled: true, experienceSessionData }, 15],
])('clip of %s after %i others with %j lasts at most %f seconds', (type, taken, settings, seconds) => {
  expect(getLongestClip(type, taken, { ...defaultPreferences, ...settings })).toBe(seconds)
})

// The value is the factor on the clip's duration, 1 divided by the speed: half speed gives 2,
// fourfold 0.25. A speed of 0 counts as 1, and reversing comes before the change of speed.
test.each<[PlannedClip, object[]]>([
  [{}, []],
  [{ speed: 1 }, []],
  [{ speed: 0.5 }, [{ type: 'speed', value: 2 }]],
  [{ speed: '4', reverse: true }, [{ type: 'reverse' }, { type: 'speed', value: 0.25 }]],
  [{ speed: 0 }, [{ type: 'speed', value: 1 }]],
])('the planned clip %j is adjusted by %j', (clip, adjustments) => {
  expect(getAdjustments(clip)).toEqual(adjustments)
})

test('only an ordinary video has a plan, and only one that can be read', () => {
  const plan = (type: KalvionSessionType, text: string) =>
    getClipPlan(type, { ...defaultPreferences, ...clips(text) }).length
  // A text that breaks off gives no clips at all, whereas an entry that is no object, like the 5,
  // is dropped alone.
  expect([
    plan('video', '[{},{}]'),
    plan('boomerang', '[{},{}]'),
    plan('video', '[{},'),
    plan('video', '[5,{}]'),
  ]).toEqual([2, 0, 0, 1])
  const experience = { experienceBoothEnabled: true, experienceSessionData }
  expect(getClipPlan('video', { ...defaultPreferences, ...clips('[{},{}]'), ...experience })).toEqual([])
})

test('times are minutes and whole seconds', () => {
  // Rounding comes before the split into minutes, so 59.6 becomes 1:00 and not 0:60.
  expect([5, 59.6, 90, 119.4].map(displayTimeformat)).toEqual(['0:05', '1:00', '1:30', '1:59'])
})
