// Guests who want to be seen moving, from the tap on a session's button to the film behind the link in their message.
import { execFile } from 'node:child_process'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { expect, test } from 'vitest'
import { openBooth } from '../booth.ts'
import { askByEmail, awaitResult, loadEvent, openLink, readOutbox } from '../guests.ts'

const run = promisify(execFile)

test.each([
  // These last as long as the booth's clock says, and the camera films in real time.
  ['Slomo', 4, 1],
  ['Boomerang', 6, 1],
  ['GIF', 6, 4],
  ['Video', 2, 2],
])('"%s" gives a film of %i seconds, which is behind the link in the message', async (session, seconds, speed) => {
  const booth = await openBooth({ speed })
  const { page, data } = booth
  await loadEvent(booth, 'party')
  await page.getByRole('button', { name: session, exact: true }).click()
  await page.getByRole('button', { name: '1', exact: true }).click()
  let longest = seconds
  if (session === 'Video') {
    const begun = performance.now()
    const stop = page.getByRole('button', { name: 'Stop' })
    await stop.waitFor()
    await page.waitForTimeout(seconds * 1000)
    await stop.click()
    // On a busy machine the finger comes later.
    longest = (performance.now() - begun) / 1000
  }
  const name = await awaitResult(page)
  await askByEmail(page, 'a@b.io')
  await page.getByRole('button', { name: 'Confirm' }).click()

  await expect.poll(() => readOutbox(booth)).toHaveLength(1)
  const [message] = await readOutbox(booth)
  const { name: linked, content } = await openLink(message as NonNullable<typeof message>)
  expect(linked).toBe(name)
  const film = join(data, 'files/gallery', name)
  expect(content.equals(await readFile(film))).toBe(true)
  const { stdout } = await run('ffprobe', ['-v', 'error', '-show_entries', 'format=duration', '-of', 'csv=p=0', film])
  // The camera of a busy machine loses some pictures.
  expect(Number(stdout)).toBeGreaterThan(seconds - 1)
  expect(Number(stdout)).toBeLessThan(longest + 1)
  await booth.close()
})
