// How things move on the television: a drawing, how it stands at first, and its moves one after the other. Times are
// seconds, sizes and opacities go from 0 to 1.

import { rnd } from '../../../art/kit/people.mjs'
import {
  composition,
  EVEN,
  fill,
  GENERATOR,
  group,
  keyed,
  outline,
  path,
  picture,
  round,
  SETTLE,
  shapes,
  stack,
  still,
  stroke,
} from '../kit.mjs'
import { embedded } from '../pictures.mjs'
import { PAPER } from '../scene.mjs'
import { drawing } from '../svg.mjs'

export const RATE = 30
const frame = (seconds) => Math.round(seconds * RATE)

/** Falls, faster and faster. */
export const DROP = [0.5, 0, 0.9, 0.6]

// ---- one thing ------------------------------------------------------------------------------------------------------

/**
 * A layer. `art` is SVG that `drawing` knows, or finished items. `begin` is `{ x, y, size, turn, opacity }`; `size` may be a
 * pair, for width and height. Each move is `[from, to, { what changes }, easing]`, and a sudden one ends when it begins.
 *
 * `pivot` is the point of the drawing that stays where it is when size or turn change. With `on`, the name of another layer,
 * places are those of its drawing, and it takes this one along. `from` and `until` are when it shows.
 */
export function moving(name, art, begin = {}, moves = [], { pivot = [0, 0], on, from, until } = {}) {
  const first = { x: 0, y: 0, size: 1, turn: 0, opacity: 1, ...begin }
  const [wide, high] = pair(first.size)
  const track = (channel, pick) => {
    const keys = [[0, first[channel]]]
    for (const [start, end, { [channel]: value }, ease = SETTLE] of moves) {
      if (value === undefined) continue
      const [last, resting] = keys.at(-1)
      const sudden = frame(start) === frame(end)
      if (frame(start) > last && !sudden) keys.push([frame(start), resting])
      keys.at(-1)[2] = sudden ? 'hold' : ease
      keys.push([frame(end), value])
    }
    const values = keys.map(([at, value, ease]) => [at, pick(value), ...(ease ? [ease] : [])])
    return values.length > 1 ? keyed(values, EVEN) : still(values[0][1])
  }
  return {
    name,
    on,
    ...(typeof art === 'string' ? { items: drawing(art) } : Array.isArray(art) ? { items: art } : art),
    fields: {
      name,
      anchor: pivot,
      position: {
        s: true,
        x: track('x', (x) => round(x + pivot[0] * wide, 1)),
        y: track('y', (y) => round(y + pivot[1] * high, 1)),
      },
      scale: track('size', (size) => pair(size).map((share) => round(share * 100, 1))),
      rotation: track('turn', (turn) => turn),
      opacity: track('opacity', (opacity) => opacity * 100),
      ...(from !== undefined && { ip: frame(from) }),
      ...(until !== undefined && { op: frame(until) }),
    },
  }
}
const pair = (size) => (Array.isArray(size) ? size : [size, size])

/** As `art`: layers seen through a window, which hides what is outside of its edges. Its upper left corner is (0, 0). */
export const through = (width, height, layers) => ({ window: { width, height, layers } })

/** As `art`: a drawing that is embedded as a picture, which is quicker to draw than its many outlines. */
export const pictured = (id, width, height, art) => ({
  picture: { id, width, height, art, format: 'webp', quality: 0.85 },
})

/** As `art`: one drawing that becomes another, from `[time, SVG]` pairs. What they share is there once. */
export function changing(...states) {
  const arts = [...new Set(states.map(([, art]) => art))]
  const drawn = arts.map((art) => drawing(art))
  const texts = drawn.map((items) => items.map((item) => JSON.stringify(item)))
  const shortest = Math.min(...texts.map((items) => items.length))
  const alike = (at) => texts.every((items) => items.at(at) === texts[0].at(at))
  let [front, back] = [0, 0]
  while (front < shortest && alike(front)) front++
  while (back < shortest - front && alike(-1 - back)) back++
  const own = drawn.map((items, index) =>
    group(items.slice(front, items.length - back), {
      opacity: keyed(
        states.map(([time, art]) => [frame(time), art === arts[index] ? 100 : 0]),
        'hold',
      ),
    }),
  )
  return [...drawn[0].slice(0, front), ...own, ...drawn[0].slice(drawn[0].length - back)]
}

/** For `moving`: a guest stands on the ground. */
export const FOOT = { pivot: [0, 400] }

/** Moves to and fro between two states, `times` times, and ends in `rest`. */
export function again(from, beat, times, there, rest, ease) {
  return Array.from({ length: times }, (_, index) => {
    const begin = from + index * beat
    return [
      [begin, begin + beat / 2, there, ease],
      [begin + beat / 2, begin + beat, rest, ease],
    ]
  }).flat()
}

// ---- confetti -------------------------------------------------------------------------------------------------------

const SHAPES = [
  (colour) => [{ ty: 'rc', p: still([0, 0]), s: still([24, 11]), r: still(2) }, fill(colour)],
  (colour) => [{ ty: 'el', p: still([0, 0]), s: still([16, 16]) }, fill(colour)],
  (colour) => [
    path(
      outline(
        [
          [-16, 0, 0, 0, 6, -10],
          [0, 0, -6, -10, 6, 10],
          [16, 0, -6, 10, 0, 0],
        ],
        false,
      ),
    ),
    stroke(colour, 7, 100, 'round'),
  ],
]

/**
 * Pieces of paper, each on its own way: `way` gets random numbers, and a number from 0 to 1 that is evenly spread over all
 * pieces. It answers `[time, [x, y], easing]` for each point.
 */
function paper(count, seed, from, until, way) {
  const random = rnd(seed)
  const any = (list) => list[Math.floor(random() * list.length)]
  const items = Array.from({ length: count }, (_, index) => {
    const places = way(random, (index * 0.618034) % 1).map(([time, at, ...ease]) => [
      frame(time),
      at.map(Math.round),
      ...ease,
    ])
    const [turn, spin] = [Math.round(random() * 180), Math.round((random() - 0.5) * 900)]
    return group(any(SHAPES)(any(PAPER)), {
      position: keyed(places, EVEN),
      rotation: keyed(
        [
          [places[0][0], turn],
          [frame(until), turn + spin],
        ],
        SETTLE,
      ),
      scale: Math.round(80 + random() * 60),
    })
  })
  return moving('Confetti', items, {}, [], { from, until })
}

/**
 * Thrown from (x, y) at the time `at`, up to `[width, height]` away; then it sinks, until the end. None flies to the upper
 * corners, as far as they are to be `quiet`.
 */
export const burst = ({ x, y, at, until, reach: [width, height], count = 60, seed = 1, quiet = 0 }) =>
  paper(count, seed, at, until, (random, share) => {
    const [angle, far] = [share * 2 * Math.PI, 0.3 + 0.7 * Math.sqrt(random())]
    const dy = Math.sin(angle) * far * height
    const dx = Math.cos(angle) * far * (y + dy < quiet ? Math.min(width, x - quiet) : width)
    const top = at + 0.45 + random() * 0.25
    const sinking = (until - top) * (90 + random() * 110)
    return [
      [at, [x + dx * 0.1, y + dy * 0.1], [0.1, 0.8, 0.35, 1]],
      [top, [x + dx, y + dy], [0.45, 0, 0.8, 0.8]],
      [until, [x + dx * 1.06 + (random() - 0.5) * 90, y + dy + sinking]],
    ]
  })

/** Falls from above the upper edge from the time `at` on, all over the width. */
export const rain = ({ width, height, at, until, count = 60, seed = 1 }) =>
  paper(count, seed, at, until, (random, share) => {
    const [begin, speed] = [at + random() * (until - at) * 0.95, height * (0.22 + random() * 0.16)]
    return [
      [begin, [share * width, -30], [0.2, 0.25, 0.7, 0.85]],
      [until, [share * width + (random() - 0.5) * 160, -30 + speed * (until - begin)]],
    ]
  })

// ---- the whole document ---------------------------------------------------------------------------------------------

/** A document from layers, the first at the back. */
export async function played({ name, width, height }, seconds, layers) {
  const span = { ip: 0, op: frame(seconds) }
  const [windows, pictures] = [[], []]
  const stacked = (list) => {
    const order = list.toReversed()
    return stack(
      order.map(({ on, items, window, picture: drawn, fields }) => {
        const parent = on && { parent: order.findIndex((layer) => layer.name === on) + 1 }
        if (window) {
          const asset = { id: `window_${windows.length}` }
          windows.push(asset)
          asset.layers = stacked(window.layers)
          return composition(asset.id, window.width, window.height, { ...fields, ...parent })
        }
        if (!drawn) return shapes(items, { ...fields, ...parent })
        if (!pictures.some(({ id }) => id === drawn.id)) pictures.push(drawn)
        return picture(drawn.id, { ...fields, ...parent })
      }),
      span,
    )
  }
  const document = {
    v: '5.9.0',
    fr: RATE,
    ...span,
    w: width,
    h: height,
    nm: name,
    ddd: 0,
    meta: { g: GENERATOR },
    layers: stacked(layers),
  }
  return slim({ ...document, assets: [...windows, ...(pictures.length ? await embedded(pictures) : [])] })
}

const USUAL = { a: '[0,0]', p: '[0,0]', s: '[100,100]', r: '0', sk: '0', sa: '0' }

/** Without what players take for granted in a group's place, and with outlines to a tenth of a point. */
function slim(value, key = '') {
  if (Array.isArray(value)) {
    if ('vio'.includes(key) && key) return value.map((point) => point.map((number) => round(number, 1)))
    return value.map((part) => slim(part))
  }
  if (typeof value !== 'object' || value === null) return value
  const kept = Object.entries(value).filter(
    ([name, part]) => !(value.ty === 'tr' && name in USUAL && !part.a && JSON.stringify(part.k) === USUAL[name]),
  )
  return Object.fromEntries(kept.map(([name, part]) => [name, slim(part, name)]))
}
