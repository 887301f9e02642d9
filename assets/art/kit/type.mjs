// Text as outlines, so that the pictures need no font.
import fs from 'node:fs'
import { createRequire } from 'node:module'

const require = createRequire(import.meta.url)
const opentype = require('opentype.js')
const load = (name) => {
  const b = fs.readFileSync(require.resolve(name))
  return opentype.parse(b.buffer.slice(b.byteOffset, b.byteOffset + b.byteLength))
}
const fonts = {}
const files = {
  script: '@fontsource/playfair-display/files/playfair-display-latin-400-italic.woff',
  serif: '@fontsource/playfair-display/files/playfair-display-latin-400-normal.woff',
  hand: '@fontsource/caveat/files/caveat-latin-400-normal.woff',
  party: '@fontsource/lilita-one/files/lilita-one-latin-400-normal.woff',
  sans: '@fontsource/inter/files/inter-latin-600-normal.woff',
  bold: '@fontsource/inter/files/inter-latin-700-normal.woff',
}
/** Path data of one glyph. The library's own runs numbers together where one is almost 0. */
const pathData = (glyph, x, y, size) =>
  glyph
    .getPath(x, y, size)
    .commands.map(({ type, ...at }) => {
      const numbers = [at.x1, at.y1, at.x2, at.y2, at.x, at.y].filter((value) => value !== undefined)
      return type + numbers.map((value) => +value.toFixed(1)).join(' ')
    })
    .join('')

/** Places the glyphs of one line one after the other, with kerning. */
function line(str, font, size, spacing) {
  fonts[font] ??= load(files[font])
  const f = fonts[font],
    k = size / f.unitsPerEm,
    run = []
  let x = 0,
    last = null
  for (const ch of str) {
    const g = f.charToGlyph(ch)
    if (last) x += f.getKerningValue(last, g) * k + spacing * size
    run.push([g, x])
    x += g.advanceWidth * k
    last = g
  }
  return { run, width: x }
}
/** Outlines of one line. `spacing` is in ems; `anchor` is start, middle or end. */
export function text(
  str,
  x,
  y,
  { font = 'sans', size = 40, fill = '#343646', anchor = 'middle', spacing = 0, extra = '' } = {},
) {
  const { run, width } = line(str, font, size, spacing),
    x0 = anchor === 'middle' ? x - width / 2 : anchor === 'end' ? x - width : x
  return `<path d="${run.map(([g, dx]) => pathData(g, x0 + dx, y, size)).join('')}" fill="${fill}" ${extra}/>`
}
export const textWidth = (str, { font = 'sans', size = 40, spacing = 0 } = {}) => line(str, font, size, spacing).width
/** The same on a circle: `deg` is where the middle of the line stands (-90 is the top). */
export function arcText(
  str,
  cx,
  cy,
  r,
  { font = 'party', size = 40, fill = '#fff', spacing = 0, deg = -90, inside = false } = {},
) {
  const { run, width } = line(str, font, size, spacing),
    k = size / fonts[font].unitsPerEm
  return (
    `<g fill="${fill}">` +
    run
      .map(([g, dx]) => {
        const w = g.advanceWidth * k,
          a = deg + ((((inside ? -1 : 1) * (dx + w / 2 - width / 2)) / r) * 180) / Math.PI,
          d = pathData(g, -w / 2, 0, size)
        return (
          d &&
          `<path d="${d}" transform="translate(${(cx + Math.cos((a * Math.PI) / 180) * r).toFixed(1)},${(cy + Math.sin((a * Math.PI) / 180) * r).toFixed(1)}) rotate(${(a + (inside ? -90 : 90)).toFixed(2)})"/>`
        )
      })
      .join('') +
    '</g>'
  )
}
