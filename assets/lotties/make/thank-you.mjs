// The backgrounds of the thank-you screen: guests wave goodbye, and on upright screens they have thrown up their props.
// They play once, and their last frame stays. The screen lays its words over the middle.
import { cast } from '../../art/kit/people.mjs'
import {
  circle,
  composition,
  fill,
  GENERATOR,
  gradient,
  gradientStops,
  group,
  keyed,
  outline,
  path,
  points,
  rectangle,
  SWING,
  shapes,
  stack,
  timeline,
} from './kit.mjs'
import { arm, around, footOf, guest, lying, night, photoProp, scattered } from './scene.mjs'

const resting = (at, anchor, position = anchor) => ({
  anchor: at(anchor),
  position: at(position),
  scale: at([100, 100]),
  rotation: at(0),
  opacity: at(100),
})

const dot = (at, name, size, { position, rotation, brush, opacity = at(100), outline = circle(size) }) =>
  shapes([path(at(outline)), brush], {
    name,
    ...resting(at, [size / 2, size / 2]),
    position: at(position),
    rotation: at(rotation),
    opacity,
  })

// ---- the wall -------------------------------------------------------------------------------------------------------

/** A tile with a prop on it, its middle at (x, y). `glass` and `shine` are the opacities of tile and prop. */
function tile(prop, { x, y, size, rotation = 0, glass = 24, shine = 60 }) {
  return group(
    [
      group(photoProp(prop, size), { opacity: shine }),
      group([path(rectangle(size, size, size / 8)), fill('#FFFFFF', glass)], { position: [-size / 2, -size / 2] }),
    ],
    { position: [x, y], rotation },
  )
}

// ---- the guests -----------------------------------------------------------------------------------------------------

/** Three waves, then the arm rests as it began. */
const wave = (rest, swing, late, until) =>
  keyed(
    [0, ...[1, 2, 3, 4, 5, 6].map((beat) => late + beat * 24), until].map((frame, index) => [
      frame,
      index === 0 || index === 7 ? rest : rest + (index % 2 ? swing : -swing),
    ]),
    SWING,
  )

/** Guests from front to back. Each is a name, a figure, its face's place and size, its nod, and its raised arms. */
function crowd(guests, { x, y, scale, until }) {
  return guests.flatMap(([name, figure, [dx, dy, size], nod, arms = []], index) => {
    const place = { x: x + dx * scale, y: y + dy * scale, scale: size * scale }
    const late = (index * 7) % 20
    return [
      guest(name, figure, place.scale, {
        position: footOf(place),
        rotation: keyed(
          [
            [0, 0],
            [50 + late, nod],
            [110 + late, -nod],
            [170 + late, 0],
          ],
          SWING,
        ),
      }),
      ...arms.map((raised) =>
        arm(`${name}'s arm`, place, { ...raised, rotation: wave(raised.side * raised.lean, 9, late, until) }),
      ),
    ]
  })
}

const BLUE = '#5E86A8'
const family = {
  leo: cast.leo({ eyes: 'happy', body: ['tee', '#F9B233'] }),
  noah: cast.noah({ mouth: 'laugh', eyes: 'happy', body: ['shirt', BLUE] }),
  ivy: cast.ivy({ eyes: 'happy', body: ['dress', '#F98370'] }),
  sara: cast.sara(),
  opa: cast.opa({ eyes: 'happy' }),
}
const bothArms = (skin, sleeve, lean = 14) =>
  [-1, 1].map((side) => ({ side, skin, sleeve, reach: 128, size: 0.9, lean }))

const FAMILY = [
  ['Leo', family.leo, [6, 164, 0.8], 2, bothArms('light', '#F9B233')],
  ['Opa', family.opa, [104, 6, 0.94], -1.5],
  ['Sara', family.sara, [-99, 24, 0.92], 1.5],
  ['Ivy', family.ivy, [290, 8, 0.94], 2, [{ side: 1, skin: 'olive', lean: 6 }]],
  ['Noah', family.noah, [-290, -6, 0.96], -2, [{ side: -1, skin: 'brown', sleeve: BLUE, lean: 6 }]],
]

/** One row, low enough for the words above it and high enough for the flattest screen, which loses the lower edge. */
const ROW = [
  ['Leo', family.leo, [0, 40, 0.84], 2, bothArms('light', '#F9B233', 5)],
  ['Opa', family.opa, [222, -4, 1], -1.5],
  ['Sara', family.sara, [-218, 8, 0.98], 1.5],
  ['Tom', cast.tom({ mouth: 'laugh', eyes: 'happy' }), [-416, -10, 1], -2],
  ['Ada', cast.ada(), [422, 6, 0.98], 1.5],
  ['Ivy', family.ivy, [622, 0, 1], 2, [{ side: 1, skin: 'olive', lean: 6 }]],
  ['Noah', family.noah, [-616, 0, 1], -2, [{ side: -1, skin: 'brown', sleeve: BLUE, lean: 6 }]],
]

/** Paper that has just been thrown: it falls to its place, the near pieces faster. */
const falling = (canvas, seeds, until) =>
  seeds.map((seed, index) =>
    shapes(scattered({ ...canvas, seed }), {
      name: 'Confetti',
      position: keyed([
        [0, [0, -18 * (index + 1)]],
        [until, [0, 0]],
      ]),
    }),
  )

// ---- the phone's ----------------------------------------------------------------------------------------------------

/** The tiles as they hang behind the light: turn, and place and anchor at the start, after the first part and at the end. */
const WALL = [
  [
    'Group 124',
    0,
    points('401.55 237.01, 403.22 241.82, 401.91 239.1'),
    points('69.75 69.07, 71.42 69.07, 75.56 71.8'),
  ],
  ['Group 116', 0, points('71.1 237.01, 71.1 241.82, 71.1 241.82'), points('69.75 69.07, 69.75 69.07, 69.75 69.07')],
  [
    'Group 125',
    90,
    points('565.29 237.01, 564.24 240.14, 564.24 242.87'),
    points('69.07 69.07, 70.74 73.47, 73.47 73.47'),
  ],
  [
    'Group 115',
    0,
    points('235.65 237.01, 235.65 240.77, 238.73 240.77'),
    points('69.07 69.07, 69.07 73.47, 72.15 73.47'),
  ],
  [
    'Group 122',
    90,
    points('566.1 403.58, 566.1 405.66, 566.1 405.66'),
    points('70.42 69.07, 73.15 69.07, 73.15 69.07'),
  ],
  [
    'Group 117',
    90,
    points('235.65 403.58, 235.65 406.72, 238.37 405.67'),
    points('70.42 69.07, 72.1 69.07, 73.15 71.8'),
  ],
  ['Group 126', 0, points('566.11 70.42, 568.84 75.65, 568.84 75.65'), points('70.42 69.07, 73.15 69.48, 73.15 69.48')],
  ['Group 114', 90, points('235.65 70.42, 235.65 77.96, 235.88 77.96'), points('70.42 69.07, 73.15 69.07, 73.15 69.3')],
  [
    'Group 120',
    0,
    points('402.22 403.58, 402.23 405.3, 402.59 405.31'),
    points('70.42 69.07, 73.77 72.15, 76.23 72.15'),
  ],
  ['Group 118', 0, points('71.78 403.58, 71.78 408.39, 71.78 408.39'), points('70.42 69.07, 70.42 69.07, 70.42 69.07')],
  ['Group 119', 0, points('400.77 71.21, 399.36 72.94, 399.36 72.94'), points('70.53 69.86, 75.29 72.94, 75.29 72.94')],
  ['Group 113', 0, points('70.42 69.75, 70.42 74.57, 70.42 74.57'), points('70.42 69.75, 70.42 69.75, 70.42 69.75')],
]
const ON_THE_WALL = [
  'stars',
  'bow',
  'crown',
  'hat',
  'hearts',
  'moustache',
  'hat',
  'bow',
  'crown',
  'stars',
  'hearts',
  'hat',
]

export function thankYouPhone() {
  const [width, height, end] = [375, 786, 228.12]
  const at = timeline([0, 108, 228])
  const span = { ip: 0, op: end + 1, hd: false }
  const white = (...opacities) => fill(at([1, 1, 1]), at.each(...opacities))
  const asset = (id, name, layers) => ({ id, nm: `[Asset] ${name}`, layers: stack(layers, span) })

  // Two dots come in late. What they hold before that never shows.
  const late = (before, value) =>
    keyed([
      [0, before, [0.167, 0.167, 0.833, 0.833]],
      [108, value],
      [228, value],
    ])
  const lateDot = (name, position) => ({
    ...shapes(
      [
        path(at(circle(29.79))),
        fill(
          late([0, 0, 0], [1, 1, 1]),
          keyed([
            [0, 100, [0.167, 0.167, 0.833, 0.833]],
            [108, 20],
            [228, 0],
          ]),
        ),
      ],
      {
        name,
        ...resting(at, [0, 0]),
        anchor: late([0, 0], [14.9, 14.9]),
        position: late([0, 0], position),
        rotation: late(0, 180),
      },
    ),
    ip: 108,
  })
  const still = (value) => value
  const dented = outline([
    [29.79, 14.9, 0, -8.23, 0, 8.23],
    [14.9, 29.79, 8.23, 0, -8.23, 0],
    [0, 14.9, 0, 8.23, 0, -4.92],
    [6.09, 2.88, -3.68, 2.72, 2.47, -1.82],
    [14.9, 0, -3.31, 0, 8.23, 0],
    [29.79, 14.9, 0, -8.23, 0, 8.23],
  ])

  return {
    nm: 'Thank you Animated Transition 1',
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
        composition('1', width, height, { name: 'Group 353', ...resting(at, [153.04, 125.28], [185.04, 183.28]) }),
        composition('2', 636.53, height, {
          name: 'Mask group',
          ...resting(at, [0, 0]),
          anchor: at.each([318.27, 237], [320.99, 239.41], [320.99, 239.41]),
          position: at.each([294.91, 127], [292.19, 129.38], [292.19, 129.38]),
          opacity: at.each(100, 100, 20),
        }),
        composition('16', width, height, {
          name: 'Stage 4',
          mask: at(rectangle(width, height)),
          ...resting(at, [187.5, 393]),
        }),
        shapes([path(at(rectangle(width, height, 30))), fill(at([0.96, 0.97, 0.98]), at(100))], {
          name: 'Animated Screen/Thank you Bg',
          ...resting(at, [187.5, 393]),
        }),
      ],
      span,
    ),
    assets: [
      asset('1', 'Group 353', [
        dot(still, 'Ellipse 57', 29.79, {
          position: [69.89, 123.24],
          rotation: -90,
          brush: fill('#FFFFFF', 20),
          opacity: keyed([
            [0, 100],
            [108.12, 0],
            [228.12, 0],
          ]),
        }),
        dot(at, 'Ellipse 55', 29.79, {
          position: [291.19, 14.9],
          rotation: -180,
          brush: white(50, 0, 0),
          outline: dented,
        }),
        dot(at, 'Ellipse 58', 29.79, { position: [70.42, 181.48], rotation: 180, brush: white(20, 0, 0) }),
        dot(at, 'Ellipse 51', 29.79, { position: [14.9, 235.66], rotation: 180, brush: white(50, 0, 0) }),
        lateDot('Ellipse 59', [124.9, 181.48]),
        lateDot('Ellipse 60', [14.9, 179.9]),
      ]),
      asset('2', 'Mask group', [
        composition('3', 636.53, height, {
          name: 'Group 141',
          matte: 'is',
          ...resting(at, [0, 0]),
          anchor: at.each([318.27, 237], [320.99, 239.41], [320.99, 239.41]),
          position: at.each([318.27, 237], [320.99, 239.41], [320.99, 239.41]),
          rotation: at(-180),
        }),
        shapes(
          [
            path(at(rectangle(610, 491))),
            gradient({
              radial: true,
              from: at.each([434.15, 518.67], [434.15, 518.67], [447, 1195.5]),
              to: at.each([1040.63, 518.67], [1040.63, 518.67], [1215.97, 1195.5]),
              count: 2,
              stops: at.each(...[0.4, 0.4, 0.11].map(glow)),
              opacity: at(100),
            }),
          ],
          {
            name: 'Rectangle 199',
            matte: 'shows',
            ...resting(at, [305, 245.5]),
            position: at.each([201.35, 288.5], [206.8, 288.53], [206.8, 288.53]),
            rotation: at(-180),
          },
        ),
      ]),
      asset(
        '3',
        'Group 141',
        WALL.map(([name, turn, positions, anchors], index) =>
          composition(String(4 + index), width, height, {
            name,
            ...resting(at, [0, 0]),
            anchor: at.each(...anchors),
            position: at.each(...positions),
            rotation: at(turn),
          }),
        ),
      ),
      // The wall is turned by half, so what hangs on it is too.
      ...WALL.map(([name, turn], index) =>
        asset(String(4 + index), name, [
          shapes([tile(ON_THE_WALL[index], { x: 70, y: 69, size: 130, rotation: 180 - turn })], { name: 'Tile' }),
        ]),
      ),
      asset('16', 'Stage 4', [
        ...crowd(FAMILY, { x: 187, y: 680, scale: 0.38, until: 200 }),
        ...falling({ width, height, count: 24, size: 0.75, free: around(187, 410, 280, 150) }, [4, 9], 170),
        night(width, height),
      ]),
    ],
  }
}

const glow = (begin) =>
  gradientStops(
    [
      [begin, '#FFFFFF'],
      [1, '#FFFFFF'],
    ],
    [
      [begin, 1],
      [1, 0],
    ],
  )

// ---- the tablet's ---------------------------------------------------------------------------------------------------

/** Props that the guests have thrown up: place, size and turn, in a group that begins at (169, 88). */
const IN_THE_AIR = [
  ['hat', 248, 110, 150, 6],
  ['stars', 100, 165, 150, -16],
  ['hearts', 396, 165, 150, 16],
  ['bow', 75, 325, 140, -24],
  ['crown', 421, 325, 140, 24],
]

/** A kiosk's display is taller than this canvas and shows 672 of its width, so all that counts stands within them. */
export function thankYouTablet() {
  const [width, height, end] = [834, 1194, 246.12]
  const at = timeline([0, 0.06, 90, 246.12])
  const thrown = timeline([0, 90, 246])
  const span = { ip: 0, op: end + 1, hd: false }
  const asset = (id, name, layers) => ({ id, nm: `[Asset] ${name}`, layers: stack(layers, span) })
  const flash = at.each(0, 0, 100, 0)
  const dots = [
    ['Ellipse 59', [107.63, 363.68], 180, 70],
    ['Ellipse 57', [190.44, 275.21], -90, 40],
    ['Ellipse 51', [106.9, 445.98], 180, 50],
    ['Ellipse 58', [273.64, 363.79], 180, 20],
    ['Ellipse 63', [533.56, 1004.05], 0, 10],
    ['Ellipse 62', [616.69, 1004.05], 90, 20],
    ['Ellipse 61', [280.63, 1004.05], 0, 40],
  ]

  return {
    nm: 'Thank you Animated Transition  - Tablet A',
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
          name: 'Group 423',
          ...resting(at, [277.52, 387.05], [361.8, 639.63]),
          opacity: at(0),
        }),
        ...dots.map(([name, position, rotation, opacity]) =>
          dot(at, name, 45.26, { position, rotation, brush: fill(at([1, 1, 1]), at(opacity)), opacity: flash }),
        ),
        composition('2', width, height, {
          name: 'Group 353',
          ...resting(thrown, [0, 0]),
          anchor: thrown.each([190.13, 190.31], [190.59, 190.31], [190.59, 190.31]),
          position: thrown.each([359.05, 278.41], [358.59, 278.41], [358.59, 278.41]),
        }),
        composition('3', width, height, { name: 'Stage' }),
      ],
      span,
    ),
    assets: [
      asset('1', 'Group 423', [shapes([path(rectangle(555.04, 774.1))], { name: 'Group 423 Bg' })]),
      asset(
        '2',
        'Group 353',
        IN_THE_AIR.map(([prop, x, y, size, turn]) =>
          shapes(photoProp(prop, size), {
            name: prop,
            position: thrown.each([x, y + 60], [x, y - 12], [x, y]),
            rotation: thrown.each(turn * 2, turn, turn),
          }),
        ),
      ),
      asset('3', 'Stage', [
        ...crowd(FAMILY, { x: 417, y: 920, scale: 0.67, until: 220 }),
        ...falling({ width, height, count: 55, free: around(417, 430, 560, 520) }, [4, 9], 190),
        night(width, height),
      ]),
    ],
  }
}

// ---- a lying screen's -----------------------------------------------------------------------------------------------

export const thankYouWide = () =>
  lying('Thank you, lying screens', 246, ({ width, height }) => [
    ...crowd(ROW, { x: width / 2, y: 616, scale: 0.76, until: 220 }),
    ...falling({ width, height, count: 75, free: around(width / 2, 400, 700, 170) }, [6, 15], 190),
  ])
