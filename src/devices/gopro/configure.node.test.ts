/*
 * Checks which settings getWishes asks for, and in which order, without a camera. Each row holds a
 * part of a shot, changed preferences, a model and the expected pairs. The test lays the first two
 * over a plain video shot and the default preferences, so a row names only what matters to it.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import type { NextShot } from '../cameras.ts'
import { getWishes } from './configure.ts'
import type { GoproModel } from './goPro.ts'

/**
 * Its longer side, 1920, stays below the limit for 4K. The rows with 2144 and 2143 stand on either
 * side of that limit.
 */
const template = { width: 1080, height: 1920 } as TemplateLayout
/**
 * `taken` picks the clip: 0 plays at speed 1 and follows exportFps, 1 asks for 120 pictures a
 * second although its speed is a text, and 2 asks for 60.
 */
const plan = { multiVideo: true, videoExtraClips: JSON.stringify([{ speed: 1 }, { speed: '4' }, { speed: 2 }]) }

test.each<[Partial<NextShot>, Partial<Preferences>, GoproModel, ReturnType<typeof getWishes>]>([
  [
    { sessionType: 'photo' },
    {},
    'HERO10 Black',
    [
      ['mode', 'photo'],
      [125, 0],
    ],
  ],
  [
    { sessionType: 'animatedvideogif' },
    {},
    'HERO12 Black',
    [
      [175, 1],
      ['mode', 'photo'],
      [125, 0],
    ],
  ],
  [
    {},
    {},
    'HERO9 Black',
    [
      ['mode', 'video'],
      [2, 9],
      [135, 0],
      [3, 8],
    ],
  ],
  [
    { template: { ...template, height: 2144 } },
    { goProStabilization: 4 },
    'HERO13 Black',
    [
      [175, 1],
      ['mode', 'video'],
      [2, 1],
      [135, 4],
      [3, 8],
    ],
  ],
  [
    { template: { ...template, height: 2143 } },
    {},
    'Other model',
    [
      ['mode', 'video'],
      [2, 9],
      [135, 0],
      [3, 8],
    ],
  ],
  [
    { sessionType: 'slomo' },
    { goproSlomoRate: 240 },
    'HERO9 Black',
    [
      ['mode', 'video'],
      [2, 9],
      [135, 0],
      [3, 0],
    ],
  ],
  [
    {},
    { ...plan, exportFps: 60 },
    'HERO9 Black',
    [
      ['mode', 'video'],
      [2, 9],
      [135, 0],
      [3, 5],
    ],
  ],
  [
    { taken: 1 },
    plan,
    'HERO9 Black',
    [
      ['mode', 'video'],
      [2, 9],
      [135, 0],
      [3, 1],
    ],
  ],
  [
    { taken: 2 },
    plan,
    'HERO9 Black',
    [
      ['mode', 'video'],
      [2, 9],
      [135, 0],
      [3, 5],
    ],
  ],
])('%o with %o on a %s', (next, settings, model, wishes) => {
  // `next` comes last, so a row can replace the type, the template or the count.
  const shot = { sessionType: 'video', template, taken: 0, ...next } as const
  expect(getWishes(shot, { ...defaultPreferences, ...settings }, model)).toEqual(wishes)
})
