import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { createInterface } from 'node:readline'

/** Ends with the test, however that ends. */
export const start = (...command: string[]) => spawn('setpriv', ['--pdeathsig', 'KILL', ...command], { stdio: 'pipe' })

/** Without it, the test would wait for minutes, and fail for another reason. */
export function mustRun({ exitCode, spawnargs }: ChildProcess) {
  if (exitCode !== null)
    throw new Error(`This doesn't run: ${spawnargs.join(' ')}\n"npm test" installs what is missing.`)
}

let bus: ReturnType<typeof open> | undefined

/** The bus on which the devices of this test answer. Every program that it starts from now on finds them there. */
export const systemBus = () => {
  bus ??= open()
  return bus
}

async function open() {
  const program = start('dbus-daemon', '--session', '--nofork', '--nopidfile', '--print-address')
  const [address] = await once(createInterface(program.stdout), 'line')
  process.env.DBUS_SYSTEM_BUS_ADDRESS = address
  return address as string
}
