import { randomBytes } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { arch, hostname, release, totalmem } from 'node:os'
import { dirname, join } from 'node:path'
import packageFile from '../package.json' with { type: 'json' }
import { forPage, type Settings } from './settings.ts'

export type Facts = ReturnType<typeof readFacts>

/** What the page knows before it draws anything. No secret is among it. */
export const readFacts = (data: string, settings: Settings) => ({
  settings: forPage(settings),
  device: {
    id: readOrMake(join(data, 'device-id'), () => randomBytes(8).toString('hex')),
    name: hostname(),
    brand: readFact('sys_vendor') ?? 'Linux',
    model: readFact('product_name') ?? readBoard() ?? arch(),
    release: release(),
    version: packageFile.version,
    /** Counts the releases: 1.2.3 is 10203. */
    buildNumber: String(packageFile.version.split('.').reduce((sum, part) => sum * 100 + Number(part), 0)),
    totalMemory: totalmem(),
  },
})

/** What the machine's maker wrote into it. */
const readFact = (name: string) => readLine(`/sys/class/dmi/id/${name}`)

/** ARM computers tell their name elsewhere. */
const readBoard = () => readLine('/proc/device-tree/model')

function readLine(file: string) {
  try {
    return readFileSync(file, 'utf8').replace(/\0/g, '').trim() || undefined
  } catch {
    return undefined
  }
}

/** The text in a file that only this user can read, made the first time. */
export function readOrMake(file: string, make: () => string) {
  if (existsSync(file)) return readFileSync(file, 'utf8')
  mkdirSync(dirname(file), { recursive: true })
  const text = make()
  // A file that exists is whole, even after a power cut.
  writeFileSync(`${file}.new`, text, { mode: 0o600, flush: true })
  renameSync(`${file}.new`, file)
  return text
}
