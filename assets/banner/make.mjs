// Draws the example of an advertisement for operators: node assets/banner/make.mjs
import { execFileSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { env } from 'node:process'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'
import { cast, confetti, svg } from '../art/kit/people.mjs'

const [width, height] = [1080, 1500]

/** Who is in the mirror: name, place, size, and what they wear and how they look. */
const guests = [
  ['tom', [-140, -560], 0.98, { extra: ['crown'], mouth: 'laugh', eyes: 'wink' }],
  ['ada', [140, -530], 1, { extra: ['earrings', 'stars'] }],
  ['oma', [0, -350], 0.92, { extra: ['hearts'], mouth: 'laugh' }],
  ['leo', [-165, -200], 0.82, { extra: ['partyhat'], eyes: 'happy' }],
  ['mia', [165, -195], 0.82, { extra: ['bowhair'], eyes: 'happy' }],
]
const arch = (r, up = 688) => `M${-r},0V${-up}A${r},${r} 0 0 1 ${r},${-up}V0Z`

/** Lamps on the frame's sides, and on the bow above them. */
const side = Array.from({ length: 9 }, (_, index) => -index * 72 - 40)
const bow = Array.from({ length: 15 }, (_, index) => Math.PI * (1 + index / 14))
const lamps = [
  ...side.flatMap((y) => [-322, 322].map((x) => [x, y])),
  ...bow.map((angle) => [322 * Math.cos(angle), -688 + 322 * Math.sin(angle)]),
].map(([x, y]) => `<circle cx="${x}" cy="${y}" r="10" fill="#FFF3DC"/>`)

const mirror = `<g transform="translate(540,1130)">
  <path d="${arch(348)}" fill="#F9B233"/>${lamps.join('')}
  <path d="${arch(296)}" fill="#D3CCFF"/>
  <clipPath id="glass"><path d="${arch(296)}"/></clipPath>
  <g clip-path="url(#glass)">
    <path d="M-300,-420L120,-1000H230L-300,-270ZM-300,-210L280,-1000H330L-300,-140Z" fill="#fff" opacity=".45"/>
    <g style="filter:drop-shadow(14px 8px 0 rgba(40,20,60,.16))">
      ${guests.map(([name, [x, y], s, face]) => cast[name]({ x, y, s, ...face })).join('')}
    </g>
  </g></g>`

const isFree = (x, y) => Math.abs(x - 540) < 390 && y > 60
const paper = confetti(width, 1130, 90, 12, ['#FFFFFF', '#D8D4FF', '#F98370', '#F9B233', '#54B385'], isFree)
const font = new URL(
  '../../node_modules/@fontsource-variable/inter/files/inter-latin-wght-normal.woff2',
  import.meta.url,
)

const html = `
  <style>
    @font-face { font-family: Inter; font-weight: 100 900; src: url(data:font/woff2;base64,${readFileSync(font, 'base64')}) }
    body { margin: 0; font-family: Inter; text-align: center }
    main { height: ${height}px; border-radius: 48px; overflow: hidden }
    svg { display: block }
    div { height: 370px; margin-top: -370px; position: relative; background: #fff; color: #343646 }
    h1 { margin: 0; padding-top: 46px; font-size: 82px; font-weight: 700; letter-spacing: -2px; line-height: 1.15 }
    p { margin: 8px 0 30px; font-size: 40px }
    b { display: inline-block; padding: 24px 72px; border-radius: 24px; background: #591FE2; color: #fff; font-size: 38px; font-weight: 600 }
  </style>
  <main>${svg(width, height, paper + mirror, '#2A2058')}
  <div><h1>Meet the mirror booth</h1><p>It greets your guests and makes them shine.</p><b>See how it works</b></div></main>`

const file = fileURLToPath(new URL('banner.png', import.meta.url))
const browser = await chromium.launch({ executablePath: env.CHROMIUM || '/usr/bin/chromium' })
const page = await browser.newPage({ viewport: { width, height } })
await page.setContent(html)
await page.evaluate(() => document.fonts.ready)
await page.screenshot({ path: file, omitBackground: true })
await browser.close()
execFileSync('pngquant', ['--force', '--strip', '--speed', '1', '--output', file, file])
