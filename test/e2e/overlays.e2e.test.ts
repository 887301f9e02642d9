// An operator's own overlay, from its file to guests' photos and out of the event again.
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import { awaitResult, loadEvent, lookFirst, startPhotos, tapButtons, tapRow } from '../guests.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  await loadEvent(booth, 'party')
  return () => booth.close()
})

const button = (name: string | RegExp) => booth.page.getByRole('button', { name, exact: true })

const tap = (...names: (string | RegExp)[]) => tapButtons(booth.page, ...names)

/** A green frame on the operator's stick. */
async function drawFrame({ page, stick }: Booth) {
  const address = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1240, height: 1844 })
    const pen = canvas.getContext('2d') as CanvasRenderingContext2D
    pen.strokeStyle = '#00ff00'
    pen.lineWidth = 200
    pen.strokeRect(0, 0, canvas.width, canvas.height)
    return canvas.toDataURL()
  })
  await writeFile(join(stick, 'green.png'), Buffer.from(address.split(',')[1] ?? '', 'base64'))
}

/** The colour near the left edge of the picture on the screen. */
const readEdge = (page: Page) =>
  page.locator('img[src*="/gallery/"]').evaluate(async (picture: HTMLImageElement) => {
    await picture.decode()
    const pen = new OffscreenCanvas(1, 1).getContext('2d') as OffscreenCanvasRenderingContext2D
    pen.drawImage(picture, -picture.naturalWidth / 40, -picture.naturalHeight / 2)
    return [...pen.getImageData(0, 0, 1, 1).data]
  })

async function listAtBackend() {
  const codes = await (await fetch(`${booth.cloud.address}/events/codes`)).json()
  const { event_id: id, key } = JSON.parse(codes.party)
  const { token } = await (await fetch(`${booth.cloud.address}/events/prod/events/qr?i=${id}&t=${key}`)).json()
  const headers = { authorization: `Bearer ${token}` }
  const answer = await fetch(`${booth.cloud.address}/events/prod/events/${id}/overlays?json=1`, { headers })
  const { overlays } = (await answer.json()) as { overlays: { session: string; overlays: unknown[] }[] }
  return overlays.find(({ session }) => session === 'photo')?.overlays.length
}

const designs = () => booth.page.getByRole('button', { name: /^\d$/ })

test("an own overlay is on guests' photos until its operator removes it, everywhere", async () => {
  const { page } = booth
  await drawFrame(booth)
  await tap('Settings')
  await tapRow(page, 'Photo Overlays')
  await tap('Add Custom Overlay', 'Files', /^Portrait/, 'Select file', 'green.png')
  // The banner doesn't stay for long.
  await Promise.all([page.getByText('File Added to Custom Overlays!').waitFor(), tap('Confirm')])
  expect(await listAtBackend()).toBe(3)
  await tap('Back')

  await startPhotos(page)
  await expect.poll(() => designs().count()).toBe(3)
  await lookFirst(page)
  await designs().last().tap()
  await awaitResult(page)
  const [red = 255, green = 0, blue = 255] = await readEdge(page)
  expect(green - Math.max(red, blue)).toBeGreaterThan(150)

  await tap('Confirm', 'Settings')
  await tapRow(page, 'Photo Overlays')
  await tap('Manage Custom Photo Overlays', 'Select Files to Remove')
  // After the event's own.
  await page.getByRole('button', { name: 'Portrait 1240x1844' }).nth(1).tap()
  await tap('Remove Selected Files (1)', 'Confirm')
  await button('Photo (2)').waitFor()
  await expect.poll(listAtBackend).toBe(2)
  await tap('Back', 'Back')
  await startPhotos(page)
  await expect.poll(() => designs().count()).toBe(2)
})
