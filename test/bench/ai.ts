// An AI picture, from the photo to the sharing screen.
import { openBooth } from '../booth.ts'
import { awaitResult, loadEvent, tapButtons } from '../guests.ts'
import { display, measured, ROUNDS, untilDrawn } from '../measured.ts'

export default measured(
  {
    'A picture that takes the AI service ten seconds': 12_500,
  },
  async (note) => {
    const booth = await openBooth({ display })
    const { page, cloud } = booth
    await cloud.endJobs(10_000)
    await loadEvent(booth, 'testEvent')
    for (let round = 0; round < ROUNDS; round++) {
      await tapButtons(page, 'AI Photo', 'Comic', 'Next', 'Take a selfie')
      await untilDrawn(page, '[data-route=Process]')
      await page.evaluate(() => performance.mark('since'))
      note('A picture that takes the AI service ten seconds', await untilDrawn(page, 'img[src*="/gallery/"]'))
      await awaitResult(page)
      await tapButtons(page, 'Confirm')
    }
    await booth.close()
  },
)
