// The machine's displays: the booth's own, and those beside it.
import { debugLog } from '../../core/log/debugLog.ts'

export type Display = { left: number; top: number; width: number; height: number; isPrimary?: boolean }
type Displays = EventTarget & { screens: readonly Display[]; currentScreen: Display }
declare global {
  interface Window {
    getScreenDetails(): Promise<Displays>
  }
  interface FullscreenOptions {
    screen?: Display
  }
}

let displays: Displays | undefined

/** Finds them, and calls the listener whenever they change. */
export async function askForDisplays(onChange: () => void) {
  try {
    displays = await window.getScreenDetails()
    displays.addEventListener('screenschange', onChange)
  } catch (error) {
    debugLog(`There is no way to a second display. ${error}`)
  }
}

/** The newest display that neither is the booth's own nor mirrors it. */
export function findDisplay() {
  const own = displays?.currentScreen
  return own && displays?.screens.findLast((display) => !overlap(display, own))
}

const overlap = (one: Display, other: Display) =>
  one.left < other.left + other.width &&
  other.left < one.left + one.width &&
  one.top < other.top + other.height &&
  other.top < one.top + one.height

/**
 * How the displays lie, and whether the booth has lost the primary one, on which it starts: a television that is plugged in
 * on its left swaps with it, and people would touch the wrong picture. Only a new start brings it back.
 */
export function readDisplays() {
  if (!displays) return undefined
  const primary = displays.screens.find(({ isPrimary }) => isPrimary)
  return { arrangement: displays.screens.map(describe).join(' '), isAstray: !!primary && !isOn(window, primary) }
}

export const describe = ({ left, top, width, height }: Display) => [left, top, width, height].join()

/**
 * Whether a window lies on a display. Its middle counts: where things are drawn larger, a window's edges are rounded
 * otherwise than a display's.
 */
export function isOn({ screenX, screenY, innerWidth, innerHeight }: Window, { left, top, width, height }: Display) {
  const [x, y] = [screenX + innerWidth / 2 - left, screenY + innerHeight / 2 - top]
  return x > 0 && y > 0 && x < width && y < height
}
