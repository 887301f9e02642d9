// Films drawings in Chromium.
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { chromium } from 'playwright-core'

/**
 * Used both for the times at which frames are drawn and for the rate FFmpeg is told; if the two
 * differed, the film would run too fast or too slow.
 */
const RATE = 25

/** `draw` answers the SVG at a second of the film, `sound` are options of FFmpeg that begin with its input. */
export async function film(path, draw, { width, height, seconds, sound = [], quality = 27 }) {
  const executablePath = process.env.CHROMIUM || '/usr/bin/chromium'
  const browser = await chromium.launch({ executablePath, args: ['--no-sandbox'] })
  const page = await browser.newPage({ viewport: { width, height } })
  await page.setContent('<style>body{margin:0}svg{display:block}</style><main></main>')
  // FFmpeg reads the pictures from standard input as its first input, and `sound` adds its own
  // after it. The pixel format yuv420p with libx264 needs an even width and height.
  const options = [
    ...['-loglevel', 'error', '-y', '-f', 'image2pipe', '-framerate', String(RATE), '-i', '-'],
    ...[...sound, '-t', String(seconds), '-ar', '48000', '-b:a', '48k'],
    ...['-c:v', 'libx264', '-preset', 'veryslow', '-tune', 'animation', '-crf', String(quality)],
    ...['-pix_fmt', 'yuv420p', '-movflags', '+faststart', path],
  ]
  const ffmpeg = spawn('ffmpeg', options, { stdio: ['pipe', 'inherit', 'inherit'] })
  // Four seconds give 100 frames, from 0 to 3.96. The frame at 4 is left out, so a loop of that
  // length doesn't show its first picture twice.
  for (let index = 0; index < seconds * RATE; index++) {
    await page.$eval('main', (main, drawing) => (main.innerHTML = drawing), draw(index / RATE))
    // `write` answers false once its buffer is full; waiting for the drain keeps screenshots from
    // piling up in memory.
    if (!ffmpeg.stdin.write(await page.screenshot())) await once(ffmpeg.stdin, 'drain')
  }
  // The end of the input tells FFmpeg that no frame follows, and only then can it finish the file
  // and exit.
  ffmpeg.stdin.end()
  await once(ffmpeg, 'exit')
  await browser.close()
}
