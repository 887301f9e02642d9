// Pictures of one colour each, which can be told apart in whatever is made of them.
import { execFileSync } from 'node:child_process'

export const colors = ['red', 'lime', 'blue'] as const

export type Color = (typeof colors)[number]

export const drawColor = (name: Color) => {
  const picture = ['-f', 'lavfi', '-i', `color=${name}:s=400x400`, '-frames:v', '1', '-f', 'mjpeg', '-']
  return execFileSync('ffmpeg', ['-v', 'error', ...picture])
}

/** The colours that fill a film's middle, one after another. */
export function readColors(film: Buffer) {
  const middle = 'fps=5,crop=400:400,scale=1:1'
  const args = ['-v', 'error', '-i', '-', '-vf', middle, '-pix_fmt', 'rgb24', '-f', 'rawvideo', '-']
  const pixels = execFileSync('ffmpeg', args, { input: film })
  const seen = Array.from({ length: pixels.length / 3 }, (_, frame) => {
    const channel = pixels.subarray(3 * frame, 3 * frame + 3).findIndex((light) => light > 200)
    return colors[channel]
  })
  return seen.filter((color, frame) => color && color !== seen[frame - 1])
}
