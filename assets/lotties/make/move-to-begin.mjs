// The background while guests wait for the next photo or for the start: a soft sphere that swells, blooms and returns,
// over guests who get ready. The screens lay their words over its middle.
import { cast } from '../../art/kit/people.mjs'
import {
  circle,
  composition,
  fill,
  GENERATOR,
  gradient,
  gradientStops,
  path,
  points,
  rectangle,
  rgb,
  round,
  shapes,
  stack,
  timeline,
} from './kit.mjs'
import { around, DUSK, footOf, guest, lying, NIGHT, photoProp, scattered } from './scene.mjs'

/** Front to back, in the phone's size, with values at rest, swollen and in bloom. */
const DISCS = [
  {
    name: 'Ellipse 49',
    opacity: 5,
    size: [644.22, 871.2, 1078.48],
    rotation: [60, 105, 105],
    clear: points('0 1, 0.517930805683136 0, 1 1'),
    fill: [100, 100, 100],
    position: points('651.1 651.01, 713.33 721.09, 883.05 892.66'),
    from: points('164.2 -14.61, 222.05 -19.76, 274.89 -24.47'),
    to: points('462.78 609.3, 625.84 823.98, 774.75 1020.03'),
  },
  {
    name: 'Ellipse 48',
    opacity: 5,
    size: [[478, 477], 730.6, 904.43],
    rotation: [74.29, 0, 0],
    clear: points('0 1, 1 0'),
    fill: [100, 100, 20],
    position: points('651.11 650.64, 713.76 722.39, 883.58 894.26'),
    from: points('319.7 170.08, 104.04 730.91, 604.91 322.48'),
    to: points('372.82 385.82, 393.04 510.41, 705.82 731.45'),
  },
  {
    name: 'Ellipse 47',
    opacity: 7,
    size: [417, 600.35, 743.19],
    rotation: [0, 0, 0],
    clear: points('0 1, 0.5577704906463623 0, 1 1'),
    fill: [100, 100, 30],
    position: points('650.5 651.5, 713.33 721.96, 883.05 893.73'),
    from: points('356.19 331.62, 512.8 477.43, 634.81 591.03'),
    to: points('188.13 137.2, 270.85 197.53, 335.29 244.53'),
  },
  {
    name: 'Ellipse 44',
    opacity: 10,
    size: [[173, 172], 221.68, 352.23],
    rotation: [-79.86, 0, 0],
    clear: points('0 1, 1 0'),
    fill: [100, 100, 70],
    position: points('650.88 650.99, 713.76 721.52, 885.88 890.88'),
    from: points('122.51 18.07, 172.08 100.82, 249.44 37'),
    to: points('48.63 105.16, 23.58 18.32, 97.99 214.49'),
  },
  {
    name: 'Ellipse 45',
    opacity: 8,
    size: [209.65, 338.99, 516.85],
    rotation: [60, 60, 60],
    clear: points('0 1, 1 0'),
    fill: [100, 100, 100],
    position: points('651.63 651.19, 713.76 721.52, 880.49 904.73'),
    from: points('48.28 133.1, 124.69 283.07, 119.02 328.13'),
    to: points('194.71 121.63, 104.69 37.69, 480.03 299.85'),
  },
]

/** The sphere's layers, `size` times the phone's. `at` has four keys; the last one returns to the first. */
function sphere(at, size) {
  // Scales numbers, and lists of them at any depth, from the phone's size to `size` times it. At
  // the tablet's 2.0735 a position of 651.1 becomes 1350.07.
  const round2 = (value) => (Array.isArray(value) ? value.map(round2) : round(value * size, 2))
  // Turns the three values of a disc into four keys and sets the resting one both first and last,
  // so that the loop closes without a jump. This only fits a timeline of exactly four frames.
  const back = ([rest, swollen, bloom], change = (value) => value) =>
    at.each(change(rest), change(swollen), change(bloom), change(rest))
  // The discs keep the order of their table, since `stack` puts the first layer in front.
  return DISCS.map((disc) => {
    // A size may be one number or a pair, and both end as [width, height]: 644.22 gives [644.22,
    // 644.22], while [478, 477] is doubled to four numbers and cut back to [478, 477].
    const sizes = disc.size.map((value) => round2([value, value].flat().slice(0, 2)))
    // The outline and the gradient's points are measured from the corner of the disc's box. The
    // anchor therefore has to be half of the same sizes at each key, or the disc would drift off
    // its position as it grows. The stops arrive as a finished property, which has no length, so
    // `count` must be given. The fill's opacity multiplies with the layer's: Ellipse 48 in bloom
    // has 20 per cent of 5, which is 1 per cent.
    return shapes(
      [
        path(back(sizes, ([width, height]) => circle(width, height))),
        gradient({
          from: back(disc.from, round2),
          to: back(disc.to, round2),
          count: disc.clear.length,
          stops: at(
            gradientStops(
              disc.clear.map(([offset]) => [offset, '#FFFFFF']),
              disc.clear,
            ),
          ),
          opacity: back(disc.fill),
        }),
      ],
      {
        name: disc.name,
        anchor: back(sizes, ([width, height]) => [round(width / 2, 2), round(height / 2, 2)]),
        position: back(disc.position, round2),
        scale: at([100, 100]),
        rotation: back(disc.rotation),
        opacity: at(disc.opacity),
      },
    )
  })
}

/** A frame of the design: a rectangle, without paint where it only marks a place. */
const frame = (at, name, width, height, brush, transform) =>
  shapes([path(at(rectangle(width, height))), ...(brush ? [brush] : [])], {
    name,
    ...resting(at, [width / 2, height / 2]),
    ...transform,
  })

/**
 * A transform that changes nothing: where `position` is left out it equals the anchor, so the
 * content stays where it was drawn. The values still get a key at each frame of the timeline.
 * Callers spread this first and put their own fields after it, because the later field wins.
 */
const resting = (at, anchor, position = anchor) => ({
  anchor: at(anchor),
  position: at(position),
  scale: at([100, 100]),
  rotation: at(0),
  opacity: at(100),
})

/** Guests with their props on, front to back, from the middle outwards. The third is how each nods. */
const GUESTS = [
  ['Oma', cast.oma({ mouth: 'laugh', extra: ['hearts'] }), [0, 56, 0.96], [2, -3]],
  ['Tom', cast.tom({ eyes: 'wink', extra: ['crown'] }), [240, 0, 0.96], [-4, 1]],
  ['Ada', cast.ada({ extra: [['partyhat', '#F05941'], 'earrings'] }), [-236, 20, 0.94], [4, -2]],
  ['Lin', cast.lin({ mouth: 'laugh', extra: ['stars'] }), [390, 50, 0.92], [1, -3]],
  ['Noah', cast.noah({ mouth: 'laugh', body: ['shirt', '#5E86A8'], extra: ['moustache'] }), [-394, 34, 0.92], [-2, 3]],
]

/** `origin` tells where the canvas lies in the composition, `spread` how far apart they stand. */
function guests(at, { x, y, scale, count, spread = 1, origin = at([0, 0]) }) {
  // The table runs from the middle outwards, so a smaller `count` drops the outer guests: 3 keeps
  // Oma, Tom and Ada. `spread` widens only the sideways distance. On lying screens Tom's face
  // comes to x = 711 + 240 * 0.7 * 1.3 = 929.4 and y = 617, at scale 0.96 * 0.7 = 0.672. The
  // layer's position is his foot, 400 * 0.672 = 268.8 lower, since `guest` draws the figure above
  // that point and the nod turns around it.
  return GUESTS.slice(0, count).map(([name, figure, [dx, dy, size], [swollen, bloom]]) => {
    const place = { x: x + dx * scale * spread, y: y + dy * scale, scale: size * scale }
    return guest(name, figure, place.scale, {
      ...resting(at, [0, 0]),
      position: shifted(origin, footOf(place)),
      rotation: at.each(0, swollen, bloom, 0),
    })
  })
}

/** A point that stands still on the canvas, inside a composition that moves. */
const shifted = (origin, [x, y]) => ({
  ...origin,
  k: origin.k.map((key) => ({ ...key, s: [round(key.s[0] + x, 2), round(key.s[1] + y, 2)] })),
})

/**
 * Layers last one frame longer than their document, whose `op` is `end` itself, so none of them
 * vanishes before the last frame is shown. A layer's own fields override these, as `stack` spreads
 * them later.
 */
const span = (end) => ({ ip: 0, op: end + 1, st: 0, hd: false, ef: [] })
/**
 * The `id` has to equal the `refId` of the composition layer that shows this asset. Layer numbers
 * begin at 1 again in each asset.
 */
const asset = (id, name, layers, end) => ({ id, nm: `[Asset] ${name}`, layers: stack(layers, span(end)) })

/** Photo props on an arch around the words: place and turn. */
const ARCH = [
  ['bow', -190, -4, -24],
  ['stars', -140, -138, -16],
  ['hat', 0, -190, 4],
  ['hearts', 140, -138, 16],
  ['crown', 190, -4, 24],
]

/** The arch around a point, `size` times a lying screen's. The props nod in turn. */
const arch = (at, x, y, size = 1) =>
  ARCH.map(([name, dx, dy, turn], index) =>
    shapes(photoProp(name, 100 * size), {
      name,
      position: [x + dx * size, y + dy * size],
      rotation: index % 2 ? at.each(turn, turn + 8, turn - 6, turn) : at.each(turn, turn - 6, turn + 8, turn),
    }),
  )

export function moveToBeginTablet() {
  // The last key, at 216, lies just inside the end at 216.18, so the animation is back at its
  // resting values when it starts over.
  const [width, height, end] = [744, 1133, 216.18]
  const at = timeline([0, 72, 144, 216])
  // The phone's sphere lives in a composition 1302 wide, and this is the ratio to the tablet's,
  // about 2.0735. The anchor keys of "Group 112" below are the phone's 651, 714.5 and 884.5 times
  // this ratio: 1349.86, 1481.53 and 1834.03. They have to change together with it, or the sphere
  // leaves its place while it swells.
  const size = 2699.7255859375 / 1302
  const middle = [372, 566.5]
  const sphereWidth = 777.57080078125
  const sphereHeight = 1629.7882080078125
  // No confetti lies between x 52 and 692 where y is between 220 and 760, nor below 960, the
  // height from which the guests' faces are placed.
  const free = (x, y) => around(372, 490, 640, 540)(x, y) || y > 960
  // Compositions are nested: the document shows "1", which shows the discs of "2", and behind it
  // "3" with guests, props, confetti and night. The discs lie in front, but at 5 to 10 per cent
  // opacity they only tint what is behind them. "7" holds an outline without paint and draws
  // nothing.
  return {
    nm: 'Move-to-begin Tablet Animation',
    ddd: 0,
    h: height,
    w: width,
    meta: { g: GENERATOR },
    v: '5.7.0',
    fr: 60,
    ip: 0,
    op: end,
    layers: stack(
      [
        composition('1', sphereWidth, sphereHeight, {
          name: 'Loopable Sphere',
          mask: at(rectangle(sphereWidth, sphereHeight)),
          ...resting(at, [388.79, 814.89]),
          position: at.each([371.79, 569.89], [371.79, 569.89], [371.79, 565.89], [371.79, 569.89]),
        }),
        composition('3', width, height, {
          name: 'Move-to-begin + Show QR Animated Transition',
          mask: at(rectangle(width, height)),
          ...resting(at, middle),
        }),
        composition('7', width, height, { name: 'Top Nav (Fixed)', ...resting(at, [372, 25.5]) }),
        frame(at, 'Spin 360 before begin a session (Tablet) Bg', width, height, fill(at([1, 1, 1]), at(100))),
      ],
      span(end),
    ),
    assets: [
      asset(
        '1',
        'Loopable Sphere',
        [
          composition('2', 2699.7255859375, 2699.7255859375, {
            name: 'Group 112',
            ...resting(at, [0, 0]),
            anchor: at.each([1349.86, 1349.86], [1481.53, 1481.53], [1834.03, 1834.03], [1349.86, 1349.86]),
            position: at.each([377.37, 808.67], [378.43, 788.97], [378.42, 811.78], [377.37, 808.67]),
          }),
          frame(at, 'Loopable Sphere Bg', 777.57, 1629.79, undefined, resting(at, [388.79, 814.89])),
        ],
        end,
      ),
      asset('2', 'Group 112', sphere(at, size), end),
      asset(
        '3',
        'Move-to-begin + Show QR Animated Transition',
        [
          ...guests(at, { x: 372, y: 960, scale: 0.86, count: 3 }),
          ...arch(at, 372, 566, 1.3),
          shapes(scattered({ width, height, count: 110, seed: 5, free }), { name: 'Confetti', ...resting(at, [0, 0]) }),
          frame(at, 'Night', width, height, fill(at(rgb(NIGHT)), at(100))),
        ],
        end,
      ),
      asset('7', 'Top Nav (Fixed)', [frame(at, 'Top Nav (Fixed) Bg', width, 51)], end),
    ],
  }
}

export function moveToBeginPhone() {
  const [width, height, end] = [375, 786, 180.18]
  const at = timeline([0, 60, 120, 180])
  // Everything keyed on this timeline gets one constant value, so its earlier end at frame 120 has
  // no effect on the picture.
  const early = timeline([0, 0.06, 60, 120])
  // Five frames, so `each` needs five values here and helpers that pass four do not fit.
  const fading = timeline([0, 0.06, 60, 120, 180.24])
  const middle = [187.5, 393]
  // Invisible at first, full from frame 60 to 120, then fading out. The last key, at 180.24, lies
  // just behind the end at 180.18.
  const fade = fading.each(0, 0, 100, 100, 0)
  // The discs wander through their composition as they grow, from about 651 to 714 and 884. The
  // anchor follows them, which keeps the sphere near (182, 390) on the canvas.
  const anchor = at.each([651, 651], [714.5, 714.5], [884.5, 884.5], [651, 651])
  // Anchor minus position gives the canvas corner inside that composition: (469, 261) at rest,
  // (532, 334) swollen and (702, 493) in bloom. It also holds between the keys, because both share
  // frames and easing and the layer is neither scaled nor turned.
  const position = at.each([182, 390], [182.5, 380.5], [182.5, 391.5], [182, 390])
  // Where the canvas begins inside the sphere's composition, which moves with it.
  const origin = {
    a: 1,
    k: anchor.k.map((key, index) => ({ ...key, s: key.s.map((value, axis) => value - position.k[index].s[axis]) })),
  }
  // In canvas coordinates, since the confetti layer is moved by `origin`: nothing between x 67 and
  // 307 where y is between 318 and 468, and nothing below 690.
  const free = (x, y) => around(187, 393, 240, 150)(x, y) || y > 690
  // Guests and confetti share composition "5" with the discs, behind them, and `origin` cancels
  // that composition's movement so that they stand still. The captions and the "CTA Area" in front
  // consist of outlines without paint.
  return {
    nm: 'Move-to-Begin Animated Transition',
    ddd: 0,
    h: height,
    w: width,
    meta: { g: GENERATOR },
    v: '5.7.0',
    fr: 60,
    ip: 0,
    op: end,
    layers: stack(
      [
        composition('1', width, height, {
          name: 'Main Caption',
          ...resting(fading, [101, 43.5], [183, 393.5]),
          opacity: fade,
        }),
        composition('2', width, height, {
          name: 'Main Caption',
          ...resting(at, [0, 0]),
          anchor: at.each([101, 43.5], [101, 29], [101, 29], [101, 43.5]),
          position: at.each([183, 393.5], [183, 379], [183, 379], [183, 393.5]),
        }),
        composition('3', width, height, { name: 'CTA Area', ...resting(at, [187.5, 43.5], [187.5, 742.5]) }),
        composition('4', width, height, {
          name: 'Frame 896',
          mask: at(rectangle(width, height)),
          ...resting(at, middle),
        }),
        shapes([path(early(rectangle(width, height, 30))), fill(early([0.9647, 0.9686, 0.9765]), early(100))], {
          name: 'Move-to-begin + Show QR Animated Transition Bg',
          ...resting(early, middle),
        }),
      ],
      span(end),
    ),
    assets: [
      asset('1', 'Main Caption', [frame(early, 'Main Caption Bg', 202, 87, undefined, { opacity: fade })], end),
      asset(
        '2',
        'Main Caption',
        [
          shapes([path(at.each(rectangle(202, 87), rectangle(202, 58), rectangle(202, 58), rectangle(202, 87)))], {
            name: 'Main Caption Bg',
            ...resting(at, [0, 0]),
            anchor: at.each([101, 43.5], [101, 29], [101, 29], [101, 43.5]),
            position: at.each([101, 43.5], [101, 29], [101, 29], [101, 43.5]),
          }),
        ],
        end,
      ),
      asset('3', 'CTA Area', [frame(at, 'CTA Area Bg', width, 87)], end),
      asset(
        '4',
        'Frame 896',
        [
          composition('5', 1302, 1302, { name: 'Group 112', ...resting(at, [0, 0]), anchor, position }),
          frame(
            at,
            'Background',
            width,
            height,
            gradient({
              from: at([63.54, 627.79]),
              to: at([540.37, 495.27]),
              count: 2,
              stops: at([0, 0.3647, 0.0706, 0.8236, 1, 0.9412, 0.3491, 0.2549]),
              opacity: at(100),
            }),
          ),
          frame(at, 'Frame 896 Bg', width, height),
        ],
        end,
      ),
      asset(
        '5',
        'Group 112',
        [
          ...sphere(at, 1),
          ...guests(at, { x: 187, y: 676, scale: 0.49, count: 3, origin }),
          shapes(
            scattered({
              width,
              height,
              count: 50,
              seed: 8,
              free,
              size: 0.8,
              colours: ['#FFFFFF', '#D8D4FF', '#F9B233'],
            }),
            {
              name: 'Confetti',
              ...resting(at, [0, 0]),
              position: origin,
            },
          ),
        ],
        end,
      ),
    ],
  }
}

export const moveToBeginWide = () =>
  lying('Move-to-begin, lying screens', 216, ({ width, height }) => {
    // The last key falls on the end passed to `lying`, 216, so first and last frame agree.
    const at = timeline([0, 72, 144, 216])
    const [x, y] = [width / 2, height / 2]
    // With the middle at (711, 400), confetti keeps out of x 431 to 991 where y is between 130 and
    // 570, and out of everything below 560, where the guests stand.
    const free = (px, py) => around(x, y - 50, 560, 440)(px, py) || py > 560
    // Front to back, with the night added behind by `lying`. The disc's anchor is half its width
    // of 236, so it swells evenly around the middle, to about 252.5 at 107 per cent.
    return [
      ...guests(at, { x, y: 617, scale: 0.7, spread: 1.3, count: 5 }),
      ...arch(at, x, y),
      shapes([path(circle(236)), fill(DUSK)], {
        name: 'Disc',
        anchor: [118, 118],
        position: [x, y],
        scale: at.each([100, 100], [107, 107], [103, 103], [100, 100]),
      }),
      shapes(scattered({ width, height, count: 110, seed: 5, free }), { name: 'Confetti' }),
    ]
  })
