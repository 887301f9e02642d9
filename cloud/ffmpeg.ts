import { spawn } from 'node:child_process'
import type { Writable } from 'node:stream'
import { buffer } from 'node:stream/consumers'

/** How good a picture has to be, in each codec's own measure. */
const qualities = { png: 0, rawvideo: 0, mjpeg: 3, libwebp: 80 }

/** What FFmpeg makes of files' contents and of drawings, which are texts; undefined when one of them is no picture. */
export async function runFFmpeg(graph: string, codec: keyof typeof qualities, ...inputs: (Uint8Array | string)[]) {
  const contents = inputs.map((input) => Buffer.from(input))
  const options = inputs.flatMap((input, index) => [
    // From a pipe it would take a drawing in pieces.
    ...(typeof input === 'string' ? ['-f', 'svg_pipe', '-frame_size', `${contents[index]?.length}`] : []),
    ...['-i', `pipe:${index + 3}`],
  ])
  const output = ['-frames:v', '1', '-q:v', `${qualities[codec]}`, '-f', 'image2pipe', '-c:v', codec, '-']
  const ffmpeg = spawn('ffmpeg', ['-v', 'error', ...options, '-filter_complex', graph, ...output], {
    stdio: ['ignore', 'pipe', 'ignore', ...inputs.map(() => 'pipe' as const)],
  })
  // A machine without FFmpeg gets no picture.
  ffmpeg.on('error', () => {})
  for (const [index, content] of contents.entries()) {
    // It may end before it has read everything.
    const input = ffmpeg.stdio[index + 3] as Writable
    input.on('error', () => {}).end(content)
  }
  const result = await buffer(ffmpeg.stdout as NonNullable<typeof ffmpeg.stdout>)
  return result.length ? result : undefined
}
