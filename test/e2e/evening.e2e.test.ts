// An operator's way through two evenings: each event begins with its code, and leaves nothing to the next.
import { readdir } from 'node:fs/promises'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import { askByEmail, awaitResult, loadEvent, openLink, readOutbox, showCode, startPhotos } from '../guests.ts'

/**
 * Runs two events one after the other in a single booth. During the first one the cloud's services
 * fail while a guest asks for a photo, and they recover before the operator closes the event,
 * which must send the message. The second event then starts with empty folders, and its uploads
 * and statistics are checked for traces of the first. Recorded calls are dropped between the two,
 * but the outbox keeps its messages.
 */
let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  return booth.close
})

const services = ['events', 'storage', 'email', 'links'] as const

/**
 * Goes into subfolders too, but lists only files, so empty folders don't count. A folder that
 * doesn't exist makes it throw.
 */
const listFiles = async (folder: string) =>
  (await readdir(join(booth.data, 'files', folder), { recursive: true, withFileTypes: true }))
    .filter((entry) => entry.isFile())
    .map(({ name }) => name)

test('what guests ask for while nothing answers goes out before the event is closed, and the next one is new', async () => {
  const { page, cloud } = booth
  await loadEvent(booth, 'wedding')
  await page.getByRole('heading', { name: 'Emma & Noah' }).waitFor()

  // The event is loaded by now, so the failures meet only what the guests do.
  for (const service of services) await cloud.fail(service, { status: 503 })
  await startPhotos(page, 'single')
  const name = await awaitResult(page)
  await askByEmail(page, 'rosa@example.com')
  await page.getByRole('button', { name: 'Confirm' }).click()
  // The event's heading shows that the booth is back on its main screen although the message
  // couldn't go out.
  await page.getByRole('heading', { name: 'Emma & Noah' }).waitFor()
  expect(await listFiles('gallery')).toContain(name)

  // Closing comes after this, as it has to deliver what was left waiting.
  for (const service of services) await cloud.mend(service)
  await page.getByRole('button', { name: 'Settings' }).click()
  await page.getByRole('button', { name: 'Close Event' }).click()
  await page.getByRole('button', { name: 'Continue to Close Event' }).click()
  await showCode(booth, 'wedding')
  await page.getByText('Done!').waitFor()
  await page.getByRole('button', { name: 'Exit and close the event' }).click()
  await page.locator('[data-route=Landingscreen]').waitFor()
  const [message] = await readOutbox(booth)
  expect(message?.to).toBe('rosa@example.com')
  // Without a message this compares undefined with the name, and fails.
  expect(message && (await openLink(message)).name).toBe(name)

  // From here on the recorded calls are those of the second event alone.
  for (const service of services) await cloud.forget(service)
  await loadEvent(booth, 'ordinary')
  await page.getByRole('heading', { name: 'Company Dinner' }).waitFor()
  for (const folder of ['gallery', 'print-strips', 'originals', 'overlays', 'resources'])
    expect(await listFiles(folder)).toEqual([])

  await startPhotos(page)
  const next = await awaitResult(page)
  await askByEmail(page, 'juan@example.com')
  await page.getByRole('button', { name: 'Confirm' }).click()
  // The first guest's message is still there, so the second one makes two.
  await expect.poll(async () => (await readOutbox(booth)).length).toBe(2)
  const uploads = (await cloud.calls('storage')).filter(({ method }) => method === 'PUT')
  // `every` is also true for an empty list; the next check makes sure that this event's photo is
  // among the uploads.
  expect(uploads.every(({ path }) => path.includes('/300101/'))).toBe(true)
  expect(uploads.some(({ path }) => path.endsWith(next))).toBe(true)
  const statistics = (await cloud.calls('events')).filter(({ path }) => path.endsWith('/analytics'))
  expect(statistics.map(({ body }) => (body as { id_event: number }).id_event)).not.toContain(218900)
})
