// What phones show of a picture before they need all of it. The booth's own thumbnails weigh fifteen times as much.
import { setTimeout as wait } from 'node:timers/promises'
import { runFFmpeg } from '../ffmpeg.ts'
import type { Call } from '../service.ts'
import type { Gallery } from './galleries.ts'
import { isGuestFile } from './guestFile.ts'
import { addressesOf } from './pictures.ts'

/** Milliseconds in which the storage has to answer. */
const PATIENCE = 5000
/** Guests wait so long for a copy that is being made. Then they get the thumbnail itself. */
const LONGEST_WAIT = 5000
/** So many are made at a time: a wall that opens asks for dozens, and the machine has other work. */
const LANES = 4
/** In memory, so that none outlives its picture on a disk. Each takes about 20 KB. */
const KEPT = 2000
/** Thumbnails of so many bytes are as quickly there as a copy. */
const LIGHT = 30_000

const ask = (address: string, method = 'GET') =>
  fetch(address, { method, signal: AbortSignal.timeout(PATIENCE) }).catch(() => undefined)

async function make(thumbnail: string) {
  const content = await (await ask(thumbnail))?.arrayBuffer().catch(() => undefined)
  const copy = content && (await runFFmpeg('null', 'libwebp', new Uint8Array(content)))
  return copy && new Uint8Array(copy)
}

export function openSmallPictures(galleries: readonly Gallery[]) {
  /** By address and version, the last one that was asked for at the end. However many guests ask, each is made once. */
  const copies = new Map<string, ReturnType<typeof make>>()
  const lanes = Array.from({ length: LANES }, (): Promise<unknown> => Promise.resolve())
  let turn = 0

  function makeInTurn(thumbnail: string) {
    const lane = turn++ % LANES
    const copy = Promise.resolve(lanes[lane]).then(() => make(thumbnail))
    lanes[lane] = copy
    return copy
  }

  async function find(thumbnail: string, version: string) {
    const key = `${thumbnail} ${version}`
    const making = copies.get(key) ?? makeInTurn(thumbnail)
    copies.delete(key)
    copies.set(key, making)
    if (copies.size > KEPT) copies.delete(copies.keys().next().value ?? '')
    const copy = await making
    if (!copy) copies.delete(key)
    return copy
  }

  /** Whoever may see a picture in the storage may see its copy, and nobody sees what is gone from there. */
  return async function sendSmall({ request, params: { '*': path = '' } }: Call) {
    const gallery = galleries.find(({ folder }) => path.startsWith(folder))
    const name = path.slice(gallery?.folder.length)
    if (!gallery || !isGuestFile(name)) return new Response(null, { status: 404 })
    const { source, thumbnail } = addressesOf(gallery, name)
    const [picture, stored] = await Promise.all([ask(source, 'HEAD'), ask(thumbnail, 'HEAD')])
    if (!picture?.ok || !stored?.ok) return new Response(null, { status: 404 })

    const size = stored.headers.get('content-length')
    if (Number(size) < LIGHT) return Response.redirect(thumbnail)
    const version = stored.headers.get('etag') ?? `"${size}"`
    const headers = { 'content-type': 'image/webp', 'cache-control': 'private, max-age=600', etag: version }
    if (request.headers.get('if-none-match')?.includes(version)) return new Response(null, { status: 304, headers })
    const copy = await Promise.race([find(thumbnail, version), wait(LONGEST_WAIT)])
    return copy ? new Response(copy, { headers }) : Response.redirect(thumbnail)
  }
}
