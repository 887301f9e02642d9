// Draws the pictures of the first tour from the screens that screens.mjs has taken: node assets/onboarding/make.mjs [NAME]
import { execFileSync } from 'node:child_process'
import { readFileSync, writeFileSync } from 'node:fs'
import { argv, env } from 'node:process'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'

const size = { width: 1400, height: 1100 }
const screens = new URL('../../node_modules/.cache/screens/', import.meta.url)

const image = (name) => `data:image/png;base64,${readFileSync(new URL(`${name}.png`, screens), 'base64')}`
const at = ({ x, y, width, height, turn = 0 }) =>
  `left:${x}px;top:${y}px;width:${width}px;height:${height}px;rotate:${turn}deg;`

/** A tablet, or with a height of its own a phone, around a screen. Its place is the screen's. */
const device = (name, place) => `<div class="device" style="${at(place)}"><img src="${image(name)}"></div>`
const style = `
  body { margin: 0 }
  div { position: absolute; box-sizing: content-box }
  .device { border: 18px solid #17122E; outline: 6px solid #A79BE8; border-radius: 44px; margin: -18px; background: #17122E }
  .device img { width: 100%; height: 100%; border-radius: 24px; display: block; object-fit: cover; object-position: top }
  .tile { position: absolute; border-radius: 64px }
`

const upright = (x, y, width, turn) => ({ x, y, width, height: width * 1.6, turn })
const phone = (x, y, width, turn) => ({ x, y, width, height: width * 2.08, turn })

const modes = ['Photo', 'Video', 'GIF', 'Boomerang', 'Slomo', 'AI Photo']
const tiles = modes.map(
  (name, place) =>
    `<img class="tile" src="${image(`mode-${name}`)}" style="${at({ x: place % 2 ? 1100 : 10, y: 50 + 350 * (place >> 1), width: 290, height: 290 })}">`,
)

const pictures = {
  ob_a_sample_one: device('countdown', upright(420, 30, 560)),
  ob_a_sample_two: device('party', upright(400, 30, 600)) + tiles.join(''),
  ob_a_sample_three: device('sharing', upright(180, 40, 600)) + device('guest', phone(900, 200, 380)),
  ob_a_sample_four:
    device('queue', upright(30, 160, 460)) +
    device('designs', upright(910, 160, 460)) +
    device('party', upright(420, 40, 560)),
  ob_b_sample_one:
    device('wedding', upright(30, 160, 460)) +
    device('birthday', upright(910, 160, 460)) +
    device('party', upright(420, 40, 560)),
  ob_b_sample_two: device('queue', upright(180, 40, 600)) + device('guest', phone(900, 200, 380)),
}

const browser = await chromium.launch({ executablePath: env.CHROMIUM || '/usr/bin/chromium' })
const page = await browser.newPage({ viewport: size })
for (const [name, drawing] of Object.entries(pictures)) {
  if (!name.includes(argv[2] ?? '')) continue
  const file = fileURLToPath(new URL(`${name}.png`, import.meta.url))
  await page.setContent(`<style>${style}</style>${drawing}`)
  writeFileSync(file, await page.screenshot({ omitBackground: true }))
  execFileSync('pngquant', ['--force', '--strip', '--speed', '1', '--output', file, file])
}
await browser.close()
