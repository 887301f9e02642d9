// A system camera, through gphoto2. Its shell stays open: a new process for each photo would take four times as long.
import { spawn } from 'node:child_process'
import { mkdir, open, rename, rm } from 'node:fs/promises'
import { join } from 'node:path'
import { setImmediate } from 'node:timers/promises'
import type { Paths } from './paths.ts'
import type { Done } from './results.ts'

/** What the shell writes when it waits for a command. */
const PROMPT = /gphoto2: \{.*\} .*> $/s

/** Under the camera's own name a photo could lead anywhere, or ask whether it may replace another one. */
const photoName = 'photo.jpg'

/** In seconds. The shutter needs its time, and a photo may take six more to arrive. */
const LONGEST_PHOTO = 8
const LONGEST_ANSWER = 5

export const createDslr = (paths: Paths, left: AbortSignal) => {
  const folder = join(paths.data, 'unfinished', 'dslr')
  let shell: Shell | undefined
  let last: Promise<unknown> = Promise.resolve()

  left.addEventListener('abort', forget)

  function forget() {
    shell?.end()
    shell = undefined
  }

  /** The shell takes one command at a time. Whatever went wrong with it, a new one knows nothing of it. */
  function inTurn(action: () => Promise<unknown>): Promise<Done> {
    const done = last.then(async () => {
      const done = await paths.attempt(action)
      if (!done.ok) forget()
      return done
    })
    last = done
    return done
  }

  /** Asks the camera whether it is still there. One that was away is only found by a new shell. */
  async function reach(port: string) {
    const isThere = await shell?.ask('storage-info').catch(() => false)
    if (shell && isThere) return shell
    forget()
    // What the last one left is incomplete.
    await rm(folder, { recursive: true, force: true })
    await mkdir(folder)
    left.throwIfAborted()
    shell = openShell(port, folder, paths.data)
    shell.name = /^Model: (.+)$/m.exec(await shell.ask('summary'))?.[1] ?? ''
    return shell
  }

  async function takePhoto(port: string, path: string) {
    const { ask } = await reach(port)
    // One that somebody took with the camera's own button would be given out as the guest's.
    while ((await ask('wait-event 20ms')).includes('FILEADDED'));
    const said = await ask('capture-image-and-download', LONGEST_PHOTO)
    const photo = join(folder, photoName)
    if (!(await isJpeg(photo))) throw new Error(findErrors(said) || 'the camera gives no JPEG')
    await paths.replace(path, (unfinished) => rename(photo, unfinished))
  }

  return {
    /** The name of the camera that is attached and answers now. */
    async getName(port: string): Promise<Done & { name: string }> {
      let name = ''
      const done = await inTurn(async () => {
        name = (await reach(port)).name
      })
      return { ...done, name }
    },

    /** Releases the shutter. The photo's file appears once it is whole. */
    takePhoto: (port: string, path: string) => inTurn(() => takePhoto(port, path)),
  }
}

type Shell = ReturnType<typeof openShell>

function openShell(port: string, folder: string, home: string) {
  const child = spawn('gphoto2', ['--port', port, '--filename', photoName, '--force-overwrite', '--shell'], {
    cwd: folder,
    // It speaks the system's language, draws for its terminal, and remembers cameras in its home.
    env: { ...process.env, LC_ALL: 'C.UTF-8', LANGUAGE: '', TERM: 'dumb', HOME: home },
  })
  const kill = () => child.kill('SIGKILL')
  let said = ''
  let onPrompt = () => {}
  child.stderr.on('data', (text) => (said += text))
  child.stdout.on('data', (text) => {
    said += text
    if (PROMPT.test(said)) onPrompt()
  })
  // It may have ended before it hears a command.
  child.stdin.on('error', () => {})
  const ended = new Promise<string>((resolve) => {
    child.on('error', ({ message }) => resolve(message))
    child.on('close', () => resolve(findErrors(said) || 'gphoto2 says nothing'))
  })

  /** Waits until it asks for a command. */
  async function hear(seconds: number) {
    const impatience = setTimeout(kill, seconds * 1000)
    const prompt = new Promise<void>((resolve) => {
      onPrompt = resolve
    })
    const problem = await Promise.race([prompt, ended])
    clearTimeout(impatience)
    if (problem) throw new Error(problem)
    // Complaints come another way, and may be read a moment later.
    await setImmediate()
  }

  const ready = hear(LONGEST_ANSWER)

  return {
    name: '',

    /** Answers what it says to a command. */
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

const findErrors = (said: string) => said.match(/\S.*error.*\S/gi)?.join(', ') ?? ''

/** Cameras can be set to formats that only few programs read. */
async function isJpeg(path: string) {
  const file = await open(path).catch(() => undefined)
  const start = await file?.read({ length: 2 }).finally(() => file.close())
  return start?.buffer.readUInt16BE(0) === 0xffd8
}
