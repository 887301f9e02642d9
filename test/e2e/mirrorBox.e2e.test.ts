// An evening at a mirror booth: guests play the games of its box.
import { expect, onTestFinished, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import { FakeMirrorBox } from '../devices/mirrorBox.ts'
import { loadEvent, switchOn, tapButtons } from '../guests.ts'

declare global {
  /** How many milliseconds the page's clock is ahead. */
  var skipped: number
}

const sleep = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

async function openMirrorBooth() {
  const box = new FakeMirrorBox()
  // The box comes first, because the booth is opened with the settings that plugging in answers.
  // The page waits even longer, until the changed clock is in place.
  const settings = await box.plugIn()
  onTestFinished(() => box.unplug())
  const booth = await openBooth({ display: { width: 1080, height: 1920 }, settings, open: false })
  onTestFinished(booth.close)
  await booth.context.addInitScript(() => {
    // Bound, because the browser's `now` throws when it is called without its `performance`.
    const now = performance.now.bind(performance)
    globalThis.skipped = 0
    // Only this clock jumps ahead. Timers still run in real time, so whatever compares times
    // notices a jump no sooner than its next check.
    performance.now = () => now() + globalThis.skipped
  })
  const page = await booth.openPage()
  await loadEvent(booth, 'ordinary')
  await page.getByRole('heading', { name: 'Company Dinner' }).waitFor()
  await switchOn(page, 'Mirror Booth')
  await page.getByText('Status: Connected & running: Connected').waitFor()
  await page.getByRole('switch', { name: 'Enable Game Center Button' }).click()
  await tapButtons(page, 'Back')
  return { box, page, booth }
}

/** All that Playwright itself asks a page counts as a touch, for five seconds. */
const forgetTouches = () => sleep(6000)

/** Lets time pass for the page, until it has noticed. */
async function skip({ context, page }: Booth, milliseconds: number) {
  const devTools = await context.newCDPSession(page)
  // Goes past Playwright's own `evaluate`, which would count as a touch and undo the wait. Jumps
  // add up until the page loads anew, when the init script starts again from 0.
  await devTools.send('Runtime.evaluate', { expression: `skipped += ${milliseconds}` })
  await sleep(3000)
}

test('guests play a game until the box is pulled out and they walk away, and the next ones find the home', async () => {
  const { box, page, booth } = await openMirrorBooth()
  const game = page.frameLocator('iframe[title="hat tower"]')
  const play = game.locator('#gos .go')
  await tapButtons(page, 'Game Center', 'hat tower')
  await play.waitFor()
  // The mark has to outlive the game's frame, which is closed and opened again before it is read.
  await game.locator('body').evaluate(() => localStorage.setItem('kept', 'yes'))
  await tapButtons(page, 'Close', 'hat tower')
  await play.tap()
  expect(await game.locator('body').evaluate(() => localStorage.getItem('kept'))).toBe('yes')
  // Runs inside the game's frame and tries to lead the whole booth elsewhere. The browser has to
  // refuse this, and the new window below as well.
  const leads = () => Object.assign(top as Window, { location: 'about:blank' })
  await expect(game.locator('body').evaluate(leads)).rejects.toThrow('does not have permission')
  expect(await game.locator('body').evaluate(() => open('about:blank'))).toBeNull()

  await box.unplug()
  await forgetTouches()
  await skip(booth, 40_000)
  // A touch between two jumps of 40 seconds. Together they exceed the 60 that end the game below,
  // so it survives only if the touch starts the count anew.
  await page.touchscreen.tap(400, 700)
  await sleep(3000)
  await skip(booth, 40_000)
  expect(await page.locator('[data-route=Game]').count()).toBe(1)
  // The count just above was itself a question to the page, and so a touch that has to be
  // forgotten before the last jump.
  await forgetTouches()
  await skip(booth, 60_000)
  expect(await page.locator('[data-route=Game]').count()).toBe(0)

  await box.plugIn()
  // Slowed down before the game is chosen, so that the box can be pulled out while the frame is
  // still loading.
  box.fail('/hat-tower.html', 'slow')
  const asked = () => box.sent.filter(({ path }) => path === '/hat-tower.html').length
  const before = asked()
  await tapButtons(page, 'hat tower')
  // The booth has looked for the page, and now its frame loads it.
  await expect.poll(asked, { timeout: 10_000 }).toBe(before + 2)
  await box.unplug()
  await page.getByText('An error has occurred').waitFor()
  await tapButtons(page, 'Close')
  await skip(booth, 60_000)
  await page.locator('[data-route=GameCenter]').waitFor({ state: 'detached' })
  // Without its box, the home must not offer the games either.
  await page.getByRole('button', { name: 'Game Center' }).waitFor({ state: 'detached' })

  await box.plugIn()
  // Shows that the box's list does hold what the page asked for, so that finding no cookies in it
  // below means something.
  expect(box.sent.some(({ path }) => path === '/hat-tower.svg')).toBe(true)
  expect(box.sent.filter(({ headers }) => headers.cookie)).toEqual([])
})

test('a game that hangs keeps nobody from leaving it', async () => {
  const { page } = await openMirrorBooth()
  await tapButtons(page, 'Game Center', 'hat tower')
  const game = page.frameLocator('iframe[title="hat tower"]').locator('body')
  await game.evaluate(() => {
    // The timer lets `evaluate` return before the endless loop begins. Run directly, the loop
    // would hang the test as well.
    setTimeout(() => {
      for (;;);
    })
  })
  await sleep(500)
  // This button belongs to the booth's page and not to the frame, so it has to answer while the
  // game's script never ends.
  await tapButtons(page, 'Close')
  await page.getByRole('button', { name: 'hat tower' }).waitFor()
})
