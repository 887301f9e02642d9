import { type ChildProcess, spawn } from 'node:child_process'
import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { getuid } from 'node:process'

/** What every window of the booth needs, in tests too. */
export const pageFlags = ['--autoplay-policy=no-user-gesture-required']

const kioskFlags = [
  '--kiosk',
  '--no-first-run',
  '--noerrdialogs',
  '--disable-features=Translate',
  // Wayland where there is no X server.
  '--ozone-platform-hint=auto',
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

/** Shows the address on the whole screen. `moreFlags` are the operator's. */
export function startChromium(address: string, data: string, moreFlags: string[]): ChildProcess {
  const profile = join(data, 'chromium')
  // A new one each time: nothing in it is worth keeping, a torn one would ask guests for permissions.
  rmSync(profile, { recursive: true, force: true })
  mkdirSync(join(profile, 'Default'), { recursive: true })
  const { origin } = new URL(address)
  const exceptions = Object.fromEntries(permissions.map((name) => [name, { [`${origin},*`]: { setting: 1 } }]))
  writeFileSync(join(profile, 'Default/Preferences'), JSON.stringify({ profile: { content_settings: { exceptions } } }))

  const flags = [...pageFlags, ...kioskFlags, `--user-data-dir=${profile}`, ...moreFlags, address]
  // `setpriv` ends Chromium with this process, however that ends: one left over would swallow the next start's window.
  return spawn('setpriv', ['--pdeathsig', 'TERM', 'chromium', ...flags], {
    detached: true,
    stdio: ['ignore', 'ignore', 'pipe'],
  })
}
