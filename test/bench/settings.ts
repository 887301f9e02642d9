// A long settings page, drawn again and again as in a booth that has run for a while.
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { display, measured, ROUNDS } from '../measured.ts'

export default measured(
  {
    'A page of 60 settings': 'Its markup, set as HTML',
    'Its markup, set as HTML': undefined,
    'A changed setting shows': 33,
  },
  async (note) => {
    const booth = await openBooth({ pageFolder: await buildPage('bench/settings'), display })
    await booth.page.waitForFunction(() => 'measure' in globalThis)
    for (let round = 0; round < ROUNDS; round++) {
      const { page, markup, change } = await booth.page.evaluate(() => measure())
      note('A page of 60 settings', page)
      note('Its markup, set as HTML', markup)
      note('A changed setting shows', change)
    }
    await booth.close()
  },
)
