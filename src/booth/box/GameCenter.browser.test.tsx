/*
 * Drives the list of games and a single game through the real screen stack in a browser, while
 * `findGames` gives prepared answers. `open` queues these, starts at `Main` and lays `GameCenter`
 * above it, so that going back has somewhere to lead.
 */
import { afterAll, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { config } from '../../platform/config.ts'
import { getEntries, getRoute, push, reset } from '../../shell/navigation.ts'
import { followWindow } from '../../ui/layout.ts'
import { findGames, type Game } from './games.ts'

// No box can be plugged in from here.
vi.mock('./games.ts', { spy: true })

// `followWindow` starts right here and gives back its own end, which `afterAll` calls.
afterAll(followWindow())

/**
 * `game-7` gets the title `game 7`, by which `games` and `where` find its button. Without a
 * `thumb` the tile shows its icon at once.
 */
const listGames = (count: number): Game[] =>
  Array.from({ length: count }, (_, position) => ({ path: config.PROBE_URL, thumb: '', name: `game-${position}` }))

/**
 * Each answer serves one call of `findGames`, in order, and after them the list is empty.
 * `open([], listGames(2))` thus fails at the first look and succeeds at the second.
 */
async function open(...answers: Game[][]) {
  const asked = vi.mocked(findGames).mockResolvedValue([])
  for (const answer of answers) asked.mockResolvedValueOnce(answer)
  reset('Main')
  push('GameCenter')
  await render(<StackView screens={collectScreens()} />)
}

const games = () => page.getByRole('button', { name: /^game / })
const where = (position: number) =>
  page
    .getByRole('button', { name: `game ${position}`, exact: true })
    .element()
    .getBoundingClientRect()

/** A finger finds it once it is scrolled into view. */
function isFree(button: Element) {
  // Rows overlap, so a neighbour could lie over a button. Three points down its middle must all
  // hit the button itself or something in it.
  button.scrollIntoView({ block: 'center' })
  const { left, top, width, height } = button.getBoundingClientRect()
  return [10, height / 2, height - 5].every((y) =>
    button.contains(document.elementFromPoint(left + width / 2, top + y)),
  )
}

// Upright phones have 8 pairs of rows with 3 games each, so 24. The tablet's table ends at
// position 22, so 23. Lying screens draw all 25.
test.each([
  ['phone', 412, 915, 24],
  ['small phone', 360, 640, 24],
  ['tablet', 800, 1422, 23],
  ['lying phone', 915, 412, 25],
  ['lying tablet', 1422, 800, 25],
])('of 25 games a %s shows those that it has a place for, and each can be tapped', async (_, width, height, count) => {
  await page.viewport(width, height)
  await open(listGames(25))
  await expect.poll(() => games().length).toBe(count)
  expect(games().elements().filter(isFree)).toHaveLength(count)
})

test('the rows of a tablet reach into each other', async () => {
  await page.viewport(800, 1422)
  await open(listGames(25))
  await expect.poll(() => games().length).toBe(23)
  // One game from each of nine rows. 17 comes before 15, and 19 before 18, because the tablet's
  // table has them in that order.
  const tops = [0, 1, 3, 5, 17, 15, 19, 18, 21].map((position) => where(position).top - where(0).top)
  expect(tops).toEqual([0, 50, 100, 145, 435, 485, 535, 580, 630])
  // The screen may still be coming in from the side.
  await expect.poll(() => [3, 1, 0, 2, 4].map((position) => where(position).left)).toEqual([75, 205, 335, 465, 595])
})

test('a box that is plugged in late shows its games, and guests who play none leave the home to others', async () => {
  await page.viewport(800, 1422)
  // Time now moves by `pass` alone, which makes the pause before the second look and the idle
  // limit exact.
  setSpeed(0)
  await open([], listGames(2))
  await expect.element(page.getByText('An error has occurred')).toBeVisible()
  await pass(5000)
  await expect.poll(() => games().length).toBe(2)
  await expect.element(page.getByText('An error has occurred')).not.toBeInTheDocument()
  // That makes 59 seconds in all, and the next step 61: the idle limit has to lie between them.
  await pass(54_000)
  expect(getRoute()).toBe('GameCenter')
  await pass(2000)
  expect(getRoute()).toBe('Main')
})

test('two quick taps open one game, under the name that its tile has, and two others close only that', async () => {
  await page.viewport(800, 1422)
  await open([{ path: config.PROBE_URL, thumb: '', name: 'three-in-a-row' }])
  await page.getByRole('button', { name: 'three in a-row' }).dblClick()
  await expect.element(page.getByRole('heading', { name: 'three in a-row' })).toBeVisible()
  await expect.element(page.getByTitle('three in a-row')).toBeVisible()
  expect(getEntries().filter(({ name }) => name === 'Game')).toHaveLength(1)
  await pass(1000)
  await page.getByRole('button', { name: 'Close' }).dblClick()
  await expect.poll(getRoute).toBe('GameCenter')
})

// The first address fails the check for http. The second passes it, but its request brings no good
// answer. Either way `findPage` gives undefined, and no frame is drawn.
test.each(['javascript:parent.document.title="Mine"', 'http://127.0.0.1:9/'])(
  'no game comes from %s, and its guests find a way back',
  async (path) => {
    await open([{ path, thumb: '', name: 'trick' }])
    await page.getByRole('button', { name: 'trick' }).click()
    await expect.element(page.getByText('An error has occurred')).toBeVisible()
    expect(document.querySelector('[data-route=Game] iframe')).toBeNull()
    await pass(1000)
    await page.getByRole('button', { name: 'Close' }).click()
    await expect.poll(getRoute).toBe('GameCenter')
  },
)
