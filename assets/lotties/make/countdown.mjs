// The count before a photo: a dial whose ring empties once a second, over the live picture and above the faces.
import { confetti } from '../../art/kit/people.mjs'
import {
  circle,
  composition,
  EVEN,
  fill,
  GENERATOR,
  keyed,
  outline,
  POP,
  path,
  picture,
  SETTLE,
  shapes,
  stack,
  stroke,
} from './kit.mjs'
import { embedded } from './pictures.mjs'
import { PAPER } from './scene.mjs'
import { words } from './svg.mjs'

const RATE = 30
const COUNT = 10
/** From the middle of a digit down to its baseline, by the size of the type. */
const HALF_DIGIT = 0.364
/** How much larger than usual the paper beside the dial is. */
const PIECE = 1.7

/**
 * Eleven seconds: one for each number from 10 down to 1, and one in which the dial goes. Screens that count less start
 * later, so each second must stand on its own.
 *
 * `x`, `y` and `size` are the dial's middle and width. `last` are items around (0, 0) that it shows in the last second,
 * before it goes. `behind` are layers behind it, `assets` what they refer to.
 */
export function countdown({
  name,
  width,
  height,
  x,
  y,
  size,
  dial = ['#1A1B23', 60],
  ring = '#FFFFFF',
  digits = '#FFFFFF',
  font = 'bold',
  last,
  behind = [],
  assets = [],
}) {
  const seconds = Array.from({ length: COUNT }, (_, index) => ({ number: COUNT - index, begin: index * RATE }))
  const during = (begin) => ({ ip: begin, op: begin + RATE, st: begin })
  const radius = size * 0.46
  const counted = COUNT * RATE
  const gone = last ? counted + RATE - 8 : counted
  const track = last
    ? keyed(
        [
          [0, 25],
          [counted, 100],
        ],
        'hold',
      )
    : 25
  const leaving = {
    position: [x, y],
    opacity: keyed([
      [gone, 100],
      [gone + 8, 0],
    ]),
    scale: keyed([
      [gone, [100, 100]],
      [gone + 8, [90, 90]],
    ]),
  }
  const span = { ip: 0, op: (COUNT + 1) * RATE }

  return {
    v: '5.9.0',
    fr: RATE,
    ip: 0,
    op: (COUNT + 1) * RATE,
    w: width,
    h: height,
    nm: name,
    ddd: 0,
    meta: { g: GENERATOR },
    assets: [...assets, { id: 'ring', layers: stack([emptying({ radius, size, colour: ring })], { ip: 0, op: RATE }) }],
    layers: stack(
      [
        ...(last
          ? [
              shapes(last, {
                name: 'Last',
                ...leaving,
                scale: keyed([
                  [counted, [80, 80], POP],
                  [counted + 10, [100, 100]],
                  [gone, [100, 100]],
                  [gone + 8, [90, 90]],
                ]),
                ip: counted,
              }),
            ]
          : []),
        ...seconds.map(({ number, begin }) => {
          const high = size * (number > 9 ? 0.5 : 0.66)
          return shapes(words(String(number), { y: high * HALF_DIGIT, size: high, colour: digits, font }), {
            name: String(number),
            position: [x, y],
            scale: keyed(
              [
                [begin, [116, 116]],
                [begin + 8, [100, 100]],
              ],
              SETTLE,
            ),
            ...during(begin),
          })
        }),
        ...seconds.map(({ begin }) =>
          composition('ring', size, size, {
            name: 'Ring',
            anchor: [size / 2, size / 2],
            position: [x, y],
            ...during(begin),
          }),
        ),
        shapes([path(circle(radius * 2)), stroke(ring, size * 0.04, track)], {
          name: 'Track',
          anchor: [radius, radius],
          ...leaving,
        }),
        shapes([path(circle(size)), fill(...dial)], { name: 'Dial', anchor: [size / 2, size / 2], ...leaving }),
        ...behind,
      ],
      span,
    ),
  }
}

/** An arc from the top, clockwise, that shortens from a whole turn to nothing within a second. */
function emptying({ radius, size, colour }) {
  const parts = 8
  const arc = (share) => {
    const step = (share * 2 * Math.PI) / parts
    const reach = (4 / 3) * Math.tan(step / 4) * radius
    return outline(
      Array.from({ length: parts + 1 }, (_, index) => {
        const [sin, cos] = [Math.sin(index * step), Math.cos(index * step)]
        const [tx, ty] = [cos * reach, sin * reach]
        return [size / 2 + sin * radius, size / 2 - cos * radius, -tx, -ty, tx, ty]
      }),
      false,
    )
  }
  // A key on every frame: between two of them the points move in straight lines.
  const keys = Array.from({ length: RATE + 1 }, (_, frame) => [frame, arc(1 - frame / RATE)])
  return shapes([path(keyed(keys, EVEN)), stroke(colour, size * 0.04, 100, 'round')], { name: 'Ring' })
}

/** The booth's own: paper flies from both sides of the dial with every number. */
export async function builtInCountdown() {
  const [x, y, size] = [1024, 1030, 760]
  // The picture is as wide as the canvas. Faces are below the dial, and the marks of a series above it.
  const zoom = 2048 / 1080
  const empty = (px, py) => {
    const away = Math.hypot(px - 540, py - 960)
    return px < 540 || away < 245 || away > 450 || py > 1080 || py < 800
  }
  const side = `<g transform="scale(${PIECE})">${confetti(1080 / PIECE, 1920 / PIECE, 480, 7, PAPER, (px, py) => empty(px * PIECE, py * PIECE))}</g>`
  const paper = `${side}<g transform="translate(1080,0) scale(-1,1)">${side}</g>`
  const numbers = Array.from({ length: COUNT }, (_, index) => index * RATE)
  return countdown({
    name: 'Countdown Portrait',
    width: 2048,
    height: 2732,
    x,
    y,
    size,
    behind: [
      picture('image_0', {
        name: 'Paper',
        anchor: [540, 960],
        position: [x, y],
        scale: keyed(
          numbers.flatMap((begin) => [
            [begin, [zoom * 88, zoom * 88], SETTLE],
            [begin + 14, [zoom * 100, zoom * 100], 'hold'],
          ]),
        ),
        opacity: keyed([
          [300, 100],
          [308, 0],
        ]),
      }),
    ],
    assets: await embedded([{ id: 'image_0', width: 1080, height: 1920, format: 'png', art: paper }]),
  })
}
