// The event's photos away from the booth that took them: in another booth's gallery, and on a guest's phone.
import { randomBytes } from 'node:crypto'
import { mkdir, readdir, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { buffer } from 'node:stream/consumers'
import { setTimeout as wait } from 'node:timers/promises'
import { toBuffer } from 'qrcode'
import { beforeEach, expect, test } from 'vitest'
import ordinary from '../../cloud/events/examples/ordinary.ts'
import { type Booth, openBooth } from '../booth.ts'
import { plugInWifi } from '../devices/wireless.ts'
import { awaitResult, loadEvent, lookFirst, showPicture, startPhotos } from '../guests.ts'
import { storeFile } from '../storage.ts'

/**
 * Follows photos out of the booth that took them, by way of the cloud or of a local network, and
 * compares the copies with the originals byte by byte. The booth in the shared variable is opened
 * with an event loaded before each test, and closed after it. Tests with a second booth open it
 * themselves and close it in `finally`, so it goes away after a failure too. The helpers take the
 * booth as an argument, because they serve both.
 */
let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  await loadEvent(booth, 'ordinary')
  return booth.close
})

/**
 * Exact, since "Gallery" would otherwise also find "Gallery options".
 */
const button = ({ page }: Booth, name: string) => page.getByRole('button', { name, exact: true })

async function takePhoto(booth: Booth) {
  await startPhotos(booth.page)
  const name = await awaitResult(booth.page)
  await button(booth, 'Confirm').click()
  return name
}

async function downloadFromCloud(booth: Booth) {
  await button(booth, 'Gallery').click()
  await button(booth, 'Gallery options').click()
  await button(booth, 'Enable Download from Cloud').click()
}

const folderOf = ({ data }: Booth) => join(data, 'files/gallery')

test("a photo is soon in the other booth's gallery", async () => {
  // Uses the first booth's cloud, which is how the photo can get from one to the other.
  const other = await openBooth({ speed: 4, services: booth.cloud.address })
  try {
    await loadEvent(other, 'ordinary')
    const name = await takePhoto(booth)
    await downloadFromCloud(other)
    // The small picture is found by the name without its ending. The tap then has to bring up the
    // file itself, by its full name.
    await other.page.locator(`img[src*="${name.replace('.jpg', '')}"]`).click()
    await other.page.locator(`img[src*="/gallery/${name}"]`).waitFor()
    const [taken, shown] = await Promise.all([booth, other].map((each) => readFile(join(folderOf(each), name))))
    expect(shown?.equals(taken as Buffer)).toBe(true)
  } finally {
    await other.close()
  }
})

test('host and page can be killed during downloads: each file arrives whole', async () => {
  // Names differ in their number and seconds: index 7 gives 8 in front and 07 at the end of the
  // time. Random bytes make each content different, so a file that is cut short or mixed up with
  // another can't pass.
  const files = new Map(
    Array.from({ length: 40 }, (_, index) => [
      `${index + 1}-20260912-2000${String(index).padStart(2, '0')}.000-photo-4x6.jpg`,
      randomBytes(200_000),
    ]),
  )
  for (const [name, content] of files) await storeFile(booth, ordinary.id, name, content)
  // Slows down the downloads, so that there is time to kill something in the middle of them.
  await booth.cloud.fail('storage', { delay: 150, only: 'GET' })
  // Counts only names with the final ending; a file under any other name has not arrived yet.
  const there = async () => (await readdir(folderOf(booth))).filter((name) => name.endsWith('.jpg'))
  async function check() {
    const names = await there()
    for (const name of names)
      expect((await readFile(join(folderOf(booth), name))).equals(files.get(name) as Buffer)).toBe(true)
    // Answers the number as well, so that the last step can poll for content and completeness
    // together.
    return names.length
  }

  // Listing a folder that doesn't exist would throw, and nothing has been saved there yet.
  await mkdir(folderOf(booth), { recursive: true })
  for (const victim of ['host', 'page', 'host']) {
    const before = (await there()).length
    await downloadFromCloud(booth)
    // Each round must bring at least one new file before the kill, so downloads are known to be
    // running, also after the earlier kills.
    await expect.poll(async () => (await there()).length).toBeGreaterThan(before)
    await wait(100)
    if (victim === 'page') {
      await booth.crashPage()
      await booth.openPage()
    } else {
      await booth.killHost()
      // Looks while the host is down, so the files are just as the kill left them, before a new
      // host can repair anything.
      await check()
      await booth.startHost()
    }
    await button(booth, 'Gallery').waitFor()
  }
  await downloadFromCloud(booth)
  // All 40 have to arrive in the end, with those from before the kills still whole.
  await expect.poll(check, { timeout: 30_000 }).toBe(files.size)
})

/** What a code on the screen says. */
const readCode = ({ page }: Booth, text: RegExp) => page.getByRole('img', { name: text }).getAttribute('aria-label')

async function readStationCode(booth: Booth) {
  await button(booth, 'Settings').click()
  await button(booth, 'Offline Sharing').click()
  await booth.page.getByRole('button', { name: 'Generate QR Code for Drovana station' }).click()
  return (await readCode(booth, /^WIFI:/)) ?? ''
}

test('without internet, a guest saves a photo from the booth, and another booth shows it', async () => {
  const name = await takePhoto(booth)
  const photo = await readFile(join(folderOf(booth), name))
  // Without a code the address is empty, and `fetch` rejects.
  const save = async (address: string | null) => Buffer.from(await (await fetch(address ?? '')).arrayBuffer())
  const settings = { wifi_name: 'Party', wifi_password: 'secret of it', activate_drovana: 'true' }
  await booth.cloud.changeSettings(ordinary.id, settings)
  await button(booth, 'Confirm').click()

  // The booth shows the way by itself.
  const address = await readCode(booth, /^http/)
  const phone = await booth.context.newPage()
  await phone.setViewportSize({ width: 390, height: 844 })
  await phone.goto(address ?? '')
  await phone.getByRole('link', { name: /^Photo/ }).click()
  // The wait for the download begins before the tap, which could otherwise start it unheard.
  const [download] = await Promise.all([
    phone.waitForEvent('download'),
    phone.getByRole('link', { name: 'Save' }).click(),
  ])
  expect((await buffer(await download.createReadStream())).equals(photo)).toBe(true)
  await phone.close()

  // The network has the name that the event's settings give, and is there before the second booth
  // opens.
  const wifi = await plugInWifi()
  wifi.switchOn('Party')
  // Isn't given the first booth's cloud, unlike in the test of the shared gallery.
  const client = await openBooth({ speed: 4 })
  try {
    await button(booth, 'Close').click()
    await lookFirst(booth.page)
    const code = await readStationCode(booth)
    await button(client, 'Activate event').first().click()
    // This `name` is a button's and hides the photo's, which counts again after the loop.
    for (const name of ['Sharing station', 'Drovana', 'Understood']) {
      await lookFirst(client.page)
      await button(client, name).click()
    }
    // Draws the text of the first booth's code as a picture again, for the second booth to scan.
    await showPicture(client, await toBuffer(code))
    await button(client, 'OK').click()
    await button(client, 'Gallery').click()
    await client.page.locator(`img[src*="${name}"]`).click()
    await button(client, 'Scan QRs to download the file').click()
    // The address comes from the second booth's screen, and must lead to the same bytes that the
    // first one saved.
    expect((await save(await readCode(client, /^http/))).equals(photo)).toBe(true)
  } finally {
    await client.close()
    await wifi.unplug()
  }
})
