// While the booth makes the guests' photo, and when it is there.
import { POP, SETTLE, SWING } from '../kit.mjs'
import { again, burst, changing, DROP, FOOT, moving, pictured, played, through } from './motion.mjs'
import { ada, box, cast, line, others, peg, printer, sheet, tick, together, tom, wideOma } from './props.mjs'

/** The guests' own photo on its paper, as layers. `zoom` is how large they are on it. */
function photo(name, width, height, zoom, margins, begin, moves) {
  const { paper, picture } = sheet(width, height, { ...margins, ground: '#EBD5C8' })
  const [x, y, w, h] = picture
  // Places count from the middle of the picture's lower edge, and `zoom` scales distances and
  // sizes alike, so the group keeps its arrangement.
  const guests = together.map(([guest, art, dx, dy, size]) =>
    moving(guest, art, { x: w / 2 + dx * zoom, y: h + dy * zoom, size: size * zoom }),
  )
  // Just the paper gets `begin` and `moves`. The window with the guests is its child and follows,
  // and it cuts them off at the picture's edges. Both layers have to stay in the same list,
  // because a parent is searched for there.
  return [
    moving(name, paper, begin, moves),
    moving(`${name}, guests`, through(w, h, guests), { x, y }, [], { on: name }),
  ]
}

/** Over the rays. Sheets on a line turn into photos while the guests look on. The middle stays free for the words. */
export function developing(stage) {
  const { width, X, fit } = stage
  const [sag, top, size] = [fit(54, 60), fit(36, 210), fit(0.88, 1.06)]
  const hung = fit([-700, -350, 350, 700], [-340, 0, 340])
  const { paper, picture } = sheet(300, 340)
  const [px, py, w, h] = picture
  const photos = hung.flatMap((dx, i) => {
    // The sheets follow the sagging line: on a lying television those at 700 from the middle hang
    // about 30 below `top`, those at 350 about 48. The turn leans them along the slope, to
    // opposite sides left and right.
    const [x, y, turn] = [X + dx, top + sag * (1 - (dx / (width * 0.55)) ** 2), (dx / width) * -9]
    // The second sheet develops first, at 0.5. The last one is done at 3.75, well before the first
    // disappears at 4.7.
    const [shown, gone] = [0.5 + [1, 0, 2, 3][i] * 0.75, 4.7 + i * 0.2]
    const [name, swing] = [`Sheet ${i + 1}`, i % 2 ? -1 : 1]
    const [colour, guests] = others[i]
    const art = `${box(0, 0, w, h, colour)}<g transform="translate(${w / 2},${h})">${guests}</g>`
    // Adding 170 * `size` cancels the pivot's offset, so the sheet swings around the middle of its
    // upper edge, right at the line. At the end it narrows to nothing, the photo vanishes in that
    // instant, and it widens again blank, as the loop begins. The photo is embedded at twice its
    // size and shown at half, which keeps it sharp. Its id has to be unique, since `played` keeps
    // one picture per id.
    return [
      moving(
        name,
        paper,
        { x, y: y + 170 * size, size, turn: turn + swing * 1.6 },
        [
          ...again(0, 3, 2, { turn: turn - swing * 1.6 }, { turn: turn + swing * 1.6 }, SWING),
          [gone, gone + 0.2, { size: [0, size] }, [0.5, 0, 1, 0.6]],
          [gone + 0.2, gone + 0.5, { size }, POP],
        ],
        { pivot: [0, -170] },
      ),
      moving(
        `Photo ${i + 1}`,
        pictured(`photo_${i}`, w * 2, h * 2, `<g transform="scale(2)">${art}</g>`),
        { x: px, y: py, size: 0.5, opacity: 0 },
        [
          [shown, shown + 1, { opacity: 1 }, SWING],
          [gone + 0.2, gone + 0.2, { opacity: 0 }],
        ],
        { on: name },
      ),
      moving(`Peg ${i + 1}`, peg, { x, y: y + 4, size, turn }),
    ]
  })
  const [y, scale, dx] = [fit(760, 1290), fit(1.3, 1.5), fit(590, 335)]
  /** Looks from one side to the other, and blinks. */
  const watching = (name, awake, blinking, x, dy, turn, blink) =>
    moving(
      name,
      changing([0, awake], [blink, blinking], [blink + 0.13, awake]),
      { x: X + x, y: y + dy, size: scale, turn },
      again(0, 3, 2, { turn: -turn }, { turn }, SWING),
      FOOT,
    )
  // A curve like this passes halfway between its ends and its control point, hence the factor
  // above 2: with a sag of 54 its middle lies at `top` + 49.2, close to what the sheets reckon
  // with.
  return played(stage, 6, [
    moving('Line', line(`M-40,${top - 15}Q${X},${top + sag * 2.1} ${width + 40},${top - 15}`, '#8E8FFA', 8)),
    ...photos,
    watching('Ada', ada({ eyes: 'wide', mouth: 'smile' }), ada({ mouth: 'smile' }), -dx, 0, 2.5, 1.9),
    watching('Tom', cast.tom({ eyes: 'wide' }), cast.tom({ eyes: 'happy' }), dx, -20, -2.5, 3.7),
    watching('Oma', wideOma(), cast.oma({ brow: 'none' }), 0, fit(100, 110), -2, 2.8),
  ])
}

/** Over the rays. A photo flies in, confetti bursts from behind it, the tick comes last. */
export function ready(stage) {
  const { height, X, fit } = stage
  const [size, y] = [fit(0.92, 0.88), fit(450, 860)]
  const seconds = 2.4
  // The tick is placed in the photo's drawing, near the upper right corner, and goes along with
  // the photo's last turn, which lasts until 1.5.
  return played(stage, seconds, [
    burst({ x: X, y, at: 0.4, until: seconds, reach: fit([1050, 620], [640, 1000]), count: 80, seed: 23 }),
    ...photo('Photo', 1000, 740, 1.24, { edge: 34, foot: 110 }, { x: X, y: height + 520, size: size * 0.7, turn: 16 }, [
      [0.05, 0.6, { y }, [0.25, 1.25, 0.5, 1]],
      [0.05, 0.6, { size: size * 1.05, turn: -6 }, SETTLE],
      [0.6, 1, { size, turn: -2 }, SWING],
      [1, 1.5, { turn: -3 }, SWING],
    ]),
    moving('Tick', tick, { x: 470, y: -330, size: 0, turn: -40 }, [[0.95, 1.35, { size: 1, turn: 3 }, POP]], {
      on: 'Photo',
      from: 0.95,
    }),
  ])
}

/** The photo slides out of the printer. Both faces follow it and light up; then it drops, and the next one comes. */
export function printing(stage) {
  const { width, height, X, fit, night } = stage
  const [size, y, scale, floor, dx] = [fit(1, 1.1), fit(220, 420), fit(1.4, 1.35), fit(700, 1260), fit(650, 345)]
  const slot = y + 76 * size
  // Heights of the paper's middle, counted from the slot. The paper is 500 high, so at -270 its
  // lower edge is still 20 above the slot and hidden; at 268 its upper edge is 18 below it and the
  // photo is free.
  const out = [-270, -140, 0, 140, 268].map((way) => way * size)
  const glad = 2.1
  const guest = (name, calm, laughing, side) =>
    moving(
      name,
      changing([0, calm], [glad, laughing], [3.75, calm]),
      { x: X + side * dx, y: floor, size: scale, turn: side * -2 },
      [
        [0.2, 1.8, { turn: side * -5 }, SWING],
        [glad, glad + 0.1, { size: [scale * 0.97, scale * 1.04] }],
        [glad + 0.1, glad + 0.5, { size: scale }, POP],
        [glad, 3, { turn: side * 1 }, SWING],
        [3, 4, { turn: side * -2 }, SWING],
      ],
      FOOT,
    )
  // Four pushes with short pauses bring the photo out by 1.9, shortly before the faces change at
  // `glad`. After the fall, the move without length puts it back above the slot, unseen, so that
  // the loop can start over.
  const paper = photo('Photo', 440, 500, 0.6, { edge: 24, foot: 80 }, { x: X, y: out[0], size }, [
    ...out.slice(1).map((way, index) => [0.2 + index * 0.45, 0.55 + index * 0.45, { y: way }, SWING]),
    [3.2, 3.75, { y: height + 200 }, DROP],
    [3.2, 3.75, { turn: 9 }, DROP],
    [3.8, 3.8, { y: out[0], turn: 0 }],
  ])
  // The window begins at the slot and hides what is above it, so the paper seems to come out of
  // the printer. It starts at the left edge, which lets X mean the same inside as outside.
  return played(stage, 4, [
    night,
    moving('Printer', printer, { x: X, y, size }, again(0.2, 0.15, 12, { x: X + 2 }, { x: X }, SWING)),
    moving('Slot', through(width, height - slot, paper), { y: slot }),
    guest('Ada', ada({ eyes: 'wide', mouth: 'smile', tilt: 5 }), ada({ tilt: 5 }), -1),
    guest('Tom', cast.tom({ eyes: 'wide', tilt: -5 }), tom({ tilt: -5 }), 1),
  ])
}
