/*
 * Holds the delete key of two keyboards and counts how often it deletes as time passes. The clock
 * is the app's own, set up before each test and moved on by `pass`, so the counts can be exact.
 * The later tests end the hold in other ways than lifting the finger.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { moveFingers, touch } from '../../test/finger.ts'
import { CustomKeyboard } from '../keyboard/CustomKeyboard.tsx'
import { DigitKeys } from '../keypad/DigitKeys.tsx'

const nothing = () => {}
const remove = vi.fn()
const key = page.getByRole('button', { name: 'Delete' })
const letters = { addLetter: nothing, removeLetter: remove, moveBack: nothing, moveForward: nothing }

beforeEach(() => {
  setSpeed(0)
  // All tests share this mock, and some expect its total count.
  remove.mockClear()
})

/** How many letters go within the time. */
async function removedIn(milliseconds: number) {
  // Only the difference counts, as the key has already deleted once when the finger came down.
  const before = remove.mock.calls.length
  await pass(milliseconds)
  return remove.mock.calls.length - before
}

test.each([
  ['letters', <CustomKeyboard key="letters" {...letters} />],
  ['digits', <DigitKeys key="digits" onPress={remove} />],
])('a finger that stays on the key goes on deleting %s, after a pause', async (_, keys) => {
  await render(keys)
  await touch(key)
  expect(remove).toHaveBeenCalledTimes(1)
  const lift = await moveFingers(key, [[0, 0]])
  expect(remove).toHaveBeenCalledTimes(2)
  expect(await removedIn(450)).toBe(0)
  // None in the first 450 milliseconds, then ten by the end of the first second.
  expect(await removedIn(550)).toBe(10)
  await lift()
  expect(await removedIn(1000)).toBe(0)
})

test.each<[what: string, end: () => unknown]>([
  ['the page loses the focus', () => window.dispatchEvent(new Event('blur'))],
  ['another screen comes over it', () => key.element().parentElement?.setAttribute('inert', '')],
])('it ends when %s', async (_, end) => {
  await render(<DigitKeys onPress={remove} />)
  await moveFingers(key, [[0, 0]])
  // Shows that the key was repeating, or the zero below would mean nothing.
  expect(await removedIn(1000)).toBeGreaterThan(5)
  end()
  await pass(50)
  expect(await removedIn(1000)).toBe(0)
})

test('it ends when the finger slips away', async () => {
  await render(<DigitKeys onPress={remove} />)
  // The finger is still down, but 150 above where it pressed.
  await moveFingers(key, [[0, 0]], [[0, -150]])
  expect(await removedIn(1000)).toBe(0)
})
