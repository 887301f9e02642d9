// A film without effects, which is already six runs of FFmpeg. Only the first and the last film may be encoded.
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { measured, ROUNDS } from '../measured.ts'

export default measured(
  {
    'From a recording of ten seconds to the film': ["FFmpeg's own time for it", 1.1],
    "FFmpeg's own time for it": ['One run of FFmpeg that does as much', 2.8],
    'One run of FFmpeg that does as much': undefined,
  },
  async (note) => {
    const booth = await openBooth({ pageFolder: await buildPage('bench/films') })
    await booth.page.waitForFunction(() => 'makeFilm' in globalThis)
    for (let round = 0; round < ROUNDS; round++) {
      const { film, runs, single } = await booth.page.evaluate(() => makeFilm())
      note('From a recording of ten seconds to the film', film)
      note("FFmpeg's own time for it", runs)
      note('One run of FFmpeg that does as much', single)
    }
    await booth.close()
  },
)
