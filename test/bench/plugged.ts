// What is plugged in, beside the bare programs that the booth drives it with.
import { readFile } from 'node:fs/promises'
import { setTimeout as wait } from 'node:timers/promises'
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { plugInDslr } from '../devices/dslr.ts'
import { plugInPrintBox } from '../devices/printBox.ts'
import { measured, ROUNDS } from '../measured.ts'
import { photographPlain } from './plugged/photographPlain.ts'

export default measured(
  {
    'From the tap on "print" to the print box': ['Its pass through FFmpeg', 1.3],
    'Its pass through FFmpeg': undefined,
    'A photo of the DSLR': ['gphoto2 alone', 1.3],
    'gphoto2 alone': undefined,
  },
  async (note) => {
    const box = await plugInPrintBox()
    const pageFolder = await buildPage('bench/plugged')
    const photo = await readFile('docs/booth.jpg')
    const camera = await plugInDslr(photo)
    const settings = { QUENVAR_PORT: String(box.port), DSLR_PORT: camera.port }
    const booth = await openBooth({ pageFolder, settings })
    await booth.page.waitForFunction(() => 'photograph' in globalThis)
    for (let round = 0; round < ROUNDS; round++) {
      const { begun, pass } = await booth.page.evaluate(() => print())
      while (box.prints.length <= round) await wait(10)
      note(
        'From the tap on "print" to the print box',
        performance.timeOrigin + Number(box.prints.at(-1)?.begun) - begun,
      )
      note('Its pass through FFmpeg', pass)
      note('A photo of the DSLR', await booth.page.evaluate(() => photograph()))
    }
    await booth.close()
    for (const time of await photographPlain(camera.port, ROUNDS)) note('gphoto2 alone', time)
    await Promise.all([box.unplug(), camera.unplug()])
  },
)
