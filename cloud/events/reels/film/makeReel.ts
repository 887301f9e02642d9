import { execFile } from 'node:child_process'
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import type { Look } from '../looks/drawing.ts'
import { findBeats } from './beats.ts'
import { even, type Medium, openCamera } from './camera.ts'
import { filmCollage } from './collage.ts'
import type { FFmpeg } from './ffmpeg.ts'
import { filmPages } from './pages.ts'
import { drawCard } from './words.ts'

/** Seconds for which a clip is shown at most. */
const CLIP = 5

/** Their sizes, and the shape of a card with words. */
const shapes = {
  Portrait: { width: 1080, height: 1920, card: 0.8 },
  Landscape: { width: 1920, height: 1080, card: 1.5 },
  Square: { width: 1080, height: 1080, card: 1 },
}
export type Format = keyof typeof shapes

export const formats = Object.keys(shapes) as Format[]

export type Film = {
  look: Look
  format: Format
  /** Files in the film's folder, or whole paths. So is the song. */
  media: readonly string[]
  title?: string
  text?: string
  /** A PNG. */
  logo?: Buffer
  song?: string
  /** Of its shorter side, in pixels. */
  size?: number
  /** As x264 counts it: less is better. */
  quality?: number
}

/** Makes a film of photos, strips and clips in a folder, and answers its name there. */
export async function makeReel(ffmpeg: FFmpeg, folder: string, film: Film) {
  const { look, format, title, text, logo, song, size = 1080, quality = 21 } = film
  const { card, ...whole } = shapes[format]
  const [width, height] = [even((whole.width * size) / 1080), even((whole.height * size) / 1080)]
  // Nobody watches long films: many pictures pass quicker.
  const pace = Math.min(1, Math.max(0.7, 12 / film.media.length))
  const frame = { width, height, unit: size / 100, pace }

  async function write(file: string, words: string, logo?: Buffer): Promise<Medium> {
    await writeFile(join(folder, file), drawCard(look.words, words, card, logo))
    return { file, hasWords: true, isClip: false, ratio: card, seconds: 0 }
  }
  const media = [
    ...(title ? [await write('title.svg', title)] : []),
    ...(await Promise.all(film.media.map((file) => examine(file, folder)))),
    ...(text || logo ? [await write('end.svg', text ?? '', logo)] : []),
  ]

  const camera = openCamera(ffmpeg, folder, quality)
  if (look.move === 'gather') await filmCollage(camera, look, media, frame, folder)
  else
    await filmPages(
      camera,
      look,
      media,
      frame,
      folder,
      await findBeats(ffmpeg, folder, look.move === 'beat' ? song : undefined),
    )

  await writeFile(join(folder, 'list.txt'), camera.scenes.map((scene) => `file ${scene}`).join('\n'))
  const seconds = camera.seconds()
  const sound = song ? ['-stream_loop', '-1', '-i', song] : ['-f', 'lavfi', '-i', 'anullsrc']
  const joined = ['-f', 'concat', '-i', 'list.txt', ...sound, '-map', '0:v', '-map', '1:a:0', '-c:v', 'copy']
  const quiet = ['-af', `afade=out:st=${seconds - 1.5}:d=1.5`, '-t', `${seconds}`]
  await ffmpeg([...joined, ...quiet, '-movflags', '+faststart', 'reel.mp4'], folder)
  return join(folder, 'reel.mp4')
}

type Probed = {
  format: { format_name: string; duration?: string }
  streams: { width?: number; height?: number; side_data_list?: { rotation?: number }[] }[]
}

/** Shape and length of a photo or clip. */
async function examine(file: string, folder: string): Promise<Medium> {
  const wanted = 'format=format_name,duration:stream=width,height:stream_side_data=rotation'
  const args = ['-v', 'error', '-select_streams', 'v:0', '-of', 'json', '-show_entries', wanted, file]
  const { format, streams }: Probed = JSON.parse((await promisify(execFile)('ffprobe', args, { cwd: folder })).stdout)
  const { width, height, side_data_list: sides = [] } = streams[0] ?? {}
  if (!width || !height) throw new Error(`${file} is neither a picture nor a film`)
  const lies = sides.some(({ rotation = 0 }) => rotation % 180)
  const isClip = !/_pipe|image2/.test(format.format_name)
  const seconds = isClip ? Math.min(CLIP, Number(format.duration) || CLIP) : 0
  return { file, isClip, seconds, ratio: lies ? height / width : width / height }
}
