// An operator gives the event's web gallery a look and a passcode, and a guest finds both on their phone.
import { copyFile, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import testEvent from '../../cloud/events/examples/testEvent.ts'
import { type Booth, openBooth } from '../booth.ts'
import { loadEvent, lookFirst, openFromMenu, tapButtons, tapRow } from '../guests.ts'
import { storeFile } from '../storage.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  await loadEvent(booth, 'testEvent')
  await booth.page.getByRole('button', { name: 'Photo', exact: true }).waitFor()
  return () => booth.close()
})

const PICTURE = '1-20260912-200000.000-photo-4x6.jpg'
const CODE = '48123'

async function openTab(name: string) {
  await lookFirst(booth.page)
  await booth.page.getByRole('tab', { name, exact: true }).tap()
  await lookFirst(booth.page)
}

/** Each row has a sheet. */
async function choose(row: string, ...buttons: string[]) {
  const { page } = booth
  await lookFirst(page)
  await tapRow(page, row)
  await tapButtons(page, ...buttons)
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
}

async function setLook() {
  const { page, stick } = booth
  await copyFile('assets/art/wedding/logo.png', join(stick, 'rose.png'))
  await openFromMenu(page, 'Web Gallery Branding')
  await page.getByRole('switch', { name: 'Show in Gallery' }).first().tap()
  await lookFirst(page)
  await tapRow(page, 'Header Text')
  await page.getByRole('textbox').fill('Thank you for dancing')
  await tapButtons(page, 'Save')
  await choose('Header Font', 'Caveat', 'Confirm')
  await choose('Header Color', '#BA311B', 'Select')
  await openTab('Layout')
  await choose('Default Grid', 'Large', 'Confirm')
  await openTab('Logo')
  await choose('Upload Logo', 'Select file', 'rose.png', 'Confirm')
  await openTab('Security')
  await lookFirst(page)
  await tapRow(page, 'Protection Mode')
  await tapButtons(page, 'Passcode', 'Confirm', ...CODE, 'Done')
}

/** A guest's own phone, which knows nothing of the booth. */
async function openPhone(address: string) {
  const context = await booth.context.browser()?.newContext({ viewport: { width: 390, height: 844 }, isMobile: true })
  const page = (await context?.newPage()) as Page
  await page.goto(address)
  return page
}

const readLook = (phone: Page) =>
  phone.getByRole('heading', { name: 'Thank you for dancing' }).evaluate((header) => ({
    color: getComputedStyle(header).color,
    font: getComputedStyle(header).fontFamily.split(',', 1)[0],
    columns: getComputedStyle(document.querySelector('.wall') as Element).gridTemplateColumns.split(' ').length,
    logo: document.querySelector<HTMLImageElement>('.sign img')?.naturalWidth,
  }))

test('a guest is asked for the passcode, and finds the gallery as its operator wants it', async () => {
  const picture = await readFile('assets/art/guests/couple.png')
  await storeFile(booth, testEvent.id, PICTURE, picture)
  await setLook()

  const phone = await openPhone(`${booth.cloud.address}/webgallery/`)
  await phone.getByRole('link', { name: String(testEvent.settings.event_name) }).click()
  await phone.getByRole('textbox', { name: 'Enter the passcode' }).pressSequentially('00000')
  await phone.getByText('Incorrect Passcode. Please retry.').waitFor()
  expect(await phone.locator('.wall').count()).toBe(0)
  await phone.getByRole('textbox', { name: 'Enter the passcode' }).pressSequentially(CODE)
  await phone.locator('.wall img').waitFor()
  const look = await readLook(phone)
  expect(look).toEqual({ color: 'rgb(186, 49, 27)', font: 'Caveat', columns: 1, logo: expect.any(Number) })
  expect(look.logo).toBeGreaterThan(0)
})
