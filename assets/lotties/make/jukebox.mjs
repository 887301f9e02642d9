// Behind the song picker: a dark sheet that rises with a violet glow, and a record that sounds while a song plays.
// Every composition here is a canvas of 100000 x 100000 with its drawing around the middle.
import {
  composition,
  EVEN,
  fill,
  GENERATOR,
  gradient,
  group,
  keyed,
  outline,
  path,
  round,
  SETTLE,
  SWING,
  shapes,
  stack,
  still,
  stroke,
} from './kit.mjs'

const CANVAS = 100000
const MIDDLE = CANVAS / 2

/**
 * Turns an offset from the middle into a position: at(0, 104.5) is [50000, 50104.5].
 */
const at = (x = 0, y = 0) => [round(MIDDLE + x, 2), round(MIDDLE + y, 2)]
/**
 * Lays the middle of one composition on the middle of another, moved by the offset. The options
 * are spread last, so a position or anchor given there replaces these.
 */
const shown = (ind, refId, { offset = [0, 0], ...options } = {}) =>
  composition(refId, CANVAS, CANVAS, { ind, ln: `precomp_${ind}`, anchor: at(), position: at(...offset), ...options })
const drawn = (ind, items, { offset = [0, 0], ...options } = {}) =>
  shapes(items, { ind, ln: `shape_${ind}`, position: at(...offset), ...options })

// ---- the sheet ------------------------------------------------------------------------------------------------------

const SHEET = '5lzvnmp8Qvfr2HegR5kir'

/**
 * The document shows the composition SHEET, which in turn shows the one with the drawn sheet.
 * Movement, fading and glow belong to the layer in SHEET, so the drawing itself stands still.
 */
export function jukeboxBackground() {
  // One frame longer than the document, so no layer ends before it does.
  const span = { ip: 0, op: 242 }
  // Starts gently and settles slowly. The rise takes 97.2 frames, about 1.6 seconds.
  const rise = [0.5, 0, 0, 1]
  const value = (type, name, number) => ({ ty: type, nm: name, v: still(number) })
  // A drop shadow that acts as the glow. Players read its five values by their place, not by their
  // names, so their order must stay.
  const shadow = {
    ty: 25,
    nm: 'S',
    en: 1,
    ef: [
      value(2, 'Color', [0.33, 0.2, 0.82]),
      value(0, 'Opacity', 255),
      value(1, 'a', 0),
      value(0, 'd', 15),
      value(0, 'Blur', 140),
    ],
  }
  // The rectangle is placed by its middle. At the start its top is at 367.5 + 810.5 - 423 = 755,
  // below the frame of 735; at the end it is at 49, with the bottom out of sight at 895. A radius
  // of 200 is more than half the width, so players cap it at 187.5 and the top becomes a half
  // circle.
  const sheet = group(
    [{ ty: 'rc', p: still([0, 0]), s: still([375, 846]), r: still(200) }, fill([0.1, 0.11, 0.14])],
    {},
  )
  return {
    v: '5.7.4',
    fr: 60,
    ip: 0,
    op: 241,
    w: 375,
    h: 735,
    nm: 'New-file',
    ddd: 0,
    meta: { g: GENERATOR },
    assets: [
      {
        id: SHEET,
        layers: stack(
          [
            shown(1, 'TsAwfa_Vni-hn_h4AOo9_', {
              ln: 'precomp_OTQ9U1h0eGGNxa6i80OwA1',
              opacity: keyed([
                [0, 100, 'hold'],
                [0, 0, EVEN],
                [53.4, 100, 'hold'],
              ]),
              position: keyed([
                [0, at(-100, 790.5), 'hold'],
                [0, at(0, 810.5), rise],
                [97.2, at(0, 104.5), 'hold'],
              ]),
              ef: [shadow],
            }),
            shown(3, '-OfFtBmFg_TrEPpJd_6yP', { ln: 'precomp_TIYcjW8D3QVVh0oRkpVR_3' }),
            shown(4, 'MbIMoHlhEHfLqYHe6fmsM', { ln: 'precomp_QB9vAOVSnGBN884MyCDPe4' }),
          ],
          span,
        ),
      },
      {
        id: 'TsAwfa_Vni-hn_h4AOo9_',
        layers: stack([drawn(2, [sheet], { ln: 'FGpgenQ0J-JmPqPDGl55O2' })], span),
      },
      { id: '-OfFtBmFg_TrEPpJd_6yP', layers: [] },
      { id: 'MbIMoHlhEHfLqYHe6fmsM', layers: [] },
    ],
    layers: stack([shown(0, SHEET, { ln: 'precomp_lXpgN5i7o5FK7S48lFvpR0', position: [187.5, 367.5] })], span),
  }
}

// ---- the record -----------------------------------------------------------------------------------------------------

/** A ring or a dot: an open path that ends where it began, and one that draws nothing. */
function round4(radius) {
  // The handle length with which four curves come closest to a circle: 55.23 for a radius of 100.
  const t = radius * 0.5523
  // Each is a point with its incoming and outgoing handle, relative to the point. They run
  // clockwise from the right, and the first is repeated because the path is not closed.
  const points = [
    [radius, 0, 0, -t, 0, t],
    [0, radius, t, 0, -t, 0],
    [-radius, 0, 0, t, 0, -t],
    [0, -radius, -t, 0, t, 0],
    [radius, 0, 0, -t, 0, t],
  ]
  return [
    path(outline(points, false)),
    path(
      outline(
        points.map(() => [radius, 0]),
        false,
      ),
    ),
  ]
}

const BLUE = [0.4, 0.44, 0.57]
/**
 * Frames for one beat, 0.575 seconds at 60 frames a second. END has to stay a whole multiple of
 * it, or the last beat is cut and the loop stumbles.
 */
const BEAT = 34.5
const END = 345
/** The record's size in its band, per cent of its parts. */
const SIZE = 140

/**
 * Builds the parts as small compositions that refer to one another by id, then lays them around
 * the middle of the band. Drawing and placing happen in the assets; turning, pulsing and the
 * common size are set on the outermost layers.
 */
export function jukeboxIntro() {
  const span = { ip: 0, op: 346 }
  const asset = (id, ...layers) => ({ id, layers: stack(layers, span) })
  // A circle of radius 23.78 around (24.4, 24.22). Its layer enlarges it by 133.33 per cent and
  // moves it by (-32.5, -32), which brings that middle to within a third of a unit of the canvas's
  // own and makes the radius about 31.7.
  const disc = outline([
    [48.18, 24.22, 0, -13.13, 0, 13.13],
    [24.4, 48, 13.13, 0, -13.13, 0],
    [0.63, 24.22, 0, 13.13, 0, -13.13],
    [24.4, 0.44, -13.13, 0, 13.13, 0],
  ])
  // The stops are two colours, each after its offset, and then two pairs of offset and opacity.
  // Both are opaque, so the surface runs from violet to red without fading.
  const surface = group([
    path(disc),
    gradient({
      from: [24.4, 0.44],
      to: [-2.46, 57.88],
      count: 2,
      stops: still([0, 0.47, 0.32, 1, 1, 0.94, 0.35, 0.25, 0, 1, 1, 1]),
    }),
  ])
  // The matte for the disc. At 65 by 64 it just holds the enlarged circle, which is about 63.4
  // across.
  const box = { ty: 'rc', p: still([0, 0]), s: still([65, 64]), r: still(0) }

  /** A ring as the outer half of a stroke, whose inner half a matte hides. */
  const ring = (ind, whole, outer, { radius, offset, far, unseen }) => [
    asset(
      whole,
      drawn(ind + 1, [group([...round4(unseen), stroke('#000000', 8.23, 0)])], { offset: far }),
      drawn(ind + 2, [group([...round4(radius), stroke(BLUE, 16.47)])], { offset: [offset, offset] }),
    ),
    asset(
      outer,
      drawn(ind + 3, [group([...round4(radius), fill('#000000')])], { offset: [offset, offset], matte: 'is' }),
      shown(ind, whole, { matte: 'hides' }),
    ),
  ]

  // A layer marked as matte must stand directly before the one it cuts. For the first ring, a
  // stroke of 16.47 on radius 33.35 loses its inner half and shows from 33.35 to about 41.6; the
  // next begins at 42.41, so the bands do not touch. Each ring is drawn off the middle, and the
  // composition that shows it takes the same offset back.
  const given = [
    asset('Mjksmihc_22aUKTmAAZ8T', drawn(4, [group([...round4(28.41), stroke([0.69, 0.71, 0.78], 1.65)])])),
    asset(
      'jOWxSkQVjvYFnGNQK6qah',
      drawn(5, [group([...round4(28.41), fill('#000000')])], { matte: 'is' }),
      shown(3, 'Mjksmihc_22aUKTmAAZ8T', { matte: 'shows', anchor: [CANVAS, CANVAS], position: [CANVAS, CANVAS] }),
    ),
    asset('v6QEDQKwJUf1Iu7trkIiX', drawn(7, [group([...round4(5.76), fill([0.1, 0.11, 0.14])])])),
    asset('DxXfi93keU-KQpMup99IT'),
    asset(
      'ghon-ZvT-QTbYSiDLGxXs',
      drawn(12, [{ ...surface, nm: 'surface641' }], { offset: [-32.5, -32], scale: 133.33 }),
    ),
    asset('6b9lTQr0v8BMLZihXGv_3', drawn(14, [group([box, fill('#000000')])])),
    asset(
      'VF1C77iJBStFpGg3G29Ux',
      shown(13, '6b9lTQr0v8BMLZihXGv_3', { matte: 'is' }),
      shown(11, 'ghon-ZvT-QTbYSiDLGxXs', { matte: 'shows' }),
    ),
    asset('Bcu22k1_MYP7zOB6A58Dt'),
    asset(
      'tCl2jNAk4wl72Wm016fFr',
      shown(9, 'DxXfi93keU-KQpMup99IT'),
      shown(10, 'VF1C77iJBStFpGg3G29Ux'),
      shown(15, 'Bcu22k1_MYP7zOB6A58Dt'),
    ),
    ...ring(18, 'hBi6dwZ-z87uLZ1JSV1eC', 'E11VVXbpKfz_KJT459XPv', {
      radius: 33.35,
      offset: 32.85,
      unseen: 74.52,
      far: [80.03, 79.79],
    }),
    asset('YcRCFoOZUnwWVKX6KyaO1', shown(17, 'E11VVXbpKfz_KJT459XPv', { offset: [-32.85, -32.85] })),
    ...ring(24, 'Cz2udTGWQhKjIZj7xJl9U', 'yBTnVIuhDxQBuouAVWXws', {
      radius: 42.41,
      offset: 41.91,
      unseen: 83.58,
      far: [89.09, 88.85],
    }),
    asset('H7HegQp6KXUHTxpZSPVYE', shown(23, 'yBTnVIuhDxQBuouAVWXws', { offset: [-41.91, -41.91] })),
    ...ring(30, 'ptmb1mdmKADmcRt3sOHLD', '8IT0b91mpxrOCXqJoINFT', {
      radius: 52.29,
      offset: 51.79,
      unseen: 93.46,
      far: [98.97, 98.73],
    }),
  ]

  // Ten beats fill the loop. On each, the disc jumps and the rings answer from the inside out.
  const beats = (rest, struck, late, until = BEAT - 2) =>
    keyed([
      [0, rest, 'hold'],
      ...Array.from({ length: END / BEAT }, (_, beat) => beat * BEAT).flatMap((begin) => [
        [begin + late, rest, SETTLE],
        [begin + late + 6, struck, SWING],
        [begin + until, rest, 'hold'],
      ]),
    ])
  // From the inside out, since the index sets both strength and delay: the rings reach 85, 70 and
  // 55 and start 3, 7 and 11 frames after the beat. The last is at its peak at 17, well before the
  // return ends at 32.5, so the keys stay in order.
  const rings = ['YcRCFoOZUnwWVKX6KyaO1', 'H7HegQp6KXUHTxpZSPVYE', 'xT4rW2kQm8ZpLc6YvB1nD']
  // Two whole turns, so the loop closes without a jump. The dot sits 20 above the middle of its
  // composition, and this turn carries it around the disc.
  const turning = keyed(
    [
      [0, 0],
      [END, 720],
    ],
    EVEN,
  )

  // The first layer lies in front: the dot, the thin line, the disc, then the rings. The options
  // come after the common scale, so the disc replaces it with its own beat, from 140 to 149.8 and
  // back.
  return {
    v: '5.7.4',
    fr: 60,
    ip: 0,
    op: END,
    w: 375,
    h: 250,
    nm: 'Jukebox Intro',
    ddd: 0,
    meta: { g: GENERATOR },
    assets: [
      ...given,
      asset('xT4rW2kQm8ZpLc6YvB1nD', shown(29, '8IT0b91mpxrOCXqJoINFT', { offset: [-51.79, -51.79] })),
      asset('qH7sJ0fRt5UeKa9GwN3iO', shown(35, 'v6QEDQKwJUf1Iu7trkIiX', { offset: [0, -20] })),
    ],
    layers: stack(
      [
        ['qH7sJ0fRt5UeKa9GwN3iO', { rotation: turning }],
        ['jOWxSkQVjvYFnGNQK6qah', { opacity: beats(45, 100, 2) }],
        ['tCl2jNAk4wl72Wm016fFr', { scale: beats([SIZE, SIZE], [SIZE * 1.07, SIZE * 1.07], 0) }],
        ...rings.map((id, index) => [id, { opacity: beats(30, 85 - index * 15, 3 + index * 4) }]),
      ].map(([id, options], index) =>
        shown(36 + index, id, { position: [187.5, 125], scale: [SIZE, SIZE], ...options }),
      ),
      span,
    ),
  }
}
