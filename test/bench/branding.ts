// The small screen on the pages of the branding, beside the guests' own, and a list of films.
import { copyFile, mkdir, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import themes from '../../assets/packs/assets_us/themes.zip.mjs'
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { display, measured, ROUNDS } from '../measured.ts'
import { readBrowserTime } from '../programs.ts'

export default measured(
  {
    'A new colour shows on the small screen': ['It is stored, and shows on the main screen', 1.5],
    'It is stored, and shows on the main screen': undefined,
    'From frame to frame, beside an animated theme': ['From frame to frame, on an empty page', 1.1],
    'From frame to frame, on an empty page': undefined,
    'Processor time of ten own films in 10 seconds': ['Processor time of two own films in 10 seconds', 1.3],
    'Processor time of two own films in 10 seconds': undefined,
  },
  async (note) => {
    const { page, data, close } = await openBooth({ pageFolder: await buildPage('bench/branding'), display })
    for (const { name, data: content } of themes()) {
      const path = join(data, 'files/themes', name)
      await mkdir(dirname(path), { recursive: true })
      await writeFile(path, content)
    }
    const films = Array.from({ length: 10 }, (_, film) => `${film}.mp4`)
    await mkdir(join(data, 'files/resources'), { recursive: true })
    for (const film of films) await copyFile('assets/art/party/closing.mp4', join(data, 'files/resources', film))

    await page.waitForFunction(() => 'playTheme' in globalThis)
    for (let round = 0; round < ROUNDS; round++) {
      const { home, small } = await page.evaluate(() => changeColors())
      for (const time of home) note('It is stored, and shows on the main screen', time)
      for (const time of small) note('A new colour shows on the small screen', time)
      const frames = await page.evaluate(() => playTheme())
      note('From frame to frame, beside an animated theme', frames.page)
      note('From frame to frame, on an empty page', frames.plain)
      for (const [amount, count] of [
        ['ten', 10],
        ['two', 2],
      ] as const) {
        await page.evaluate((films) => playFilms(films), films.slice(0, count))
        const before = await readBrowserTime()
        await page.waitForTimeout(10_000)
        note(`Processor time of ${amount} own films in 10 seconds`, (await readBrowserTime()) - before)
      }
    }
    await close()
  },
)
