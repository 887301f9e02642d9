import { execFile } from 'node:child_process'
import { promisify } from 'node:util'

/** In pixels. `left` and `top` say where it stands beside others. */
export type Display = { width: number; height: number; left: number; top: number }

/**
 * The X server's primary display, or its first. Nothing without an X server, or without the program that asks it: a
 * Wayland compositor sizes windows and what is in them by itself.
 */
export async function findDisplay(): Promise<Display | undefined> {
  const answer = await promisify(execFile)('xrandr', ['--listmonitors'], { timeout: 3000 }).catch(() => undefined)
  return readMonitors(answer?.stdout ?? '')
}

/** Reads lines like " 0: +*HDMI-1 1080/309x1920/549+1920+0  HDMI-1". The asterisk marks the primary one. */
export function readMonitors(list: string): Display | undefined {
  const monitors = [...list.matchAll(/\+(\*?)\S+ (\d+)\/\d+x(\d+)\/\d+([+-]\d+)([+-]\d+)/g)]
  const found = monitors.find(([, primary]) => primary) ?? monitors[0]
  if (!found) return undefined
  const [width = 0, height = 0, left = 0, top = 0] = found.slice(2).map(Number)
  return { width, height, left, top }
}

/** All sizes in the page are made for a tablet that is 800 points wide, so larger displays get larger points. */
export const scaleOf = ({ width, height }: Pick<Display, 'width' | 'height'>) =>
  Math.max(1, Math.min(width, height) / 800)

/**
 * Where a window fills the display, as Chromium keeps it in a profile, in points. Without a window manager nothing else
 * makes it so large. The flags for this would hold for each window, also for web pages above the booth.
 */
export function fillDisplay({ width, height, left, top }: Display, scale: number) {
  const [x, y] = [Math.floor(left / scale), Math.floor(top / scale)]
  const [right, bottom] = [x + Math.ceil(width / scale), y + Math.ceil(height / scale)]
  return { left: x, top: y, right, bottom, maximized: false }
}

/**
 * An X server shows its pointer in the middle until a mouse moves, since Chromium only asks a new page how it looks when
 * something happens beneath it. This program shows an invisible window for a moment. No harm is done without it.
 */
export const askForPointer = () => execFile('xrefresh', () => {})
