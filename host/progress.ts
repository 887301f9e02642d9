import { Transform } from 'node:stream'

/** Bytes that are through so far, and all of them where somebody knows how many. */
export type OnProgress = (done: number, total?: number) => void

/** Tells how far it is, and passes everything on. */
export function count(onProgress?: OnProgress, total?: number) {
  let done = 0
  return new Transform({
    transform(chunk, _, next) {
      done += chunk.length
      onProgress?.(done, total)
      next(null, chunk)
    },
  })
}
