import { onTestFinished } from 'vitest'
import { cdp, type Locator } from 'vitest/browser'

type Devices = { send(method: string, parameters: object): Promise<unknown> }

type Point = readonly [x: number, y: number]

/** A finger on a touchscreen, with all that Chromium makes of it. `click` is a mouse. */
export async function touch(target: Locator) {
  const lift = await moveFingers(target, [[0, 0]])
  await lift()
}

let lastTap = 0

/**
 * Taps at once what lies there now, and answers it. It counts as at most `since` milliseconds after the last such tap: on a
 * busy machine too much time passes between two.
 */
export function tapAt({ x, y }: DOMRect, since = Number.POSITIVE_INFINITY) {
  const place = { clientX: x + 5, clientY: y + 5 }
  const tap = new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, ...place })
  lastTap = Math.min(tap.timeStamp, lastTap + since)
  Object.defineProperty(tap, 'timeStamp', { value: lastTap })
  const target = document.elementFromPoint(place.clientX, place.clientY)
  target?.dispatchEvent(tap)
  return target
}

/**
 * Puts fingers on a touchscreen and moves them: where they are from moment to moment, in points from the middle of the
 * target. Answers the function that lifts them.
 */
export async function moveFingers(target: Locator, ...moments: Point[][]) {
  const send = await reach(target)
  // Fingers that a failed test leaves there would spoil its next try.
  let down = true
  const lift = async () => {
    if (down) await send('touchEnd', [])
    down = false
  }
  onTestFinished(lift)
  for (const [index, points] of moments.entries()) {
    await send(index === 0 ? 'touchStart' : 'touchMove', points)
    // Chromium makes one movement of all that fall into one frame, and on a busy machine those are long.
    await new Promise(requestAnimationFrame)
  }
  return lift
}

/** What lies on the screen after so many milliseconds. Each finger keeps its place in the row. */
export type Moment = [time: number, ...fingers: (Point | undefined)[]]

/** Plays what hands do, in their own time however busy the machine is. At the end they have left. */
export async function playHands(target: Locator, ...moments: Moment[]) {
  const send = await reach(target)
  const end = (moments.at(-1)?.[0] ?? 0) + 50
  const begun = Date.now() - end
  let before: Moment[1][] = []
  for (const [time, ...fingers] of [...moments, [end] as Moment]) {
    const left = before.map((point, id) => (fingers[id] ? undefined : point))
    if (left.some(Boolean)) await send('touchEnd', fingers.some(Boolean) ? left : [], begun + time)
    const comes = fingers.some((point, id) => point && !before[id])
    if (fingers.some(Boolean)) await send(comes ? 'touchStart' : 'touchMove', fingers, begun + time)
    before = fingers
  }
}

/** Flings a finger from the middle of the target. */
export const fling = (target: Locator, [x, y]: Point) =>
  playHands(target, ...[0, 0.2, 0.4, 0.6, 0.8, 1].map((part): Moment => [90 * part, [x * part, y * part]]))

/** Answers the function that has a touchscreen tell where fingers are, in points from the middle of the target. */
async function reach(target: Locator) {
  const { left, top, width, height } = await findPlace(target)
  // The test's page is drawn smaller when it is larger than the window.
  const frame = (window.frameElement as Element).getBoundingClientRect()
  const scale = frame.width / window.innerWidth
  const devices = cdp() as unknown as Devices
  return (type: string, points: (Point | undefined)[], time?: number) =>
    devices.send('Input.dispatchTouchEvent', {
      type,
      timestamp: time && time / 1000,
      touchPoints: points.flatMap((point, id) =>
        point
          ? {
              id,
              x: frame.left + (left + width / 2 + point[0]) * scale,
              y: frame.top + (top + height / 2 + point[1]) * scale,
            }
          : [],
      ),
    })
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
    // What is laid out by its own size moves only at the end of the next frame.
    for (let frames = 0; frames < 2; frames++) await new Promise(requestAnimationFrame)
  }
}
