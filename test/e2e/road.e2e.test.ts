// A guest's whole way, from a booth without an event to the picture behind the link in the message.
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import type { Email } from '../../cloud/email/service.ts'
import { type Booth, openBooth } from '../booth.ts'
import {
  askByEmail,
  awaitResult,
  loadEvent,
  lookFirst,
  openLink,
  openWedding,
  readNotices,
  readOutbox,
  startPhotos,
} from '../guests.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  return booth.close
})

test('four photos become a strip, which its guest finds behind the link in the message', async () => {
  const { page } = booth
  await openWedding(booth)
  await startPhotos(page, 'strip')
  const name = await awaitResult(page)
  await askByEmail(page, 'rosa@example.com')
  // They don't stay for long: the page itself looks out for them.
  const thanks = page.waitForFunction(() => document.body.textContent?.includes('Thanks!'))
  await page.getByRole('button', { name: 'Confirm' }).click()
  await thanks
  await readNotices(page)

  await expect.poll(() => readOutbox(booth)).toMatchObject([{ to: 'rosa@example.com' }])
  const [message] = await readOutbox(booth)
  if (!message) return
  const { name: linked, content } = await openLink(message)
  expect(linked).toBe(name)
  expect(content.equals(await readFile(join(booth.data, 'files/gallery', name)))).toBe(true)
})

test('guests get their photo in each way that the event offers', async () => {
  const { page, cloud } = booth
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  async function askByPhone(number: string) {
    for (const digit of number) await button(digit).click()
    await button('Done').click()
    await lookFirst(page)
  }
  await loadEvent(booth, 'films')
  await startPhotos(page, 'single')

  // While it is being made, a friend is named who needn't wait.
  await button('SMS').click()
  await button('Phone Number').click()
  await askByPhone('2025550101')
  await button('Add').click()
  await page.getByText('(SMS) +12025550101').waitFor()
  await button('Confirm').click()

  const name = await awaitResult(page)
  await button('WhatsApp').click()
  await askByPhone('2025550102')
  await button('Send').click()
  await button('Send').waitFor({ state: 'detached' })
  await askByEmail(page, 'rosa@example.com')
  await button('QR').click()
  const link = await page.getByRole('img', { name: /^http/ }).getAttribute('aria-label')
  // Whoever scans it finds the picture at once, not only when they are done.
  await expect.poll(async () => (await openLink({ text: link } as Email)).name).toBe(name)
  expect(await readOutbox(booth)).toEqual([])
  await button('Close').click()
  await button('Confirm').click()

  const messages = async () => (await fetch(`${cloud.address}/messages/messages`)).json()
  await expect
    .poll(messages)
    .toMatchObject([
      { to: expect.stringMatching(/^(whatsapp:)?\+12025550102|\+12025550101$/) },
      { to: expect.stringMatching(/^(whatsapp:)?\+12025550102|\+12025550101$/) },
    ])
  await expect.poll(() => readOutbox(booth)).toHaveLength(1)
  for (const message of [...(await messages()), ...(await readOutbox(booth))])
    expect((await openLink(message)).name).toBe(name)
  const uploads = (await cloud.calls('storage')).filter(({ method, path }) => method === 'PUT' && path.endsWith(name))
  expect(uploads).toHaveLength(1)
})

test('the second of two quick taps does nothing to the next screen, on all of a guest’s road', async () => {
  const { page } = booth
  const screen = page.locator('[data-route]:not([inert])').last()
  const button = (name: string) => screen.getByRole('button', { name, exact: true })

  const devices = await booth.context.newCDPSession(page)

  /** Each tap has its own time: on a busy machine the second one comes later than it was meant. */
  async function tapTwice(name: string) {
    await lookFirst(page)
    const { x, y, width, height } = (await button(name).last().boundingBox()) ?? expect.unreachable(name)
    const finger = { x: x + width / 2, y: y + height / 2 }
    const first = Date.now()
    for (const [since, pause] of [
      [0, 300],
      [300, 500],
    ] as const) {
      const timestamp = (first + since) / 1000
      await Promise.all([
        devices.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [finger], timestamp }),
        devices.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp }),
      ])
      await page.waitForTimeout(pause)
    }
  }

  await loadEvent(booth, 'backgrounds')
  await button('Photo').waitFor()
  // What is tapped, and what guests then see, unless the second tap has done something.
  const road = [
    ['Photo', 'Select a Photo overlay'],
    ['Close', 'Emma & Noah Travel'],
    ['Photo', 'Select a Photo overlay'],
    ['2', 'Choose Background to Use'],
    ['Beach', 'Choose Background to Use'],
    ['Continue', 'Choose your sharing methods'],
    ['Email', 'Email address'],
    ['Close', 'Choose your sharing methods'],
    ['QR', 'Scan this QR to download'],
    ['Close', 'Choose your sharing methods'],
    ['Confirm', 'Emma & Noah Travel'],
  ] as const
  for (const [name, next] of road) {
    await tapTwice(name)
    await screen.getByText(next, { exact: true }).waitFor()
  }
  await lookFirst(page)
  expect(await screen.getAttribute('data-route')).toBe('Main')
})
