/*
 * Tests finding the box, reading its games and naming them against a `FakeMirrorBox` that stands
 * at the addresses from `constants.ts`. Each test begins with a box that is mended and freshly
 * plugged in.
 */
import { afterAll, beforeEach, expect, test } from 'vitest'
import { FakeMirrorBox } from '../../../test/devices/mirrorBox.ts'
import * as addresses from '../../core/constants.ts'
import { checkIfBoxIsFound } from './checkIfBoxIsFound.ts'
import { findGames, parseName } from './games.ts'

const box = new FakeMirrorBox(addresses)
const { SOLVANE_GAMES_URL } = addresses
/**
 * Nobody keeps its controller, so this signal never aborts.
 */
const on = new AbortController().signal

beforeEach(async () => {
  box.mend()
  await box.unplug()
  await box.plugIn()
})
afterAll(() => box.unplug())

test('the mirror box is there when it answers at once, and well', async () => {
  expect(await checkIfBoxIsFound()).toBe(true)
  // A status other than 200 counts as no box, and so does an answer that misses the deadline of
  // 300 ms.
  for (const failure of [503, 'slow', 'silence'] as const) {
    box.fail('/api/', failure)
    expect(await checkIfBoxIsFound()).toBe(false)
  }
  box.mend()
  await box.unplug()
  expect(await checkIfBoxIsFound()).toBe(false)
})

/** One picture never comes. */
test("the games come from the box's page", async () => {
  // The page's `load` waits for its pictures, so here the timer of 5 seconds reads the list.
  box.fail('/hat-tower.svg', 'silence')
  const games = await findGames(on)
  expect(games.map(({ name }) => name)).toEqual(['face-race', 'hat-tower', 'say-cheese'])
  expect(games[0]).toMatchObject({
    path: new URL('/face-race.html', SOLVANE_GAMES_URL).href,
    thumb: new URL('/face-race.svg', SOLVANE_GAMES_URL).href,
  })
})

test.each(['silence', 'html', 503] as const)('a box whose page fails has no games: %s', async (failure) => {
  box.fail('/view', failure)
  expect(await findGames(on)).toEqual([])
})

test('a list that nobody waits for any more is given up, and so is one of a box that is pulled out', async () => {
  const left = new AbortController()
  // The silent picture holds up the list long enough to step in between.
  box.fail('/face-race.svg', 'silence')
  const isAsked = () => box.sent.some(({ path }) => path === '/face-race.svg')
  const games = findGames(left.signal)
  await expect.poll(isAsked).toBe(true)
  left.abort()
  expect(await games).toEqual([])
  // Otherwise `isAsked` would be true at once, from the first run's requests.
  box.sent.length = 0
  const others = findGames(on)
  await expect.poll(isAsked).toBe(true)
  // The three links already stand in the loaded page, so they are still read.
  await box.unplug()
  expect(await others).toHaveLength(3)
})

test.each([
  ['hat', 'hat'],
  ['hat-tower', 'hat tower'],
  ['tic-tac-toe', 'tic tac toe'],
  ['a-b-c-d', 'a b c-d'],
])('the game "%s" is called "%s"', (name, title) => {
  expect(parseName(name)).toBe(title)
})
