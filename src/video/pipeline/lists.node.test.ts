/*
 * Pins the text of the argument lists that the pipeline's builders hand to FFmpeg, without running
 * it. A first table joins each list with spaces and compares it with a line pieced together from
 * shared fragments, so a change in how the encoder or the crop is written shows in many rows at
 * once. The smaller tests after it check the sums and the labels behind such lists: the order of
 * inputs, the film's size, the cuts of slow motion and the chains of a joined clip.
 */
import { expect, test } from 'vitest'
import { Stabilisation } from '../../core/enums.ts'
import { addInputs, getOutputResolution } from '../arguments.ts'
import { audioProcessFilter, overlayFilter, postProcessFilter } from './finish.ts'
import { drawGraph } from './joinClips.ts'
import { getSlomoTiming, slomoFilter } from './slomo.ts'
import * as stages from './stages.ts'

const size = { width: 1080, height: 1920 }
/**
 * A bitrate of 0 adds nothing after this, while any other, as a number or as text, follows as
 * -b:v.
 */
const encoder = '-vcodec libx264 -pix_fmt yuv420p -preset ultrafast'
/**
 * Stands in the rows whose stage names no rate of its own. Slow motion asks for cfr and the
 * boomerangs for a plain vfr, both without the time base.
 */
const exactly = '-vsync vfr -enc_time_base 1/60000'
const colors = '-colorspace smpte170m -color_primaries smpte170m -color_trc smpte170m'
/**
 * The picture grows until it covers the size, then loses what sticks out: 1920 × 1080 becomes
 * about 3413 × 1920 and keeps the middle 1080 columns. It reads [res], so each graph before it has
 * to end in that label.
 */
const fill =
  '[res] scale=1080:1920:force_original_aspect_ratio=increase:out_color_matrix=smpte170m, setsar=1:1[res1]; ' +
  '[res1] crop=1080:1920, setparams=colorspace=smpte170m:color_primaries=smpte170m:color_trc=smpte170m'
const slomo = { input: 'in', output: 'out', bitrate: 0, slowness: 4, duration: 10, size, exportFps: 30 }
const middle = [{ timeStart: 0.33, timeEnd: 0.66 }]
/**
 * With a clip of 10 seconds, the fractions 0.33 and 0.66 cut at 3.3 and 6.6. The middle piece
 * takes 3.3 seconds of the recording and lasts 13.2 at a slowness of 4.
 */
const slomoHead =
  'null [ov]; [ov]split=3[split1][split2][split3]; [split1]trim=0:3.3, setpts=PTS-STARTPTS[v1slo];' +
  '[split2]trim=3.3:6.6, setpts=4*(PTS-STARTPTS)[v2slo];[split3]trim=6.6:10, setpts=PTS-STARTPTS[v3slo]; '
/**
 * Without a bitrate, slow motion asks for a constant quality instead, hence -crf 23.
 */
const slomoForm = `-r 30 -filter:a volume=0 ${encoder} -crf 23 -vsync cfr -y out`

// Some numbers in the rows are worked out by the stages. Four repeats give loop=3, because the
// first showing counts as one; a photo of 0.5 seconds at 25 pictures per second gives loop=12.5;
// and a clip of 10.01 seconds ends at 9.01.
test.each<[string, readonly string[], string]>([
  [
    'fills the size',
    stages.videoFilter('in', 'out', 8_000_000, size),
    `-i in -f lavfi -i anullsrc=cl=mono -filter_complex null [res]; ${fill} -shortest ${encoder} -b:v 8000000 ${exactly} -y out`,
  ],
  [
    'cuts the end',
    stages.trimVideo('in', 'out', 10.01, '5'),
    `-i in -filter_complex null [res]; [res]trim=0:9.01,setpts=PTS-STARTPTS -shortest -t 9.01 ${encoder} -b:v 5 ${exactly} -y out`,
  ],
  [
    'looks for movements',
    stages.createTRF('in', 'trf', Stabilisation.LOW),
    '-i in -vf vidstabdetect=shakiness=3:accuracy=15:result=trf -preset ultrafast -f null -',
  ],
  [
    'takes them out',
    stages.stabilizeVideo('in', 'out', 'trf', Stabilisation.MAX),
    `-i in -vf vidstabtransform=smoothing=15:interpol=no:input=trf -preset ultrafast ${exactly} out`,
  ],
  [
    'slows the middle',
    slomoFilter({ ...slomo, ranges: middle, isBoomerang: false }),
    `-i in -filter_complex ${slomoHead}[v1slo][v2slo][v3slo]concat=n=3:v=1:a=0[res]; ${fill} ${slomoForm}`,
  ],
  [
    'slows all of it, and back',
    slomoFilter({ ...slomo, ranges: [{ timeStart: 0, timeEnd: 1 }], isBoomerang: true }),
    '-i in -filter_complex null [ov]; [ov]split=1[split1]; [split1]trim=0:10, setpts=4*(PTS-STARTPTS)[v1slo]; ' +
      '[v1slo]split[v1slo1][v1slo2];[v1slo2]reverse[v1Boomerang];[v1slo1][v1Boomerang]concat=n=2:v=1:a=0[res]; ' +
      `${fill} ${slomoForm}`,
  ],
  [
    'there and back',
    stages.boomerangFilter('in', 'out', 0, 4, size),
    '-i in -filter_complex null [ov]; [ov]split[split1][split2]; [split1]reverse[r]; ' +
      `[split2][r]concat,loop=3:1250 [res]; ${fill} -filter:a volume=0 ${encoder} -vsync vfr -y out`,
  ],
  [
    'quicker',
    stages.boomerangSpeedFilter('in', 'out', 2, 0),
    `-i in -filter:v setpts=0.5*PTS -filter:a atempo=2 ${encoder} -vsync vfr -y out`,
  ],
  [
    'photos',
    stages.burstFilter(['a', 'b'], 'out', 0.5, 0, size),
    '-i a -i b -filter_complex [0:v]loop=12.5:1:0[out0];[1:v]loop=12.5:1:0[out1]; [out0][out1]concat=n=2:v=1[loop]; ' +
      '[loop]split=3 [loop1][loop2][loop3]; [loop1][loop2][loop3]concat=n=3:v=1:a=0[res]; ' +
      `${fill} ${encoder} ${exactly} -y out`,
  ],
  [
    'a frame',
    overlayFilter('in', 'out', 0, { width: 2160, height: 3840 }, 'frame'),
    '-i in -i frame -filter_complex null [f0]; [1:v]scale=1080:1920, setsar=1:1 [ovrl], ' +
      `[f0][ovrl]overlay=(main_w-overlay_w)/2:(main_h-overlay_h)/2 ${encoder} ${exactly} -y out`,
  ],
  [
    'a clip before',
    postProcessFilter('in', 'out', 'pre', '', 0),
    '-i in -i pre -i in -filter_complex [1:v:0][1:a:0] [0:v:0][0:a:0] concat=n=2:v=1:a=1 [v] [a] ' +
      `-map [v] -map [a] -x264-params fps=30 ${encoder} ${exactly} -y out`,
  ],
  [
    'a clip after',
    postProcessFilter('in', 'out', '', 'post', 0),
    '-i in -i in -i post -filter_complex [0:v:0][0:a:0] [2:v:0][2:a:0] concat=n=2:v=1:a=1 [v] [a] ' +
      `-map [v] -map [a] -x264-params fps=30 ${encoder} ${exactly} -y out`,
  ],
  ['no frame', overlayFilter('in', 'out', 0, size, ''), '-i in -c copy -y out'],
  ['no clips around it', postProcessFilter('in', 'out', '', '', 0), '-i in -c copy -y out'],
  [
    'no music',
    audioProcessFilter('in', 'out', '', 7),
    `-i in -i in ${colors} -movflags +faststart ${encoder} -b:v 7 ${exactly} -y out`,
  ],
])('%s', (_, list, text) => expect(list.join(' ')).toBe(text))

// An empty path keeps its place instead of moving the later ones up. The graphs count on that: a
// clip after the film is input 2 even when there is none before it.
test('an empty input is the first one', () =>
  expect(addInputs(['a', '', 'b'])).toEqual(['-i', 'a', '-i', 'a', '-i', 'b']))

// Both sides are halved as soon as one is over 2000, so the shape stays the same; 2000 itself is
// left alone, and halves aren't rounded.
test.each([
  [3600, 3600, 1800, 1800],
  [2000, 2000, 2000, 2000],
  [2001, 1000, 1000.5, 500],
])('a template of %d × %d makes a film of %d × %d', (width, height, ...film) =>
  expect(Object.values(getOutputResolution({ width, height }))).toEqual(film),
)

// A quarter of 9.5 is 2.375, which rounds to 2.38. The next piece starts from that rounded end, so
// that no gap or overlap appears between them.
test('slow motion cuts where the speed changes', () => {
  expect(getSlomoTiming(9.5, [{ timeStart: 0, timeEnd: 0.25 }])).toEqual([
    { start: 0, end: 2.38, isSlow: true },
    { start: 2.38, end: 9.5, isSlow: false },
  ])
})

const at = (value: number) => ({ type: 'speed', value }) as const
const reverse = { type: 'reverse' } as const

// A clip without steps still needs a filter to carry its label, hence copy and acopy. Tempos
// beyond what one filter takes are split into factors: 0.25 is 0.5 × 0.5, a third is 0.5 × 0.667,
// and 200 is 100 × 2. Speeds of 0 and NaN drop out of both chains, which leaves the reverse beside
// them untouched.
test.each([
  [[], '[0:v]copy[v0];[0:a]acopy[a0]'],
  [
    [reverse, at(0.5)],
    '[0:v]reverse[v_temp_0_0];[v_temp_0_0]setpts=2*PTS[v0];[0:a]areverse[a_temp_0_0];[a_temp_0_0]atempo=0.5[a0]',
  ],
  [[at(0.25)], '[0:v]setpts=4*PTS[v0];[0:a]atempo=0.5,atempo=0.5[a0]'],
  [[at(1 / 3)], '[0:v]setpts=3*PTS[v0];[0:a]atempo=0.5,atempo=0.6666666666666666[a0]'],
  [[at(200)], '[0:v]setpts=0.005*PTS[v0];[0:a]atempo=100,atempo=2[a0]'],
  [[at(0), reverse, at(Number.NaN)], '[0:v]reverse[v0];[0:a]areverse[a0]'],
])('a clip joins after %j', (adjustments, chains) =>
  expect(drawGraph([{ adjustments }])).toBe(`${chains};[v0][a0]concat=n=1:v=1:a=1[v][a]`),
)
