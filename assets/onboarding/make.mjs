// Draws the pictures of the first tour, with the screens that screens.mjs has taken: node assets/onboarding/make.mjs [NAME]
import { execFileSync } from 'node:child_process'
import { writeFileSync } from 'node:fs'
import { argv, env } from 'node:process'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'

const size = { width: 1400, height: 1100 }
const at = (name) => fileURLToPath(new URL(name, import.meta.url))
const screen = (name) => at(`../../node_modules/.cache/screens/${name}`)

/** Something in its place: its middle, its size, and by how many degrees it is turned. */
const place = (kind, [x, y, width, height, turn = 0], file) =>
  `<img class="${kind}" src="${screen(file)}" style="left:${x}px;top:${y}px;width:${width}px;height:${height}px;rotate:${turn}deg">`
const tablet = (name, x, y, width, turn) => place('device', [x, y, width, width * 1.6, turn], `${name}.png`)
const phone = (name, x, y, width, turn) => place('device phone', [x, y, width, width * 2.05, turn], `${name}.png`)
const print = (name, x, y, width, height, turn) => place('print', [x, y, width, height, turn], `${name}.jpg`)
/** Buttons as people see them at the booth, only larger. */
const tile = (name, x, y, width) => place('tile', [x, y, width, width], `mode-${name}.png`)

/** What carries a tablet, from the tablet's lower edge to the floor. */
const tripod = (x, y, height) => `
  <svg viewBox="-220 0 440 ${height}" style="left:${x - 220}px;top:${y}px;width:440px" fill="none" stroke-linecap="round">
    <path d="M0,60L-190,${height - 14}M0,60L190,${height - 14}" stroke="#7F72C9" stroke-width="22"/>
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
  .tile { border-radius: 23% }
`

const pictures = {
  ob_a_sample_one: [
    tripod(700, 880, 215),
    print('photo', 250, 430, 340, 506, -9),
    print('strip', 1150, 440, 226, 672, 8),
    tablet('summer', 700, 460, 530),
  ],
  ob_a_sample_two: [
    tablet('countdown', 700, 550, 620),
    ...['Photo', 'GIF', 'Slomo'].map((name, row) => tile(name, 170, 190 + row * 360, 310)),
    ...['Video', 'Boomerang', 'AI Photo'].map((name, row) => tile(name, 1230, 190 + row * 360, 310)),
  ],
  ob_a_sample_three: [
    print('photo', 215, 480, 340, 506, -9),
    tablet('sharing', 650, 550, 620),
    phone('guest', 1170, 620, 390),
  ],
  ob_a_sample_four: [
    tablet('queue-tablet', 290, 580, 500, -5),
    tablet('designs', 1110, 580, 500, 5),
    tablet('summer', 700, 550, 600),
  ],
  ob_b_sample_one: [
    tablet('garden', 290, 580, 500, -5),
    tablet('winter', 1110, 580, 500, 5),
    tablet('birthday', 700, 550, 600),
  ],
  ob_b_sample_two: [tablet('gallery-tablet', 480, 550, 620), phone('queue-phone', 1080, 600, 440)],
}

const browser = await chromium.launch({ executablePath: env.CHROMIUM || '/usr/bin/chromium' })
const page = await browser.newPage({ viewport: size })
for (const [name, parts] of Object.entries(pictures)) {
  if (!name.includes(argv[2] ?? '')) continue
  // A page that is a file may show files.
  const draft = at(`${name}.html`)
  writeFileSync(draft, `<!doctype html><style>${style}</style>${parts.join('')}`)
  await page.goto(`file://${draft}`)
  await page.screenshot({ path: at(`${name}.png`), omitBackground: true })
  execFileSync('pngquant', ['--force', '--strip', '--speed', '1', '--output', at(`${name}.png`), at(`${name}.png`)])
}
await browser.close()
