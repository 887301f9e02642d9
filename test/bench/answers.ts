// From the opened page to the live view.
import { openBooth } from '../booth.ts'
import { openWedding, readNotices } from '../guests.ts'
import { display, markClicks, measured, ROUNDS, untilDrawn } from '../measured.ts'

export default measured(
  {
    'The first screen shows': 3000,
    'A plain page': undefined,
    'A tap is answered': 100,
    'The first tap after a session': ['A tap is answered', 1.5],
    'Live view, while the camera opens': undefined,
    'Live view, with the camera open': 500,
  },
  async (note) => {
    const booth = await openBooth({ open: false, display })
    await booth.context.addInitScript(markClicks)
    for (let round = 0; round < ROUNDS; round++) {
      const page = await booth.openPage()
      note('The first screen shows', await untilDrawn(page, '[data-route=Landingscreen] button'))
      await page.goto(booth.cloud.address, { waitUntil: 'commit' })
      note('A plain page', await untilDrawn(page, 'body'))
      await page.close()
    }

    await booth.openPage()
    await openWedding(booth)
    for (let round = 0; round < ROUNDS; round++) {
      await booth.page.close()
      const page = await booth.openPage()
      for (const [tap, live] of [
        ['A tap is answered', 'Live view, while the camera opens'],
        ['The first tap after a session', 'Live view, with the camera open'],
      ] as const) {
        await readNotices(page)
        await page.getByRole('button', { name: 'Photo', exact: true }).click()
        note(tap, await untilDrawn(page, '[data-route=Session] button'))
        await page.getByRole('button', { name: '1', exact: true }).click()
        note(live, await untilDrawn(page, '[data-route=Session] video'))
        await page.getByRole('button', { name: 'Close' }).click()
      }
    }
    await booth.close()
  },
)
