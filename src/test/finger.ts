import { cdp, type Locator } from 'vitest/browser'

type Devices = { send(method: string, parameters: object): Promise<unknown> }

/** A finger on a touchscreen, with all that Chromium makes of it. `click` is a mouse. */
export async function touch(target: Locator) {
  const { left, top, width, height } = await findPlace(target)
  // The test's page is drawn smaller when it is larger than the window.
  const frame = (window.frameElement as Element).getBoundingClientRect()
  const scale = frame.width / window.innerWidth
  const point = { x: frame.left + (left + width / 2) * scale, y: frame.top + (top + height / 2) * scale }
  const devices = cdp() as unknown as Devices
  await devices.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [point] })
  await devices.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

/** Where it stands once it has arrived. */
async function findPlace(target: Locator) {
  const element = await target.findElement()
  const moves = () =>
    document.getAnimations().filter(({ effect }) => (effect as KeyframeEffect).target?.contains(element))
  for (let before = new DOMRect(); ; ) {
    await Promise.allSettled(moves().map(({ finished }) => finished))
    const now = element.getBoundingClientRect()
    if (now.top === before.top && now.left === before.left) return now
    before = now
    await new Promise(requestAnimationFrame)
  }
}
