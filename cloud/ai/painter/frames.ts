// What is drawn over guests who chose a style. The shorter side of each drawing has a thousand units.
import { extras } from '../../../assets/art/kit/people.mjs'
import { text } from '../../../assets/art/kit/type.mjs'
import { wreath as weddingWreath } from '../../../assets/art/kit/wedding.mjs'
import { line, star, times } from '../../../assets/packs/backgrounds/shapes.mjs'
import type { Size } from './paint.ts'
import { ovalPath, rect, rectPath, sheet, type Window } from './svg.ts'

type Frame = (width: number, height: number) => string

/** Repeats a path over everything. As one long path it is drawn in a fraction of the time that a pattern takes. */
function repeat(width: number, height: number, stepX: number, stepY: number, path: (x: number, y: number) => string) {
  let all = ''
  for (let y = 0; y < height; y += stepY)
    for (let x = 0; x < width; x += stepX) all += path(+x.toFixed(1), +y.toFixed(1))
  return all
}

/** How many squares of a grid lie on each side, with `count` on the shorter one. */
export const grid = (width: number, height: number, count: number) => ({
  across: Math.round((count * width) / Math.min(width, height)),
  down: Math.round((count * height) / Math.min(width, height)),
})

/** Draws a square for each # of some rows. */
const mosaic = (rows: string[], x: number, y: number, width: number, height = width) =>
  rows
    .flatMap((row, down) =>
      [...row].map((dot, across) =>
        dot === '#' ? rectPath(x + across * width, y + down * height, width + 0.5, height + 0.5) : '',
      ),
    )
    .join('')

const heart = ['.##.##.', '#######', '#######', '.#####.', '..###..', '...#...']

export const comic: Frame = (width, height) =>
  line(
    repeat(width, height, 15, 15, (x, y) => `M${x + (y % 2) * 7},${y}h0`),
    'rgba(30,10,40,.2)',
    6,
  ) +
  `<g transform="translate(156,${height - 150}) rotate(-10)">${star(0, 0, 140, '#2B2233', 11, 0.72)}${star(0, 0, 124, '#fff', 11, 0.72)}${text('WOW!', 0, 24, { font: 'party', size: 70, fill: '#F05941' })}</g>` +
  rect(0, 0, width, height, 'fill="none" stroke="#fff" stroke-width="56"') +
  rect(28, 28, width - 56, height - 56, 'fill="none" stroke="#2B2233" stroke-width="9"')

export const STITCHES = 70
export const knitted: Frame = (width, height) => {
  const { across, down } = grid(width, height, STITCHES)
  const [w, h] = [width / across, height / down]
  const band = (row: number) =>
    rect(0, row * h, width, 9 * h, 'fill="#FFF3DC"') +
    rect(0, row * h, width, h, 'fill="#C7402B"') +
    rect(0, (row + 8) * h, width, h, 'fill="#C7402B"') +
    `<path fill="#C7402B" d="${times(Math.ceil(across / 9), (index: number) => mosaic(heart, (index * 9 + 1) * w, (row + 1.5) * h, w, h))}"/>`
  const halves = repeat(
    width,
    height,
    w,
    h,
    (x, y) => `M${x},${y}l${w / 2},${h * 0.7}l${w / 2},${-h * 0.7}M${x + w / 2},${y + h * 0.7}v${h * 0.3}`,
  )
  const light = repeat(
    width,
    height,
    w,
    h,
    (x, y) => `M${x + w * 0.22},${y}l${w * 0.2},${h * 0.32}m${w * 0.36},${-h * 0.32}l${-w * 0.2},${h * 0.32}`,
  )
  return band(down - 9) + line(halves, 'rgba(20,10,30,.34)', w * 0.17) + line(light, 'rgba(255,255,255,.34)', w * 0.13)
}

export const marble: Frame = (width, height) => {
  const [left, top, w, bottom] = [width * 0.14, height * 0.08, width * 0.72, height * 0.88]
  const round = Math.min(w / 2, height * 0.4)
  const arch = `M${left},${bottom}V${top + round}A${w / 2},${round} 0 0 1 ${left + w},${top + round}V${bottom}Z`
  const column = (x: number) =>
    rect(x, top + round, 84, bottom - top - round, 'fill="#D3CCFF"') +
    times(3, (index: number) =>
      rect(x + 14 + index * 23, top + round + 20, 10, bottom - top - round - 40, 'fill="#A394F5"'),
    ) +
    rect(x - 14, top + round - 26, 112, 36, 'rx="8" fill="#E9E5FF"')
  return (
    sheet(width, height, '#59429E', arch) +
    `<path d="${arch}" fill="none" stroke="#BDB2FB" stroke-width="26"/>` +
    column(left - 84) +
    column(left + w) +
    rect(0, bottom - 6, width, height - bottom + 6, 'fill="#BDB2FB"') +
    rect(0, bottom - 6, width, 26, 'fill="#E9E5FF"')
  )
}

export const neon: Frame = (width, height) =>
  line(
    repeat(width, height, 130, 120, (x, y) => `M${x},${y}h130m-130,60h130M${x + 30},${y}v60m65,0v60`),
    'rgba(8,4,30,.36)',
    6,
  )

export const pencil: Frame = (width, height) =>
  line(
    times(
      Math.ceil((width + height) / 26),
      (index: number) => `M${index * 26},0L${index * 26 - height * 0.45},${height}`,
    ),
    'rgba(128,96,79,.16)',
    3,
  ) +
  `<g transform="translate(${width - 150},${height - 80}) rotate(38)">
    ${rect(-24, -250, 48, 250, 'fill="#F9B233"')}${rect(-8, -250, 16, 250, 'fill="#FFD37A"')}
    <path d="M-24,0L0,70L24,0Z" fill="#F8D9C4"/><path d="M-8,47L0,70L8,47Z" fill="#2B2233"/>
    ${rect(-24, -284, 48, 40, 'rx="8" fill="#F98370"')}</g>`

export const pixels: Frame = (width, height) => {
  const [right, bottom] = [width - 32, height - 176]
  const hole = `M64,32H${right - 32}V64H${right}V${bottom}H32V64H64Z`
  const hearts = [66, 182, 298].map((x) => mosaic(heart, x, bottom + 46, 14)).join('')
  const power = times(16, (index: number) => rectPath(right - 40 - index * 22, bottom + 46, 14, 84))
  return `${sheet(width, height, '#2A2058', hole)}<path fill="#F05941" d="${hearts}"/><path fill="#F9B233" d="${power}"/>`
}

/** Cards are upright, also in a lying picture. */
const cardShare = ({ width, height }: Size) => Math.min(0.62, (0.5 * height) / width)

/** The upper half. The lower one mirrors it. */
export function inCard(size: Size): Window {
  const width = cardShare(size) + 0.04
  return { x: (1 - width) / 2, y: 0.12, width, height: 0.38 }
}

export const card: Frame = (width, height) => {
  const [w, h] = [cardShare({ width, height }) * width, height * 0.72]
  const [x, y] = [(width - w) / 2, height * 0.14]
  const suit = 'M0,84C-44,56 -32,24 -14,26C-6,26 -1,33 0,39C1,33 6,26 14,26C32,24 44,56 0,84Z'
  const corner = `<g transform="translate(${x - 52},${y + 46})">${text('Q', 0, 0, { font: 'serif', size: 92, fill: '#F05941' })}<path d="${suit}" fill="#F05941"/></g>`
  const hole = rectPath(x, y, w, h)
  return (
    sheet(width, height, '#2F7F5B', hole) +
    `<path fill-rule="evenodd" fill="#fff" stroke="#fff" stroke-width="44" stroke-linejoin="round" d="${rectPath(x - 84, y - 50, w + 168, h + 100)}${hole}"/>` +
    `<path d="${hole}M${x},${height / 2}h${w}" fill="none" stroke="#F05941" stroke-width="9"/>` +
    `${corner}<g transform="rotate(180 ${width / 2} ${height / 2})">${corner}</g>`
  )
}

export const stamp: Frame = (width, height) => {
  const [x, y, w, h, edge] = [width * 0.15, height * 0.12, width * 0.7, height * 0.76, 56]
  const paper = { x: x - edge, y: y - edge, width: w + 2 * edge, height: h + 2 * edge }
  const tooth = (x: number, y: number) => ovalPath(x, y, 16, 16)
  const [across, down] = [Math.round(paper.width / 52), Math.round(paper.height / 52)]
  const teeth = [0, 1].flatMap((side) => [
    times(across + 1, (index: number) =>
      tooth(paper.x + (index * paper.width) / across, paper.y + side * paper.height),
    ),
    times(down + 1, (index: number) => tooth(paper.x + side * paper.width, paper.y + (index * paper.height) / down)),
  ])
  const postmark = [0, 44, 88].map((more) => `M${x - 110},${y + h * 0.8 + more}q35,-26 70,0t70,0t70,0t70,0`).join('')
  const price = {
    font: 'bold',
    size: 80,
    fill: '#fff',
    anchor: 'end',
    extra: 'stroke="#2A2058" stroke-width="14" paint-order="stroke"',
  }
  return (
    sheet(width, height, '#8FD3E8', rectPath(x, y, w, h)) +
    `<path fill-rule="evenodd" fill="#fff" d="${rectPath(paper.x, paper.y, paper.width, paper.height)}${rectPath(x, y, w, h)}"/>` +
    `<path d="${teeth.join('')}" fill="#8FD3E8"/>${text('1.20', x + w - 24, y + 84, price)}${line(postmark, '#2A2058', 9)}`
  )
}

/** The wedding's own, as assets/art/ai/filter.png shows it. */
export const wreath: Frame = (width, height) => {
  const [x, y] = [width / 2, height / 2]
  const green = weddingWreath(RADIUS, { disc: 'none' })
  return `${sheet(width, height, '#F6F0E6', ovalPath(x, y, RADIUS - 20, RADIUS - 20))}<g transform="translate(${x},${y})">${green}</g>`
}
const RADIUS = 345
export function inWreath({ width, height }: Size): Window {
  const unit = Math.min(width, height) / 1000
  const [w, h] = [(2 * RADIUS * unit) / width, (2 * RADIUS * unit) / height]
  return { x: 0.5 - w / 2, y: 0.5 - h / 2, width: w, height: h }
}

/** Behind the box's window, beside what the figure brings along. */
export const inBox: Window = { x: 0.08, y: 0.22, width: 0.66, height: 0.72 }

/** What guests typed becomes text in a drawing. In a filter it could change what FFmpeg does. */
export const toyBox =
  ({ title, color }: { title: string; color: string }): Frame =>
  (width, height) => {
    const [x, y, w, h] = [
      inBox.x * width + 8,
      inBox.y * height + 8,
      inBox.width * width - 16,
      inBox.height * height - 16,
    ]
    const hole = rectPath(x, y, w, h)
    const fill = color.toLowerCase().replace(/[^a-z]/g, '')
    const beside = (x + w + width) / 2
    const scale = Math.min(1.1, h / 780)
    // Each with the height of its middle.
    const things = [
      [extras.hearts(), 0],
      [extras.partyhat('#54B385'), -136],
      [extras.crown(), -110],
      [extras.stars(), 0],
    ].map(([thing, middle], index) => {
      const place = y + h * (0.13 + index * 0.25) - scale * Number(middle)
      return `<g transform="translate(${beside},${place}) scale(${scale})">${thing}</g>`
    })
    const glass = `M${x},${y}h${w * 0.3}L${x},${y + h * 0.7}ZM${x + w * 0.4},${y}h${w * 0.1}L${x + w * 0.07},${y + h}H${x}V${y + h * 0.92}Z`
    return (
      // A colour that nobody knows leaves that of the group.
      `<g fill="#F05941">${sheet(width, height, fill, hole)}</g>` +
      // Plain colours of screens are harsh.
      `<g opacity=".24">${sheet(width, height, '#8F7D9A', hole)}</g>` +
      rect(x + w + 36, y, width - x - w - 72, h, 'rx="20" fill="#fff" opacity=".75"') +
      rect(width / 2 - 80, 28, 160, 38, 'rx="19" fill="#fff"') +
      drawTitle(title, width / 2, height * 0.175, width * 0.86, height * 0.1) +
      `<path d="${glass}" fill="#fff" opacity=".12"/>${things.join('')}` +
      rect(x, y, w, h, 'rx="10" fill="none" stroke="#fff" stroke-width="18"')
    )
  }

/** In the lettering of the product's drawings, where that has all letters. */
function drawTitle(title: string, x: number, y: number, width: number, height: number) {
  // Machines without a font for emoji show their numbers instead, and a drawing may hold no control characters.
  const words = title.replace(/\p{Extended_Pictographic}|\p{Emoji_Modifier}|\p{RI}|\uFE0F|\p{C}/gu, '').trim()
  const size = Math.min(height, (1.7 * width) / Math.max(words.length, 1))
  const border = 'stroke="#2B2233" stroke-width="16" stroke-linejoin="round" paint-order="stroke"'
  if (/^[ -~¡-ÿ]*$/.test(words)) return text(words, x, y, { font: 'party', size, fill: '#fff', extra: border })
  const safe = words.replace(/[<>&"']/g, (letter) => `&#${letter.codePointAt(0)};`)
  return `<text x="${x}" y="${y}" font-family="sans-serif" font-weight="bold" font-size="${size * 0.9}" fill="#fff" text-anchor="middle" ${border}>${safe}</text>`
}
