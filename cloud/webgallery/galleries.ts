import { createHash } from 'node:crypto'
import type { Settings } from '../../host/settings.ts'
import { accessTo } from '../events/access.ts'
import { account } from '../events/event.ts'
import { examples, oldExamples } from '../events/examples.ts'

/** The web gallery of an event. */
export type Gallery = {
  id: number
  title: string
  /** Its address below the service's. */
  path: string
  /** The queries that open all of it, and a guest's own file. */
  all: Readonly<Record<string, string>>
  one: Readonly<Record<string, string>>
  /** Where the booth puts the files. */
  storage: string
  folder: string
  /** What the backend wants to see before it tells anything of the event. The older one's events have no look of their own. */
  token?: string
  /** The event's key, which the printed code of the gallery holds. */
  accessKey?: string
}

/** The code in a gallery's link. */
const codeOf = (id: number) => createHash('md5').update(`${id}${account.id}`).digest('hex')

export function listGalleries(settings: Settings): Gallery[] {
  const findStorage = (region: 'US' | 'EU' | 'OLD', bucket: string) =>
    settings[`STORAGE_${region}`].replace('{bucket}', bucket)
  return [
    ...[...examples.values()].map((event) => ({
      id: event.id,
      title: String(event.settings.event_name),
      path: `public/${account.token}`,
      all: { uid: codeOf(event.id) },
      one: { next: String(event.id) },
      storage: findStorage(account.bucket, settings[`STORAGE_BUCKET_${account.bucket}`]),
      folder: `buckets_${account.bucket.toLowerCase()}/${account.id}/${event.id}/`,
      ...accessTo(event, settings),
    })),
    ...[...oldExamples.values()].map(({ description: { event, sharing } }) => ({
      id: event.id,
      title: event.name,
      path: `old/public/${sharing.gallery.token}`,
      all: {},
      one: {},
      storage: findStorage('OLD', sharing.gallery.amazon_bucket_id),
      folder: sharing.gallery.amazon_prefix,
    })),
  ]
}

/** What follows "?" on a page of the gallery. */
export const linkToAll = ({ all }: Gallery, more: Record<string, string> = {}) =>
  `?${new URLSearchParams({ ...all, ...more })}`
/** To a guest's own file, or to a show reel. */
export const linkToOne = ({ one }: Gallery, what: { file: string } | { reel: string }) =>
  `?${new URLSearchParams({ ...one, ...what })}`

const fits = (query: URLSearchParams, wanted: Gallery['all']) =>
  Object.entries(wanted).every(([name, value]) => query.get(name) === value)

/** The gallery that a link leads to, and whether to a guest's own file in it. */
export function findGallery(galleries: readonly Gallery[], path: string, query: URLSearchParams) {
  const here = galleries.filter((gallery) => gallery.path === path)
  const own = query.get('file') || query.get('reel') ? here.find(({ one }) => fits(query, one)) : undefined
  if (own) return { gallery: own, isOwn: true }
  const all = here.find(({ all }) => fits(query, all))
  return all && { gallery: all, isOwn: false }
}

/** The gallery whose printed code a guest has scanned. Guests' own links have no such key, and open nothing without a file. */
export const findPrinted = (galleries: readonly Gallery[], key: string) =>
  galleries.find(({ accessKey }) => accessKey === key)
