// The animations of one theme. All loop, so each ends as it begins, and none has a background but those called "…ground".
import { text, textWidth } from '../../art/kit/type.mjs'
import { archPath } from '../../art/kit/wedding.mjs'
import { countdown } from '../../lotties/make/countdown.mjs'
import {
  circle,
  composition,
  EVEN,
  fill,
  GENERATOR,
  keyed,
  outline,
  path,
  rectangle,
  SETTLE,
  SWING,
  shapes,
  stack,
  stroke,
} from '../../lotties/make/kit.mjs'
import { around, footOf, guest } from '../../lotties/make/scene.mjs'
import { drawing } from '../../lotties/make/svg.mjs'
import { icons } from './icons.mjs'

const RATE = 30
const size = (landscape) => (landscape ? [1920, 1200] : [1200, 1920])

/** `seconds` long. Layers are in front to back order. */
export function animation(name, [width, height], seconds, layers, assets = []) {
  const span = { ip: 0, op: seconds * RATE }
  const documents = assets.map(({ id, layers }) => ({ id, layers: stack(layers, span) }))
  const head = { v: '5.9.0', fr: RATE, ...span, w: width, h: height, nm: name, ddd: 0, meta: { g: GENERATOR } }
  return { ...head, assets: documents, layers: stack(layers, span) }
}

export const ground = (colour, width, height) =>
  shapes([path(rectangle(width, height)), fill(colour)], { name: 'Ground' })

/** Goes from one value to another and back, once in the whole time. */
const thereAndBack = (seconds, from, to) =>
  keyed(
    [
      [0, from],
      [(seconds * RATE) / 2, to],
      [seconds * RATE, from],
    ],
    SWING,
  )

/** What lies around, in two layers that drift against each other. */
const drifting = (look, [width, height], seconds, free) =>
  [0, 1].map((index) => {
    const other = (x, y) => free(x, y) || (Math.floor(x / 260) + Math.floor(y / 260)) % 2 === index
    return shapes(drawing(look.around(width, height, 31, other)), {
      name: 'Around',
      position: thereAndBack(seconds, [0, 0], [0, index ? 22 : -22]),
    })
  })

// ---- whole screens --------------------------------------------------------------------------------------------------

/** Guests in an arch between the header and the buttons of the main screen. */
export function mainGround(look, landscape) {
  const canvas = size(landscape)
  const [width, height] = canvas
  const arch = landscape ? { x: 444, y: 141, width: 1032, height: 729 } : { x: 100, y: 245, width: 1000, height: 1330 }
  const edge = 50
  const room = { x: arch.x + edge, y: arch.y + edge, width: arch.width - 2 * edge, height: arch.height - edge }
  const paint = ({ x, y, width, height }, colour) =>
    drawing(`<path d="${archPath(x, y, width, height)}" fill="${colour}"/>`)
  const covered = (x, y) => {
    const [middle, top] = [arch.x + arch.width / 2, arch.y + arch.width / 2]
    return y < 190 || Math.hypot(x - middle, Math.min(y - top, 0)) < arch.width / 2 + 40
  }

  const scale = landscape ? 1.02 : 1.72
  const middle = arch.x + arch.width / 2
  const [left, right, front] = look.guests
  const apart = (front ? 176 : 128) * scale
  const people = [
    front && ['Front', front, { x: middle + 10 * scale, y: arch.y + arch.height - 250 * scale, scale: 0.8 * scale }, 2],
    ['Left', left, { x: middle - apart, y: arch.y + arch.height - 440 * scale, scale }, -1.5],
    ['Right', right, { x: middle + apart, y: arch.y + arch.height - 425 * scale, scale }, 1.5],
  ].filter(Boolean)

  return animation(
    'Background',
    canvas,
    8,
    [
      composition('guests', width, height, { name: 'Guests', mask: archOutline(room) }),
      shapes(paint(room, look.room), { name: 'Room' }),
      shapes(paint(arch, look.arch), { name: 'Arch' }),
      ...drifting(look, canvas, 8, covered),
      ground(look.ground, width, height),
    ],
    [
      {
        id: 'guests',
        layers: people.map(([name, figure, face, nod]) =>
          guest(name, figure, face.scale, { position: footOf(face), rotation: thereAndBack(8, 0, nod) }),
        ),
      },
    ],
  )
}

function archOutline({ x, y, width, height }) {
  const radius = width / 2
  const bend = radius * 0.5523
  return outline([
    [x, y + height],
    [x, y + radius, 0, 0, 0, -bend],
    [x + radius, y, -bend, 0, bend, 0],
    [x + width, y + radius, 0, -bend],
    [x + width, y + height],
  ])
}

/** Lies behind the words of the thank-you screen. */
export function thanksGround(look, landscape) {
  const canvas = size(landscape)
  const [width, height] = canvas
  return animation('Thanks background', canvas, 8, [
    ...drifting(look, canvas, 8, around(width / 2, height / 2, width * 0.86, height * (landscape ? 0.4 : 0.26))),
    ground(look.ground, width, height),
  ])
}

export function thanks(look, landscape, words) {
  const [width, height] = size(landscape)
  return animation('Thanks', [width, height], 4, [
    lettering(words, look, {
      width: width * 0.74,
      x: width / 2,
      y: height / 2,
      scale: thereAndBack(4, [100, 100], [104, 104]),
    }),
  ])
}

/** Over a darkened main screen, above its buttons. */
export function touchToStart(look, landscape, words) {
  const [width, height] = size(landscape)
  const [x, y] = [width / 2, height * (landscape ? 0.4 : 0.5)]
  const ring = (begin) =>
    shapes([path(circle(300)), stroke('#FFFFFF', 8)], {
      name: 'Ring',
      anchor: [150, 150],
      position: [x, y - 60],
      scale: keyed([
        [begin, [50, 50]],
        [begin + 60, [115, 115]],
      ]),
      opacity: keyed([
        [begin, 80],
        [begin + 60, 0],
      ]),
    })
  return animation('Touch to start', [width, height], 3, [
    shapes(drawing(icons.touch('#FFFFFF'), { scale: 8 }), {
      name: 'Hand',
      anchor: [80, 20],
      position: [x, y - 60],
      scale: keyed(
        [
          [0, [100, 100]],
          [12, [88, 88]],
          [30, [100, 100]],
        ],
        SWING,
      ),
    }),
    ring(10),
    ring(28),
    lettering(words, { ...look, ink: '#FFFFFF' }, { width: width * 0.8, x, y: y + 260, most: 110 }),
  ])
}

/** Pieces of paper in a ring that turns. The screen writes below it what it is doing. */
export function processing(look, landscape, turns = 1) {
  const [width, height] = size(landscape)
  const colours = [look.ink, look.arch, look.room]
  return animation('Processing', [width, height], 4 * turns, [
    shapes(
      Array.from({ length: 12 }, (_, index) => {
        const angle = (index * Math.PI) / 6
        const radius = 14 + index * 2
        const [dx, dy] = [Math.sin(angle), -Math.cos(angle)].map((part) => (part * 170).toFixed(1))
        return drawing(
          `<circle cx="${dx}" cy="${dy}" r="${radius}" fill="${colours[index % 3]}" opacity="${0.25 + index / 16}"/>`,
        )
      }).flat(),
      {
        name: 'Ring',
        position: [width / 2, height / 2],
        rotation: keyed(
          [
            [0, 0],
            [120 * turns, 360 * turns],
          ],
          EVEN,
        ),
      },
    ),
    ground(look.ground, width, height),
  ])
}

export function count(look, landscape) {
  const [width, height] = size(landscape)
  return countdown({
    name: 'Countdown',
    width,
    height,
    x: width / 2,
    y: landscape ? 400 : 660,
    size: landscape ? 420 : 480,
    dial: [look.ground, 82],
    ring: look.ink,
    digits: look.ink,
    font: look.font,
  })
}

/** One line, as large as fits. */
function lettering(words, { font, ink }, { width, x, y, most = 240, ...options }) {
  const high = Math.min(most, (width / textWidth(words, { font, size: 100 })) * 100)
  return shapes(drawing(text(words, 0, high * 0.35, { font, size: high, fill: ink })), {
    name: 'Words',
    position: [x, y],
    ...options,
  })
}

// ---- buttons --------------------------------------------------------------------------------------------------------

/** A tile with an icon, and a word where there is one. The screen draws no frame or label of its own. */
export function button(look, icon, word) {
  const side = 300
  return animation(word || icon, [side, side], 3, [
    shapes(drawing(icons[icon](look.icon), { x: -60, y: -60, scale: 5 }), {
      name: 'Icon',
      position: [side / 2, word ? 122 : side / 2],
      scale: keyed(
        [
          [0, [100, 100]],
          [20, [110, 110]],
          [45, [100, 100]],
        ],
        SETTLE,
      ),
    }),
    ...(word ? [lettering(word, { font: 'sans', ink: look.icon }, { width: 252, x: side / 2, y: 232, most: 36 })] : []),
    shapes([path(rectangle(side, side, side * 0.16)), fill(look.tile)], { name: 'Tile' }),
  ])
}
