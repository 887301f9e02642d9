// An operator gives the event a look of its own, which the next guests meet, and takes it away again.
import { copyFile, readdir } from 'node:fs/promises'
import { join } from 'node:path'
import type { Locator } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from './booth.ts'
import { awaitResult, loadEvent, lookFirst, startPhotos, tapButtons, tapRow } from './guests.ts'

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
  await tap(name)
  // The banner doesn't stay for long.
  await Promise.all([booth.page.getByText('Succesfully uploaded file!').waitFor(), tap('Confirm')])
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

/** The files at the booth, and those of them that the backend names. */
async function listFiles() {
  const names = await readdir(join(booth.data, 'files/resources'))
  const codes = await (await fetch(`${booth.cloud.address}/events/codes`)).json()
  const { event_id: id, key } = JSON.parse(codes.testEvent)
  const event = await (await fetch(`${booth.cloud.address}/events/prod/events/qr?i=${id}&t=${key}`)).text()
  return [names, names.filter((name) => event.includes(name))].map((list) =>
    list.filter((name) => /bye|rose/.test(name)).sort(),
  )
}

test('guests meet a film and a button of their event’s own, until its operator removes them', async () => {
  const { page, stick } = booth
  await copyFile('assets/art/party/closing.mp4', join(stick, 'bye.mp4'))
  await copyFile('assets/art/wedding/logo.png', join(stick, 'rose.png'))
  await openPage('Thank You Screen')
  await tap('Files')
  await upload('bye.mp4', page.getByRole('dialog'))
  await page.locator('video[src*=bye]').waitFor()
  await tap('Back')
  await tapRow(page, 'Button Designs')
  await tap('Session Buttons', 'Photo')
  await upload('rose.png', page.getByRole('heading', { name: 'Photo', exact: true }).locator('..'))
  await tap('Back', 'Back')

  await expect.poll(findDesign).toBe('rose-photo.png')
  expect(await thankGuests()).toBe('bye.mp4')
  const files = ['bye.mp4', 'rose-photo.png']
  expect(await listFiles()).toEqual([files, files])

  await openPage('Thank You Screen')
  await tap('Default', 'Confirm')
  await page.getByText('See you on the next one!').waitFor()
  await tap('Back')
  await tapRow(page, 'Button Designs')
  await tap('Session Buttons', 'Photo', /^Remove rose/, 'Confirm')
  await tap('Back', 'Back')
  await expect.poll(findDesign).toBe(undefined)
  expect(await thankGuests()).toContain('See you on the next one!')
  await expect.poll(listFiles).toEqual([[], []])
})
