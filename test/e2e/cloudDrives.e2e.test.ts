// After the party the operator signs in to both cloud drives, and sends the gallery there.
import { copyFile, readdir, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import { awaitResult, loadEvent, lookFirst, startPhotos, tapButtons } from '../guests.ts'

/**
 * Fills a booth's gallery with three photos, signs in to both drives from the same settings page,
 * and compares what each drive then holds with the gallery, byte by byte. Every count of sent
 * files depends on the uploads before it, so the steps of the test can't change places. A restart
 * of the host and a fourth photo then show which files each drive is sent again.
 */
type Drive = 'google' | 'dropbox'

const toggle = ({ page }: Booth, name: string) => page.getByRole('switch', { name })

async function signInToGoogle(booth: Booth) {
  const { page, cloud } = booth
  await toggle(booth, 'Google Drive').click()
  await tapButtons(page, 'Connect with Google Drive')
  // Found by its shape alone: four capitals, a hyphen, four capitals. `textContent` waits until
  // such a text is on the page.
  const code = page.getByText(/^[A-Z]{4}-[A-Z]{4}$/)
  // Consent is given on the cloud's side, so nothing is tapped here; the dialog has to close by
  // itself.
  await cloud.answerGoogle((await code.textContent()) ?? '', 'allow')
  await page.getByRole('dialog', { name: 'Connect with Google Drive' }).waitFor({ state: 'detached' })
}

/** With a keyboard, whose Tab key finds each field and button. */
async function signInToDropbox(booth: Booth) {
  const { page, cloud } = booth
  await toggle(booth, 'Dropbox').click()
  const view = page.getByRole('img', { name: 'Dropbox' })
  await view.waitFor()
  // Keys go to whatever has the focus, so the picture of the sign-in page must have it before the
  // first Tab.
  await view.focus()
  // Each key waits for the one before it, as the chain of promises adds them one by one. Spreading
  // a string gives its letters, while 'Tab' and 'Enter' stay whole.
  const press = (...keys: string[]) =>
    keys.reduce((before, key) => before.then(() => page.keyboard.press(key)), Promise.resolve())
  await press('Tab', ...'anna@mail.de', 'Tab', ...'geheim', 'Enter')
  // The page after it asks for permission: "Cancel", and then "Allow".
  const asked = async () => (await cloud.calls('dropbox')).filter(({ path }) => path === '/oauth2/authorize').length
  // Keys pressed too early would still go to the sign-in page, so this waits for at least the
  // third request to that path.
  await expect.poll(asked).toBeGreaterThan(2)
  await lookFirst(page)
  await press('Tab', 'Tab', 'Enter')
  await view.waitFor({ state: 'detached' })
  await page.getByRole('dialog').waitFor({ state: 'detached' })
}

/** Answers how many files the drive was sent for it. */
async function upload({ page, cloud }: Booth, drive: Drive) {
  // Drops the calls of earlier uploads, so that the count at the end belongs to this one alone.
  await cloud.forget(drive)
  const row = page.getByRole('button', { name: /^Upload rendered files/ })
  await lookFirst(page)
  // Both drives have a row that begins with the same words: Google's is the first, Dropbox's the
  // last.
  await (drive === 'google' ? row.first() : row.last()).click()
  const banner = page.getByText('Succesfully Uploaded All Files')
  await banner.waitFor()
  // A banner still on the screen would end the next upload's wait at once.
  await banner.waitFor({ state: 'hidden' })
  return (await cloud.calls(drive)).filter(({ path }) => /^\/(upload|2\/files)\//.test(path)).length
}

/** What has arrived, by its name. */
async function readDrive({ cloud }: Booth, drive: Drive) {
  const page = await fetch(`${cloud.address}/${drive}/`)
  const links = [...(await page.text()).matchAll(/<td><a href="([^"]+)">([^<]+)/g)]
  const files = links.map(async ([, link = '', name = '']) => {
    // Links may be relative, so they are resolved against the address that the list was fetched
    // from.
    const file = await fetch(new URL(link, page.url))
    return [name, Buffer.from(await file.arrayBuffer())] as const
  })
  return new Map(await Promise.all(files))
}

test('both drives get the whole gallery, and the booth stays signed in', async () => {
  const booth = await openBooth({ speed: 4 })
  const gallery = join(booth.data, 'files/gallery')
  await loadEvent(booth, 'testEvent')
  await startPhotos(booth.page, 'single')
  const photo = await awaitResult(booth.page)
  await tapButtons(booth.page, 'Confirm')
  // One session is enough for three files: a name that begins with 1 is copied to one with 2 and
  // one with 3 in its place.
  for (const session of [2, 3])
    await copyFile(join(gallery, photo), join(gallery, photo.replace(/^1/, String(session))))
  const names = (await readdir(gallery)).filter((name) => name !== 'thumbnails')
  expect(names).toHaveLength(3)

  await tapButtons(booth.page, 'Settings', 'Google Drive and Dropbox')
  await signInToGoogle(booth)
  await signInToDropbox(booth)
  for (const drive of ['google', 'dropbox'] as const) {
    expect(await upload(booth, drive)).toBe(3)
    const arrived = await readDrive(booth, drive)
    expect([...arrived.keys()].sort()).toEqual(names.sort())
    for (const name of names) expect(arrived.get(name)?.equals(await readFile(join(gallery, name)))).toBe(true)
  }
  // Nothing is new since the last upload, so nothing is sent.
  expect(await upload(booth, 'google')).toBe(0)

  await booth.page.close()
  await booth.killHost()
  await booth.startHost()
  await booth.openPage()
  await copyFile(join(gallery, photo), join(gallery, photo.replace(/^1/, '4')))
  await tapButtons(booth.page, 'Settings', 'Google Drive and Dropbox')
  // After the restart Google gets only the fourth photo, and Dropbox all four, the first three
  // once more.
  expect(await upload(booth, 'google')).toBe(1)
  expect(await upload(booth, 'dropbox')).toBe(4)
  await booth.close()
})
