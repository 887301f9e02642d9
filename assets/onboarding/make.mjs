// Draws the pictures of the first tour, with the screens that screens.mjs has taken: node assets/onboarding/make.mjs [NAME]
import { execFileSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { argv, env } from 'node:process'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'

const size = { width: 1400, height: 1100 }
const at = (name) => fileURLToPath(new URL(name, import.meta.url))
const screen = (name) => `data:image;base64,${readFileSync(at(`../../node_modules/.cache/screens/${name}`), 'base64')}`

/** Something in its place: its middle, its size, and by how many degrees it is turned. */
const place = (kind, [x, y, width, height, turn = 0], file) =>
  `<img class="${kind}" src="${screen(file)}" style="left:${x}px;top:${y}px;width:${width}px;height:${height}px;rotate:${turn}deg">`
const tablet = (name, x, y, width, turn) => place('device', [x, y, width, width * 1.6, turn], `${name}.png`)
const phone = (name, x, y, width, turn) => place('device phone', [x, y, width, width * 2.05, turn], `${name}.png`)
const print = (name, x, y, width, height, turn) => place('print', [x, y, width, height, turn], `${name}.jpg`)
/** Buttons as people see them at the booth, only larger. */
const tile = (name, x, y, width) => place('tile', [x, y, width, width], `mode-${name}.png`)
const share = (name, x, y) => place('share', [x, y, 200, 200], `share-${name}.png`)

/** What carries a tablet, from the tablet's lower edge to the floor. */
const tripod = (x, y, height) => `
  <svg viewBox="-220 0 440 ${height}" style="left:${x - 220}px;top:${y}px;width:440px" fill="none" stroke-linecap="round">
    <path d="M0,60L-170,${height - 14}M0,60L170,${height - 14}" stroke="#7F72C9" stroke-width="22"/>
    <path d="M0,0V${height - 14}" stroke="#A79BE8" stroke-width="26"/>
    <path d="M-30,52H30" stroke="#D3CCFF" stroke-width="34"/>
  </svg>`

const style = `
  body { margin: 0 }
  img, svg { position: absolute }
  img { translate: -50% -50%; object-fit: cover; object-position: top }
  .device { border: 18px solid #17122E; outline: 6px solid #A79BE8; border-radius: 44px; background: #17122E }
  .phone { border-width: 14px; border-radius: 52px }
  .print { border-radius: 4px }
  .share { border-radius: 23%; object-view-box: inset(8px 26px 83px 26px) }
  .tile { border-radius: 23% }
`

/** Three screens of equal rank. */
const phones = (left, middle, right) => [
  phone(left, 235, 690, 370),
  phone(middle, 700, 618, 440),
  phone(right, 1165, 690, 370),
]

const pictures = {
  ob_a_sample_one: [
    tripod(700, 850, 240),
    print('photo', 262, 430, 350, 521, -9),
    print('strip', 1135, 440, 234, 696, 8),
    tablet('booth', 700, 438, 510),
  ],
  ob_a_sample_two: [
    tablet('countdown', 700, 550, 620),
    ...['Photo', 'GIF', 'Slomo'].map((name, row) => tile(name, 185, 200 + row * 350, 290)),
    ...['Video', 'Boomerang', 'AI Photo'].map((name, row) => tile(name, 1215, 200 + row * 350, 290)),
  ],
  ob_a_sample_three: [
    print('photo', 232, 415, 340, 506, -8),
    tablet('sharing', 686, 430, 490),
    phone('guest', 1172, 430, 360),
    ...['QR', 'SMS', 'Email'].map((name, column) => share(name, 460 + column * 240, 980)),
  ],
  ob_a_sample_four: phones('queue', 'summer', 'designs'),
  ob_b_sample_one: phones('garden', 'birthday', 'winter'),
  ob_b_sample_two: [tablet('gallery', 410, 550, 630), phone('queue', 1035, 598, 450)],
}

const browser = await chromium.launch({ executablePath: env.CHROMIUM || '/usr/bin/chromium' })
const page = await browser.newPage({ viewport: size })
for (const [name, parts] of Object.entries(pictures)) {
  if (!name.includes(argv[2] ?? '')) continue
  await page.setContent(`<style>${style}</style>${parts.join('')}`)
  await page.screenshot({ path: at(`${name}.png`), omitBackground: true })
  execFileSync('pngquant', ['--force', '--strip', '--speed', '1', '--output', at(`${name}.png`), at(`${name}.png`)])
}
await browser.close()
