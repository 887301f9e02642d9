// Makes the film that Chromium shows in place of a camera: example guests who laugh, sway and wave, as a seamless loop.
//   node scripts/camera.mjs guests.mjpeg
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync } from 'node:fs'
import { mkdir, rename } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { argv, pid } from 'node:process'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'
import { findProgram } from './programs.mjs'

const guests = ['couple', 'family', 'friends', 'kids']
const picturesPerSecond = 15
/** The guests are drawn for 1920 x 1080 pixels; two thirds of that are enough for a camera. */
const view = { viewport: { width: 1920, height: 1080 }, deviceScaleFactor: 2 / 3 }
const root = fileURLToPath(new URL('..', import.meta.url))

/** What makes Chromium show the guests in place of a camera. */
export const guestCamera = async () => [
  '--use-fake-device-for-media-stream',
  `--use-file-for-fake-video-capture=${await guestFilm()}`,
]

/** The film's path. It is made at the first call and kept. */
export async function guestFilm(path = join(root, 'node_modules/.cache/guests.mjpeg')) {
  if (existsSync(path)) return path
  console.log('Drawing the guests …')
  await mkdir(dirname(path), { recursive: true })
  const browser = await chromium.launch({ executablePath: findProgram('chromium'), chromiumSandbox: false })
  try {
    const seconds = await Promise.all(guests.map((group, second) => filmSecond(browser, group, second)))
    // Two tests may make it at once: each writes its own file, and the last one stays.
    await writeFilm(seconds.flat(), `${path}.${pid}`)
    await rename(`${path}.${pid}`, path)
  } finally {
    await browser.close()
  }
  return path
}

/** One second of a group's movement, which repeats every four seconds. */
async function filmSecond(browser, group, second) {
  const page = await browser.newPage(view)
  await page.goto(new URL(`../assets/art/guests/${group}.svg`, import.meta.url).href)
  const pictures = []
  for (let picture = 0; picture < picturesPerSecond; picture++) {
    await page.evaluate(
      (time) => {
        for (const animation of document.getAnimations()) {
          animation.pause()
          animation.currentTime = time
        }
      },
      (second + picture / picturesPerSecond) * 1000,
    )
    pictures.push(await page.screenshot({ type: 'jpeg', quality: 92 }))
  }
  return pictures
}

async function writeFilm(pictures, path) {
  const input = ['-f', 'image2pipe', '-c:v', 'mjpeg', '-framerate', String(picturesPerSecond), '-i', '-']
  // Chromium reads the film in video range.
  const colours = ['-vf', 'scale=in_range=pc:out_range=tv,format=yuv420p', '-strict', 'unofficial']
  const output = ['-c:v', 'mjpeg', '-q:v', '4', '-f', 'mjpeg', path]
  const ffmpeg = spawn('ffmpeg', ['-loglevel', 'error', '-y', ...input, ...colours, ...output], {
    stdio: ['pipe', 'inherit', 'inherit'],
  })
  ffmpeg.stdin.end(Buffer.concat(pictures))
  const [code] = await once(ffmpeg, 'close')
  if (code !== 0) throw new Error('FFmpeg could not write the film of the guests')
}

if (argv[1] === fileURLToPath(import.meta.url)) console.log(await guestFilm(argv[2]))
