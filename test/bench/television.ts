// How often the booth draws while a television beside it shows a live picture, an animation and a video.
import type { Page } from 'playwright-core'
import { buildPage } from '../buildPage.ts'
import { display, measured, ROUNDS } from '../measured.ts'
import { openTelevisionBooth } from '../television.ts'

export default measured(
  {
    // At least 0.95 times as many frames.
    'From frame to frame, beside the television': ['From frame to frame', 1 / 0.95],
    'From frame to frame': undefined,
  },
  async (note) => {
    const television = await openTelevisionBooth({ pageFolder: await buildPage('bench/television'), display })
    const { page } = television.booth
    await page.waitForFunction(() => 'turn' in globalThis && document.querySelector('video'))
    // Full HD in the booth's points.
    await television.plugIn({ left: 800, top: 0, width: 1422, height: 800 })
    for (let round = 0; round < ROUNDS; round++) {
      note('From frame to frame', await watchFrames(page))
      const opened = television.opens()
      await page.evaluate(() => turn(true))
      const screen = await opened
      await screen.waitForFunction(
        () => document.querySelectorAll('video').length === 2 && document.querySelector('svg, canvas'),
      )
      await page.waitForTimeout(1000)
      note('From frame to frame, beside the television', await watchFrames(page))
      await Promise.all([screen.waitForEvent('close'), page.evaluate(() => turn(false))])
    }
    await television.close()
  },
)

/** The milliseconds from one frame of the page to the next. */
const watchFrames = (page: Page) =>
  page.evaluate(async () => {
    const FRAMES = 180
    const nextFrame = () => new Promise<number>(requestAnimationFrame)
    const begun = await nextFrame()
    for (let frame = 1; frame < FRAMES; frame++) await nextFrame()
    return ((await nextFrame()) - begun) / FRAMES
  })
