// From an event's code to the record of the current event.
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { measured, ROUNDS } from '../measured.ts'

export default measured(
  {
    'An event with a file of every kind': 'Its files alone',
    'Its files alone': undefined,
    'A settings tree fills the preferences': ['Its text is parsed', 10],
    'Its text is parsed': undefined,
    'A setting changes in an event with all of them': 'The record is written',
    'The record is written': undefined,
  },
  async (note) => {
    const booth = await openBooth({ pageFolder: await buildPage('bench/events') })
    const { page, cloud, data } = booth
    await page.waitForFunction(() => 'load' in globalThis)
    const { files: code } = await (await fetch(`${cloud.address}/events/codes`)).json()
    for (let round = 0; round < ROUNDS; round++) {
      await cloud.forget('events')
      note('An event with a file of every kind', await page.evaluate((code) => load(code), code))
      const files = (await cloud.calls('events')).filter(({ path }) => path.includes('/assets/'))
      note('Its files alone', await downloadPlain(code, `${cloud.address}/events`, files, join(data, 'cache')))
      const { mapping, parsing } = await page.evaluate(() => map())
      note('A settings tree fills the preferences', mapping)
      note('Its text is parsed', parsing)
      const { changing, writing } = await page.evaluate(() => change())
      note('A setting changes in an event with all of them', changing)
      note('The record is written', writing)
    }
    await booth.close()
  },
)

async function downloadPlain(code: string, backend: string, files: { path: string }[], folder: string) {
  const { event_id, key } = JSON.parse(code)
  const { token } = await (await fetch(`${backend}/prod/events/qr?i=${event_id}&t=${key}`)).json()
  const begun = performance.now()
  await Promise.all(
    files.map(async ({ path }, position) => {
      const answer = await fetch(backend + path, { headers: { authorization: `Bearer ${token}` } })
      await writeFile(join(folder, `plain-${position}`), new Uint8Array(await answer.arrayBuffer()))
    }),
  )
  return performance.now() - begun
}
