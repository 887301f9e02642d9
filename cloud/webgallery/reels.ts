// Show reels for phones. The events' backend makes them, and keeps their films.
import { execFile } from 'node:child_process'
import { promisify } from 'node:util'
import type { openBackend } from './backend.ts'
import { type Gallery, linkToOne } from './galleries.ts'
import { keep } from './pageFiles.ts'
import type { Found } from './pictures.ts'

/** Milliseconds. */
const PATIENCE = 15_000

export function openReels({ listReels }: ReturnType<typeof openBackend>) {
  /** By the films' addresses. */
  const stills = new Map<string, Promise<Uint8Array<ArrayBuffer> | undefined>>()

  return {
    /** Only a film in the event's own list. */
    async find(gallery: Gallery, name: string): Promise<Found> {
      const all = await listReels(gallery)
      if (!all) return 'silent'
      const reel = all.find((one) => one.name === name)
      if (!reel) return 'missing'
      const [width, height] = guessShape(name)
      return { ...reel, small: `${linkToOne(gallery, { reel: name })}&still=1`, isFilm: true, width, height }
    },

    /** What is seen of the film before it plays: phones show nothing of it by themselves. */
    async sendStill(reel: Found) {
      if (typeof reel === 'string') return new Response(null, { status: 404 })
      const making = stills.get(reel.source) ?? makeStill(reel.source)
      stills.set(reel.source, making)
      const still = await making
      if (still) return new Response(still, { headers: keep('image/jpeg') })
      stills.delete(reel.source)
      return new Response(null, { status: 404 })
    },
  }
}

/** Their names tell. Phones correct it once they know the film. */
const guessShape = (name: string) =>
  name.includes('Portrait') ? ([9, 16] as const) : name.includes('Square') ? ([1, 1] as const) : ([16, 9] as const)

/** Of the film's first pictures, which come after a title. Undefined when there is none to see. */
const makeStill = async (source: string) => (await takeStill(source, 4)) ?? takeStill(source, 0)

async function takeStill(source: string, second: number) {
  const input = ['-protocol_whitelist', 'http,https,tcp,tls', '-ss', `${second}`, '-i', source]
  // While pages turn there is little to see: this takes what stays longest.
  const output = ['-vf', 'thumbnail=60,scale=720:-2', '-frames:v', '1', '-q:v', '4', '-f', 'mjpeg', '-']
  try {
    const { stdout } = await promisify(execFile)('ffmpeg', ['-v', 'error', '-nostdin', ...input, ...output], {
      encoding: 'buffer',
      maxBuffer: 10_000_000,
      timeout: PATIENCE,
    })
    return stdout.length ? new Uint8Array(stdout) : undefined
  } catch {
    return undefined
  }
}
