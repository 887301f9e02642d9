// Before and while the booth takes photos: guests come closer or dress up, the count, and the sign that it films.
import { countdown } from '../countdown.mjs'
import { POP, SETTLE, SWING } from '../kit.mjs'
import { DUSK } from '../scene.mjs'
import { drawing } from '../svg.mjs'
import { again, burst, changing, DROP, FOOT, moving, played } from './motion.mjs'
import { ada, arm, box, cast, corners, extras, GREEN, lamp, light, oma, smile, tom, wideOma } from './props.mjs'

/** Two guests come in from the sides, a child pops up, and the finder grows until everybody is in it. */
export function comeCloser(stage) {
  const { height, X, fit, night } = stage
  const [w, h, y, size] = [fit(1460, 1020), fit(900, 1340), fit(540, 1030), fit(1.6, 1.75)]
  // Puts the start 340 outside of the edge on both sides, whatever the width: X - `away` is -340,
  // and X + `away` is the width plus 340.
  const away = X + 340
  const coming = (name, art, dx, dy, side, at) =>
    moving(
      name,
      art,
      { x: X + side * away, y: y + dy, size, turn: side * -7 },
      [
        [at, at + 0.65, { x: X + dx }, [0.2, 0.9, 0.4, 1]],
        [at, at + 0.55, { turn: side * 3 }, SWING],
        [at + 0.55, at + 0.95, { turn: 0 }, SWING],
        [at + 1.5, at + 1.9, { turn: side * -2 }, SWING],
      ],
      FOOT,
    )
  const [omaX, omaY] = fit([-180, 60], [-215, 280])
  const [leoX, leoY] = fit([170, 170], [165, 380])
  // The arms hang on Leo's layer and come up with him. Their three swings start at 1.5, while he
  // is still rising, and end at 2.58 at the angle they began with.
  const cheering = (side) =>
    moving(
      `Leo's arm ${side}`,
      arm('light', GREEN),
      { x: side * 116, y: 30, turn: side * 4 },
      again(1.5, 0.36, 3, { turn: side * 14 }, { turn: side * 2 }, SWING),
      { pivot: [0, 250], on: 'Leo' },
    )
  // The picture keeps its size and lies 42 inside the finder's final edges. The finder starts at
  // 0.8 of its width, 1168 of 1460 on a lying television, and is last in the list, so it grows in
  // front of the guests. Leo's options spread `FOOT` to keep its pivot beside `from`; without the
  // pivot, his stretching would no longer start from his feet.
  return played(stage, 3, [
    night,
    moving('Picture', box(42 - w / 2, 42 - h / 2, w - 84, h - 84, DUSK, 64), { x: X, y }),
    coming('Ada', ada({ tilt: 6 }), fit(-450, -225), fit(-40, -90), -1, 0.1),
    coming('Tom', tom({ tilt: -6 }), fit(440, 225), fit(-70, -110), 1, 0.3),
    moving(
      'Oma',
      changing([0, cast.oma()], [0.45, oma()]),
      { x: X, y, size: size * 0.94 },
      [
        [0.5, 1.1, { x: X + omaX, y: y + omaY }, SWING],
        [0.5, 0.8, { turn: -3 }, SWING],
        [0.8, 1.25, { turn: 0 }, SWING],
      ],
      FOOT,
    ),
    cheering(-1),
    cheering(1),
    moving(
      'Leo',
      cast.leo({ eyes: 'happy', extra: [['partyhat', '#7752FE']] }),
      { x: X + leoX, y: height + 260, size: size * 0.84 },
      [
        [1.2, 1.65, { y: y + leoY }, [0.3, 1.35, 0.6, 1]],
        [1.2, 1.4, { size: [size * 0.8, size * 0.88] }],
        [1.4, 1.75, { size: size * 0.84 }, POP],
      ],
      { ...FOOT, from: 1.2 },
    ),
    moving('Finder', corners(w, h), { x: X, y, size: 0.8 }, [
      [0.45, 0.85, { size: 0.94 }, POP],
      [1.6, 2.05, { size: 1 }, POP],
      [2.5, 2.62, { size: 0.97 }, SETTLE],
      [2.62, 2.85, { size: 1 }, POP],
    ]),
  ])
}

/** Hat, glasses and crown float above curious faces, fall, and fit. Each face changes in the moment its prop lands. */
export function dressUp(stage) {
  const { X, fit, night } = stage
  const [size, y, dx, high] = [fit(1.62, 1.5), fit(640, 1120), fit(460, 325), fit(-270, -400)]
  const seconds = 3
  // `land` has to be the same as that of the guest's prop: the new face, the squash and the prop's
  // arrival meet in that moment. The squash makes the guest wider and lower with the feet in
  // place.
  const guest = (name, calm, glad, x, dy, land) =>
    moving(
      name,
      changing([0, calm], [land, glad]),
      { x: X + x, y: y + dy, size },
      [
        [land, land + 0.08, { size: [size * 1.04, size * 0.93] }, SETTLE],
        [land + 0.08, land + 0.45, { size }, POP],
        [land + 0.5, land + 0.8, { turn: 3 }, SWING],
        [land + 0.8, land + 1.2, { turn: -2 }, SWING],
      ],
      FOOT,
    )
  // The prop is a child of the guest's layer, and `y` 0 is where it fits. `middle` is where its
  // own middle then lies, so subtracting it lets differently placed props float equally high over
  // their guests: on a lying television the party hat starts at -270 + 135 = -135, the glasses at
  // -270. `land` has to be later than 0.65, or the fall would begin before the floating is over.
  const prop = (name, art, on, middle, drift, turn, land) => {
    const above = high - middle
    return moving(
      name,
      art,
      { x: drift, y: above, turn },
      [
        [0, 0.35, { y: above - 18 }, SWING],
        [0.35, land - 0.3, { y: above }, SWING],
        [0, land - 0.3, { turn: turn * -0.6 }, SWING],
        [land - 0.3, land, { y: 0 }, DROP],
        [land - 0.3, land, { x: 0, turn: 0 }, SETTLE],
        [land, land + 0.1, { y: -14 }, SETTLE],
        [land + 0.1, land + 0.22, { y: 0 }, DROP],
      ],
      { on },
    )
  }
  const lands = [0.95, 1.3, 1.65]
  // The index ties a burst to its place: 0 is on the left, 1 in the middle, 2 on the right. The
  // guests take their entry of `lands` to match, so Tom on the right gets `lands[2]` although he
  // is second in the list. Bursts come first to stay behind the guests, and a seed of its own
  // gives each a different pattern.
  return played(stage, seconds, [
    night,
    ...lands.map((at, index) =>
      burst({
        x: X + [-dx, 0, dx][index],
        y: y - 160,
        at,
        until: seconds,
        reach: [fit(330, 260), fit(330, 420)],
        count: 22,
        seed: index + 3,
      }),
    ),
    guest('Ada', ada({ eyes: 'wide', mouth: 'line' }), ada(), -dx, 0, lands[0]),
    guest('Tom', cast.tom({ eyes: 'wide', mouth: 'oh', extra: [] }), tom({ extra: [] }), dx, -10, lands[2]),
    guest('Oma', wideOma({ extra: [], mouth: 'line' }), oma({ extra: [] }), 0, 70, lands[1]),
    prop('Party hat', extras.partyhat(), 'Ada', -135, 30, 24, lands[0]),
    prop('Star glasses', extras.stars(), 'Oma', 0, 0, -14, lands[1]),
    prop('Crown', extras.crown(), 'Tom', -110, -30, -22, lands[2]),
  ])
}

/** Over the live picture: ten numbers and a smile, high above the faces. */
export function count({ name, width, height, X, fit }) {
  const [radius, y] = [fit(190, 230), fit(330, 470)]
  // The smile is drawn with the same radius that makes up the size of the numbers, so both fill
  // the same circle.
  return countdown({ name, width, height, x: X, y, size: 2 * radius, last: drawing(smile(radius)) })
}

/** Over the live picture too. Only the red light breathes: the seconds that are left stand below. */
export function filming(stage) {
  const { width, height, X, Y, fit } = stage
  const [radius, y] = [fit(84, 96), fit(150, 190)]
  // There is no `night` among the layers, so the live picture shows through. The light shrinks and
  // grows back once in exactly the 1.6 seconds and ends at the size it starts with, which lets the
  // loop go on without a jump.
  return played(stage, 1.6, [
    moving('Finder', corners(width - 96, height - 96, { reach: fit(150, 170), bend: 56, thick: 18 }), { x: X, y: Y }),
    moving('Lamp', lamp(radius), { x: X, y }),
    moving('Light', light(radius * 0.58), { x: X, y }, again(0, 1.6, 1, { size: 0.7 }, { size: 1 }, SWING)),
  ])
}
