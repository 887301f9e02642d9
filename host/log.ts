import { once } from 'node:events'
import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { redactSecrets } from '../src/core/log/secrets.ts'
import { reasonOf } from './results.ts'

export type Note = (message: string) => void
export type Log = ReturnType<typeof createLog>

/** The host's lines. The page writes them into the booth's log; until one is there, the last of them wait. */
export function createLog() {
  const waiting: string[] = []
  let onLine: Note | undefined

  return {
    note: (message: string) => {
      const line = redactSecrets(message)
      console.log(line)
      if (onLine) onLine(line)
      else if (waiting.push(line) > 200) waiting.shift()
    },

    /** For one page: hands it every line for as long as it is there. */
    createFunctions: (left: AbortSignal) => ({
      follow: async (listener: Note) => {
        // Its page left while the one before it was still leaving. Nobody would end this call.
        if (left.aborted) return
        onLine = listener
        for (const line of waiting.splice(0)) listener(line)
        await once(left, 'abort')
        if (onLine === listener) onLine = undefined
      },
    }),
  }
}

/** What ends the host is noted by the next one, since nobody can take its own last line. */
export function keepLastWords(data: string, note: Note) {
  const file = join(data, 'last-words')
  try {
    note(`The device host ended: ${readFileSync(file, 'utf8')}`)
    rmSync(file)
  } catch {
    // It ended as it should.
  }
  process.on('uncaughtException', (error) => {
    writeFileSync(file, error.stack ?? reasonOf(error))
    console.error(error)
    process.exit(1)
  })
}
