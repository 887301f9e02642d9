// For tests of films. The clips grow brighter and louder, so that each moment of a film tells which moment of a clip it is.
import { expect } from 'vitest'
import { executeWithArguments, hasSound } from '../core/media/ffmpeg.ts'
import { externalCache, fileAddress } from '../platform/files.ts'

type Clip = { seconds?: number; size?: string; rate?: number; isHeard?: boolean }

/** Made of FFmpeg's own sources: from black and silent to white and loud. */
export async function makeClip(name: string, options: Clip = {}) {
  const { seconds = 2, size = '180x320', rate = 30, isHeard = true } = options
  const path = `${externalCache}/${name}`
  const picture = `color=s=16x16:r=${rate}:d=${seconds},geq=lum='16+219*T/${seconds}':cb=128:cr=128,scale=s=${size},setsar=1`
  const sound = ['-f', 'lavfi', '-i', `sine=d=${seconds},volume='t/${seconds}':eval=frame`]
  // Not H.264, which knows no odd sides.
  const form = ['-c:v', 'mpeg4', '-q:v', '2', '-y', path]
  expect(await executeWithArguments(['-f', 'lavfi', '-i', picture, ...(isHeard ? sound : []), ...form])).toBe(true)
  return path
}

/** How bright and how loud a film is, from 0 to 1, at each tenth of a second. */
export async function watch(film: string) {
  const look = ['-vf', 'fps=10,scale=1:1:flags=area', '-pix_fmt', 'gray', '-f', 'rawvideo']
  const picture = [...new Uint8Array(await decode(film, look))].map((value) => value / 255)
  if (!(await hasSound(film))) return { picture, sound: [] }
  const waves = new Int16Array(await decode(film, ['-ac', '1', '-ar', '8000', '-f', 's16le']))
  const sound = Array.from(
    { length: Math.round(waves.length / 800) },
    (_, tenth) =>
      // FFmpeg's tone has an eighth of the greatest volume.
      Math.max(...waves.subarray(800 * tenth, 800 * (tenth + 1))) / 4096,
  )
  return { picture, sound }
}

/** A film in a raw form, as FFmpeg writes it. */
export async function decode(film: string, form: readonly string[]) {
  const raw = `${externalCache}/${crypto.randomUUID()}.raw`
  expect(await executeWithArguments(['-i', film, ...form, '-y', raw])).toBe(true)
  return (await fetch(fileAddress(raw))).arrayBuffer()
}
