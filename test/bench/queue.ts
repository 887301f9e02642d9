// At the end of an evening, with a guest at the booth.
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { measured, ROUNDS } from '../measured.ts'
import { eventFolder, putObject } from '../storage.ts'

export default measured(
  {
    'A run over 1,500 results holds up the page for': 50,
  },
  async (note) => {
    const booth = await openBooth({ pageFolder: await buildPage('bench/queue') })
    await booth.page.waitForFunction(() => 'confirmUploads' in globalThis)
    const names = Array.from({ length: 1500 }, (_, number) => `${number}-20260912-201500.000-photo-6x4.jpg`)
    for (const name of names) await putObject(booth, `${eventFolder(218900)}/${name}`, Buffer.from('a picture'))
    for (let round = 0; round < ROUNDS; round++)
      note(
        'A run over 1,500 results holds up the page for',
        await booth.page.evaluate((names) => confirmUploads(names), names),
      )
    await booth.close()
  },
)
