// Draws the example of an advertisement for operators: node assets/banner/make.mjs
import { execFileSync } from 'node:child_process'
import { writeFileSync } from 'node:fs'
import { env } from 'node:process'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'
import { cast, confetti, svg } from '../art/kit/people.mjs'

const [width, height] = [1080, 1500]

/** Full-length, with the guests who stand before it: name, place, size, and what they wear and how they look. */
const guests = [
  ['tom', [-140, -560], 0.98, { extra: ['crown'], mouth: 'laugh', eyes: 'wink' }],
  ['ada', [140, -530], 1, { extra: ['earrings', 'stars'] }],
  ['oma', [0, -350], 0.92, { extra: ['hearts'], mouth: 'laugh' }],
  ['leo', [-165, -200], 0.82, { extra: ['partyhat'], eyes: 'happy' }],
  ['mia', [165, -195], 0.82, { extra: ['bowhair'], eyes: 'happy' }],
]
const arch = (r, up = 640) => `M${-r},0V${-up}A${r},${r} 0 0 1 ${r},${-up}V0Z`

/** Lamps along the frame. */
const lamps = Array.from({ length: 23 }, (_, index) => {
  const angle = Math.PI * (1 + index / 22)
  return `<circle cx="${322 * Math.cos(angle)}" cy="${-640 + 322 * Math.sin(angle)}" r="9" fill="#FFF3DC"/>`
})

const mirror = `<g transform="translate(540,1120)">
  <path d="${arch(348)}" fill="#F9B233"/>${lamps.join('')}
  <path d="${arch(296)}" fill="#D3CCFF"/>
  <clipPath id="glass"><path d="${arch(296)}"/></clipPath>
  <g clip-path="url(#glass)">
    <path d="M-300,-420L120,-1000H230L-300,-270ZM-300,-210L280,-1000H330L-300,-140Z" fill="#fff" opacity=".45"/>
    <g style="filter:drop-shadow(14px 8px 0 rgba(40,20,60,.16))">
      ${guests.map(([name, [x, y], s, face]) => cast[name]({ x, y, s, ...face })).join('')}
    </g>
  </g></g>`

const style = `
  @font-face { font-family: Inter; src: url(${new URL('../../node_modules/@fontsource-variable/inter/files/inter-latin-wght-normal.woff2', import.meta.url)}) }
  body { margin: 0; font-family: Inter; color: #fff; text-align: center }
  svg { position: absolute; left: 0 }
  div { position: absolute; inset: 1120px 0 0; background: #591FE2; padding-top: 54px }
  h1 { margin: 0; font-size: 84px; font-weight: 700; letter-spacing: -2px }
  p { margin: 14px 0 34px; font-size: 40px }
  span { display: inline-block; padding: 22px 56px; border-radius: 20px; background: #fff; color: #591FE2; font-size: 38px; font-weight: 600 }
`
const scene = svg(
  width,
  height,
  confetti(width, 1120, 80, 12, ['#FFFFFF', '#D8D4FF', '#F98370', '#F9B233', '#54B385']) + mirror,
  '#2A2058',
)
const html = `<style>${style}</style>${scene}<div><h1>Meet the mirror booth</h1><p>Your guests, head to toe.</p><span>See how it works</span></div>`

const file = fileURLToPath(new URL('banner.png', import.meta.url))
const browser = await chromium.launch({
  executablePath: env.CHROMIUM || '/usr/bin/chromium',
  args: ['--allow-file-access-from-files'],
})
const page = await browser.newPage({ viewport: { width, height } })
const draft = fileURLToPath(new URL('banner.html', import.meta.url))
writeFileSync(draft, html)
await page.goto(`file://${draft}`)
await page.evaluate(() => document.fonts.ready)
await page.screenshot({ path: file })
await browser.close()
execFileSync('pngquant', ['--force', '--strip', '--speed', '1', '--output', file, file])
