// An AI picture, from the photo to the sharing screen, and the catalogue that operators choose from.
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { awaitResult, loadEvent, tapButtons } from '../guests.ts'
import { display, measured, type Note, ROUNDS, untilDrawn } from '../measured.ts'

export default measured(
  {
    'A picture that takes the AI service ten seconds': 12_500,
    'A catalogue of 200 styles shows its first tiles': 'Their pictures, on a plain page',
    'Their pictures, on a plain page': undefined,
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
    await openCatalogue(note)
  },
)

type Names = 'A catalogue of 200 styles shows its first tiles' | 'Their pictures, on a plain page'

async function openCatalogue(note: Note<Names>) {
  const { page, cloud, close } = await openBooth({ pageFolder: await buildPage('bench/catalogue'), display })
  await page.waitForFunction(() => 'measureCatalogue' in globalThis)
  for (let round = 0; round < ROUNDS; round++) {
    // The service has ten, but to the browser each address is another picture.
    const pictures = Array.from(
      { length: 200 },
      (_, index) => `${cloud.address}/ai/previews/style-${11 + (index % 10)}.jpg?${round}-${index}`,
    )
    const { catalogue, plain } = await page.evaluate((pictures) => measureCatalogue(pictures), pictures)
    note('A catalogue of 200 styles shows its first tiles', catalogue)
    note('Their pictures, on a plain page', plain)
  }
  await close()
}
