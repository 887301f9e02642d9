// What keeps guests out of the menu, and everybody out of a booth that is closed.
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from './booth.ts'
import { loadEvent } from './guests.ts'

let booth: Booth

const button = (name: string) => booth.page.getByRole('button', { name, exact: true })

async function type(digits: string) {
  for (const digit of digits) await button(digit).tap()
}

/** All that somebody tries who shouldn't get in. */
async function tryEverything() {
  const { page } = booth
  await page.mouse.move(100, 300)
  await page.mouse.down()
  await page.mouse.move(500, 300)
  await page.mouse.up()
  for (const key of ['Tab', 'Enter', 'Tab', 'Tab', 'Space', 'Shift+Tab', 'Enter']) await page.keyboard.press(key)
}

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  await loadEvent(booth, 'locked')
  await button('Photo').waitFor()
  return booth.close
})

test('nobody gets into the menu without the passcode, whatever they do to the booth', async () => {
  const { page } = booth
  const menu = page.getByRole('button', { name: 'Refresh Event' })
  await button('Settings').dblclick()
  const prompt = page.getByText('Enter a passcode to manage the event')
  await prompt.waitFor()
  await tryEverything()
  await prompt.waitFor()

  // The sixth wrong passcode costs ten seconds, which no reload spares.
  for (let entries = 0; entries < 6; entries++) {
    await type('99999')
    await page.getByText(/Incorrect Passcode|Too many/).waitFor()
  }
  await page.getByText('Too many failed attemps').waitFor()
  await page.reload()
  await button('Settings').tap()
  await type('01234')
  await page.getByText('Too many failed attemps').waitFor()
  expect(await menu.count()).toBe(0)

  await booth.killHost()
  await booth.startHost()
  await booth.openPage()
  await booth.page.keyboard.press('Escape')
  await button('Settings').tap()
  await expect.poll(() => booth.page.getByText('Too many failed attemps').count()).toBe(0)
  expect(await booth.page.getByRole('button', { name: 'Refresh Event' }).count()).toBe(0)
  await type('01234')
  await booth.page.getByRole('button', { name: 'Refresh Event' }).waitFor()
})
