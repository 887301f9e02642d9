import { randomUUID } from 'node:crypto'
import { mkdirSync, readdirSync, rmSync } from 'node:fs'
import { mkdir, readFile, rename, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { inTime } from '../../../host/inTime.ts'
import type { Settings } from '../../../host/settings.ts'
import { openJson } from '../../jsonFile.ts'
import { listGalleries } from '../../webgallery/galleries.ts'
import { keepPicture, keepSound } from './attachments.ts'
import type { FFmpeg } from './film/ffmpeg.ts'
import { makeReel } from './film/makeReel.ts'
import { findLook } from './looks.ts'
import { type Order, readOrder } from './readOrder.ts'

type Reel = {
  id: string
  /** Its id. */
  event: string
  /** Of the film, with its number in the event. */
  name: string
} & (Waiting | { state: 'made' | 'failed' })
type Waiting = { state: 'waiting'; order: Order }

/** Milliseconds until a storage that doesn't answer is asked again. */
const PAUSES = [1000, 10_000, 60_000]
const LIMIT = 120_000

/** Makes reels one after another. Those that weren't made when the services ended are made when they start again. */
export function openOrders(folder: string, settings: Settings, ffmpeg: FFmpeg, ended: AbortSignal) {
  const stored = openJson<readonly Reel[]>(join(folder, 'orders.json'), [])
  const pathOf = ({ id }: Reel) => join(folder, `${id}.mp4`)
  /** What belongs to an order until its film is made. */
  const work = join(folder, 'work')
  mkdirSync(work, { recursive: true })
  let last = Promise.resolve()

  async function make(reel: Reel & Waiting) {
    const { format, media, title, text, hasLogo, hasSong } = reel.order
    const look = findLook(reel.order.look)
    const gallery = listGalleries(settings).find(({ id }) => String(id) === reel.event)
    if (!look || !gallery) throw new Error('There is no such look or event any more.')
    const place = join(work, reel.id)
    const files: string[] = []
    for (const [index, name] of media.entries()) {
      const file = `medium${index}`
      const address = `${gallery.storage}/${gallery.folder}${encodeURIComponent(name)}`
      if (await download(address, join(place, file))) files.push(file)
    }
    if (!files.length) throw new Error('None of its pictures is online any more.')
    const film = await makeReel(ffmpeg, place, {
      look,
      format,
      media: files,
      title: title || look.sample.title,
      text: text || look.sample.text,
      logo: hasLogo ? await readFile(join(place, 'logo')) : undefined,
      song: hasSong ? 'song' : undefined,
    })
    await rename(film, pathOf(reel))
  }

  /** False for what was deleted since it was ordered. */
  async function download(address: string, path: string) {
    for (const pause of [...PAUSES, undefined]) {
      try {
        return await inTime(LIMIT, [ended], async (signal) => {
          const answer = await fetch(address, { signal })
          // Only whoever has the storage's key hears that a file isn't there. Others are refused.
          if (answer.status === 403 || answer.status === 404) return false
          if (!answer.ok || !answer.body) throw new Error(`${address} answered ${answer.status}.`)
          await writeFile(path, answer.body, { signal })
          return true
        })
      } catch (error) {
        if (!pause) throw error
        await wait(pause, undefined, { signal: ended })
      }
    }
  }

  function begin(reel: Reel & Waiting) {
    last = last.then(async () => {
      const fault = ended.aborted || (await make(reel).catch((error: unknown) => error))
      // It stays an order, and is made after the next start.
      if (ended.aborted) return
      if (fault) console.error(`The show reel "${reel.name}" can't be made:`, fault)
      const { id, event, name } = reel
      const done: Reel = { id, event, name, state: fault ? 'failed' : 'made' }
      stored.write(stored.read().map((one) => (one.id === id ? done : one)))
      await rm(join(work, id), { recursive: true })
    })
  }

  const waiting = stored.read().filter((reel) => reel.state === 'waiting')
  for (const id of readdirSync(work))
    if (!waiting.some((reel) => reel.id === id)) rmSync(join(work, id), { recursive: true })
  for (const reel of waiting) begin(reel)

  return {
    /** Answers the id of a form's reel; undefined when nothing can be made of the form. */
    async take(form: FormData, event: string) {
      const read = readOrder(form, event)
      if (!read) return undefined
      const { look, order, logo, song } = read
      const id = randomUUID()
      const place = join(work, id)
      await mkdir(place)
      const isUseful =
        (!logo || (await keepPicture(logo, join(place, 'logo')))) &&
        (!song || (await keepSound(song, join(place, 'song'))))
      if (!isUseful) {
        await rm(place, { recursive: true })
        return undefined
      }
      const number = stored.read().filter((reel) => reel.event === event).length + 1
      // Its link needs no passcode, so that nobody may guess the name.
      const name = `${look.name.replace(/ \d+$/, '')} ${order.format} ${number}-${id.slice(-12)}.mp4`
      const reel = { id, event, name, state: 'waiting' as const, order }
      stored.write([...stored.read(), reel])
      begin(reel)
      return id
    },

    list: (event: string, state: 'made' | 'failed') =>
      stored.read().filter((reel) => reel.event === event && reel.state === state),

    /** Where a film lies; undefined when there is none. */
    find(id?: string) {
      const reel = stored.read().find((reel) => reel.id === id && reel.state === 'made')
      return reel && pathOf(reel)
    },
  }
}
