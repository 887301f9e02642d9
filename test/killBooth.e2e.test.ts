// Host and page, killed while guests take their photos and ask for them. No finished photo and no accepted message may be
// lost, and nobody may get another guest's photo.
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type Booth, openBooth } from './booth.ts'
import { askByEmail, awaitResult, openLink, openWedding, readNotices, readOutbox, startPhotos } from './guests.ts'

/** Real seconds from the tap on the photo button to the thanks. */
const GUEST = 4000
const kills = Array.from({ length: Number(process.env.KILLS ?? 5) }, (_, index) => ({
  victim: index % 2 ? 'page' : 'host',
  // Spread evenly, and the same in every run.
  after: ((index * 0.618) % 1) * GUEST,
}))

type Visit = { address: string; photo?: string; accepted?: boolean }

let booth: Booth

beforeAll(async () => {
  booth = await openBooth({ speed: 5 })
  await openWedding(booth)
})
afterAll(() => booth.close())

test('a kill loses no photo and no message', { timeout: 60_000 + kills.length * 30_000 }, async () => {
  const visits: Visit[] = []
  for (const { victim, after } of kills) {
    const visit = { address: `guest${visits.length}@example.com` }
    visits.push(visit)
    // What the kill interrupts ends with an error.
    const guest = takePhoto(visit).catch(() => {})
    await booth.page.waitForTimeout(after)
    await kill(victim)
    await guest
    await readNotices(booth.page)
  }

  const accepted = visits.filter((visit) => visit.accepted)
  expect(accepted.length).toBeGreaterThan(0)
  const addresses = async () => (await readOutbox(booth)).map(({ to }) => to)
  await expect
    .poll(addresses, { timeout: 30_000 })
    .toEqual(expect.arrayContaining(accepted.map(({ address }) => address)))
  for (const message of await readOutbox(booth)) {
    const { name, content } = await openLink(message)
    expect(name).toBe(visits.find(({ address }) => address === message.to)?.photo)
    expect(content.length).toBeGreaterThan(10_000)
  }
  for (const { photo } of visits) {
    if (photo) await expect.poll(() => isOnline(photo), { timeout: 30_000 }).toBe(true)
  }
})

async function takePhoto(visit: Visit) {
  const { page } = booth
  page.setDefaultTimeout(10_000)
  await startPhotos(page, 'single')
  visit.photo = await awaitResult(page)
  await askByEmail(page, visit.address)
  visit.accepted = true
  await page.getByRole('button', { name: 'Confirm' }).click()
  await page.getByText('Thanks!').waitFor()
}

async function kill(victim: string) {
  if (victim === 'page') {
    await booth.crashPage()
    await booth.openPage()
    return
  }
  const { page } = booth
  await page.evaluate(() => Object.assign(window, { old: true }))
  await booth.killHost()
  await booth.startHost()
  // As soon as the guest has gone, the page starts afresh.
  await page.waitForFunction(() => !('old' in window), undefined, { timeout: 60_000 })
}

/** Whether the event's gallery on the web shows the photo. */
async function isOnline(photo: string) {
  const galleries = await (await fetch(`${booth.cloud.address}/webgallery/`)).text()
  const [address = ''] = /(?<=href=")[^"]+(?=">Emma)/.exec(galleries) ?? []
  return (await (await fetch(address.replaceAll('&amp;', '&'))).text()).includes(encodeURIComponent(photo))
}
