// An operator gives ten films another sound. The booth may add little to what FFmpeg needs for it.
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { measured } from '../measured.ts'

export default measured(
  {
    'Another sound for ten films': ["FFmpeg's own time for it", 1.1],
    "FFmpeg's own time for it": undefined,
  },
  async (note) => {
    const booth = await openBooth({ pageFolder: await buildPage('bench/sounds') })
    await booth.page.waitForFunction(() => 'replaceSounds' in globalThis)
    // Each takes a minute on a busy machine.
    for (let round = 0; round < 3; round++) {
      const { all, runs } = await booth.page.evaluate(() => replaceSounds())
      note('Another sound for ten films', all)
      note("FFmpeg's own time for it", runs)
    }
    await booth.close()
  },
)
