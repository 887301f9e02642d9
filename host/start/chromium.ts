import { type SpawnOptions, spawn } from 'node:child_process'
import { getuid } from 'node:process'

/** Suggestions below an address bar that nobody sees cost each window a second, and 160 MB. */
export const unusedFeatures = ['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup']

const flags = [
  '--no-first-run',
  '--noerrdialogs',
  `--disable-features=${['Translate', ...unusedFeatures]}`,
  // It would ask for the password of the desktop's key ring.
  '--password-store=basic',
  // As root, Chromium doesn't start with its sandbox.
  ...(getuid?.() === 0 ? ['--no-sandbox'] : []),
]

/**
 * Starts a Chromium of its own for the profile's folder. `setpriv` ends it with this process, however that ends: one left
 * over would swallow the next start's window.
 */
export const spawnChromium = (profile: string, moreFlags: string[], options: SpawnOptions) =>
  spawn('setpriv', ['--pdeathsig', 'TERM', 'chromium', ...flags, `--user-data-dir=${profile}`, ...moreFlags], options)
