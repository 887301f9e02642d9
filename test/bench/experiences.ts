// The experience booth's home beside the ordinary one, when guests come back to it.
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { display, measured, ROUNDS } from '../measured.ts'

export default measured(
  {
    'Back from an experience, the tiles stand': ['Back from a session, the buttons stand', 1.5],
    'Back from a session, the buttons stand': undefined,
  },
  async (note) => {
    const { page, close } = await openBooth({ pageFolder: await buildPage('bench/experiences'), display })
    await page.waitForFunction(() => 'comeBack' in globalThis)
    // The first time builds the grid.
    await page.evaluate(() => comeBack(true))
    for (let round = 0; round < ROUNDS; round++) {
      note('Back from an experience, the tiles stand', await page.evaluate(() => comeBack(true)))
      note('Back from a session, the buttons stand', await page.evaluate(() => comeBack(false)))
    }
    await close()
  },
)
