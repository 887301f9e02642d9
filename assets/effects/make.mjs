// Films the clips of the effects gallery, each with the effect's own graph: node assets/effects/make.mjs
// Guests laugh for a moment before the effect begins.
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'
import { runnerImport } from 'vite'

const SECONDS = 3
const RATE = 30
/** Some effects move by pixels, so they get a film of a usual size, and visitors a small copy. */
const size = { width: 720, height: 960 }

const at = (name) => fileURLToPath(new URL(name, import.meta.url))
const load = async (path) => (await runnerImport(at(`../../src/${path}`))).module
const { videoEffectsAvailable, VideoEffect } = await load('core/media/videoEffects.ts')
const { manageVideoEffects } = await load('video/effects/manageVideoEffects.ts')
const { getStart } = await load('video/effects/selectedFilter.ts')
const { createArgs } = await load('video/arguments.ts')

const folder = mkdtempSync(join(tmpdir(), 'effects-'))
const [guests, logo, negative, changed] = ['guests', 'logo', 'negative', 'changed'].map((name) =>
  join(folder, `${name}.mp4`),
)
const paper = at('../art/party/overlay_black_confetti.mp4')

async function run(options, pictures = []) {
  const ffmpeg = spawn('ffmpeg', ['-loglevel', 'error', '-y', ...options], { stdio: ['pipe', 'inherit', 'inherit'] })
  ffmpeg.stdin.end(Buffer.concat(pictures))
  const [code] = await once(ffmpeg, 'close')
  if (code !== 0) throw new Error(`FFmpeg failed: ${options.join(' ')}`)
}

/** The drawn guests move by themselves, and stop for each picture of their film. */
async function filmGuests() {
  const executablePath = process.env.CHROMIUM || '/usr/bin/chromium'
  const browser = await chromium.launch({ executablePath, args: ['--no-sandbox'] })
  const page = await browser.newPage({ viewport: { width: 1920, height: 1080 } })
  await page.goto(new URL('../art/guests/kids.svg', import.meta.url).href)
  const pictures = []
  for (let picture = 0; picture < SECONDS * RATE; picture++) {
    await page.evaluate(
      (time) => {
        for (const animation of document.getAnimations()) {
          animation.pause()
          animation.currentTime = time
        }
      },
      (1000 * picture) / RATE,
    )
    pictures.push(await page.screenshot({ type: 'jpeg', quality: 95 }))
  }
  await browser.close()
  const shape = `crop=810:1080,scale=${size.width}:${size.height},setsar=1,format=yuv420p`
  await run(['-f', 'image2pipe', '-framerate', String(RATE), '-i', '-', '-vf', shape, '-crf', '12', guests], pictures)
}

await filmGuests()
/** What lies over the guests: the party's logo on black, and confetti on black or on white. */
const ground = ['-f', 'lavfi', '-i', `color=black:s=${size.width}x${size.height}:d=${SECONDS}`]
const corner = '[1]scale=300:-1[logo];[0][logo]overlay=20:H-h-20'
await run([...ground, '-i', at('../art/party/logo.png'), '-filter_complex', corner, logo])
await run(['-i', paper, '-vf', 'negate', negative])
const overlays = new Map([
  [VideoEffect.OVERLAY_ALPHA, logo],
  [VideoEffect.OVERLAY_BLACK, paper],
  [VideoEffect.OVERLAY_COLOR, negative],
])

for (const { key, title: effect } of videoEffectsAvailable) {
  const overlay = overlays.get(effect)
  const entry = { effect, timeStart: 0.2, timeEnd: 1, color: overlay && '#ffffff' }
  const graph = manageVideoEffects(entry, { size, exportFps: RATE, expectedDuration: SECONDS })
  // The timing of slow motion has no look of its own.
  if (!graph) continue
  const inputs = overlay ? ['-stream_loop', '-1', '-i', overlay] : []
  const start = overlay ? '' : getStart({ entry, exportFps: RATE })
  const filters = [...inputs, '-filter_complex', `${start} ${graph}`, '-t', String(SECONDS)]
  await run(createArgs([guests, guests, guests], filters, 0, changed))
  const small = ['-vf', 'scale=240:-2,format=yuv420p', '-r', '25', '-an', '-movflags', '+faststart']
  const coding = ['-c:v', 'libx264', '-preset', 'veryslow', '-tune', 'animation', '-crf', '26']
  await run(['-i', changed, ...small, ...coding, at(`${key}.mp4`)])
}
rmSync(folder, { recursive: true })
