// An operator gives the event a look of its own, which the next guests meet, and takes it away again.
import { copyFile, readdir, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Locator, Request } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import {
  awaitResult,
  loadEvent,
  lookFirst,
  openFromMenu,
  startPhotos,
  switchOn,
  tapButtons,
  tapRow,
} from '../guests.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  await loadEvent(booth, 'testEvent')
  return () => booth.close()
})

const tap = (...names: (string | RegExp)[]) => tapButtons(booth.page, ...names)

/** Opens a page of the event's look by the rows that lead there. */
async function openPage(...rows: string[]) {
  await tap('Settings', 'App Branding')
  for (const row of rows) {
    await lookFirst(booth.page)
    await tapRow(booth.page, row)
  }
}

async function upload(name: string, slot: Locator) {
  await slot.getByRole('button', { name: 'Select file' }).tap()
  await tap(name, 'Confirm')
  // On the small screen.
  await booth.page
    .locator(`[aria-hidden] [src*=${name.split('.')[0]}]:visible`)
    .first()
    .waitFor()
}

/** The picture on the guests' button for photos; nothing on the built-in one. */
const findDesign = () =>
  booth.page.getByRole('button', { name: 'Photo', exact: true }).evaluate((button) => {
    const picture = button.querySelector('img')
    return picture?.naturalWidth ? picture.src.split('/').at(-1) : undefined
  })

/** Answers the film that thanks the next guests once it plays, or the words. */
async function thankGuests() {
  const { page } = booth
  await startPhotos(page, 'single')
  await awaitResult(page)
  const thanks = page.waitForFunction(() => {
    const screen = document.querySelector('[data-route=Thanks]')
    const film = screen?.querySelector('video')
    return film?.currentTime ? film.src.split('/').at(-1) : screen?.textContent
  })
  await tap('Confirm')
  const answer = await (await thanks).jsonValue()
  await page.locator('[data-route=Thanks]').waitFor({ state: 'detached' })
  return answer
}

/** Which of these files are at the booth, and which the backend names. */
async function findFiles(wanted: string[]) {
  const here = await readdir(join(booth.data, 'files/resources'))
  const codes = await (await fetch(`${booth.cloud.address}/events/codes`)).json()
  const { event_id: id, key } = JSON.parse(codes.testEvent)
  const event = await (await fetch(`${booth.cloud.address}/events/prod/events/qr?i=${id}&t=${key}`)).text()
  return [here, event].map((place) => wanted.filter((name) => place.includes(name)))
}

test('guests meet a film and a button of their event’s own, until its operator removes them', async () => {
  const { page, stick } = booth
  await copyFile('assets/art/party/closing.mp4', join(stick, 'bye.mp4'))
  await copyFile('assets/art/wedding/logo.png', join(stick, 'rose.png'))
  await openPage('Thank You Screen')
  await tap('Files')
  await upload('bye.mp4', page.getByRole('dialog'))
  await tap('Back')
  await tapRow(page, 'Button Designs')
  await tap('Session Buttons', 'Photo')
  await upload('rose.png', page.getByRole('heading', { name: 'Photo', exact: true }).locator('..'))
  await tap('Back', 'Back')

  await expect.poll(findDesign).toBe('rose-photo.png')
  expect(await thankGuests()).toBe('bye.mp4')
  const files = ['bye.mp4', 'rose-photo.png']
  expect(await findFiles(files)).toEqual([files, files])

  await openPage('Thank You Screen')
  await tap('Default', 'Confirm')
  await page.getByText('See you on the next one!').waitFor()
  await tap('Back')
  await tapRow(page, 'Button Designs')
  await tap('Session Buttons', 'Photo', /^Remove: rose/, 'Confirm')
  await tap('Back', 'Back')
  await expect.poll(findDesign).toBe(undefined)
  expect(await thankGuests()).toContain('See you on the next one!')
  await expect.poll(() => findFiles(files)).toEqual([[], []])
})

/** What greets the guests of a mirror, tells them to pose and praises them, in its order. */
async function playSession() {
  const { page } = booth
  // What the page has played before is at hand.
  await page.reload()
  const files: string[] = []
  const note = (request: Request) => {
    const [, file = ''] = /\/(?:mirrorbooth\/\w+|resources)\/([^?]+)/.exec(decodeURIComponent(request.url())) ?? []
    if (/hello|areyouready|pose|clap|wow|greatjob/.test(file) && files.at(-1) !== file) files.push(file)
  }
  page.on('request', note)
  await startPhotos(page, 'single')
  await awaitResult(page)
  page.off('request', note)
  await tap('Confirm')
  const thanks = page.locator('[data-route=Thanks]')
  await thanks.waitFor()
  await thanks.waitFor({ state: 'detached' })
  return files.join(', ')
}

test('a mirror speaks and plays as its operator wants, until that is removed', async () => {
  const { page, stick } = booth
  const files = ['hello.mp4', 'clap.json', 'wow.json']
  const animation = { fr: 10, ip: 0, op: 10, w: 9, h: 9, layers: [{ ty: 4, ip: 0, op: 10, st: 0, ks: {}, shapes: [] }] }
  await copyFile('assets/art/party/closing.mp4', join(stick, 'hello.mp4'))
  for (const name of ['clap.json', 'wow.json']) await writeFile(join(stick, name), JSON.stringify(animation))

  const openRow = async (row: string, ...buttons: string[]) => {
    await lookFirst(page)
    await tapRow(page, row)
    await tap(...buttons)
  }
  const add = async (name: string, number: number) => {
    await tap('Add Custom Option', name)
    await page.getByText(`Custom Option ${number}`).waitFor()
  }
  await page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
  await switchOn(page, 'Mirror Booth')
  await openRow('Direct to Mirror Booth Branding')
  await openRow('App Themes', 'Birthday', 'Confirm')
  await page.getByRole('switch', { name: 'Voice Over Animations' }).tap()
  await openRow('Voice Over Language', 'Spanish (female)', 'Done')
  await openRow('Intro')
  await add('hello.mp4', 1)
  await tap('Back')
  await openRow('Great Job')
  await add('clap.json', 1)
  await add('wow.json', 2)

  const pose = /Birthday\/Strike a pose\/strikeapose.json, Strike a pose\/Before-capture-es-female-\d+.mp3/.source
  expect(await playSession()).toMatch(RegExp(`^hello.mp4, ${pose}, (clap|wow).json$`))
  expect(await findFiles(files)).toEqual([files, files])

  await openFromMenu(page, 'Mirror Booth')
  await openRow('Direct to Mirror Booth Branding')
  await openRow('Intro', 'Delete File', 'Delete File')
  await page.getByText('Default/Theme Option').waitFor()
  await tap('Back')
  await openRow('Great Job', 'More', 'Reset')
  await page.getByText('Default/Theme Option').waitFor()
  await expect.poll(() => findFiles(files)).toEqual([[], []])
  expect(await playSession()).toMatch(
    RegExp(`^Birthday/Are you ready/areyouready.json, ${pose}, Birthday/Great job/greatjob.json$`),
  )
})
