/*
 * Pins down the FFmpeg arguments of the effects as text. The first tests build single graphs for a
 * film of 10 seconds, so a fraction of 0.5 reads as second 5. The later ones check whole runs,
 * where the preferences decide which film is laid over the guest's; they are reset before each
 * test for that reason.
 */
import { beforeEach, expect, test } from 'vitest'
import { KalvionSessionType } from '../../core/enums.ts'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { VideoEffect } from '../../core/media/videoEffects.ts'
import { updatePreferences } from '../../core/preferences.ts'
import type { ExperienceSessionData, VideoEffectEntry } from '../../core/records.ts'
import { externalCache } from '../../platform/files.ts'
import { bounce1 } from './graphs/bounces.ts'
import { makeCeilEven } from './graphs/collages.ts'
import { hexToHue } from './graphs/colors.ts'
import { manageVideoEffects } from './manageVideoEffects.ts'
import { metaDataFilter } from './metaDataFilter.ts'
import { getEffectFile } from './overlayClip.ts'
import { type EffectRun, selectedFilter } from './selectedFilter.ts'

/**
 * Covers the whole film unless told otherwise. The loose types let a test pass unknown effects and
 * values of the wrong kind, as a stored entry might hold them.
 */
const entry = (effect: string, more: object = {}): VideoEffectEntry => ({
  ...{ id: '1', effect: effect as VideoEffect, key: '', timeStart: 0, timeEnd: 1, countable: true },
  ...more,
})
const film = { size: { width: 1080, height: 1920 }, exportFps: 30, expectedDuration: 10 }
const graph = (effect: string, more?: object, values?: object) =>
  manageVideoEffects(entry(effect, more), { ...film, ...values })

// Times are fractions of 10 seconds, held between 0 and 1: 0.333 gives 3.33, and 1.2 gives 10. One
// that is no number becomes 0, and an end before its start moves up to it, so 0.8 and 0.2 give
// 8:8. Long decimals such as 0.44999999999999996 are what floating-point arithmetic leaves, so
// even a reordered calculation in a graph can fail a row.
test.each<[string, object, string[]]>([
  [VideoEffect.COLLAGE, { timeStart: 0.333, timeEnd: 0.666 }, ['trim=3.33:6.66,', 'scale=540x960']],
  [VideoEffect.HYPER_ZOOM, { timeEnd: 0.5 }, [0.15, 0.3, 0.44999999999999996, 0.6].map((from) => `(t, ${from}, 5)`)],
  [VideoEffect.BLACK_FADE, { timeStart: 0.01 }, ['=0:0.1,', '=0.1:0.8500000000000001,', '=0.85:1.6,', '=1.6,']],
  [VideoEffect.SNAPSHOT, { timeEnd: 0.6 }, ['trim=1:6,', 'split=3[', 'start_frame=50:end_frame=51, loop=50:1:0']],
  [VideoEffect.SNAPSHOT, { timeStart: 0.2, timeEnd: 1.2 }, ['trim=2:10,', 'split=4[', 'loop=60:1:0']],
  [
    VideoEffect.SNAPSHOT,
    { timeStart: 0.05, timeEnd: 0.12 },
    ['trim=0.5:1.2,', 'split=3[', 'loop=6.999999999999999:1:0'],
  ],
  [VideoEffect.MONOCHROME, {}, ['hue=58.25949695526653:', 'yuva420p, fade=out:start_time=10:']],
  [VideoEffect.MONOCHROME, { timeStart: 0.2, color: '#00f' }, ['hue=240:', 'yuva420p, fade=in:start_time=2:']],
  [VideoEffect.MONOCHROME, { color: '#FFFfff' }, ['saturation=0,']],
  [VideoEffect.CRT_BASE, {}, ['drawbox=y=1910:']],
  [VideoEffect.COLLAGE_2X2, {}, ['scale=540x960 ', 'layout=0_0|0_h0|w0_0|w0_h0']],
  [VideoEffect.COLLAGE_5X5, {}, ['scale=216x384 ', '=0_0|w0_0|w0+w1_0|w0+w1+w2_0|w0+w1+w2+w3_0|0_h0|']],
  [VideoEffect.OVERLAY_BLACK, { color: '#ff0000', threshold: 0 }, ['colorkey=#000000:0.1:0.3[']],
  [VideoEffect.OVERLAY_COLOR, { color: '#11223344', threshold: 0.2, smoothing: 0.5 }, ['=#11223344:0.5:0.2[']],
  // What comes from outside adds no filters, and stops none.
  [VideoEffect.OVERLAY_COLOR, { color: '#fff[a];movie=x', threshold: '1,null', smoothing: 7 }, ['=#f7f6da:0.1:0.3[']],
  [VideoEffect.SNAPSHOT, { timeStart: 'a,null', timeEnd: 1e9 }, ['trim=1:10,']],
  [VideoEffect.SNAPSHOT, { timeStart: 0.8, timeEnd: 0.2 }, ['trim=8:8,', 'loop=0:1:0']],
])('the graph of %s with %j', (effect, more, parts) => {
  // In the colorkey parts smoothing stands before threshold: 0.5 and 0.2 give 0.5:0.2. A threshold
  // of 0 or a smoothing of 7 is out of range and falls back to 0.3 or 0.1.
  for (const part of parts) expect(graph(effect, more)).toContain(part)
})

// Cells have even sides, rounded up. Half of 1242 is 621, which becomes 622, so two columns make
// 1244 and need the crop. Half of 1080 is 540, which fits exactly.
test('a grid is cut to the size of its film when it is larger', () => {
  expect(graph(VideoEffect.COLLAGE_2X2)).toMatch(/w0_h0,setsar=1:1$/)
  expect(graph(VideoEffect.COLLAGE_2X2, {}, { size: { width: 1242, height: 1920 } })).toMatch(
    /,crop=1242:1920,setsar=1:1$/,
  )
  expect([540, 621, 383.5].map(makeCeilEven)).toEqual([540, 622, 384])
})

test('other entries have no graph', () => {
  // The last name is a property of every plain object. It finds nothing here because the graphs
  // are in a Map.
  for (const effect of [VideoEffect.MUSIC, 'Unknown', 'toString']) expect(graph(effect)).toBe('')
})

test('a bounce ends with its clip', () => {
  // The clip's length is text and goes into the graph unchanged. It is shorter than the end of 8
  // seconds, so the bounce stops at 7.533000.
  const values = { start: 2, end: 8, duration: '7.533000', fps: 30, color: '', threshold: 0.3, smoothing: 0.1 }
  const text = bounce1({ ...values, size: film.size })
  for (const part of ['=2:7.533000,', '=7.533000:7.533000,', 'mod(it*30/30*25,42)']) expect(text).toContain(part)
  expect(hexToHue('#ff0000')).toBe(0)
})

const run = {
  ...{
    input: '/in.mp4',
    output: '/out.mp4',
    reference: '/clip.mp4',
    sessionType: KalvionSessionType.video,
    bitrate: 0,
  },
  ...film,
}
const end = '-vcodec libx264 -pix_fmt yuv420p -preset ultrafast -crf 23 -vsync vfr -enc_time_base 1/60000 -y /out.mp4'
/**
 * The film is passed twice and the reference third, so the sound is mapped from input 2. An
 * overlay's film follows as input 3.
 */
const inputs = '-i /in.mp4 -i /in.mp4 -i /clip.mp4'
const list = async (effect: VideoEffect, more: Partial<EffectRun> = {}) =>
  (await selectedFilter({ ...run, entry: entry(effect), ...more })).join(' ')

// With no experience and no films, an overlay effect has nothing to lay over the guest's film.
beforeEach(() => updatePreferences({ experienceBoothEnabled: false, videoEffectsFiles: [] }))

test('what an effect’s run consists of', async () => {
  const unchanged = `${inputs} -filter_complex null [v] -map [v] -map 2:a:0 ${end}`
  // The null filter passes pictures through unchanged, so an entry without a graph still makes a
  // complete run.
  expect(await list(VideoEffect.MUSIC)).toBe(unchanged)
  expect(await list(VideoEffect.OVERLAY_BLACK)).toBe(unchanged)
  expect(await list(VideoEffect.MUSIC, { sessionType: 'boomerang' })).toBe(`${inputs} -filter_complex null ${end}`)
  // Cells of 900x600 are halves of 1800x1200, so the graph follows the output resolution and not
  // the film's own 3600x2400.
  expect(await list(VideoEffect.COLLAGE_2X2, { size: { width: 3600, height: 2400 } })).toContain('scale=900x600 ')
  // Without a reference there is no length to ask for, so the expected 10 seconds apply.
  expect(await list(VideoEffect.BOUNCE1, { reference: '' })).toContain('trim=0:10,')
})

test('a film over the film begins again until that is over', async () => {
  const overlay = `${externalCache}/overlay_black_one.mp4`
  // The overlay's resolution is read before it is used, so this test needs a real film. It is
  // smaller and shorter than the guest's, which calls for both scaling and looping.
  const picture = ['-f', 'lavfi', '-i', 'color=s=16x16:d=3', '-pix_fmt', 'yuv420p', overlay]
  expect(await executeWithArguments(picture)).toBe(true)
  const other = `${externalCache}/overlay_black_other.mp4`
  // The first matching path is taken, so the second film need not exist.
  updatePreferences({ videoEffectsFiles: [overlay, other] })
  const graph = '[3:v]scale=1080:1920,colorkey=#000000:0.1:0.3[scaled_overlay];'
  const lay = `-filter_complex ${graph}[0:v][scaled_overlay]overlay=x=0:y=0:shortest=1 -map 2:a:0`
  // The overlay repeats without end, so the run needs its own limit, here the expected 10 seconds.
  expect(await list(VideoEffect.OVERLAY_BLACK)).toBe(`${inputs} -stream_loop -1 -i ${overlay} ${lay} -t 10 ${end}`)
})

test('an experience brings its own films, but not to a preview', () => {
  // The second overlay has a path but is switched off, so it gives no film.
  const experienceSessionData = {
    ...{ animatedOverlay: true, animatedOverlayPath: '/alpha.mp4' },
    ...{ animatedOverlay2: false, animatedOverlay2Path: '/black.mp4' },
  } as ExperienceSessionData
  const videoEffectsFiles = ['/overlay_color_a.mp4', '/overlay_alpha_b.mp4']
  updatePreferences({ experienceBoothEnabled: true, experienceSessionData, videoEffectsFiles })
  const effects = [VideoEffect.OVERLAY_ALPHA, VideoEffect.OVERLAY_BLACK, VideoEffect.OVERLAY_COLOR]
  expect(effects.map((effect) => getEffectFile(effect, 'video'))).toEqual(['/alpha.mp4', '', ''])
  // A preview looks through the preferences' films instead, where none matches the black overlay.
  const ofPreview = ['/overlay_alpha_b.mp4', '', '/overlay_color_a.mp4']
  expect(effects.map((effect) => getEffectFile(effect, 'video', true))).toEqual(ofPreview)
})

test('a film tells which booth has made it', () => {
  expect(metaDataFilter('/in.mp4', '/out.mp4')).toEqual([
    ...[
      '-i',
      '/in.mp4',
      '-metadata',
      expect.stringMatching(/^description=Platform: android, System version: .+\(\d+\)$/),
    ],
    ...'-c copy -y /out.mp4'.split(' '),
  ])
})
