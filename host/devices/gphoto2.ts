// The shell of gphoto2, which knows how to talk to system cameras.
import { spawn } from 'node:child_process'
import { setImmediate } from 'node:timers/promises'
import { inEnglish } from '../runProgram.ts'

/** What it writes when it waits for a command. */
const PROMPT = /gphoto2: \{.*\} .*> $/s

/** In seconds. */
const LONGEST_ANSWER = 5

/** Under the camera's own name a photo could lead anywhere, or ask whether it may replace another one. */
export const photoName = 'photo.jpg'

/** What it says of a file that it leaves on the camera. */
export const KEPT = 'Keeping file'

export type Gphoto2 = ReturnType<typeof openGphoto2>

/** Photos come into the folder. What it knows about cameras it keeps in the home. */
export function openGphoto2(port: string, folder: string, home: string) {
  // Only JPEGs are fetched: a RAW would take their name, and its operator wants it on the card.
  const photos = ['--keep-raw', '--filename', photoName, '--force-overwrite']
  const child = spawn('gphoto2', ['--port', port, ...photos, '--shell'], {
    cwd: folder,
    // Otherwise it draws for its terminal.
    env: { ...inEnglish(), TERM: 'dumb', HOME: home },
  })
  const kill = () => child.kill('SIGKILL')
  let said = ''
  let onPrompt: (problem?: string) => void = () => {}
  child.stderr.on('data', (text) => (said += text))
  child.stdout.on('data', (text) => {
    said += text
    if (PROMPT.test(said)) onPrompt()
  })
  // It may have ended before it hears a command.
  child.stdin.on('error', () => {})
  const ended = new Promise<string>((resolve) => {
    child.on('error', ({ message }) => resolve(message))
    child.on('close', () => resolve(findErrors(said) || 'gphoto2 has ended'))
  })

  /** Waits until it asks for a command. */
  async function hear(seconds: number) {
    let impatience: ReturnType<typeof setTimeout> | undefined
    const problem = await new Promise<string | undefined>((resolve) => {
      onPrompt = resolve
      ended.then(resolve)
      impatience = setTimeout(() => {
        kill()
        // A broken cable can keep even that from it.
        resolve('gphoto2 says nothing')
      }, seconds * 1000)
    })
    clearTimeout(impatience)
    if (problem) throw new Error(problem)
    // Complaints come another way, and may be read a moment later.
    await setImmediate()
  }

  const ready = hear(LONGEST_ANSWER)

  return {
    /** Answers what it says to a command. One at a time. */
    async ask(command: string, seconds = LONGEST_ANSWER) {
      await ready
      said = ''
      child.stdin.write(`${command}\n`)
      await hear(seconds)
      if (said.includes('*** Error (')) throw new Error(findErrors(said))
      return said
    },

    /** At the end of its input it takes leave of the camera. */
    end() {
      child.stdin.end()
      const impatience = setTimeout(kill, 1000)
      ended.then(() => clearTimeout(impatience))
    },
  }
}

export const findErrors = (said: string) => said.match(/\S.*error.*\S/gi)?.join(', ') ?? ''
