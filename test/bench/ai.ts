// An AI picture, from the photo to the sharing screen.
import { openBooth } from '../booth.ts'
import { awaitResult, loadEvent, lookFirst } from '../guests.ts'
import { display, measured, ROUNDS, untilDrawn } from '../measured.ts'

export default measured(
  {
    'A picture that takes the AI service ten seconds': 12_500,
  },
  async (note) => {
    const booth = await openBooth({ display })
    const { page, cloud } = booth
    const tap = async (name: string) => {
      await lookFirst(page)
      await page.getByRole('button', { name, exact: true }).click()
    }
    await cloud.endJobs(10_000)
    await loadEvent(booth, 'testEvent')
    for (let round = 0; round < ROUNDS; round++) {
      for (const name of ['AI Photo', 'Comic', 'Next', 'Take a selfie']) await tap(name)
      await untilDrawn(page, '[data-route=Process]')
      await page.evaluate(() => performance.mark('since'))
      note('A picture that takes the AI service ten seconds', await untilDrawn(page, 'img[src*="/gallery/"]'))
      await awaitResult(page)
      await tap('Confirm')
    }
    await booth.close()
  },
)
