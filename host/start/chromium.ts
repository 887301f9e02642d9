import { type SpawnOptions, spawn } from 'node:child_process'
import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { getuid } from 'node:process'

/** Suggestions below an address bar that nobody sees cost each window a second, and 160 MB. */
export const unusedFeatures = ['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup']

const flags = [
  '--no-first-run',
  '--noerrdialogs',
  `--disable-features=${['Translate', ...unusedFeatures]}`,
  // It would ask for the password of the desktop's key ring.
  '--password-store=basic',
  // Web pages are refused at once what they would ask people for.
  '--deny-permission-prompts',
  // As root, Chromium doesn't start with its sandbox.
  ...(getuid?.() === 0 ? ['--no-sandbox'] : []),
]

/**
 * Starts a Chromium of its own for the profile's folder. `setpriv` ends it with this process, however that ends: one left
 * over would swallow the next start's window.
 */
export function spawnChromium(profile: string, moreFlags: string[], { env, ...options }: SpawnOptions) {
  const programs = closeDoors(profile)
  const allFlags = joinFeatures([...flags, `--user-data-dir=${profile}`, ...moreFlags])
  return spawn('setpriv', ['--pdeathsig', 'TERM', 'chromium', ...allFlags], {
    ...options,
    env: { ...env, PATH: `${programs}:${env?.PATH}` },
  })
}

/** Chromium only reads one of several lists of features, and an operator's flags may bring another. */
function joinFeatures(given: string[]) {
  const lists = ['--enable-features=', '--disable-features=']
  return [
    ...lists.map((list) => list + given.flatMap((flag) => (flag.startsWith(list) ? flag.slice(list.length) : []))),
    ...given.filter((flag) => !lists.some((list) => flag.startsWith(list))),
  ]
}

/** Web pages show nobody this machine's files, and their links to e-mail addresses or phones open no other program. */
function closeDoors(profile: string) {
  const programs = join(profile, 'bin')
  mkdirSync(programs, { recursive: true })
  for (const name of ['xdg-open', 'xdg-email']) writeFileSync(join(programs, name), '#!/bin/sh\n', { mode: 0o755 })
  writeFileSync(join(profile, 'Local State'), JSON.stringify({ select_file_dialogs: { allowed: false } }))
  return programs
}
