import { spawn } from 'node:child_process'
import type { Writable } from 'node:stream'
import { buffer } from 'node:stream/consumers'
import type { Size } from './paint.ts'

/** Small, since drawing it takes FFmpeg long. */
const oval = "scale=96:96,format=gray,geq='255*clip(47-hypot(X-48,Y-48),0,1)'"
const keepOval = `split[all][small];[small]${oval}[mask];[mask][all]scale2ref[mask][all];[all][mask]alphamerge`

/** A PNG of what lies in the largest oval of a picture; undefined when it isn't one. */
export const cutOut = (picture: Uint8Array) => filter(keepOval, 'png', picture)

/** A JPEG of who is in a picture, in front of another one; undefined when one of them is none. */
export function layBefore(background: Uint8Array, person: Uint8Array, { width, height }: Size) {
  const fit = `format=rgb24,scale=${width}:${height}:force_original_aspect_ratio=increase,crop=${width}:${height},setsar=1`
  return filter(
    `[0]${fit}[behind];[1]${fit},${keepOval}[person];[behind][person]overlay=format=gbrp`,
    'mjpeg',
    background,
    person,
  )
}

/** Whether nothing can be seen in a picture. Requests that only describe one send such a picture along. */
export const isEmpty = async (picture: Uint8Array) =>
  (await filter('alphaextract,scale=1:1:flags=area', 'rawvideo', picture))?.[0] === 0

async function filter(graph: string, codec: 'png' | 'mjpeg' | 'rawvideo', ...pictures: Uint8Array[]) {
  const inputs = pictures.flatMap((_, index) => ['-i', `pipe:${index + 3}`])
  const output = ['-frames:v', '1', '-q:v', '3', '-f', 'image2pipe', '-c:v', codec, '-']
  const ffmpeg = spawn('ffmpeg', ['-v', 'error', ...inputs, '-filter_complex', graph, ...output], {
    stdio: ['ignore', 'pipe', 'ignore', ...pictures.map(() => 'pipe' as const)],
  })
  for (const [index, picture] of pictures.entries()) {
    // It may end before it has read everything.
    const input = ffmpeg.stdio[index + 3] as Writable
    input.on('error', () => {}).end(picture)
  }
  const result = await buffer(ffmpeg.stdout as NonNullable<typeof ffmpeg.stdout>)
  return result.length ? result : undefined
}
