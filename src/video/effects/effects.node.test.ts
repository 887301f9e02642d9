// Each effect with the real FFmpeg. The film's colours tell from where and when they are: red grows from the left to the
// right, green from the top to the bottom, and blue with the time.
import { beforeAll, expect, test } from 'vitest'
import { KalvionSessionType } from '../../core/enums.ts'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { getKeyFromEffectName, VideoEffect } from '../../core/media/videoEffects.ts'
import { updatePreferences } from '../../core/preferences.ts'
import type { VideoEffectEntry } from '../../core/records.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'
import { externalCache, fileAddress, write } from '../../platform/files.ts'
import { type Color, isNear } from '../../test/colors.ts'
import { type EffectRun, selectedFilter } from './selectedFilter.ts'

const clip = `${externalCache}/clip.mp4`
const size = { width: 180, height: 320 }

/** The colour at a point of the clip, at a second. */
const source = (x: number, y: number, time: number): Color => [(255 * x) / 180, (255 * y) / 320, 80 * time]
/**
 * The weights add up to 1, so a grey or white point keeps its brightness.
 */
const grey = ([red, green, blue]: Color) => Array(3).fill(0.3 * red + 0.59 * green + 0.11 * blue) as Color
const change = (color: Color, by: (part: number) => number) => color.map(by) as Color

async function makeClip(path: string, picture: string, sound: string) {
  const inputs = ['-f', 'lavfi', '-i', picture, '-f', 'lavfi', '-i', sound]
  expect(await executeWithArguments([...inputs, '-pix_fmt', 'yuv420p', '-y', path])).toBe(true)
}

/**
 * The same formulas as in `source`, and they must change together. Blue reaches 80 × 3 = 240 at
 * the end of three seconds; beyond about 3.2 seconds it would stop at 255 and no longer tell the
 * time.
 */
const sources = (duration: number, rate = 30) =>
  `nullsrc=s=180x320:r=${rate}:d=${duration},format=gbrp,geq=r='255*X/W':g='255*Y/H':b='80*T'`

beforeAll(() => makeClip(clip, sources(3), 'sine=d=3'))

/** What a film shows at a point and a second, and how long picture and sound are. */
async function look(path: string) {
  // Named after the film, so that runs at the same time don't overwrite each other's files.
  const [picture, sound] = [`${path}.rgb`, `${path}.pcm`]
  // Brings any film to 30 frames a second and shrinks each frame to 18 by 160 points. Each point
  // is then the mean of a block 10 wide and 2 high, which evens out the noise of compression.
  const frames = [
    '-map',
    '0:v',
    '-vf',
    'fps=30:round=up,format=gbrp,scale=18:160:flags=area',
    '-pix_fmt',
    'rgb24',
    '-f',
    'rawvideo',
  ]
  // One channel with one byte a sample: the number of bytes divided by 8000 is the length in
  // seconds, and silence lies at 128.
  const samples = ['-map', '0:a', '-ac', '1', '-ar', '8000', '-f', 'u8']
  expect(await executeWithArguments(['-i', path, ...frames, '-y', picture, ...samples, '-y', sound])).toBe(true)
  const read = async (file: string) => new Uint8Array(await (await fetch(fileAddress(file))).arrayBuffer())
  const [bytes, wave] = await Promise.all([read(picture), read(sound)])
  return {
    at(x: number, y: number, time: number) {
      const first = 3 * (18 * (160 * Math.round(time * 30) + Math.floor(y / 2)) + Math.floor(x / 10))
      return [...bytes.slice(first, first + 3)] as Color
    },
    picture: bytes.length / (18 * 160 * 3) / 30,
    sound: wave.length / 8000,
    wave,
  }
}

/**
 * The times are shares of the film: a third to two thirds of 3 seconds is the second from 1 to 2.
 */
const entry = (effect: VideoEffect, more: Partial<VideoEffectEntry> = {}): VideoEffectEntry => ({
  ...{ id: effect, effect, key: '', timeStart: 1 / 3, timeEnd: 2 / 3, countable: true },
  ...more,
})
/**
 * Counted up before anything is awaited, so films that are made at the same time get different
 * names.
 */
let runs = 0
async function film(effect: VideoEffect, more: Partial<EffectRun> = {}) {
  const output = `${externalCache}/film-${runs++}.mp4`
  const files = { input: clip, output, reference: clip, sessionType: KalvionSessionType.video }
  // `more` comes last, so that a test can replace the input, the entry or the session type.
  const run = { ...files, entry: entry(effect), bitrate: 0, size, exportFps: 30, expectedDuration: 3, ...more }
  expect(await executeWithArguments(await selectedFilter(run))).toBe(true)
  return output
}

type Point = [x: number, y: number, time: number, color: Color]
/** The film is as it was there. */
const same = (x: number, y: number, time: number): Point => [x, y, time, source(x, y, time)]
/**
 * Before and after the effect the film must be untouched, which shows that the effect keeps to its
 * time.
 */
const around = [same(25, 80, 0.5), same(25, 80, 2.8)]

/** From 1 to 2 seconds. */
const effects: [VideoEffect, Point[]][] = [
  [VideoEffect.BLACK_AND_WHITE_H, [...around, same(95, 160, 1.5), [25, 20, 1.5, grey(source(77, 120, 1.5))]]],
  [
    VideoEffect.BLACK_AND_WHITE_V,
    [...around, [15, 160, 1.5, grey(source(15, 160, 1))], [115, 160, 1.5, source(117, 139, 1.5)]],
  ],
  [VideoEffect.BLACK_FADE, [...around, [95, 160, 1.7, change(source(95, 160, 1.7), (part) => 0.16 * part)]]],
  [
    VideoEffect.BEAUTIFIER,
    [
      [55, 220, 1, change(source(55, 220, 1), (part) => 1.5 * part - 65)],
      [55, 80, 1, [82, 61, 85]],
    ],
  ],
  [VideoEffect.BOUNCE, [...around, [15, 160, 1.4, source(28, 160, 1.4)]]],
  [VideoEffect.BOUNCE1, [...around, [15, 160, 1.4, source(30, 160, 1.4)]]],
  [VideoEffect.BOUNCE2, [...around, same(15, 160, 1.2), [15, 160, 1.5, source(32, 160, 1.5)]]],
  [VideoEffect.BOUNCE3, [...around, same(55, 160, 1.3), [55, 160, 1.1, source(105, 160, 1.1)]]],
  [
    VideoEffect.HYPER_ZOOM,
    [...around, same(5, 20, 1.2), [125, 160, 1.2, source(146, 160, 1.2)], [105, 160, 1.4, source(128, 160, 1.4)]],
  ],
  [
    VideoEffect.COLLAGE,
    [...around, same(15, 20, 1.2), [105, 288, 1.2, source(30, 256, 1.2)], [15, 20, 1.5, source(30, 40, 1.5)]],
  ],
  [VideoEffect.COLLAGE_1X3, [15, 75, 135].map((x) => [x, 100, 1, source(75, 100, 1)])],
  [VideoEffect.COLLAGE_2X2, [[15, 220, 1, source(30, 120, 1)]]],
  [
    VideoEffect.COLLAGE_3X3,
    [
      [75, 50, 1, source(45, 154, 1)],
      [75, 200, 1, source(45, 278, 1)],
    ],
  ],
  [VideoEffect.COLLAGE_5X5, [[95, 100, 1, source(115, 180, 1)]]],
  [
    VideoEffect.COLLAGE_THREE,
    [...around, same(15, 160, 1.5), [15, 20, 1.5, source(15, 127, 1.5)], [15, 300, 1.5, source(15, 193, 1.5)]],
  ],
  [
    VideoEffect.COLLAGE_FOUR_ROTATING,
    [...around, [165, 32, 1.5, source(150, 64, 1.5)], [45, 50, 1.5, source(30, 160, 1.5)]],
  ],
  [VideoEffect.CRT1, [...around, [65, 160, 1.5, source(88, 150, 1.5)]]],
  [VideoEffect.CRT2, [...around, [35, 160, 1.5, source(135, 150, 1.5)]]],
  [VideoEffect.CRT3, [...around, [95, 40, 1.2, source(95, 210, 1.2)]]],
  [
    VideoEffect.CRT_BASE,
    [...around, same(95, 160, 1.7), [95, 160, 1.4, change(source(95, 160, 1.4), (part) => 0.7 * part + 76)]],
  ],
  [VideoEffect.MONOCHROME, [...around, [95, 220, 1.5, [221, 232, 51]], [95, 40, 1.5, [85, 97, 0]]]],
  [
    VideoEffect.SNAPSHOT,
    [
      ...around,
      [95, 160, 1.1, [255, 255, 255]],
      [95, 160, 1.3, source(95, 160, 1)],
      [95, 160, 1.68, source(95, 160, 4 / 3)],
    ],
  ],
  [VideoEffect.ZOOM_IN, [same(25, 80, 0.5), [5, 5, 1.44, source(13, 19, 1.44)]]],
]

function expectFilm({ at, picture, sound }: Awaited<ReturnType<typeof look>>, points: readonly Point[]) {
  for (const [x, y, time, color] of points)
    expect(isNear(color, at(x, y, time)), `${x}, ${y} at ${time}: ${at(x, y, time)} for ${color}`).toBe(true)
  // Colours alone wouldn't show that an effect has dropped or added frames at the end. A tenth of
  // a second allows for less than three frames between picture and sound.
  expect(Math.abs(picture - sound), `${picture} and ${sound} seconds`).toBeLessThan(0.1)
}

// These can run together because they share only the clip, which they just read, and leave the
// preferences alone.
test.concurrent.each(effects)('%s', async (effect, points) => expectFilm(await look(await film(effect)), points))

test('an effect leaves a film that ends before it, and no run hangs', async () => {
  const short = `${externalCache}/short.mp4`
  await makeClip(short, sources(0.5), 'sine=d=0.5')
  const { BLACK_AND_WHITE_V, BOUNCE1, COLLAGE, CRT1, SNAPSHOT } = VideoEffect
  const films = [BLACK_AND_WHITE_V, BOUNCE1, COLLAGE, CRT1, SNAPSHOT].map(async (effect) => {
    // `expectedDuration` stays at 3, so the effect is still due from 1 to 2 seconds, when this
    // film of half a second is long over.
    const seen = await look(await film(effect, { input: short, reference: short }))
    expectFilm(seen, [same(25, 80, 0.4)])
  })
  await Promise.all(films)
})

test('stills last as long with a slow camera', async () => {
  const slow = `${externalCache}/slow.mp4`
  // Ten frames a second instead of 30, so there is a new picture only every 0.1 seconds.
  await makeClip(slow, sources(3, 10), 'sine=d=3')
  const seen = await look(await film(VideoEffect.SNAPSHOT, { input: slow, reference: slow }))
  // The second still is due at 4/3 seconds, but this camera has no frame there. The last one
  // before it is from 1.3, hence the other source time than in the table.
  expectFilm(seen, [...around, [95, 160, 1.3, source(95, 160, 1)], [95, 160, 1.68, source(95, 160, 1.3)]])
})

/**
 * At the left, where the red half of the overlay lies. Both times are checked, so an overlay of
 * one second has to go on until the end of the film.
 */
const red: Point[] = [0.5, 2.8].map((time) => [25, 80, time, [254, 0, 0]])

// Not concurrent, unlike the table of effects: each case sets preferences that the next one may
// set too.
test.each([
  ['a short one with a sound', VideoEffect.OVERLAY_BLACK, 'black', 1, KalvionSessionType.video],
  ['a long one', VideoEffect.OVERLAY_ALPHA, 'black', 4, KalvionSessionType.boomerang],
  ['a short one, over photos', VideoEffect.OVERLAY_BLACK, 'black', 1, KalvionSessionType.animatedVideoGif],
  ['one before a colour', VideoEffect.OVERLAY_COLOR, '#00ff00', 3, KalvionSessionType.slomo],
])('a film lies over the film: %s', async (_, effect, ground, duration, sessionType) => {
  // The name begins with the key of the effect, as do the other overlays in these tests.
  const overlay = `${externalCache}/${getKeyFromEffectName(effect)}_mine.mp4`
  // The left half is red and the right half has the ground that should vanish. So x = 25 shows the
  // overlay and x = 135 the film below it.
  const picture = `color=${ground}:s=64x48:r=10:d=${duration},drawbox=w=32:h=48:color=red:t=fill`
  // The overlay's own sound is silence. Samples well above 128 can therefore only come from the
  // clip.
  await makeClip(overlay, picture, `anullsrc=cl=stereo,atrim=duration=${duration}`)
  // Session types keep their overlays under different preferences, so the name is taken from the
  // session type.
  updatePreferences({ [sessionTypes[sessionType].effects.films]: [overlay] })
  // The short form of the green that the last case has as its ground.
  const seen = await look(await film(effect, { sessionType, entry: entry(effect, { color: '#0f0' }) }))
  expectFilm(seen, [...red, same(135, 80, 0.5), same(135, 80, 2.8)])
  // The guests are heard, not the other film.
  if (sessionType === KalvionSessionType.video) expect(Math.max(...seen.wave)).toBeGreaterThan(135)
})

test.each([
  ['film', 'mov'],
  ['picture', 'png'],
])('a %s with transparent parts lies over the film as it is', async (_, ending) => {
  const overlay = `${externalCache}/overlay_alpha_mine.${ending}`
  // The left half is black and opaque, the right half white and fully transparent. If the
  // transparency were lost, x = 135 would be white instead of showing the film. There is just one
  // frame, 0.1 seconds at a rate of 10, yet it must still be seen at 0.5.
  const picture =
    "color=white:s=64x48:r=10:d=0.1,format=rgba,geq=r='255*gt(X,32)':g='255*gt(X,32)':b='255*gt(X,32)':a='255*lt(X,32)'"
  // The PNG codec is used in the film as well, since it keeps the transparency.
  expect(await executeWithArguments(['-f', 'lavfi', '-i', picture, '-c:v', 'png', '-y', overlay])).toBe(true)
  updatePreferences({ videoEffectsFiles: [overlay] })
  const seen = await look(await film(VideoEffect.OVERLAY_ALPHA))
  expectFilm(seen, [[25, 80, 0.5, [0, 0, 0]], same(135, 80, 0.5), same(135, 80, 2.8)])
})

test('without the film that should lie over it, the film stays as it is', async () => {
  const broken = `${externalCache}/overlay_black_broken.mp4`
  await write(broken, 'no film')
  // No overlay at all, one that is only text, and one whose file doesn't exist. They run one after
  // the other, because they share the preference.
  for (const videoEffectsFiles of [[], [broken], [`${externalCache}/overlay_black_gone.mp4`]]) {
    updatePreferences({ videoEffectsFiles })
    // The same points and times where the overlays above must be red, so an overlay that did
    // appear would be noticed.
    expectFilm(await look(await film(VideoEffect.OVERLAY_BLACK)), around)
  }
})
