// Turns drawings into shape items, so that the figures and props of `assets/art` can move. It knows the part of SVG that
// those drawings use: groups, paths, circles, ellipses, rectangles, solid paint, opacity, and clips where clip or clipped
// shape is convex.
import { text as lettering } from '../../art/kit/type.mjs'
import { fill, group, outline, path, stroke } from './kit.mjs'

/**
 * The items of a drawing (SVG elements as text), the first in front. Numbers are baked, so nothing moves by itself. What
 * is `loose`, such as confetti, may change its order, which makes fewer items.
 */
export function drawing(text, { x = 0, y = 0, scale = 1, rotation = 0, loose = false } = {}) {
  // A point is scaled first, then turned, then moved, so `x` and `y` are not scaled themselves:
  // with scale 0.5 and y -200, the point (10, 400) lands on (5, 0).
  const matrix = [[`translate(${x},${y}) rotate(${rotation}) scale(${scale})`]].reduce(transformed, [1, 0, 0, 1, 0, 0])
  // Filled during the walk, so a clipPath has to stand in the text before the elements that refer
  // to it.
  const clips = new Map()
  const items = []

  // Walks the tree in drawing order. Attributes pass from parent to child and the child's own win,
  // but matrix and opacity are combined with the parent's instead. A clip or brightness also
  // reaches the children, and an inner one replaces the outer.
  const visit = (node, above) => {
    const style = { ...above, ...node.attributes }
    style.matrix = transformed(above.matrix, [node.attributes.transform ?? ''])
    style.opacity = above.opacity * Number(node.attributes.opacity ?? 1)
    const light = /brightness\(([\d.]+)\)/.exec(node.attributes.style ?? '')
    if (light) style.light = Number(light[1])
    const clip = /url\(#(.+)\)/.exec(node.attributes['clip-path'] ?? '')
    if (clip) style.clip = clips.get(clip[1])
    // Only the first shape of a clipPath counts. It is placed by the matrix in force where it is
    // defined, and it is stored without being painted.
    if (node.name === 'clipPath') {
      const [shape] = node.children
      clips.set(node.attributes.id, outlines(shape, transformed(above.matrix, [shape.attributes.transform ?? ''])))
      return
    }
    for (const child of node.children) visit(child, style)
    // A group only hands its style down. Any other element must be a shape that `outlines` knows,
    // or that throws.
    if (node.name === 'g') return
    const shapes = outlines(node, style.matrix)
    if (shapes.length) items.push(...painted(shapes, style))
  }
  // Black is what SVG paints where no fill is given.
  for (const node of parse(text)) visit(node, { matrix, opacity: 1, fill: '#000000', light: 1 })
  // Sorting by paint makes equal paints neighbours, the only ones `merged` can join.
  if (loose) items.sort((a, b) => JSON.stringify(a.brush).localeCompare(JSON.stringify(b.brush)))
  // SVG paints later elements over earlier ones, while shape items have the first in front, hence
  // the reversal at the end.
  return merged(items)
    .map(({ paths, brush }) => group([...paths, brush]))
    .reverse()
}

/** Neighbours in the same paint become one item, unless one could cut a hole into the other or shine through it. */
function merged(items) {
  // Each item is compared only with the one before it, so the drawing order stays intact. `side`
  // is the winding direction: overlapping outlines that wind in opposite ways would cancel to a
  // hole in one fill. Translucent paint stays apart because overlaps would no longer add up, and
  // even-odd fills because overlaps would turn into holes. Strokes have no `side` and join when
  // opaque and alike.
  const result = []
  for (const item of items) {
    const last = result.at(-1)
    const same = last && JSON.stringify(last.brush) === JSON.stringify(item.brush) && last.side === item.side
    if (same && item.brush.o.k === 100 && item.brush.r !== 2) last.paths.push(...item.paths)
    else result.push(item)
  }
  return result
}

/**
 * One line of text as outlines, so that no device needs its font. (x, y) is on the baseline, in the line's middle.
 * Fonts are "sans", "bold", "party", "serif" and "script".
 */
export const words = (line, { x = 0, y = 0, size, colour = '#FFFFFF', font = 'bold' }) =>
  drawing(lettering(line, x, y, { font, size, fill: colour }))

function painted(shapes, style) {
  const clipped = style.clip ? shapes.flatMap((shape) => intersection(style.clip[0], shape)) : shapes
  const paths = clipped.map((points) => path(outline(points, points.closed)))
  const items = []
  if (style.fill !== 'none') {
    const [colour, alpha] = paint(style.fill, style.light)
    // Paint, inherited and fill opacity multiply: an alpha of 0.5 inside a group at 0.8 gives 40
    // per cent.
    const opacity = alpha * style.opacity * Number(style['fill-opacity'] ?? 1) * 100
    const brush = fill(colour, short(opacity), style['fill-rule'] === 'evenodd' ? 2 : 1)
    items.push({ paths, brush, side: Math.sign(area(clipped[0] ?? [])) })
  }
  if (style.stroke && style.stroke !== 'none') {
    const [colour, alpha] = paint(style.stroke, style.light)
    const [a, b, c, d] = style.matrix
    // A stroke has one width, so an uneven scale is averaged through the matrix's determinant:
    // scale(1,4) doubles the width, just as scale(2) does.
    const width = Number(style['stroke-width'] ?? 1) * Math.sqrt(Math.abs(a * d - b * c))
    const brush = stroke(colour, short(width), short(alpha * style.opacity * 100), style['stroke-linecap'] ?? 'butt')
    // The list is copied because `merged` appends to an item's `paths`, and fill and stroke must
    // not grow together.
    items.push({ paths: [...paths], brush })
  }
  // A shape that the clip removes entirely leaves no item.
  return paths.length ? items : []
}

/**
 * Drops floating-point dust such as 0.07 * 100 = 7.000000000000001, so that equal paints compare
 * as equal and full opacity is exactly 100.
 */
const short = (value) => Number(value.toFixed(2))

function paint(colour, light) {
  // Takes `rgba(...)` with four numbers, "#RGB" or "#RRGGBB". Brightness multiplies each channel
  // and stops at 255, so 200 at 1.5 gives 255.
  const mixed = /^rgba\(([\d.]+),\s*([\d.]+),\s*([\d.]+),\s*([\d.]+)\)$/.exec(colour)
  const hex = colour.length === 4 ? [...colour.slice(1)].map((digit) => digit + digit).join('') : colour.slice(1)
  const channels = mixed
    ? mixed.slice(1, 4).map(Number)
    : [0, 2, 4].map((at) => Number.parseInt(hex.slice(at, at + 2), 16))
  const lit = channels.map((channel) => Math.min(255, Math.round(channel * light)))
  return [`#${lit.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`, mixed ? Number(mixed[4]) : 1]
}

// ---- reading --------------------------------------------------------------------------------------------------------

function parse(text) {
  const root = { children: [] }
  // The stack of elements still open; the last one receives the next child. A closing tag pops it
  // without comparing names, so the markup has to be properly nested. Text between tags is
  // skipped.
  const open = [root]
  for (const [, closing, name, attributes, empty] of text.matchAll(
    /<(\/?)([a-zA-Z]+)((?:\s+[\w-]+="[^"]*")*)\s*(\/?)>/g,
  )) {
    if (closing) {
      open.pop()
      continue
    }
    const node = { name, children: [], attributes: {} }
    for (const [, key, value] of attributes.matchAll(/([\w-]+)="([^"]*)"/g)) node.attributes[key] = value
    open.at(-1).children.push(node)
    if (!empty) open.push(node)
  }
  return root.children
}

/**
 * The product applies the second matrix first. Six numbers stand for x' = a*x + c*y + e and y' =
 * b*x + d*y + f, in SVG's order.
 */
const product = ([a, b, c, d, e, f], [g, h, i, j, k, l]) => [
  a * g + c * h,
  b * g + d * h,
  a * i + c * j,
  b * i + d * j,
  a * k + c * l + e,
  b * k + d * l + f,
]

function transformed(matrix, [text]) {
  for (const [, name, values] of text.matchAll(/(\w+)\(([^)]*)\)/g)) {
    // A lone number means an even scale but a translation along x only: scale(2) is (2, 2),
    // translate(5) is (5, 0).
    const [a, b = name === 'scale' ? a : 0, c, d] = values.split(/[\s,]+/).map(Number)
    const angle = (a * Math.PI) / 180
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
    if (name === 'translate') matrix = product(matrix, [1, 0, 0, 1, a, b])
    else if (name === 'scale') matrix = product(matrix, [a, 0, 0, b, 0, 0])
    else if (name === 'rotate' && c === undefined) matrix = product(matrix, [cos, sin, -sin, cos, 0, 0])
    else if (name === 'rotate') {
      // Turns around the centre (b, c). With rotate(90 10 0) the offset is (10, -10), which brings
      // the point (10, 0) back onto itself.
      matrix = product(matrix, [cos, sin, -sin, cos, b - b * cos + c * sin, c - b * sin - c * cos])
    } else throw new Error(`${name}(${values}) ${d ?? ''}`)
  }
  return matrix
}

/** The outlines of one element, as lists of points with tangents, in the coordinates of the drawing. */
function outlines({ name, attributes }, matrix) {
  const value = (key) => Number(attributes[key] ?? 0)
  const data = {
    path: () => attributes.d,
    circle: () => oval(value('cx'), value('cy'), value('r'), value('r')),
    ellipse: () => oval(value('cx'), value('cy'), value('rx'), value('ry')),
    rect: () => box(value('x'), value('y'), value('width'), value('height'), value('rx')),
  }[name]?.()
  if (data === undefined) throw new Error(`<${name}>`)
  const [a, b, c, d, e, f] = matrix
  return subpaths(data).map((points) => {
    // Tangents are relative to their point, so they take the matrix without its translation.
    const moved = points.map(([x, y, ix = 0, iy = 0, ox = 0, oy = 0]) => [
      a * x + c * y + e,
      b * x + d * y + f,
      a * ix + c * iy,
      b * ix + d * iy,
      a * ox + c * oy,
      b * ox + d * oy,
    ])
    // `map` returns a plain list, so the `closed` mark has to be carried over.
    return Object.assign(moved, { closed: points.closed })
  })
}

/**
 * Basic shapes become path data, so that `subpaths` is the only place that builds points.
 */
const oval = (x, y, rx, ry) => `M${x - rx},${y}A${rx},${ry} 0 0 1 ${x + rx},${y}A${rx},${ry} 0 0 1 ${x - rx},${y}Z`
const box = (x, y, w, h, r) =>
  r
    ? `M${x + r},${y}h${w - 2 * r}a${r},${r} 0 0 1 ${r},${r}v${h - 2 * r}a${r},${r} 0 0 1 ${-r},${r}h${2 * r - w}a${r},${r} 0 0 1 ${-r},${-r}v${2 * r - h}a${r},${r} 0 0 1 ${r},${-r}Z`
    : `M${x},${y}h${w}v${h}h${-w}Z`

/** Path data as lists of points `[x, y, inX, inY, outX, outY]`. */
function subpaths(data) {
  const found = []
  let points = []
  let [x, y] = [0, 0]
  let bend
  // Takes absolute control points and stores them relative to their ends: the first as the
  // previous point's outgoing tangent, the second as the new point's incoming one. It also moves
  // the current point, on which the next command builds.
  const curve = (x1, y1, x2, y2, x3, y3) => {
    const last = points.at(-1)
    last[4] = x1 - last[0]
    last[5] = y1 - last[1]
    points.push([x3, y3, x2 - x3, y2 - y3, 0, 0])
    ;[x, y] = [x3, y3]
  }
  for (const [, command, text] of data.matchAll(/([a-zA-Z])([^a-zA-Z]*)/g)) {
    const numbers = (text.match(/-?(?:\d+\.?\d*|\.\d+)(?:e-?\d+)?/g) ?? []).map(Number)
    const kind = command.toUpperCase()
    const length = { M: 2, L: 2, H: 1, V: 1, C: 6, S: 4, Q: 4, T: 2, A: 7, Z: 0 }[kind]
    // One command letter may carry several sets of numbers. The check for 0 lets Z run once
    // although it has none, and the break below ends its loop, as a step of 0 would never advance.
    for (let at = 0; at === 0 || at < numbers.length; at += length) {
      // Small letters count from the current point, which is read anew for each set.
      const [dx, dy] = command === kind ? [0, 0] : [x, y]
      const n = numbers.slice(at, at + length)
      const at2 = (index) => [n[index] + dx, n[index + 1] + dy]
      // Further pairs after a move are lines: "M0,0 10,0 10,10" is one start and two lines.
      if (kind === 'M' && at === 0) {
        ;[x, y] = at2(0)
        points = Object.assign([[x, y, 0, 0, 0, 0]], { closed: false })
        found.push(points)
      } else if (kind === 'M' || kind === 'L') curve(x, y, ...at2(0), ...at2(0))
      else if (kind === 'H') curve(x, y, n[0] + dx, y, n[0] + dx, y)
      else if (kind === 'V') curve(x, y, x, n[0] + dy, x, n[0] + dy)
      else if (kind === 'C') {
        const second = at2(2)
        curve(...at2(0), ...second, ...at2(4))
        bend = second
      } else if (kind === 'Q') {
        const [qx, qy] = at2(0)
        const [ex, ey] = at2(2)
        // Raises a quadratic curve to a cubic one, its controls two thirds of the way to the
        // single one: from 0 to 60 with control 30, they are 20 and 40.
        curve(
          x + (2 / 3) * (qx - x),
          y + (2 / 3) * (qy - y),
          ex + (2 / 3) * (qx - ex),
          ey + (2 / 3) * (qy - ey),
          ex,
          ey,
        )
      } else if (kind === 'S') {
        const second = at2(0)
        // The first control mirrors the second control of the curve before, kept in `bend`, so S
        // relies on an earlier C or S.
        curve(2 * x - bend[0], 2 * y - bend[1], ...second, ...at2(2))
        bend = second
      } else if (kind === 'A') {
        for (const part of arc(x, y, n[0], n[1], n[3], n[4], ...at2(5))) curve(...part)
      } else if (kind === 'Z') {
        const [first, last] = [points[0], points.at(-1)]
        // The closing point stands on the first: one of them is enough.
        if (points.length > 2 && Math.hypot(first[0] - last[0], first[1] - last[1]) < 0.01) {
          // The first point inherits the incoming tangent before its twin goes, or the last curve
          // would flatten. An oval's five points become four.
          first[2] = last[2]
          first[3] = last[3]
          points.pop()
        }
        points.closed = true
        ;[x, y] = first
      } else throw new Error(`path command ${command}`)
      if (!length) break
    }
  }
  return found.filter((shape) => shape.length > 1)
}

/** An arc of an upright ellipse as curves of at most a quarter turn. */
function arc(x1, y1, rx, ry, large, sweep, x2, y2) {
  // Dividing by the radii turns the ellipse into a unit circle. Radii too small to span the chord
  // grow until they just do: 10 over a distance of 40 becomes 20.
  const [px, py] = [(x1 - x2) / 2 / rx, (y1 - y2) / 2 / ry]
  const half = px * px + py * py
  const grow = Math.max(1, Math.sqrt(half))
  const [a, b] = [rx * grow, ry * grow]
  // How far the centre lies from the chord's middle, and on which side. From (0, 0) to (10, 10)
  // with radius 10, flags 0 and 1, it is 1 and the centre (0, 10).
  const side = Math.sqrt(Math.max(0, grow ** 2 / half - 1)) * (large === sweep ? -1 : 1)
  const [cx, cy] = [(x1 + x2) / 2 + side * py * rx, (y1 + y2) / 2 - side * px * ry]
  const begin = Math.atan2((y1 - cy) / b, (x1 - cx) / a)
  let turn = Math.atan2((y2 - cy) / b, (x2 - cx) / a) - begin
  if (sweep && turn <= 0) turn += 2 * Math.PI
  if (!sweep && turn >= 0) turn -= 2 * Math.PI
  // The small subtraction stops rounding errors from adding a part, so half a turn stays two.
  const parts = Math.ceil(Math.abs(turn) / (Math.PI / 2) - 1e-6)
  const step = turn / parts
  // The tangent length that fits a cubic curve to this angle, 0.5523 of the radius for a quarter
  // turn.
  const reach = (4 / 3) * Math.tan(step / 4)
  return Array.from({ length: parts }, (_, index) => {
    const [from, to] = [begin + index * step, begin + (index + 1) * step]
    const [cos1, sin1, cos2, sin2] = [Math.cos(from), Math.sin(from), Math.cos(to), Math.sin(to)]
    return [
      cx + a * (cos1 - reach * sin1),
      cy + b * (sin1 + reach * cos1),
      cx + a * (cos2 + reach * sin2),
      cy + b * (sin2 - reach * cos2),
      cx + a * cos2,
      cy + b * sin2,
    ]
  })
}

// ---- clipping -------------------------------------------------------------------------------------------------------

/** Both as polygons, cut edge by edge of the one that is convex. */
function intersection(clip, shape) {
  // What two shapes share is the same whichever cuts the other, so either may serve as the cutter
  // if it is convex.
  const [first, second] = [polygon(clip), polygon(shape)]
  const edge = convex(first) ? first : second
  if (!convex(edge)) throw new Error('neither the clip nor the clipped shape is convex')
  let left = edge === first ? second : first
  const side = Math.sign(area(edge))
  edge.forEach((from, index) => {
    const to = edge[(index + 1) % edge.length]
    // Positive inside the edge; `side` makes this hold for both winding directions.
    const depth = ([x, y]) => side * ((to[0] - from[0]) * (y - from[1]) - (to[1] - from[1]) * (x - from[0]))
    left = left.flatMap((point, at) => {
      const next = left[(at + 1) % left.length]
      const [here, there] = [depth(point), depth(next)]
      const kept = here >= 0 ? [point] : []
      if (here * there >= 0) return kept
      // Where the line crosses the edge: depths 3 and -1 put the new point at 0.75 of the way.
      const share = here / (here - there)
      return [...kept, [point[0] + share * (next[0] - point[0]), point[1] + share * (next[1] - point[1])]]
    })
  })
  // Cuts through a corner leave near-duplicates, which are dropped; the first point is compared
  // with the last.
  const apart = left.filter(([x, y], at) => {
    const before = left[(at || left.length) - 1]
    return Math.hypot(x - before[0], y - before[1]) > 0.02
  })
  return apart.length > 2 ? [Object.assign(apart, { closed: true })] : []
}

function polygon(points) {
  // Each segment gives its start but not its end, which the next one supplies. Curves become 8
  // points, straight segments 1. The last point connects to the first, so open outlines are
  // treated as closed.
  return points.flatMap(([x, y, , , ox, oy], index) => {
    const [ex, ey, ix, iy] = points[(index + 1) % points.length]
    const steps = ox || oy || ix || iy ? 8 : 1
    return Array.from({ length: steps }, (_, step) => {
      const t = step / steps
      const u = 1 - t
      const along = (a, b, c, d) => u ** 3 * a + 3 * u * u * t * b + 3 * u * t * t * c + t ** 3 * d
      return [along(x, x + ox, ex + ix, ex), along(y, y + oy, ey + iy, ey)]
    })
  })
}

const turn = ([ax, ay], [bx, by], [cx, cy]) => (bx - ax) * (cy - by) - (by - ay) * (cx - bx)
/**
 * Twice the signed area, positive when clockwise on the screen, where y points down.
 */
const area = (points) =>
  points.reduce((sum, [x, y], at) => {
    const [nx, ny] = points[(at + 1) % points.length]
    return sum + x * ny - nx * y
  }, 0)
const convex = (points) => {
  const turns = points.map((point, at) =>
    turn(point, points[(at + 1) % points.length], points[(at + 2) % points.length]),
  )
  // Tolerance relative to the size, so that rounding along straight or finely divided edges does
  // not count as a turn the wrong way.
  const size = Math.abs(area(points)) * 1e-5
  return turns.every((value) => value >= -size) || turns.every((value) => value <= size)
}
