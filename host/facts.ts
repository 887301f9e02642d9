import { randomBytes } from 'node:crypto'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { hostname, release, totalmem } from 'node:os'
import { join } from 'node:path'
import packageFile from '../package.json' with { type: 'json' }
import { forPage, type Settings } from './settings.ts'

export type Facts = ReturnType<typeof readFacts>

/** What the page knows before it draws anything. No secret is among it. */
export const readFacts = (data: string, settings: Settings) => ({
  settings: forPage(settings),
  device: {
    id: readOrMake(join(data, 'device-id'), () => randomBytes(8).toString('hex')),
    name: hostname(),
    release: release(),
    version: packageFile.version,
    /** Counts the releases: 1.2.3 is 10203. */
    buildNumber: String(packageFile.version.split('.').reduce((sum, part) => sum * 100 + Number(part), 0)),
    totalMemory: totalmem(),
  },
})

/** The text in a file that only this user can read, made the first time. */
export function readOrMake(file: string, make: () => string) {
  mkdirSync(join(file, '..'), { recursive: true })
  try {
    writeFileSync(file, make(), { flag: 'wx', mode: 0o600 })
  } catch {
    // It was made before.
  }
  return readFileSync(file, 'utf8')
}
