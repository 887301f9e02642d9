import { type ChildProcess, spawn } from 'node:child_process'
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { env, getuid } from 'node:process'
import { findDisplay, fitDisplay } from './display.ts'

/** What every window of the booth needs, in tests too. */
export const pageFlags = ['--autoplay-policy=no-user-gesture-required']

const kioskFlags = [
  '--kiosk',
  '--no-first-run',
  '--noerrdialogs',
  '--disable-features=Translate',
  // Where there is an X server it is told how large to draw, and Chromium doesn't find a Wayland compositor by itself.
  `--ozone-platform=${env.DISPLAY ? 'x11' : 'wayland'}`,
  // It would ask for the password of the desktop's key ring.
  '--password-store=basic',
  // A page behind another window would stop drawing, and its timers would run once a second.
  '--disable-backgrounding-occluded-windows',
  '--disable-background-timer-throttling',
  '--disable-pinch',
  '--overscroll-history-navigation=0',
  // As root, Chromium doesn't start with its sandbox.
  ...(getuid?.() === 0 ? ['--no-sandbox'] : []),
]

/** What a guest must never be asked for. */
const permissions = ['media_stream_camera', 'media_stream_mic', 'window_placement', 'popups', 'automatic_fullscreen']

/** Shows the address on the whole screen. `moreFlags` are the operator's, and win over the booth's own. */
export async function startChromium(address: string, data: string, moreFlags: string[]): Promise<ChildProcess> {
  const profile = makeProfile(join(data, 'chromium'), new URL(address).origin)
  const display = await findDisplay()
  const ownFlags = [...pageFlags, ...kioskFlags, ...(display ? fitDisplay(display, moreFlags) : [])]
  const flags = [...ownFlags, `--user-data-dir=${profile}`, ...moreFlags, address]
  // `setpriv` ends Chromium with this process, however that ends: one left over would swallow the next start's window.
  return spawn('setpriv', ['--pdeathsig', 'TERM', 'chromium', ...flags], {
    detached: true,
    stdio: ['ignore', 'ignore', 'pipe'],
  })
}

let inMemory = ''
const clearMemory = () => inMemory && rmSync(inMemory, { recursive: true, force: true })
process.once('exit', clearMemory)

/** The folder of a new profile: nothing in it is worth keeping, and a torn one would ask guests for permissions. */
export function makeProfile(folder: string, origin: string) {
  clearMemory()
  try {
    rmSync(folder, { recursive: true, force: true })
    return fillProfile(folder, origin)
  } catch {
    // The disk may be full, and guests still take photos for the printer.
    inMemory = mkdtempSync('/dev/shm/chromium-')
    return fillProfile(inMemory, origin)
  }
}

function fillProfile(folder: string, origin: string) {
  mkdirSync(join(folder, 'Default'), { recursive: true })
  const exceptions = Object.fromEntries(permissions.map((name) => [name, { [`${origin},*`]: { setting: 1 } }]))
  writeFileSync(join(folder, 'Default/Preferences'), JSON.stringify({ profile: { content_settings: { exceptions } } }))
  return folder
}
