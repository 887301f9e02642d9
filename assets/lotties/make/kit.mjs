// Helpers that write vector animations: properties over time, outlines, paint, layers and whole documents.
// Coordinates are canvas pixels, times frames, opacities and scales per cent, colours "#RRGGBB".
import { mkdirSync, writeFileSync } from 'node:fs'

/** The usual way to move: off briskly, to rest softly. */
export const SETTLE = [0.33, 1, 0.68, 1]
export const EVEN = [0, 0, 1, 1]
export const SWING = [0.37, 0, 0.63, 1]
/** Arrives a little too far and comes back. */
export const POP = [0.34, 1.6, 0.64, 1]
const ROUND = 0.5523

// ---- properties -----------------------------------------------------------------------------------------------------

export const still = (value) => ({ a: 0, k: value })
/** A place may have its `x` and `y` apart, each a property (`s`). */
const property = (value) => (value?.k === undefined && !value?.s ? still(value) : value)
const list = (value) => (Array.isArray(value) ? value : [value])

/**
 * A property over time, from `[frame, value]` pairs. A third entry is the easing up to the next key (`[x1, y1, x2, y2]`)
 * where it differs, or "hold".
 */
export function keyed(keys, ease = SETTLE) {
  return {
    a: 1,
    k: keys.map(([t, value, own = ease], index) => {
      const key = { t, s: list(value) }
      if (index === keys.length - 1) return own === 'hold' ? { ...key, h: 1 } : key
      if (own === 'hold') return { ...key, h: 1 }
      return { ...key, o: { x: own[0], y: own[1] }, i: { x: own[2], y: own[3] } }
    }),
  }
}

/**
 * Properties that all have keys at the same frames: `at(5)` never changes, `at.each(5, 7, 7, 5)` has a value for each.
 */
export function timeline(frames, ease = SETTLE) {
  const each = (...values) =>
    keyed(
      frames.map((frame, index) => [frame, values[index]]),
      ease,
    )
  return Object.assign((value) => each(...frames.map(() => value)), { each })
}

/** Pairs as a short text, "10 20, 30 40", which is how tables of them stay readable. */
export const points = (text) => text.split(', ').map((pair) => pair.split(' ').map(Number))

// ---- outlines -------------------------------------------------------------------------------------------------------

/** An outline from points `[x, y, inX, inY, outX, outY]`, tangents relative to their point. */
export const outline = (points, closed = true) => ({
  v: points.map(([x, y]) => pair(x, y)),
  i: points.map(([, , x = 0, y = 0]) => pair(x, y)),
  o: points.map(([, , , , x = 0, y = 0]) => pair(x, y)),
  c: closed,
})
const pair = (x, y) => [round(x, 2), round(y, 2)]

/** A circle in the box from (0, 0) to (width, height), clockwise from its rightmost point, which comes twice. */
export function circle(width, height = width) {
  const [x, y] = [width / 2, height / 2]
  const [a, b] = [x * ROUND, y * ROUND]
  return outline([
    [width, y, 0, -b, 0, b],
    [x, height, a, 0, -a, 0],
    [0, y, 0, b, 0, -b],
    [x, 0, -a, 0, a, 0],
    [width, y, 0, -b, 0, b],
  ])
}

/** A rectangle in the box from (0, 0) to (width, height), clockwise from the top right. */
export function rectangle(width, height, radius = 0) {
  if (!radius)
    return outline([
      [width, 0],
      [width, height],
      [0, height],
      [0, 0],
    ])
  const t = radius * ROUND
  return outline([
    [width, radius, 0, -t],
    [width, height - radius, 0, 0, 0, t],
    [width - radius, height, t, 0],
    [radius, height, 0, 0, -t, 0],
    [0, height - radius, 0, t],
    [0, radius, 0, 0, 0, -t],
    [radius, 0, -t, 0],
    [width - radius, 0, 0, 0, t, 0],
  ])
}

// ---- shape items ----------------------------------------------------------------------------------------------------

export const rgb = (colour) => [1, 3, 5].map((at) => round(Number.parseInt(colour.slice(at, at + 2), 16) / 255, 4))
const colourOf = (colour) => property(typeof colour === 'string' ? rgb(colour) : colour)

export const path = (shape) => ({ ty: 'sh', ks: property(shape) })
export const fill = (colour, opacity = 100, rule = 1) => ({
  ty: 'fl',
  c: colourOf(colour),
  o: property(opacity),
  r: rule,
})
/** `caps` "butt" with sharp corners, or "round" all over. */
export const stroke = (colour, width, opacity = 100, caps = 'butt') => ({
  ty: 'st',
  c: colourOf(colour),
  o: property(opacity),
  w: property(width),
  lc: caps === 'round' ? 2 : 1,
  lj: caps === 'round' ? 2 : 1,
  ...(caps !== 'round' && { ml: 4 }),
})
/**
 * `stops` are `[offset, colour]` pairs and `clear` `[offset, opacity from 0 to 1]` pairs, or a finished property beside
 * their number in `count`. A radial gradient goes from its centre to a point on the rim.
 */
export const gradient = ({ radial = false, from, to, stops, clear = [], count = stops.length, opacity = 100 }) => ({
  ty: 'gf',
  t: radial ? 2 : 1,
  s: property(from),
  e: property(to),
  g: { p: count, k: Array.isArray(stops) ? still(gradientStops(stops, clear)) : stops },
  h: still(0),
  a: still(0),
  o: property(opacity),
  r: 1,
})
export const gradientStops = (stops, clear = []) => [
  ...stops.flatMap(([offset, colour]) => [offset, ...rgb(colour)]),
  ...clear.flat(),
]

/** Items in drawing order, the first in front, with a place of their own. */
export const group = (items, transform = {}) => ({ ty: 'gr', it: [...items, { ty: 'tr', ...place(transform) }] })

function place({ anchor = [0, 0], position = [0, 0], scale = [100, 100], rotation = 0, opacity = 100 }) {
  return {
    a: property(anchor),
    p: property(position),
    s: property(typeof scale === 'number' ? [scale, scale] : scale),
    r: property(rotation),
    o: property(opacity),
    sk: still(0),
    sa: still(0),
  }
}

// ---- layers ---------------------------------------------------------------------------------------------------------

/**
 * What all kinds of layers take: a transform (`anchor`, `position`, `scale`, `rotation`, `opacity`), `ip` and `op`, the
 * start `st` of a precomposition's time, `mask` (an outline), `matte` ("is" for the matte itself, "shows" and "hides"
 * for the layer after it), and any other field under its name in the format.
 */
function layer(kind, { name = '', mask, matte, anchor, position, scale, rotation, opacity, ...fields }) {
  return {
    ty: kind,
    nm: name,
    sr: 1,
    st: 0,
    bm: 0,
    ao: 0,
    ddd: 0,
    ks: place({ anchor, position, scale, rotation, opacity }),
    ...(matte && (matte === 'is' ? { td: 1 } : { tt: matte === 'shows' ? 1 : 2 })),
    ...(mask && {
      hasMask: true,
      masksProperties: [{ nm: '', mode: 'a', inv: false, o: still(100), x: still(0), pt: property(mask) }],
    }),
    ...fields,
  }
}

export const shapes = (items, options = {}) => layer(4, { shapes: items, ...options })
export const composition = (refId, width, height, options = {}) => layer(0, { refId, w: width, h: height, ...options })
export const picture = (refId, options = {}) => layer(2, { refId, ...options })

/** A layer list, the first in front: gives the numbers that are missing, and the span. */
export const stack = (layers, span) => layers.map((entry, index) => ({ ind: index + 1, ...span, ...entry }))

// ---- documents ------------------------------------------------------------------------------------------------------

/** The generator of every file here, as the file names it. */
export const GENERATOR = 'Kalvion assets/lotties/make'

/** Writes a document under `assets/`. */
export function save(name, document) {
  const text = JSON.stringify(document)
  const file = new URL(`../../${name}.json`, import.meta.url)
  mkdirSync(new URL('.', file), { recursive: true })
  writeFileSync(file, `${text}\n`)
  console.log(`${name}.json ${Math.round(text.length / 1024)} KB`)
}

export const round = (value, digits) => Number(value.toFixed(digits))
