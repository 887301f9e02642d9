// Many animations beside each other. A small booth can't draw all of them all the time, and has fingers to follow.
import type { UIEvent } from 'react'
import { now } from '../../../core/clock.ts'

/** Draws what belongs to this time of the application's clock. */
type Draw = (time: number) => void

/** In milliseconds. A page that needs longer for a picture doesn't keep up. */
const LATE = 25
/** In milliseconds. So long after the page has scrolled, all stand still. */
const REST = 150

/** The one that has waited longest comes first. */
const waiting = new Set<Draw>()
/** How many draw at once. */
let share = 1
let isPlaying = false
let drawnAt: number | undefined
let restsUntil = 0

/** Plays one more, until the answered function is called. */
export function play(draw: Draw) {
  waiting.add(draw)
  if (!isPlaying) requestAnimationFrame(drawNext)
  isPlaying = true
  return () => {
    waiting.delete(draw)
  }
}

/** For the page's `onScroll`. */
export function rest({ timeStamp }: UIEvent) {
  restsUntil = timeStamp + REST
}

function drawNext(time: number) {
  if (drawnAt !== undefined) {
    const took = time - drawnAt
    share = took < LATE ? Math.min(share, waiting.size) + 1 : Math.ceil(share / 2)
    // The page gets as much time for everything else. After a second it was hidden, not busy.
    if (took >= LATE && took < 1000) restsUntil = Math.max(restsUntil, time + took)
  }
  const next = time < restsUntil ? [] : [...waiting].slice(0, share)
  drawnAt = next.length ? time : undefined
  for (const draw of next) {
    draw(now())
    waiting.delete(draw)
    waiting.add(draw)
  }
  isPlaying = waiting.size > 0
  if (isPlaying) requestAnimationFrame(drawNext)
}
