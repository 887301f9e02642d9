// A system camera. gphoto2 stays open with it: a new process for each photo would take four times as long.
import { existsSync } from 'node:fs'
import { mkdir, open, rename, rm } from 'node:fs/promises'
import { join } from 'node:path'
import type { Paths } from '../paths.ts'
import type { Done } from '../results.ts'
import { findErrors, type Gphoto2, KEPT, openGphoto2, photoName } from './gphoto2.ts'

/** In seconds. The shutter needs its time, and a photo may take six more to arrive. */
const LONGEST_PHOTO = 8
/** In milliseconds. Of a RAW and a JPEG, cameras may give the JPEG last. */
const LATEST_JPEG = 3000

export const createDslr = (paths: Paths, left: AbortSignal) => {
  const folder = join(paths.data, 'unfinished', 'dslr')
  let gphoto2: Gphoto2 | undefined
  let name = ''
  let last: Promise<unknown> = Promise.resolve()

  left.addEventListener('abort', forget)

  function forget() {
    gphoto2?.end()
    gphoto2 = undefined
    name = ''
  }

  /** Whatever went wrong with one, the next begins with a new process. */
  function inTurn(action: () => Promise<unknown>): Promise<Done> {
    const done = last.then(async () => {
      const done = await paths.attempt(action)
      if (!done.ok) forget()
      return done
    })
    last = done
    return done
  }

  /** Asks the camera whether it is still there. Only a new process finds one that was away. */
  async function reach(port: string) {
    const isThere = await gphoto2?.ask('storage-info').catch(() => undefined)
    if (gphoto2 && isThere) return gphoto2
    forget()
    // What the last one left is incomplete.
    await rm(folder, { recursive: true, force: true })
    await mkdir(folder)
    left.throwIfAborted()
    gphoto2 = openGphoto2(port, folder, paths.data)
    name = /^Model: (.+)$/m.exec(await gphoto2.ask('summary'))?.[1] ?? ''
    return gphoto2
  }

  async function takePhoto(port: string, path: string) {
    const { ask } = await reach(port)
    // One that somebody took with the camera's own button would be given out as the guest's.
    while ((await ask('wait-event 20ms')).includes('FILEADDED'));
    const photo = join(folder, photoName)
    await rm(photo, { force: true })
    const said = await ask('capture-image-and-download', LONGEST_PHOTO)
    const end = performance.now() + LATEST_JPEG
    while (said.includes(KEPT) && !existsSync(photo) && performance.now() < end)
      await ask('wait-event-and-download 100ms', LONGEST_PHOTO)
    if (!(await isJpeg(photo))) throw new Error(findErrors(said) || 'the camera gives no JPEG')
    await paths.replace(path, (unfinished) => rename(photo, unfinished))
  }

  return {
    /** The name of the camera that is attached and answers now. */
    async getName(port: string): Promise<Done & { name: string }> {
      const done = await inTurn(() => reach(port))
      return { ...done, name }
    },

    /** Releases the shutter. The photo's file appears once it is whole. */
    takePhoto: (port: string, path: string) => inTurn(() => takePhoto(port, path)),
  }
}

/** Cameras can be set to formats that only few programs read. */
async function isJpeg(path: string) {
  const file = await open(path).catch(() => undefined)
  const start = await file?.read({ length: 2 }).finally(() => file.close())
  return start?.buffer.readUInt16BE(0) === 0xffd8
}
