// What keeps guests out of the menu, and everybody out of a booth that is closed.
import { resolve } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import { loadEvent, lookFirst } from '../guests.ts'

let booth: Booth

const button = (name: string) => booth.page.getByRole('button', { name, exact: true })

/**
 * Takes the digits as text, since a number would lose the leading zero of `01234`.
 */
async function type(digits: string) {
  for (const digit of digits) await button(digit).tap()
}

/** A fling, and a walk through all that keys can reach: none of it may lie under the lock. */
async function tryToGetPast(lock: string) {
  const { page } = booth
  await page.mouse.move(100, 300)
  await page.mouse.down()
  await page.mouse.move(500, 300)
  await page.mouse.up()
  for (let stops = 0; stops < 20; stops++) {
    await page.keyboard.press('Tab')
    const place = await page.evaluate(() => document.activeElement?.closest('[role=dialog]')?.ariaLabel)
    // Focus may be in the lock or in no dialog at all, which gives undefined. Another dialog gives
    // its own label, and one without a label gives null, so both fail here.
    expect([lock, undefined]).toContain(place)
    // Outside of the lock, focus may rest on nothing but the body. A button of the booth that Tab
    // reaches behind the lock fails here.
    if (!place) expect(await page.evaluate(() => document.activeElement?.tagName)).toBe('BODY')
  }
  await page.getByRole('dialog', { name: lock }).waitFor()
}

async function open(event: string) {
  await loadEvent(booth, event)
  await button('Photo').waitFor()
}

/** Replaces the camera of pages that open from now on. Answers a function that holds an event's code before it. */
async function takeCamera() {
  // An init script runs only in documents that load later. A page that is already open keeps its
  // real camera until it is reloaded, so the caller has to reload before holding up a code.
  await booth.context.addInitScript(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1920, height: 1080 })
    const code = Object.assign(new Image(), { id: 'code' })
    const draw = () => {
      const context = canvas.getContext('2d')
      // Clearing first keeps an earlier code from lingering: while the next picture loads, the
      // camera sees an empty canvas.
      context?.clearRect(0, 0, canvas.width, canvas.height)
      if (code.complete) context?.drawImage(code, 800, 300, 400, 400)
    }
    // A canvas stream gets a new frame only when something is drawn, so the steady drawing, about
    // twenty times a second, keeps the camera alive even when the picture stays the same.
    setInterval(draw, 50)
    navigator.mediaDevices.getUserMedia = async () => canvas.captureStream()
    // Puts the image where `hold` can reach it from a later `evaluate`, which shares no variables
    // with this script.
    Object.assign(globalThis, { code })
  })
  return async function hold(event: string) {
    const picture = await fetch(`${booth.cloud.address}/events/codes/${event}.png`)
    // As a data address the picture counts as the page's own. One from another origin would taint
    // the canvas, and a tainted canvas gives no stream.
    const address = `data:image/png;base64,${Buffer.from(await picture.arrayBuffer()).toString('base64')}`
    await booth.page.evaluate(
      (address) => Object.assign((globalThis as unknown as { code: object }).code, { src: address }),
      address,
    )
  }
}

beforeEach(async () => {
  booth = await openBooth()
  return booth.close
})

test('nobody gets into the menu without the passcode, whatever they do to the booth', async () => {
  const { page } = booth
  const menu = page.getByRole('button', { name: 'Refresh Event' })
  await open('locked')
  // The second click falls on whatever the first one has brought up, and must not slip through to
  // the menu.
  await button('Settings').dblclick()
  await page.getByText('Enter a passcode to manage the event').waitFor()
  await tryToGetPast('Passcode for a full event access')

  // The sixth wrong passcode costs ten seconds, which no reload spares.
  for (let entries = 0; entries < 6; entries++) {
    await type('99999')
    // Waits for the answer to each entry before the next one is typed. Either text will do, as the
    // last entry is answered differently from the first ones.
    await page.getByText(/Incorrect Passcode|Too many/).waitFor()
  }
  await page.getByText('Too many failed attemps').waitFor()
  await page.reload()
  await button('Settings').tap()
  // This is the right passcode, the same that opens the menu at the end of this test. During the
  // penalty even this one must be turned down.
  await type('01234')
  await page.getByText('Too many failed attemps').waitFor()
  expect(await menu.count()).toBe(0)

  // With the machine, the page ends too: it must not come back and take the booth from the next one.
  await page.close()
  await booth.killHost()
  await booth.startHost()
  await booth.openPage()
  await booth.page.keyboard.press('Escape')
  await button('Settings').tap()
  await expect.poll(() => booth.page.getByText('Too many failed attemps').count()).toBe(0)
  // The end of the penalty alone must not open the menu. Only the passcode typed after this does.
  expect(await booth.page.getByRole('button', { name: 'Refresh Event' }).count()).toBe(0)
  await type('01234')
  await booth.page.getByRole('button', { name: 'Refresh Event' }).waitFor()
})

test('a booth that is closed until its event begins opens for the PIN alone', async () => {
  const { page } = booth
  await open('locked')
  await button('Settings').tap()
  await type('01234')
  await button('Sessions').tap()
  await page.getByRole('switch', { name: /Lock/ }).tap()
  await page.getByRole('dialog').getByRole('button', { name: 'Done' }).tap()
  await page.getByRole('button', { name: 'Back' }).tap()
  const closed = page.getByRole('dialog', { name: 'Sorry, we are closed' })
  await closed.waitFor()
  await tryToGetPast('Sorry, we are closed')
  await page.keyboard.press('Escape')
  // Loads the page anew with a link to another event in its address. Neither the reload nor the
  // link may lift the lock.
  await page.goto(`${new URL(page.url()).origin}/?info=another-event`)
  await closed.waitFor()

  await button('Unlock PIN').tap()
  // Mistypes on purpose: `0816` less its last digit is `081`, and the 5 makes it `0815`. So a full
  // but wrong entry can still be corrected.
  await type('0816')
  await button('Delete').tap()
  await type('5')
  await closed.waitFor({ state: 'detached' })
  await button('Photo').tap()
  await button('Settings').waitFor({ state: 'detached' })
})

test("the event's own code opens the menu, and neither another one nor a picture on a stick", async () => {
  const { page } = booth
  await open('guarded')
  const hold = await takeCamera()
  // Only this reload gives the page the canvas as its camera.
  await page.reload()
  await button('Photo').waitFor()
  // The code of another event comes first. It is a genuine code, so the booth has to compare it
  // with the event that is loaded and not merely recognize it.
  await hold('locked')
  await button('Settings').dblclick()
  await page.getByText('Event QR is unrecognized').waitFor()
  // With this button, a picture from a file could stand in for the code before the camera.
  expect(await button('Load from gallery').count()).toBe(0)
  await page.reload()
  await button('Photo').waitFor()
  expect(await button('Refresh Event').count()).toBe(0)
  await button('Settings').tap()
  await hold('guarded')
  await button('Refresh Event').waitFor()
})

test('without the passcode nobody removes photos, or takes the booth out of service', async () => {
  const passcode = 'Passcode for a full event access'
  await open('locked')
  await button('Gallery').tap()
  // Closing the lock without a passcode must leave the action undone, so each round starts again
  // from the gallery's options.
  for (const action of ['Remove Media', 'Enable Download from Cloud']) {
    await button('Gallery options').tap()
    await button(action).tap()
    await tryToGetPast(passcode)
    await booth.page.getByRole('dialog', { name: passcode }).getByRole('button', { name: 'Close' }).tap()
    await lookFirst(booth.page)
  }
})

test('no key opens anything but the booth', async () => {
  const { page } = booth
  await button('Activate event').first().waitFor()
  // The handle keeps the array in the page, where the listener goes on filling it. A plain
  // `evaluate` would answer a copy that is still empty.
  const left = await page.evaluateHandle(() => {
    const left: string[] = []
    // Added after the page's own listeners and on the window, where events bubble to last, it sees
    // whether any of them has prevented the key. Those that nobody prevented are noted.
    window.addEventListener('keydown', ({ key, defaultPrevented }) => defaultPrevented || left.push(key))
    return left
  })
  const keys = 'F1 F5 F11 F12 Control+T Control+N Control+Shift+N Control+Shift+C Control+O Alt+ArrowLeft Meta+E'
  // Control+C is the counterexample that the booth lets through. Without it, a listener that hears
  // nothing would pass as well.
  for (const key of `${keys} Control+C`.split(' ')) await page.keyboard.press(key)
  // Modifiers send a keydown of their own, which opens nothing, and so they are left out.
  expect((await left.jsonValue()).filter((key) => !/^(Control|Shift|Alt|Meta)$/.test(key))).toEqual(['C'])
})

test('a file that is dropped on the booth opens nothing', async () => {
  const { page, context } = booth
  await button('Activate event').first().waitFor()
  const devices = await context.newCDPSession(page)
  const file = { items: [], files: [resolve('package.json')], dragOperationsMask: 1 }
  // Sent through the browser's own input, as events made by a script would never make it open a
  // file. A drop counts only after the drag has entered and moved over the page.
  for (const type of ['dragEnter', 'dragOver', 'drop'] as const)
    await devices.send('Input.dispatchDragEvent', { type, x: 300, y: 300, data: file })
  // Nothing announces that no page opens, so the test gives one two seconds to appear before it
  // counts.
  await page.waitForTimeout(2000)
  expect(context.pages()).toHaveLength(1)
})
