import { existsSync } from 'node:fs'
import { mkdir, rename, rm } from 'node:fs/promises'
import { join } from 'node:path'
import { assetFolder } from '../../../host/paths.ts'
import type { FFmpeg } from './film/ffmpeg.ts'
import { type Format, formats, makeReel } from './film/makeReel.ts'
import type { Look } from './looks/drawing.ts'
import { looks } from './looks.ts'

/** Short films of the looks with drawn guests. Each is made when somebody first asks for it, in the order of the questions. */
export function openPreviews(folder: string, ffmpeg: FFmpeg) {
  const work = join(folder, 'work')
  const underWay = new Map<string, Promise<string>>()
  let last: Promise<unknown> = Promise.resolve()

  async function make(look: Look, format: Format, path: string) {
    await rm(work, { recursive: true, force: true })
    await mkdir(work, { recursive: true })
    const media = await drawGuests(ffmpeg, work)
    const film = await makeReel(ffmpeg, work, { ...look.sample, look, format, media, size: 480, quality: 25 })
    await rename(film, path)
    return path
  }

  return {
    /** Where the preview lies; undefined when there is no such look. */
    async find(format?: string, name?: string) {
      const look = looks.find((look) => `${look.name}.mp4` === name)
      const shape = formats.find((shape) => shape === format)
      if (!look || !shape) return undefined
      const path = join(folder, `${look.name} ${shape}.mp4`)
      if (existsSync(path)) return path
      const running = underWay.get(path)
      if (running) return running
      const film = last.then(() => make(look, shape, path)).finally(() => underWay.delete(path))
      underWay.set(path, film)
      last = film.catch(() => {})
      return film
    },

    /** Settles when all that were asked for are made. */
    made: () => last,
  }
}

const guests = join(assetFolder, 'art/guests')

/** Photos of several shapes, and a strip. */
async function drawGuests(ffmpeg: FFmpeg, folder: string) {
  const draw = async (name: string, inputs: string[], filter: string) => {
    const files = inputs.flatMap((guest) => ['-i', join(guests, `${guest}.png`)])
    await ffmpeg([...files, '-filter_complex', filter, name], folder)
    return name
  }
  const frames = [0, 1, 2].map(
    (input) => `[${input}:v]crop=1440:1080,scale=720:540,pad=780:570:30:30:white[frame${input}]`,
  )
  return [
    join(guests, 'friends.png'),
    await draw('couple.png', ['couple'], 'crop=810:1080'),
    await draw(
      'strip.png',
      ['friends', 'kids', 'family'],
      `${frames.join(';')};[frame0][frame1][frame2]vstack=3,pad=780:2000:0:0:white`,
    ),
    await draw('kids.png', ['kids'], 'crop=1440:1080'),
    join(guests, 'family.png'),
  ]
}
