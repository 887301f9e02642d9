import { expect } from 'vitest'
import { executeWithArguments, getVideoResolution } from '../core/media/ffmpeg.ts'
import { externalCache, fileAddress } from '../platform/files.ts'

/** A picture's size, and the exact colour of each of its pixels. */
export async function readPixels(path: string) {
  const raw = `${externalCache}/pixels.raw`
  expect(await executeWithArguments(['-i', path, '-pix_fmt', 'rgb24', '-f', 'rawvideo', '-y', raw])).toBe(true)
  const { width = 0, height = 0 } = (await getVideoResolution(path)) ?? {}
  const bytes = new Uint8Array(await (await fetch(fileAddress(raw))).arrayBuffer())
  return { width, height, at: (x: number, y: number) => [...bytes.slice(3 * (y * width + x), 3 * (y * width + x + 1))] }
}
