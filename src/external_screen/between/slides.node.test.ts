/*
 * Plays short slideshows through firstSlide and nextSlide with a fixed random fraction, so that
 * each draw can be foretold, and compares the order.
 */
import { expect, test } from 'vitest'
import { setRandom } from '../../core/values/random.ts'
import { firstSlide, nextSlide } from './slides.ts'

const AD = 'ad'

/** Goes through the slides, with the number of slides between two advertisements before each of them. */
function play(items: readonly string[], between: readonly number[], fraction: number) {
  setRandom(() => fraction)
  let slide = firstSlide(items[0] as string)
  // The first slide is not part of the result; the list begins with the one drawn after it.
  const seen = between.map((count) => {
    slide = nextSlide(slide, items, count)
    return slide.isAdvertisement ? AD : slide.item
  })
  setRandom()
  return seen
}

// In the first row 0.9 draws the last candidate: c of all three, then b of a and b, then c of a
// and c. In the last row three slides have been counted when the number drops from 5 to 2, and as
// 3 is at least 2 the advertisement comes at once.
test.each([
  ['no slide comes twice in a row', ['a', 'b', 'c'], [0, 0, 0, 0], 0.9, ['c', 'b', 'c', 'b']],
  ['except for the newest', ['a', 'b'], [0, 0], 0, ['a', 'a']],
  ['a single one comes again', ['a'], [0, 0], 0.5, ['a', 'a']],
  ['an advertisement follows each slide, but not the first', ['a', 'b', 'c'], [1, 1, 1, 1], 0, ['a', AD, 'a', AD]],
  ['it follows every second one', ['a'], [2, 2, 2, 2, 2, 2], 0, ['a', 'a', AD, 'a', 'a', AD]],
  ['it comes, too, when its number has become smaller', ['a'], [5, 5, 5, 2, 2], 0, ['a', 'a', 'a', AD, 'a']],
])('%s', (_, items, between, fraction, seen) => {
  expect(play(items, between, fraction)).toEqual(seen)
})
