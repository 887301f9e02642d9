/*
 * Checks how settings, session type and the film's own parameters settle into one plan. Each case
 * lays a few settings over the defaults and compares only the fields it names, so the rest of the
 * plan may change freely. The tests go from the list of effects, through single settings and their
 * fallbacks, to an experience that replaces much of what the operator chose.
 */
import { expect, test } from 'vitest'
import { CameraType, KalvionSessionType, SlomoRates, Stabilisation, VideoQuality } from '../../core/enums.ts'
import { VideoEffect } from '../../core/media/videoEffects.ts'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { ExperienceSessionData } from '../../core/records.ts'
import { createEntry } from '../../event/effectEntries.ts'
import { type FilmParams, type FilmPlan, planFilm } from './plan.ts'

const { AUDIO, BOUNCE, MUSIC, OVERLAY_ALPHA, OVERLAY_BLACK, POSTROLL, PREROLL } = VideoEffect
const template = { width: 1080, height: 1920 }
const plan = (settings: Partial<Preferences>, params: Partial<FilmParams> = {}) =>
  planFilm({ sessionType: KalvionSessionType.video, template, ...params }, { ...defaultPreferences, ...settings })

/**
 * Files come both as text and as lists, of which the first one counts. Two entries bring sound,
 * and the later one wins, so the music is last.mp3 and not first.mp3.
 */
const selectedVideoFilters = [
  createEntry(MUSIC, '', ['first.mp3', 'second.mp3']),
  createEntry(PREROLL, '', 'before.mp4'),
  createEntry(BOUNCE, ''),
  createEntry(POSTROLL, '', ['after.mp4']),
  createEntry(AUDIO, '', 'last.mp3'),
]

test('one list holds effects, clips and sounds', () => {
  const { effects, ...files } = plan({ selectedVideoFilters })
  expect(effects.map(({ effect }) => effect)).toEqual([MUSIC, BOUNCE])
  expect(files).toMatchObject({ preRoll: 'before.mp4', postRoll: 'after.mp4', music: 'last.mp3' })
  // A song that the guests picked goes before any sound in the list.
  expect(plan({ selectedVideoFilters }, { songJukebox: 'picked.mp3' }).music).toBe('picked.mp3')
  // A boomerang session doesn't read this list, so nothing in it reaches the plan.
  expect(plan({ selectedVideoFilters }, { sessionType: KalvionSessionType.boomerang })).toMatchObject({
    effects: [],
    preRoll: undefined,
    music: undefined,
  })
})

/**
 * Trying out effects switches off isGoPro, and trimsEnd with it, even though both settings stay
 * on.
 */
const gopro = { camera: CameraType.GOPRO, goproTrimEnd: true }
// The casts let in values that the types forbid but the plan has to withstand: a level held as its
// name is looked up, and a number that is no level becomes OFF. Zero repeats or a speed of zero
// fall back to 1.
test.each<[string, Partial<FilmPlan>, Partial<Preferences>, Partial<FilmParams>?]>([
  ['a level by its name', { stabilisation: Stabilisation.NORMAL }, { videoStabilisation: 'normal' as never }],
  ['no such level', { stabilisation: Stabilisation.OFF }, { videoStabilisation: 7 as never }],
  ['a smaller file', { quality: 0.3, targetSize: undefined }, { videoCompression: VideoQuality.LQ }],
  ['the size as filmed', { quality: 1 }, { videoCompression: VideoQuality.LQ, applyCompression: false }],
  ['a given size', { targetSize: 10 }, { videoCustomSize: true }],
  ['a GoPro', { isGoPro: true, trimsEnd: true, slomoRate: SlomoRates._120 }, gopro],
  ['what a GoPro took earlier', { isGoPro: false, trimsEnd: false }, gopro, { previewEffect: true }],
  ['a repeat of nothing', { boomerangRepeats: 1, boomerangSpeed: 1 }, { boomerangRepeats: 0, boomerangSpeed: 0 }],
])('%s', (_, expected, settings, params) => expect(plan(settings, params)).toMatchObject(expected))

test('an experience has a look of its own, and its music', () => {
  const data = { key: 'ghosts', animatedOverlay: true, animatedOverlay2: true, stillOverlay: true } as const
  const play = (experience: Partial<ExperienceSessionData>, params?: Partial<FilmParams>) =>
    plan(
      {
        selectedVideoFilters,
        experienceBoothEnabled: true,
        experienceSessionData: { ...data, stillOverlayPath: 'frame.png', ...experience } as ExperienceSessionData,
      },
      params,
    )
  // The operator's effects and clips give way, but his music stays as long as the experience
  // brings none.
  expect(play({})).toMatchObject({
    effects: [{ effect: OVERLAY_ALPHA, threshold: 0.3 }, { effect: OVERLAY_BLACK }],
    overlay: 'frame.png',
    preRoll: undefined,
    music: 'last.mp3',
    frameDuration: 2,
  })
  expect(play({ key: 'alien_abduction' }).effects[0]?.threshold).toBe(0.1)

  // Its own music replaces the operator's unless the session's sound is wanted. Mixing is decided
  // before that: the plan then keeps last.mp3 as its music and puts own.mp3 beneath it. A preview
  // skips the experience altogether.
  const music = { backgroundMusic: true, backgroundMusicPath: 'own.mp3' }
  expect(play(music).music).toBe('own.mp3')
  expect(play(music).musicBeneath).toBeUndefined()
  expect(play({ ...music, useSessionSound: true }).music).toBe('last.mp3')
  const mixed = { music: 'last.mp3', musicBeneath: 'own.mp3' }
  expect(play({ ...music, mixSessionSoundWithMusic: true, useSessionSound: true })).toMatchObject(mixed)
  // Operators try out their own effects.
  expect(play(music, { previewEffect: true })).toMatchObject({ preRoll: 'before.mp4', music: 'last.mp3' })
})
