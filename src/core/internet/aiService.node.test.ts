import { beforeEach, expect, test } from 'vitest'
import { pass, setSpeed } from '../clock.ts'
import { waitForPicture } from './aiService.ts'

beforeEach(() => () => setSpeed(1))

/** Guests who wait for a picture. */
function ask() {
  let answer = (_: object | string) => {}
  const asked = new Promise<object | string>((resolve) => {
    answer = resolve
  })
  const guests = new AbortController()
  let state = 'waiting'
  waitForPicture(asked, guests.signal).then((reply) => {
    state = reply ? 'answered' : 'over'
  })
  const after = async (milliseconds: number) => {
    await pass(milliseconds)
    return state
  }
  return { answer, after, stop: () => guests.abort() }
}

test('only the first guests wait long for a silent service, until it says something again', async () => {
  setSpeed(0)
  const first = ask()
  expect(await first.after(299_000)).toBe('waiting')
  expect(await first.after(1000)).toBe('over')
  const second = ask()
  expect(await second.after(29_000)).toBe('waiting')
  expect(await second.after(1000)).toBe('over')

  // That their connection has ended says nothing new.
  first.answer('no answer')
  const third = ask()
  expect(await third.after(10_000)).toBe('waiting')
  second.answer({ image: 'late' })
  expect(await third.after(60_000)).toBe('waiting')
  third.stop()
  expect(await third.after(0)).toBe('over')

  const fourth = ask()
  expect(await fourth.after(30_000)).toBe('over')
  const fifth = ask()
  fifth.answer({ message: 'busy' })
  expect(await fifth.after(0)).toBe('answered')
  const sixth = ask()
  sixth.answer('no connection')
  expect(await sixth.after(0)).toBe('over')
  expect(await ask().after(30_000)).toBe('waiting')
})
