import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { pass, setSpeed } from '../../core/clock.ts'
import { SharingAction } from '../../core/enums.ts'
import type { Preferences } from '../../core/preferences.ts'
import { newRequest, readQueue, setQueue } from '../../queue/records.ts'
import { readResult } from '../../queue/results.ts'
import { getRoute } from '../../shell/navigation.ts'
import { addEventStats, getStatistics } from '../../statistics/statistics.ts'
import { mediaPath, name, openSharing } from '../../test/sharing.tsx'
import { followWindow } from '../../ui/layout.ts'
import type { SharingPageParams } from '../sharedResult.ts'

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const keypad = page.getByRole('dialog', { name: 'Enter your phone number' })
const consent = page.getByRole('checkbox')

const open = (settings: Partial<Preferences> = {}, params?: SharingPageParams) =>
  openSharing(
    {
      country: 'US',
      timeoutSharing: 60,
      eventToken: 'token',
      sharingMethodSmsText: 'Here you are:',
      sharingMethodSms: true,
      sharingMethodWhatsapp: true,
      smsSender: '+12025550143',
      whatsappSender: '+12025550143',
      ...settings,
    },
    params,
  )

async function type(digits: string) {
  for (const digit of digits) await button(digit).click()
}

const collected = () => readResult(mediaPath)?.collectedEntries?.map(({ phoneNr }) => phoneNr)

beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
})

test('guests type their numbers, agree, and get their photo by SMS', async () => {
  await open({ country: 'ES' })
  addEventStats([])
  await button('SMS').click()
  await expect.element(keypad.getByRole('button', { name: 'Add' })).toBeDisabled()
  await type('60000000')
  // Someone has brought a keyboard.
  await userEvent.keyboard('12{Backspace}')
  await expect.element(keypad.getByRole('status')).toHaveTextContent('600000001')
  await keypad.getByRole('button', { name: 'Add' }).click()
  await expect.element(page.getByText('Phone number has been added to the list')).toBeVisible()
  await type('600000002')
  await keypad.getByRole('button', { name: 'Add' }).click()
  await type('600000003')
  await button('Done').click()
  await expect.element(keypad).not.toBeInTheDocument()

  await expect.element(button('Send')).toBeDisabled()
  await consent.click()
  await expect.element(button('Send')).toBeEnabled()
  await button('Delete').first().click()
  await button('Send').click()
  await expect.element(page.getByText('Succesfully shared!')).toBeVisible()
  expect(collected()).toEqual(['+34600000002', '+34600000003'])
  expect(readResult(mediaPath)?.collectedEntries?.[0]).toMatchObject({
    action: 'sms',
    body: 'Here you are:',
    url: mediaPath,
  })
  expect(JSON.parse(getStatistics() ?? '')).toMatchObject([
    { sharing: 'sms', recipients: '["+34600000002"]' },
    { sharing: 'sms', recipients: '["+34600000003"]' },
  ])
  await expect.poll(getRoute).toBe('SharingPage')
})

test('an older photo goes out by WhatsApp, also to guests whose country nobody knows', async () => {
  await open({ country: undefined }, { fromProcessPage: false })
  setQueue([{ path: name, insertTime: 1, sharing: [newRequest({ action: SharingAction.aws })] }])
  await button('WhatsApp').click()
  await type('34600000001')
  await button('Done').click()
  await expect.element(consent).not.toBeInTheDocument()
  await button('Send').click()
  await expect.poll(() => readQueue()?.[0]?.sharing[1]).toMatchObject({ action: 'whatsapp', phoneNr: '+34600000001' })
})

test('who closes the keypad before any number is back at their photo', async () => {
  await open()
  await button('SMS').click()
  await type('20')
  await keypad.getByRole('button', { name: 'Close' }).click()
  await expect.poll(getRoute).toBe('SharingPage')
})

test.each([
  [1024, 600],
  [915, 412],
])('guests see all digits on a display of %s by %s', async (width, height) => {
  await page.viewport(width, height)
  followWindow()
  await open()
  await button('SMS').click()
  await expect.element(button('0')).toBeInViewport({ ratio: 0.95 })
})

test('guests can type the next number while they read that the last one was added', async () => {
  await page.viewport(1024, 600)
  followWindow()
  await open()
  await button('SMS').click()
  await type('2025550143')
  // The notice stays.
  setSpeed(0)
  await keypad.getByRole('button', { name: 'Add' }).click()
  const notice = button('Phone number has been added to the list')
  const keys = button('1').element().getBoundingClientRect()
  await expect.poll(() => notice.element().getBoundingClientRect().bottom).toBeLessThan(keys.top)
})

test('guests mend a number that no phone has', async () => {
  await open()
  await button('SMS').click()
  await type('202555014')
  for (const way of ['Done', 'Add']) {
    await keypad.getByRole('button', { name: way }).click()
    await expect.element(page.getByText(/not recognized as a valid phone number/)).toBeVisible()
    await button('OK').click()
  }
  await type('3')
  await button('Done').click()
  await button('2025550143').click()
  await type('9')
  await keypad.getByRole('button', { name: 'Close' }).click()
  // Elsewhere the same digits may be one too many, or too few.
  await button(/\+1$/).click()
  await page.getByPlaceholder('Search for country').fill('+1246')
  await button(/Barbados/).click()
  await button('Confirm').click()
  await button('Send').click()
  await button('OK').click()
  expect(collected()).toBe(undefined)
})

async function confirm() {
  await type('2025550143')
  await button('Done').click()
}

/** They have confirmed one number, and then opened the keypad to change another one. */
async function change() {
  await confirm()
  await button('Add').click()
  await button('Phone Number').click()
  await confirm()
  await button('2025550143').click()
}

test.each<
  [string, () => Promise<unknown>, sent: string[], settings?: Partial<Preferences>, params?: SharingPageParams]
>([
  ['the keypad', () => type('2025550143'), []],
  ['the countries', () => keypad.getByRole('button', { name: /\+1$/ }).click(), []],
  ['their number', confirm, ['+12025550143']],
  ['a number that is wrong', change, ['+12025550143']],
  ['their number below an older photo', confirm, ['+12025550143'], {}, { fromProcessPage: false }],
  ['their number without consenting', confirm, [], { country: 'DE' }],
  ['their number after consenting', () => confirm().then(() => consent.click()), ['+492025550143'], { country: 'DE' }],
])('guests who walk away from %s hold up nobody', async (_, leave, sent, settings, params) => {
  setSpeed(0)
  await open({ timeoutThanks: 0, ...settings }, params)
  await button('SMS').click()
  await leave()
  await pass(59_000)
  expect(getRoute()).toBe('SharePhone')
  await pass(2000)
  await expect.poll(getRoute).toBe(params ? 'SharingPage' : 'Main')
  const numbers = () => readQueue()?.flatMap(({ sharing }) => sharing.flatMap(({ phoneNr }) => phoneNr ?? []))
  await expect.poll(numbers).toEqual(sent)
})
