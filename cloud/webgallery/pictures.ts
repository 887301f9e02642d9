import { setTimeout as wait } from 'node:timers/promises'
import { AwsClient } from 'aws4fetch'
import { readTag } from '../../host/internet/objectStorage.ts'
import type { Settings } from '../../host/settings.ts'
import { joinable } from '../../src/core/joinable.ts'
import { isVideo, thumbnailName } from '../../src/core/media/fileTypes.ts'
import { getPaperSizeFromName } from '../../src/core/media/mediaNames.ts'
import { PaperSize } from '../../src/core/media/paperSizes.ts'
import type { Gallery } from './galleries.ts'
import { isGuestFile } from './guestFile.ts'
import { addressOf } from './pageFiles.ts'

export type Picture = {
  name: string
  /** Addresses of the file, and of a small picture that is quickly there (smallPictures.ts). */
  source: string
  small: string
  isFilm: boolean
  width: number
  height: number
}

/** The storage may not have it yet, or not answer at all. */
export type Found = Picture | 'missing' | 'silent'

const PATIENCE = 5000

/** So many pictures have their true shapes when the first guest looks, if the storage tells them within a second. */
const FIRST = 100

/** Where the booth has put a file and its thumbnail. */
export const addressesOf = ({ storage, folder }: Gallery, name: string) => ({
  source: `${storage}/${folder}${encodeURIComponent(name)}`,
  thumbnail: `${storage}/${folder}thumbs/${encodeURIComponent(thumbnailName(name))}`,
})

/** Reads what the booth has put into the storage. */
export function openPictures({ NEW_AWS_ACCESS, NEW_AWS_SECRET }: Settings) {
  const client = new AwsClient({
    accessKeyId: NEW_AWS_ACCESS,
    secretAccessKey: NEW_AWS_SECRET,
    service: 's3',
    region: 'us-east-1',
    retries: 0,
  })

  /**
   * Asks as the account that owns the storage. `client.fetch` can't be given a limit: it passes the request on, and Node.js
   * collects the first one together with its signal. Then nobody is told that the time is over.
   */
  const ask = async (address: string, method = 'GET') =>
    fetch(await client.sign(address, { method }), { signal: AbortSignal.timeout(PATIENCE) })

  /** Width and height by the thumbnails' addresses. A file never changes, so they are kept for good. */
  const shapes = new Map<string, readonly [number, number]>()

  function describe(gallery: Gallery, name: string) {
    const { source, thumbnail } = addressesOf(gallery, name)
    const [width, height] = shapes.get(thumbnail) ?? guessShape(name)
    const small = `/webgallery/small/${gallery.folder}${encodeURIComponent(name)}`
    return { name, source, thumbnail, small, isFilm: isVideo(name), width, height }
  }
  type Described = ReturnType<typeof describe>

  /** The names of all that lies in the event's folder; undefined when the storage doesn't tell. */
  async function listNames({ storage, folder }: Gallery) {
    const names: string[] = []
    let next = ''
    do {
      const query = new URLSearchParams({
        'list-type': '2',
        prefix: folder,
        ...(next && { 'continuation-token': next }),
      })
      const text = await ask(`${storage}/?${query}`)
        .then((answer) => (answer.ok ? answer.text() : undefined))
        .catch(() => undefined)
      if (text === undefined) return undefined
      for (const [key] of text.matchAll(/<Key>.*?<\/Key>/gs)) names.push(readTag(key, 'Key').slice(folder.length))
      next = readTag(text, 'IsTruncated') === 'true' ? readTag(text, 'NextContinuationToken') : ''
    } while (next)
    return names
  }

  /** False when the storage keeps silent. */
  async function readShape({ name, thumbnail }: Described) {
    try {
      // A PNG begins with its size.
      const answer = await fetch(thumbnail, { headers: { range: 'bytes=0-23' }, signal: AbortSignal.timeout(PATIENCE) })
      if (!answer.ok) return false
      const start = Buffer.from(await answer.arrayBuffer())
      const isPng = start.length >= 24 && start.toString('latin1', 12, 16) === 'IHDR'
      const [width, height] = isPng ? [start.readUInt32BE(16), start.readUInt32BE(20)] : []
      shapes.set(thumbnail, width && height ? [width, height] : guessShape(name))
      return true
    } catch {
      return false
    }
  }

  /** A few at a time, the first ones first. */
  async function readShapes(pictures: readonly Described[]) {
    const all = pictures.values()
    const readOnward = async () => {
      for (const picture of all) if (!shapes.has(picture.thumbnail) && !(await readShape(picture))) return
    }
    await Promise.all(Array.from({ length: 8 }, readOnward))
  }

  /** What guests scroll to later. */
  let rest: readonly Described[] = []
  const readRest = joinable(() => readShapes(rest))

  async function list(gallery: Gallery) {
    const names = await listNames(gallery)
    if (!names) return undefined
    const stored = new Set(names)
    const found = names
      .filter(isGuestFile)
      .map((name) => ({ name, time: timeOf(name), hasSmall: stored.has(`thumbs/${thumbnailName(name)}`) }))
      .sort((one, other) => Number(one.time < other.time) - Number(one.time > other.time))
    const measurable = found.filter(({ hasSmall }) => hasSmall).map(({ name }) => describe(gallery, name))
    await Promise.race([readShapes(measurable.slice(0, FIRST)), wait(1000)])
    rest = measurable
    readRest()
    return found.map(({ name, hasSmall }) => {
      const picture = describe(gallery, name)
      return hasSmall ? picture : { ...picture, small: picture.isFilm ? addressOf('guests.webp') : picture.source }
    })
  }

  /** By the galleries' folders. However many guests look at once, the storage is asked once. */
  const lists = new Map<string, () => ReturnType<typeof list>>()

  return {
    /** All pictures and films of the event, the latest first; undefined when the storage doesn't tell. */
    list(gallery: Gallery) {
      const join = lists.get(gallery.folder) ?? joinable(() => list(gallery))
      lists.set(gallery.folder, join)
      return join()
    },

    async find(gallery: Gallery, name: string): Promise<Found> {
      const picture = describe(gallery, name)
      // Only whoever has the key hears that a file isn't there. Others are refused.
      const answer = await ask(picture.source, 'HEAD').catch(() => undefined)
      if (!answer?.ok) return answer?.status === 404 ? 'missing' : 'silent'
      await readShapes([picture])
      return describe(gallery, name)
    },
  }
}

/** A file's name begins with the session's number, then its date and time. One without them counts as the oldest. */
const timeOf = (name: string) => /-(\d{8}-\d{6}.*)/.exec(name)?.[1] ?? ''

/** Names tell the paper of photos. Films look like the usual one. */
function guessShape(name: string) {
  const { width, height } = PaperSize.getSizeInPixels(isVideo(name) ? '4x6' : getPaperSizeFromName(name), 1)
  return [width, height] as const
}
