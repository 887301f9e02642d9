// Clips of the booth's own camera, from the moment they end.
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { measured, ROUNDS } from '../measured.ts'

export default measured(
  {
    'From the tap on "stop" to the clip': 'Its film, remuxed once',
    'Its film, remuxed once': undefined,
  },
  async (note) => {
    const booth = await openBooth({ pageFolder: await buildPage('bench/clips') })
    await booth.page.waitForFunction(() => 'film' in globalThis)
    for (let round = 0; round < ROUNDS; round++) {
      const { clip, remux } = await booth.page.evaluate(() => film(3))
      note('From the tap on "stop" to the clip', clip)
      note('Its film, remuxed once', remux)
    }
    await booth.close()
  },
)
