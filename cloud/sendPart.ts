import { createReadStream } from 'node:fs'
import { stat } from 'node:fs/promises'
import { ReadableStream } from 'node:stream/web'

/**
 * Answers with a file, or the part of it that was asked for: phones play a film only when they can ask for parts. Undefined
 * when there is no such file.
 */
export async function sendPart(path: string, range: string | null, init: Record<string, string>) {
  const file = await stat(path).catch(() => undefined)
  if (!file) return undefined
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range ?? '') ?? []
  const start = Number(from ?? 0)
  const end = Math.min(Number(to || file.size), file.size - 1)
  const headers = new Headers({ ...init, 'accept-ranges': 'bytes' })
  if (start > end && from) {
    headers.set('content-range', `bytes */${file.size}`)
    return new Response(null, { status: 416, headers })
  }
  headers.set('content-length', String(end - start + 1))
  if (from) headers.set('content-range', `bytes ${start}-${end}/${file.size}`)
  return new Response(ReadableStream.from(read(path, start, end)) as BodyInit, { status: from ? 206 : 200, headers })
}

/** Piece by piece: a whole party can ask for the same film at once. */
async function* read(path: string, start: number, end: number) {
  if (start <= end) yield* createReadStream(path, { start, end })
}
