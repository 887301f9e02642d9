// A message's way from the page where somebody writes it to a booth that nobody looks at.
import { expect, test } from 'vitest'
import { openBooth } from '../booth.ts'

declare global {
  var isHidden: boolean
  var shown: Notification[]
}

test('a message shows and opens its link while the booth is hidden, and does neither before somebody', async () => {
  const booth = await openBooth({ open: false, speed: 60 })
  const { context, cloud } = booth
  await context.grantPermissions(['notifications'])
  await context.addInitScript(() => {
    // A browser without windows hides none.
    Object.defineProperty(document, 'hidden', { get: () => globalThis.isHidden })
    globalThis.shown = []
    globalThis.Notification = class extends Notification {
      constructor(title: string, options?: NotificationOptions) {
        super(title, options)
        shown.push(this)
      }
    }
  })
  const page = await booth.openPage()
  const desk = await context.newPage()
  const link = `${cloud.address}/pages/en/tutorials`
  const send = async (title: string) => {
    await desk.goto(`${cloud.address}/push/`)
    await desk.getByLabel('Title').fill(title)
    await desk.getByLabel('Link').fill(link)
    await desk.getByLabel('For').selectOption('Kalvion-News-EN')
    await desk.getByRole('button', { name: 'Send' }).click()
    await desk.getByText(title).waitFor()
    // The booth asks once more when it has got the message.
    await cloud.forget('push')
    await expect.poll(async () => (await cloud.calls('push')).length).toBeGreaterThan(1)
  }
  const links: string[] = []
  page.on('popup', (popup) => links.push(popup.url()))
  await expect.poll(async () => JSON.stringify(await cloud.calls('push'))).toContain('Kalvion-News-EN')

  await send('For nobody')
  await page.evaluate(() => {
    globalThis.isHidden = true
  })
  await send('Hello')
  expect(await page.evaluate(() => shown.map(({ title }) => title))).toEqual(['Hello'])
  await expect.poll(() => links).toEqual([link])
  await page.evaluate(() => shown[0]?.dispatchEvent(new Event('click')))
  await expect.poll(() => links).toEqual([link, link])
  await booth.close()
})
