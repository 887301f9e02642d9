// The slider of a photo effect, with a large picture that follows each of its steps.
import type { Page } from 'playwright-core'
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { lookFirst } from '../guests.ts'
import { display, measured, ROUNDS } from '../measured.ts'

export default measured(
  {
    'A step of the photo slider': 'A step of the slider alone',
    'A step of the slider alone': undefined,
  },
  async (note) => {
    const booth = await openBooth({ pageFolder: await buildPage('bench/effects'), display })
    const { page } = booth
    await page.waitForFunction(() => 'show' in globalThis)
    for (let round = 0; round < ROUNDS; round++) {
      await page.evaluate(() => show('slider'))
      note('A step of the slider alone', await slide(page))
      await page.evaluate(() => show('effects'))
      for (const name of ['Edit Effects', 'Options: Hue']) {
        await page.getByRole('button', { name }).click()
        await lookFirst(page)
      }
      note('A step of the photo slider', await slide(page))
    }
    await booth.close()
  },
)

/** Moves the slider with every frame, and answers how long one takes. */
async function slide(page: Page) {
  await page.getByRole('slider').hover()
  await page.mouse.down()
  const time = await page.getByRole('slider').evaluate(async (marker) => {
    const nextFrame = () => new Promise<number>(requestAnimationFrame)
    const STEPS = 60
    const clientY = marker.getBoundingClientRect().y
    const begun = await nextFrame()
    for (let step = 1; step <= STEPS; step++) {
      const clientX = innerWidth * (0.5 + 0.4 * Math.sin((step / STEPS) * Math.PI))
      marker.dispatchEvent(new PointerEvent('pointermove', { bubbles: true, pointerId: 1, clientX, clientY }))
      await nextFrame()
    }
    return ((await nextFrame()) - begun) / (STEPS + 1)
  })
  await page.mouse.up()
  return time
}
