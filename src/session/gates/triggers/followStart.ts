import { getTurn } from '../../../platform/devices/compass.ts'

/** Degrees that the heading of a booth varies by while it stands still. */
const TREMBLE = 5

/**
 * Takes one heading after the other, and answers whether the booth has turned so many degrees away from the first one.
 * Across north less is enough, but it must have turned.
 */
export function followStart(offset: number) {
  let first: number | undefined
  return (heading: number) => {
    first ??= heading
    return Math.abs(heading - first) >= offset && Math.abs(getTurn(first, heading)) >= Math.min(offset, TREMBLE)
  }
}
