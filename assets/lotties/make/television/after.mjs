// After the photos: applause of three kinds, and the goodbye.
import { POP, SETTLE, SWING } from '../kit.mjs'
import { again, burst, changing, DROP, FOOT, moving, played, rain } from './motion.mjs'
import {
  ada,
  arm,
  BLUE,
  CORAL,
  cast,
  extras,
  GREEN,
  heart,
  mirrored,
  oma,
  rays,
  SUN,
  sparks,
  star,
  tom,
  wideOma,
} from './props.mjs'

/** Everybody rises, a heart grows, two wave. The upper left corner stays quiet: the event's logo may stand there. */
export function thanks(stage) {
  const { height, X, fit, night } = stage
  const [size, y, heartY] = [fit(1.45, 1.5), fit(620, 1160), fit(230, 560)]
  const seconds = 2.4
  // Each one starts 260 below the lower edge. Whoever stands at `x` 0 leans like those on the
  // left, because just a positive `x` picks the other side. `moving` follows one channel at a
  // time, which lets the turn overlap the rise. Moves of the same channel have to stay in order
  // without overlapping, since their keys are appended unsorted.
  const rising = (name, art, x, dy, at) =>
    moving(
      name,
      art,
      { x: X + x, y: height + 260, size, turn: x > 0 ? 4 : -4 },
      [
        [at, at + 0.45, { y: y + dy }, [0.3, 1.3, 0.6, 1]],
        [at + 0.1, at + 0.5, { turn: 0 }, SWING],
        [at + 0.7, at + 1.1, { turn: x > 0 ? -2.5 : 2.5 }, SWING],
        [at + 1.1, at + 1.6, { turn: 0 }, SWING],
      ],
      FOOT,
    )
  // `on` puts the arm into the guest's drawing: 114 and -50 are in that drawing's units, and the
  // arm rises and leans with the body. The name has to be the one given to `rising`, as `played`
  // finds the parent by it. Four waves of 0.42 from 0.5 on end at 2.18, before the 2.4 seconds are
  // over.
  const waving = (name, side, skin, sleeve) =>
    moving(
      `${name}'s arm`,
      arm(skin, sleeve, 420),
      { x: side * 114, y: -50 },
      again(0.5, 0.42, 4, { turn: side * fit(-5, -8) }, { turn: side * fit(8, 2) }, SWING),
      { pivot: [0, 420], on: name },
    )
  const [sides, back] = [fit(610, 255), fit(40, -60)]
  // The arms come before their guests in the list and so are drawn behind them; a parent may
  // follow its child, as it is looked up by name. `quiet` narrows the confetti for pieces that
  // peak above 370: on a lying television they spread at most 960 - 370 = 590 sideways at their
  // peak, not 980. The heart's beats return to the size it has grown to, so it does not jump.
  return played(stage, seconds, [
    night,
    burst({
      x: X,
      y: heartY,
      at: 0.55,
      until: seconds,
      reach: fit([980, 460], [600, 230]),
      count: 80,
      seed: 6,
      quiet: 370,
    }),
    waving('Noah', -1, 'brown', BLUE),
    waving('Ivy', 1, 'olive', '#DDA577'),
    rising('Noah', cast.noah({ mouth: 'laugh', eyes: 'happy', body: ['shirt', BLUE] }), -sides, back, 0.12),
    rising('Ivy', cast.ivy({ eyes: 'happy', mouth: 'laugh', body: ['dress', CORAL] }), sides, back, 0.2),
    rising('Sara', cast.sara(), fit(-315, 0), fit(10, -130), 0.06),
    rising('Opa', cast.opa({ eyes: 'happy' }), fit(0, -170), fit(70, 215), 0),
    rising('Lin', cast.lin({ mouth: 'laugh', eyes: 'happy' }), fit(315, 160), fit(10, 225), 0.1),
    moving(
      'Heart',
      heart,
      { x: X, y: heartY + 120, size: 0, turn: -12 },
      [
        [0.5, 0.9, { size: fit(1.5, 2.1), y: heartY, turn: 0 }, POP],
        ...again(1.2, 0.5, 2, { size: fit(1.62, 2.26) }, { size: fit(1.5, 2.1) }, SWING),
      ],
      { from: 0.5 },
    ),
  ])
}

/** Each pair of hands claps in its own time, again and again. */
export function applause(stage) {
  const { width, height, X, fit, night } = stage
  const people = [
    ['deep', SUN],
    ['porcelain', '#8E6FB8'],
    ['brown', BLUE],
    ['light', GREEN],
    ['olive', CORAL],
  ].slice(0, fit(5, 3))
  const [size, seconds] = [fit(1.36, 1.42), 3.6]
  const clapping = ([skin, sleeve], i) => {
    // The row is centred on X: five people stand at 240, 600, 960, 1320 and 1680 on a lying
    // television, three at 200, 540 and 880 on a turned one.
    const [x, y] = [X + (i - (people.length - 1) / 2) * fit(360, 340), fit(560, 960) + (i % 2) * fit(90, 170)]
    // Doubling `i` modulo 5 gives five different starts: 0.35, 0.49, 0.63, 0.42 and 0.56. None
    // comes before 0.35, when the hands have finished rising.
    const [beat, begin] = [0.46 + (i % 3) * 0.03, 0.35 + ((i * 2) % 5) * 0.07]
    const claps = Array.from({ length: 6 }, (_, index) => begin + index * beat)
    const one = arm(skin, sleeve, 900)
    // A hand closes within 0.14 and opens from 0.18 until the next clap begins, so a beat has to
    // be longer than 0.18 to keep the keys in order.
    const palm = (name, side, art) =>
      moving(name, art, { x: x + side * 114, y: height + 130, size, turn: side * 4 }, [
        [0, 0.35, { y }, [0.3, 1.25, 0.6, 1]],
        ...claps.flatMap((at) => [
          [at, at + 0.14, { x: x + side * 40, turn: side * -16 }, DROP],
          [at + 0.18, at + beat, { x: x + side * 114, turn: side * 4 }, SWING],
        ]),
      ])
    // The last move of the sparks has no length, so it sets their size back at once, while they
    // are invisible. Without it they would grow at the first clap and stay large for the others.
    // With a shortest beat of 0.46, the reset at 0.36 comes before the next clap.
    return [
      palm(`Left hand ${i + 1}`, -1, one),
      palm(`Right hand ${i + 1}`, 1, mirrored(one)),
      moving(
        `Clap ${i + 1}`,
        sparks(70, 120, 5, -60, 60),
        { x, y: y - 90 * size, size: 0.6, opacity: 0 },
        claps.flatMap((at) => [
          [at + 0.1, at + 0.14, { opacity: 1 }],
          [at + 0.12, at + 0.28, { size: 1.1 }],
          [at + 0.22, at + 0.34, { opacity: 0 }],
          [at + 0.36, at + 0.36, { size: 0.6 }],
        ]),
      ),
    ]
  }
  // People with odd numbers go first and thereby stand behind their neighbours. With three people,
  // 1, 0, 2 remain.
  const order = [1, 3, 0, 2, 4].filter((i) => i < people.length)
  return played(stage, seconds, [
    night,
    rain({ width, height, at: 0.3, until: seconds, count: 80, seed: 31 }),
    ...order.flatMap((i) => clapping(people[i], i)),
  ])
}

/** The crown sinks onto a surprised head. It fits, and everybody laughs. */
export function crowned(stage) {
  const { width, height, X, fit } = stage
  const [size, y, dx, high] = [fit(1.75, 1.9), fit(610, 960), fit(580, 300), fit(150, 400)]
  const [land, seconds] = [1.05, 3.6]
  /** Where the crown is on the head when its middle is at this height. */
  const crownAt = (middle) => (middle - y) / size + 110
  // `from` hides the arm until `land`, while the friend is there from the start. Being a child of
  // the friend's layer, the arm hops along.
  const friend = (name, art, side, skin, sleeve) => {
    const [x, rest, small] = [X + side * dx, y + fit(130, 400), size * fit(0.72, 0.66)]
    const jumps = again(land + 0.12, 0.5, 3, { y: rest - 46 }, { y: rest }, SWING)
    return [
      moving(
        `${name}'s arm`,
        arm(skin, sleeve, 420),
        { x: side * 80, y: 230, turn: side * -12 },
        [
          [land, land + 0.35, { x: side * 116, y: -20, turn: side * fit(12, 2) }, POP],
          ...again(land + 0.4, 0.4, 4, { turn: side * fit(2, -6) }, { turn: side * fit(14, 3) }, SWING),
        ],
        { pivot: [0, 420], on: name, from: land },
      ),
      moving(name, art, { x, y: rest, size: small }, jumps, FOOT),
    ]
  }
  // The crown is a child of Oma's layer, so it is squashed and sways with her once it sits at 0.
  // Its places are in her units, which is what `crownAt` converts to: on a lying television, 150
  // becomes (150 - 610) / 1.75 + 110, about -153. That holds as long as Oma has her plain size and
  // no turn, which is until `land`.
  return played(stage, seconds, [
    moving('Rays', rays(width, height)),
    burst({
      x: X,
      y: y - 140 * size,
      at: land,
      until: seconds,
      reach: fit([900, 460], [560, 800]),
      count: 80,
      seed: 41,
    }),
    moving(
      'Oma',
      changing([0, wideOma({ mouth: 'oh' })], [land, oma()]),
      { x: X, y, size },
      [
        [land, land + 0.09, { size: [size * 1.04, size * 0.93] }],
        [land + 0.09, land + 0.5, { size }, POP],
        ...again(land + 0.6, 0.9, 2, { turn: 3 }, { turn: -3 }, SWING),
      ],
      FOOT,
    ),
    moving(
      'Crown',
      extras.crown(),
      { y: crownAt(-140), turn: -14 },
      [
        [0, land - 0.3, { y: crownAt(high) }, SWING],
        [0, 0.4, { x: 26, turn: 8 }, SWING],
        [0.4, land - 0.3, { x: 0, turn: -4 }, SWING],
        [land - 0.3, land, { y: 0 }, DROP],
        [land - 0.3, land, { turn: 0 }, SETTLE],
        [land, land + 0.1, { y: -12 }],
        [land + 0.1, land + 0.22, { y: 0 }, DROP],
      ],
      { on: 'Oma' },
    ),
    ...friend('Ada', ada(), -1, 'deep', '#744427'),
    ...friend('Tom', tom(), 1, 'light', '#F4F2FF'),
  ])
}

/** Two hands meet, the star bursts, confetti flies from it. */
export function highFive(stage) {
  const { X, fit, night } = stage
  const [size, y, dx, high] = [fit(1.65, 1.6), fit(640, 1180), fit(420, 270), fit(330, 700)]
  const [hit, seconds, lean, length] = [0.75, 3.6, fit(26, 15), fit(400, 490)]
  // Swings out until 0.45 and strikes at `hit`, at the same times as `slap`. The arms are not
  // children of the guests, so a change to one timing has to be made in both, or arms and bodies
  // come apart.
  const guest = (name, art, side, dy) =>
    moving(
      name,
      art,
      { x: X + side * (dx + 20), y: y + dy, size },
      [
        [0, 0.45, { turn: side * fit(5, 1) }, SWING],
        [0.45, hit, { turn: side * -6, x: X + side * (dx - 40) }, DROP],
        [hit, hit + 0.6, { turn: side * -2, x: X + side * (dx - 30) }, POP],
        ...again(hit + 0.8, 0.7, 2, { turn: side * 1.5 }, { turn: side * -2 }, SWING),
      ],
      FOOT,
    )
  // Places are those of the screen here. The pivot stays at (0, 0), so turning the arm does not
  // shift the point that strikes 62 beside X, whatever the arm's length.
  const slap = (name, art, side) =>
    moving(name, art, { x: X + side * 230, y: high + 330, size, turn: side * -14 }, [
      [0, 0.45, { x: X + side * fit(330, 250), y: high + 240, turn: 0 }, SWING],
      [0.45, hit, { x: X + side * 62, y: high, turn: side * -lean }, DROP],
      [hit, hit + 0.12, { x: X + side * 84, y: high + 12 }, SETTLE],
      [hit + 0.12, hit + 0.5, { x: X + side * 66, y: high }, POP],
    ])
  // The star's beats start from size 1.08 and turn 0, where its first two moves leave it, and end
  // at 3.55, just within the 3.6 seconds.
  return played(stage, seconds, [
    night,
    burst({ x: X, y: high, at: hit, until: seconds, reach: fit([950, 420], [560, 760]), count: 80, seed: 52 }),
    moving(
      'Burst',
      star(fit(205, 250)),
      { x: X, y: high - 40, size: 0.1, turn: -30 },
      [
        [hit, hit + 0.35, { size: 1.08 }, POP],
        [hit, hit + 0.7, { turn: 0 }, SETTLE],
        ...again(hit + 0.7, 0.7, 3, { size: 1, turn: 5 }, { size: 1.08, turn: 0 }, SWING),
      ],
      { from: hit },
    ),
    slap("Mia's arm", arm('brown', SUN, length), -1),
    slap("Opa's arm", mirrored(arm('light', BLUE, length)), 1),
    guest('Mia', cast.mia({ eyes: 'happy' }), -1, 30),
    guest('Opa', cast.opa({ eyes: 'happy' }), 1, -20),
  ])
}
