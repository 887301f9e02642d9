// A Chromium that this program drives through two pipes. Each message is JSON with a zero byte at its end.
import type { ChildProcess } from 'node:child_process'
import { EventEmitter } from 'node:events'
import { env } from 'node:process'
import type { Readable, Writable } from 'node:stream'
import { spawnChromium } from '../start/chromium.ts'

type Answer = { result?: unknown; error?: { message: string } }
type Message = Answer & { id?: number; method?: string; params?: unknown }

// Nobody sees it, and what its pages load stays in memory.
const flags = ['--headless=new', '--incognito', '--remote-debugging-pipe', 'about:blank']

export function startDrivenChromium(profile: string, moreFlags: string[] = []) {
  const chromium = spawnChromium(profile, [...moreFlags, ...flags], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
    env: { ...env, DISPLAY: undefined, WAYLAND_DISPLAY: undefined },
  })
  const ended = new Promise<string>((resolve) => {
    chromium.on('error', ({ message }) => resolve(message))
    chromium.on('exit', () => resolve('Chromium has ended'))
  })
  return {
    ...driveChromium(chromium),

    /** Answers why, whatever has ended it. */
    ended,

    end() {
      chromium.kill('SIGKILL')
      return ended
    },
  }
}

/** One that was started with `--remote-debugging-pipe`, and with pipes behind the three that all programs have. */
export function driveChromium(chromium: ChildProcess) {
  const [input, output] = chromium.stdio.slice(3) as [Writable, Readable]
  const events = new EventEmitter()
  const waiting: ((answer: Answer) => void)[] = []
  let rest = ''

  // It may have ended before it hears a call.
  input.on('error', () => {})
  output.setEncoding('utf8').on('data', (text: string) => {
    const messages = (rest + text).split('\0')
    rest = messages.pop() ?? ''
    for (const message of messages) {
      const { id, method = '', params, ...answer } = JSON.parse(message) as Message
      if (id === undefined) events.emit(method, params)
      else waiting[id]?.(answer)
    }
  })

  return {
    events,

    /** Waits for ever when Chromium ends before it answers. */
    async call<Result>(method: string, params = {}, sessionId?: string) {
      const { result, error } = await new Promise<Answer>((resolve) => {
        const id = waiting.push(resolve) - 1
        input.write(`${JSON.stringify({ id, method, params, sessionId })}\0`)
      })
      if (error) throw new Error(`${method}: ${error.message}`)
      return result as Result
    },
  }
}
