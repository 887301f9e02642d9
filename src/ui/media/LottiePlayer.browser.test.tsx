/*
 * Plays small documents in a real page and reads from the drawn SVG which frame shows. The clock
 * stands still during each test and moves only by `pass`, so frames and ends can be foretold to
 * the millisecond. Most expectations rest on `walk`: at 50 frames a second a frame lasts 20 ms,
 * and the square's x equals the frame number.
 */
import { createRef } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import * as builtIn from './builtIn.ts'
import { type LottieControls, LottiePlayer } from './LottiePlayer.tsx'
import type { LottieDocument } from './prepare.ts'

beforeEach(() => setSpeed(0))
afterEach(() => setSpeed(1))

/** A square that moves one pixel a frame, so that its place tells which frame shows. */
const walk = (position: object = {}) => ({
  v: '5.7.0',
  fr: 50,
  ip: 0,
  op: 100.5,
  w: 200,
  h: 100,
  layers: [
    {
      ty: 4,
      ind: 1,
      ip: 0,
      op: 100.5,
      st: 0,
      ks: { p: { a: 1, k: [key(0, 0), key(200, 200)], ...position } },
      shapes: [
        { ty: 'rc', p: { a: 0, k: [0, 0] }, s: { a: 0, k: [10, 10] }, r: { a: 0, k: 0 } },
        { ty: 'fl', c: { a: 0, k: [1, 0, 0] }, o: { a: 0, k: 100 } },
      ],
    },
  ],
})
/**
 * These handles make the easing a straight line; with any other curve x would no longer equal the
 * frame.
 */
const key = (t: number, x: number) => ({ t, s: [x, 0], o: { x: 0, y: 0 }, i: { x: 1, y: 1 } })

const frame = () => {
  // The fifth number of the matrix is the shift in x. Without a drawn square the result is NaN,
  // which equals no frame.
  const moved = document.querySelector('svg > g > g[transform]')?.getAttribute('transform')
  return Math.round(Number(/,([-\d.]+),[-\d.]+\)$/.exec(moved ?? '')?.[1]))
}
/**
 * Waits for two animation frames: the first callback may run before the player has drawn in that
 * same frame.
 */
const drawn = () => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)))

test('plays a stretch of its document once, keeps the last frame, and tells the end in time', async () => {
  const controls = createRef<LottieControls>()
  const onFinish = vi.fn()
  await render(<LottiePlayer ref={controls} source={walk()} onFinish={onFinish} />)
  expect(frame()).toBe(0)

  // 50 frames take 1000 ms, so after 500 ms frame 40 + 25 = 65 shows.
  controls.current?.play(40, 90)
  await pass(500)
  await drawn()
  expect(frame()).toBe(65)
  await pass(499)
  expect(onFinish).not.toHaveBeenCalled()
  await pass(1)
  expect(onFinish.mock.calls).toEqual([[false]])
  expect(frame()).toBe(90)

  // Goes on from frame 90, and 100 ms are 5 frames more. Pausing on the way counts as cancelled.
  controls.current?.play()
  await pass(100)
  await drawn()
  controls.current?.pause()
  expect(onFinish.mock.lastCall).toEqual([true])
  expect(frame()).toBe(95)
  controls.current?.reset()
  expect(frame()).toBe(0)
  // The reset came after the pause had already ended that play, so it adds no third call.
  expect(onFinish).toHaveBeenCalledTimes(2)
})

test('repeats up to a fractional end, and goes on after a pause', async () => {
  const controls = createRef<LottieControls>()
  await render(<LottiePlayer ref={controls} source={walk()} loop autoPlay />)
  // One round of 100.5 frames takes 2010 ms; the 200 ms after it lead to frame 10. An end rounded
  // to 100 or 101 would shift this.
  await pass(2010 + 200)
  await drawn()
  expect(frame()).toBe(10)
  controls.current?.pause()
  // Time that passes during a pause must not count: the next 100 ms lead from frame 10 to 15.
  await pass(5000)
  controls.current?.play()
  await pass(100)
  await drawn()
  expect(frame()).toBe(15)
})

test.each([
  ['a missing file', '/nowhere.json'],
  ['another kind of document', { name: 'menu' } as unknown as LottieDocument],
  ['a document without an end', { ...walk(), op: Number.NaN }],
])('reports %s as ended', async (_, source) => {
  const onFinish = vi.fn()
  await render(<LottiePlayer source={source} autoPlay onFinish={onFinish} />)
  const finished = () => pass(0).then(() => onFinish.mock.calls)
  await expect.poll(finished).toEqual([[false]])
})

test('runs no script and loads no font that a document names, and leaves the document as it was', async () => {
  // Repeats every 30 frames: after 1000 ms, at frame 50, the square is at 50 - 30 = 20. So
  // `loopOut()` takes effect although no script is run.
  const cycle = [key(0, 0), key(30, 30)]
  const source = {
    ...walk({ x: 'loopOut()', k: cycle }),
    fonts: { list: [{ fName: 'Far', fFamily: 'Far', fOrigin: 'g', fPath: 'https://fonts.example/far.css' }] },
  }
  // A copy, since comparing the document with itself would hide a change made in place.
  const before = structuredClone(source)
  const spiteful = { ...walk({ x: 'document.title = "taken"' }) }
  await render(<LottiePlayer source={source} autoPlay />)
  await pass(1000)
  await drawn()
  expect(frame()).toBe(20)
  expect(source).toEqual(before)
  expect(document.querySelector('[href*="fonts.example"]')).toBeNull()
  expect(document.querySelectorAll('body > span')).toHaveLength(0)

  await render(<LottiePlayer source={spiteful} autoPlay />)
  await pass(1000)
  expect(document.title).not.toBe('taken')
})

test('stays until the next one can be seen', async () => {
  const { container, rerender } = await render(<LottiePlayer source={walk()} />)
  // The view box tells the documents apart: 200 by 100 is the one from `walk`.
  const shown = () => [...container.querySelectorAll('svg')].map((svg) => svg.getAttribute('viewBox'))
  await rerender(<LottiePlayer source={builtIn.CountdownAnimation} />)
  // Right after the change the old one still stands; later exactly one may be left, never both.
  expect(shown()).toEqual(['0 0 200 100'])
  await expect.poll(shown).not.toEqual(['0 0 200 100'])
  expect(shown()).toHaveLength(1)
  // For a source that can't be shown, the old one goes as well.
  await rerender(<LottiePlayer source="/nowhere.json" />)
  await expect.poll(shown).toEqual([])
})

test.each(Object.entries(builtIn).filter(([name]) => name.endsWith('Animation')))('%s plays', async (_, source) => {
  const onFinish = vi.fn()
  const { container } = await render(<LottiePlayer source={source} autoPlay onFinish={onFinish} />)
  // Time may pass only once something is drawn, as a built-in animation may take a while to
  // appear.
  await expect.poll(() => container.querySelector('svg g g')).not.toBeNull()
  // Long enough for each of them to end. The last frame must then still stand.
  await pass(12_000)
  expect(onFinish.mock.calls).toEqual([[false]])
  expect(container.querySelector('svg g g')).not.toBeNull()
})
