let next = Math.random

/** A fraction from 0 up to 1, without 1. */
export const random = () => next()

/** For tests: takes the fractions from a function; without one they are random again. */
export function setRandom(fractions: () => number = Math.random) {
  next = fractions
}

/** One of the `count` whole numbers that begin with `first`. */
export const getRandomNumber = (first: number, count: number) => first + Math.floor(random() * count)

/** One of the list; undefined when it is empty. */
export const pickOne = <Item>(list: readonly Item[]): Item | undefined => list[getRandomNumber(0, list.length)]
