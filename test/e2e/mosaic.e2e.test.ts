// An operator plans a wall of photos, a guest fills its first cell, and the wall is emptied again.
import { copyFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import { awaitResult, loadEvent, lookFirst, tapRow } from '../guests.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  return booth.close
})

const button = (name: string | RegExp) => booth.page.getByRole('button', { name, exact: true })
const row = (name: string) => button(new RegExp(`^${name}`))

async function openMosaic() {
  await button('Settings').click()
  await button('Photo Mosaic').click()
  await lookFirst(booth.page)
}

async function chooseArtwork(name: string, outcome: string) {
  await tapRow(booth.page, 'Upload Artwork')
  await button('Select file').click()
  await button(name).click()
  await lookFirst(booth.page)
  // The banner doesn't stay for long.
  await Promise.all([booth.page.getByText(outcome).waitFor(), button('Confirm').click()])
}

async function turnWheel(name: string, value: string) {
  const sheet = booth.page.getByRole('dialog')
  await tapRow(booth.page, name)
  const entry = sheet.getByRole('button', { name: value, exact: true })
  await entry.dispatchEvent('click')
  await expect.poll(() => entry.getAttribute('aria-current')).toBe('true')
  await button('Confirm').click()
  await sheet.waitFor({ state: 'detached' })
}

test('a wall of two by two gets its artwork, its template and a photo, and is free again after a reset', async () => {
  const { page, stick } = booth
  await copyFile('assets/art/party/mosaic.png', join(stick, 'artwork.png'))
  await writeFile(join(stick, 'letter.png'), 'no picture')
  await loadEvent(booth, 'party')
  await openMosaic()
  expect(await row('Photo Template').isDisabled()).toBe(true)
  await chooseArtwork('letter.png', 'Error uploading file.')
  expect(await row('Upload Artwork').textContent()).toContain('None')
  await chooseArtwork('artwork.png', 'Succesfully uploaded file!')

  for (const name of ['Columns', 'Rows']) await turnWheel(name, '2')
  await page.getByRole('switch', { name: 'Enable Photo Mosaic' }).click()
  // The lying one. The backend had taken the first.
  await tapRow(page, 'Photo Template')
  await button('2').click()
  await tapRow(page, 'Billboard Dimensions')
  await page.getByText('3688 px - 30.48 cm - 12"').waitFor()
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click()
  await lookFirst(page)
  await button('Back').click()

  await button('Photo').click()
  await page.getByText('MOSAIC', { exact: true }).waitFor()
  await button('2').click()
  await awaitResult(page)
  await button('Confirm').click()

  await openMosaic()
  await expect.poll(() => row('Columns').isDisabled()).toBe(true)
  await page.getByRole('tab', { name: 'Export' }).click()
  await tapRow(page, 'Export Mosaic')
  const marks = () => page.locator('svg text').allTextContents()
  await expect.poll(marks).toHaveLength(3)
  await button('More').click()
  await button('Reset Mosaic').click()
  await lookFirst(page)
  await button('Confirm').click()
  await expect.poll(marks).toEqual(['C1R1', 'C2R1', 'C1R2', 'C2R2'])
  await lookFirst(page)
  await button('Back').click()
  await page.getByRole('tab', { name: 'Layout' }).click()

  // The backend makes the new wall, and the template stays.
  await turnWheel('Columns', '3')
  await page.getByRole('tab', { name: 'Marking' }).click()
  await tapRow(page, 'Preview Wall Marking')
  await expect.poll(marks).toHaveLength(6)
  await page.reload()
  await openMosaic()
  await page.getByRole('tab', { name: 'Layout' }).click()
  await tapRow(page, 'Billboard Dimensions')
  await page.getByText('5532 px - 45.72 cm - 18"').waitFor()
})
