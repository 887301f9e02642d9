/*
 * Plays fingers and whole hands on a small page and reads from its output which buttons were
 * pressed. Some taps are the browser's to answer and some are pressed by `pressLostTaps`, and the
 * tests don't care which, only that a tap counts once and a resting or moving hand not at all. The
 * first table holds what must press, the second what must not. Many times and distances lie just
 * beside the limits in `lostTaps.ts`.
 */
import { useState } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { fling, type Moment, moveFingers, playHands, touch } from '../../test/finger.ts'
import { pressLostTaps } from './lostTaps.ts'

// Once for all tests: it listens on the window, which outlives each rendered page.
pressLostTaps()

const button = page.getByRole('button', { name: 'Photo' })
const list = page.getByRole('list')
const taps = page.getByRole('status')

/** On the button, on those above and below, and beside them. */
const here = [0, 0] as const
/**
 * The buttons are 100 high, so this is on Song in the list, and the one below is on GIF. 150 aside
 * is past the edge of a button 200 wide.
 */
const above = [0, -100] as const
const below = [0, 100] as const
const beside = [150, 0] as const

/** Real time, as the browser measures it. */
const pause = (time = 300) => new Promise((resolve) => setTimeout(resolve, time))

function Booth() {
  const [taps, setTaps] = useState<string[]>([])
  const [touches, setTouches] = useState(0)
  // Any touch in the section changes the keys, so the button a finger came down on is gone before
  // it lifts. It has to be known again by its parent and name.
  const draw = (name: string, height: number) => (
    <button
      // Each finger has all of them drawn anew.
      key={`${name} ${touches}`}
      type="button"
      style={{ display: 'block', width: 200, height }}
      onClick={() => setTaps((taps) => [...taps, name])}
    >
      {name}
    </button>
  )
  return (
    <>
      <header style={{ height: 100, touchAction: 'none' }} />
      <ul style={{ width: 300, height: 200, overflow: 'auto' }}>
        <li>{draw('Song', 9000)}</li>
      </ul>
      {/* The booth's Chromium zooms no page. */}
      <section style={{ touchAction: 'none' }} onTouchStart={() => setTouches(touches + 1)}>
        {draw('Photo', 100)}
        {draw('GIF', 100)}
      </section>
      <output>{taps.join()}</output>
    </>
  )
}

beforeEach(async () => {
  await render(<Booth />)
})

/**
 * Longer than the 600 milliseconds after which a finger beside another one counts as resting. A
 * finger alone may take its time.
 */
async function pressLong() {
  const lift = await moveFingers(button, [[0, 0]])
  await pause(900)
  await lift()
}

const play = (...moments: Moment[]) => playHands(button, ...moments)

// A moment is a time and where each finger is then. The hand on GIF came down 100 milliseconds
// earlier, too long for a flat hand, and is silenced when Photo is pressed, so its own lift at 300
// adds nothing.
test.each<[when: string, tap: () => Promise<unknown>, pressed?: string]>([
  ['nothing else goes on', () => touch(button)],
  ['another hand rests on the screen', () => play([0, beside], [900, beside, here], [1000, beside], [1100])],
  ['another hand trembles there', () => play([0, beside], [900, beside, here], [930, [152, 1], [1, 1]])],
  ['another hand rests on a button', () => play([0, below], [100, below, here], [200, below], [300])],
  ['another hand comes down meanwhile', () => play([0, here], [50, here, beside], [100, undefined, beside])],
  ['two fingers tap', () => play([0, here], [20, here, [30, 0]], [100, here])],
  ['a finger has wiped over the home', () => fling(page.getByRole('banner'), [0, 90]).then(() => touch(button))],
  ['a slow finger comes right after that', () => fling(page.getByRole('banner'), [0, 90]).then(pressLong)],
  ['a list still glides', () => fling(list, [0, -90]).then(() => touch(button))],
  ['the next key is tapped before it', () => play([0, here], [80, here, below], [120, undefined, below]), 'Photo,GIF'],
])('a tap counts once when %s', async (_, tap, pressed = 'Photo') => {
  await tap()
  await expect.element(taps).toHaveTextContent(pressed)
  await pause()
  // The check before would also accept the name twice. This one is exact, after a pause in which a
  // second click could still come.
  expect(taps.element().textContent).toBe(pressed)
})

// The resting finger stays 700 milliseconds, over the limit of 600. The flat hand hits three
// buttons at once. A slip of 25 exceeds the 15 allowed. In the zoom one finger hardly moves, but
// it came down together with one that does.
test.each<[what: string, move: () => Promise<unknown>]>([
  ['rests', () => play([0, beside], [100, beside, here], [800, beside])],
  ['comes down flat', () => play([0, here, below, above, beside], [100, here, below, above])],
  ['slips away', () => play([0, beside, here], [50, beside, [0, 25]])],
  ['zooms', () => play([0, here, beside], [60, here, [200, -60]], [120, [3, 3], [250, -120]])],
  ['scrolls', () => playHands(list, [0, here], [50, [0, -20]], [70, [0, -25]])],
  ['lies on what another one scrolls', () => playHands(list, [0, [50, 0]], [60, [50, 0], here], [90, [50, -60], here])],
  ['stops what glides', () => fling(list, [0, -90]).then(() => touch(list))],
  ['stops it after a slanting fling', () => fling(list, [90, -80]).then(() => touch(list))],
])('a hand that %s presses nothing', async (_, move) => {
  await move()
  // An empty output proves nothing until a late press has had its time.
  await pause()
  await expect.element(taps).toBeEmptyDOMElement()
})
