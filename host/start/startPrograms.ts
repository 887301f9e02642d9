// Programs that must run all evening: what ends, starts again, and what hangs is ended. Each leads a process group, so
// that what it leaves behind ends with it, and Ctrl-C reaches the parent alone.
import type { ChildProcess } from 'node:child_process'
import { setTimeout as wait } from 'node:timers/promises'

const programs = new Map<string, ChildProcess>()
let ending = false

export async function keepRunning(name: string, start: () => ChildProcess | Promise<ChildProcess>) {
  let pause = 0
  while (!ending) {
    const started = performance.now()
    let lastWords = () => ''
    let reason: unknown
    try {
      const program = await start()
      programs.set(name, program)
      lastWords = listen(program)
      reason = await new Promise((ended) => {
        program.once('error', ended)
        program.once('exit', (code, signal) => ended(signal ?? code))
      })
      endGroup(program)
    } catch (error) {
      reason = error
    }
    if (ending) return
    // One that can't run at all must not keep the machine busy.
    pause = performance.now() - started < 5000 ? Math.min(2 * pause + 300, 10_000) : 300
    console.log(`${name} ended (${reason}) and starts again.${reason === 'SIGKILL' ? '' : lastWords()}`)
    await wait(pause)
  }
}

/** The end of what a program wrote to its error output, for those whose output is not shown. */
function listen({ stderr }: ChildProcess) {
  let text = ''
  stderr?.setEncoding('utf8').on('data', (more: string) => {
    text = (text + more).slice(-1000)
  })
  return () => (text ? ` Its last words:\n${text.trim()}` : '')
}

/** Ends a program with all that it has started. `keepRunning` starts it again. */
export const endProgram = (name: string) => endGroup(programs.get(name))

function endGroup(program?: ChildProcess) {
  try {
    if (program?.pid) process.kill(-program.pid, 'SIGKILL')
  } catch {
    // Nothing was left of it.
  }
}

/** Ends a program whose server has not answered twice in a row. */
export async function watch(name: string, address: string) {
  let missed = 0
  while (!ending) {
    await wait(5000, undefined, { ref: false })
    const answer = await fetch(address, { signal: AbortSignal.timeout(5000) }).catch((error: Error) => error)
    missed = answer instanceof Error && answer.name === 'TimeoutError' ? missed + 1 : 0
    if (missed < 2) continue
    console.log(`${name} doesn't answer.`)
    endProgram(name)
    missed = 0
  }
}

/** Waits until a program's server answers. False when everything ends before. */
export async function answers(address: string) {
  while (!ending) {
    if (await fetch(address, { redirect: 'manual' }).catch(() => undefined)) return true
    await wait(50)
  }
  return false
}

/** Asks all programs to end, and ends them after 3 seconds, or at once when asked again. */
export async function endAll() {
  if (!ending) {
    ending = true
    for (const program of programs.values()) program.kill('SIGTERM')
    await wait(3000, undefined, { ref: false })
  }
  for (const program of programs.values()) endGroup(program)
}
