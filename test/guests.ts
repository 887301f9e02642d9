// What people do at the booth, for tests that follow them.
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Locator, Page } from 'playwright-core'
import type { Email } from '../cloud/email/service.ts'
import type { Booth } from './booth.ts'

/** People look before they tap what has come up under their finger: the booth drops a tap that comes sooner. */
export const lookFirst = (page: Page) => page.waitForTimeout(800)

/** Taps one button after the other, each on what the one before has opened. */
export async function tapButtons(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) {
    const button = page.getByRole('button', { name, exact: true, disabled: false }).last()
    await button.waitFor()
    await lookFirst(page)
    await button.tap()
  }
}

/** An operator taps the demo wedding on a new booth, which shows itself for five seconds before its first event. */
export async function openWedding({ page }: Booth) {
  await page.getByRole('button', { name: 'Vediz Izuru' }).click()
  await readNotices(page)
}

/** An operator has the code of one of the local events as a picture, and shows it to the scanner that is open. */
export async function showCode(booth: Booth, name: string) {
  const picture = await fetch(`${booth.cloud.address}/events/codes/${name}.png`)
  await showPicture(booth, Buffer.from(await picture.arrayBuffer()))
}

/** Shows any picture of a code. */
export async function showPicture({ page, stick }: Booth, picture: Buffer) {
  await writeFile(join(stick, 'code.png'), picture)
  await lookFirst(page)
  await page.getByRole('button', { name: 'Load from gallery' }).click()
  await page.getByRole('button', { name: 'code.png' }).click()
}

/** An operator wants to load an event on a booth without one. */
export async function openScanner(page: Page) {
  await page.getByRole('button', { name: 'Activate event' }).first().click()
  await lookFirst(page)
  await page.getByRole('dialog').getByRole('button', { name: 'Activate event' }).click()
}

export async function loadEvent(booth: Booth, name: string) {
  await openScanner(booth.page)
  await showCode(booth, name)
}

/** Taps a row of the settings. Its name's beginning is enough: it goes on with its value. */
export const tapRow = (page: Page, name: string) =>
  page
    .getByRole('button', { name: new RegExp(`^${name}`) })
    .last()
    .click()

/** An operator flings the home aside, which works at every event and booth, and opens a page from the menu. */
export async function openFromMenu(page: Page, title: string) {
  const entry = page.getByRole('button', { name: title, exact: true })
  const appears = () =>
    entry.waitFor({ timeout: 5000 }).then(
      () => true,
      () => false,
    )
  await lookFirst(page)
  // A busy machine may make the hand too slow for a fling.
  do {
    await page.mouse.move(100, 300)
    await page.mouse.down()
    await page.mouse.move(500, 300)
    await page.mouse.up()
  } while (!(await appears()))
  await entry.click()
}

/** An operator makes a mirror or an experience booth of this one, whose files come along, and stays on its page. */
export async function switchOn(page: Page, booth: 'Mirror Booth' | 'Experience Booth') {
  await openFromMenu(page, booth)
  await page.getByRole('tab', { name: 'Enabled' }).click()
  await tapButtons(page, 'Continue')
  await page.getByRole('button', { name: /^Connect to Solvane/ }).waitFor()
}

/** An operator connects a printer or the print box. Those of a test answer on its own machine. */
export async function enterAddress(page: Page) {
  await tapRow(page, 'Connection Handling')
  await tapRow(page, 'Options: Manual IP')
  await page.getByRole('textbox').fill('127.0.0.1')
  await tapRow(page, 'Confirm')
  await tapRow(page, 'Retry')
  await page.getByText('127.0.0.1: Connected').waitFor()
}

/** The main screen greets whoever comes to a demo event. */
export async function readNotices(page: Page) {
  await page.getByRole('button', { name: 'Understood' }).click()
  await page.getByRole('button', { name: 'Understood' }).waitFor({ state: 'detached' })
}

/** Taps the photo button and, where there are several, one of the designs: the strip of four photos, or the single photo. */
export async function startPhotos(page: Page, design?: 'strip' | 'single') {
  await page.getByRole('button', { name: 'Photo', exact: true }).click()
  if (design) await page.getByRole('button', { name: design === 'strip' ? '1' : '2', exact: true }).click()
}

/** Waits for the finished picture or film, and answers its file's name. */
export async function awaitResult(page: Page) {
  const picture = page.locator('[src*="/gallery/"]:not([src*=thumbnails])')
  await picture.waitFor()
  const source = (await picture.getAttribute('src')) ?? ''
  return source.replace(/.*\/|\?.*/g, '')
}

/** A touch without a moment between down and up: on a busy machine the finger would stay for a second letter. */
const touch = (key: Locator) =>
  key.evaluate((key) => {
    for (const type of ['pointerdown', 'pointerup']) key.dispatchEvent(new PointerEvent(type, { bubbles: true }))
  })

/** Types an address on the screen's keyboard. Settles when the booth has accepted it, since only then the page closes. */
export async function askByEmail(page: Page, address: string) {
  await page.getByRole('button', { name: 'Email' }).click()
  for (const letter of address) await touch(page.getByRole('button', { name: letter, exact: true }))
  const consent = page.getByRole('checkbox')
  if ((await consent.count()) && !(await consent.isChecked())) await consent.click()
  const send = page.getByRole('button', { name: 'Send', exact: true })
  const accepted = page.getByText('Succesfully shared!')
  const refused = page.getByText('An error has occurred')
  do {
    await send.click()
    await accepted.or(refused).first().waitFor()
  } while (!(await accepted.isVisible()))
  await send.waitFor({ state: 'detached' })
}

export const readOutbox = async ({ cloud }: Booth): Promise<Email[]> =>
  (await fetch(`${cloud.address}/email/messages`)).json()

/** Opens the link of a message as its guest would, and answers what they save: the file's name and the picture. */
export async function openLink({ text, html }: Partial<Email>) {
  const [link = ''] = /https?:\/\/[^\s"<]+/.exec(text ?? html ?? '') ?? []
  const page = await fetch(link.replaceAll('&amp;', '&'))
  const [address] = /(?<=class="save" href=")[^"]+/.exec(await page.text()) ?? []
  if (!address) return { name: '', content: Buffer.alloc(0) }
  const file = new URL(address.replaceAll('&#38;', '&'), page.url)
  const picture = await fetch(file)
  return { name: file.searchParams.get('file') ?? '', content: Buffer.from(await picture.arrayBuffer()) }
}
