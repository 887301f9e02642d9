// The booth's files. A path is a plain text that begins with one of the roots below, on every machine the same; stored
// paths keep this form, with or without "file://". `fileAddress` makes an address of it when something is drawn.
import type { FileEntry } from '../../host/files.ts'
import type { HttpAnswer } from '../../host/internet/http.ts'
import type { OnProgress } from '../../host/progress.ts'
import type { Done } from '../../host/results.ts'
import { createListeners } from '../core/listeners.ts'
import { ask, getBase, gone, host } from './host.ts'
import { HostGone } from './rpc.ts'

export type { Done, FileEntry, OnProgress }

/** The roots. What lies in the cache may be removed at any time. */
export const externalFiles = '/kalvion/files'
export const externalCache = '/kalvion/cache'

/** The path of a file in the repository's folder assets/, such as "img/menu_icons.zip". It can be read, never changed. */
export const assetPath = (name: string) => `/kalvion/assets/${name}`

/** How often a file or folder was removed. The page would show a removed picture in the place of its successor. */
const removed = new Map<string, number>()

const replacements = createListeners<[path: string]>()
/** Calls the listener with each file that another one has replaced under its name. Answers the function that removes it. */
export const onReplacement = replacements.add

export function noteReplaced(path: string) {
  removed.set(path, (removed.get(path) ?? 0) + 1)
  replacements.tell(path)
}

/** Counts the folders around a file, too: a new event begins with empty ones. */
function countRemovals(path: string) {
  let times = 0
  for (let end = path.length; end > 0; end = path.lastIndexOf('/', end - 1))
    times += removed.get(path.slice(0, end)) ?? 0
  return times
}

/** The address under which the page draws or plays a file. A remote picture comes through the host too. */
export function fileAddress(path: string) {
  if (/^https?:/i.test(path)) return `${getBase()}/remote?address=${encodeURIComponent(path)}`
  if (/^(data|blob):/i.test(path)) return path
  const plain = path.replace(/^file:\/+/, '/')
  const times = countRemovals(plain)
  return getBase() + plain.split('/').map(encodeURIComponent).join('/') + (times ? `?removed=${times}` : '')
}

/**
 * Another address of a file. The page keeps showing a picture or film as it was when it first loaded it, even if the file
 * has been replaced since; `visit` is new each time that the file is to be looked at again.
 */
export function freshAddress(path: string, visit: number) {
  const address = fileAddress(path)
  return `${address}${address.includes('?') ? '&' : '?'}visit=${visit}`
}

type OnFailure = (reason: string) => void

export const exists = (path: string) => ask(() => host.files.exists(path), false, true)

/** Whether two files hold the same. One that can't be read is like no other. */
export const isSame = (one: string, other: string) => ask(() => host.files.isSame(one, other), false, true)

/** What lies in a folder, sorted by name. Nothing when it can't be read; `onFailure` learns why. */
export async function list(folder: string, onFailure?: OnFailure): Promise<FileEntry[] | undefined> {
  const answer = await ask(() => host.files.list(folder), gone, true)
  if ('entries' in answer) return answer.entries
  onFailure?.(answer.reason)
  return undefined
}

/** What the list of its folder says of a file; nothing when it isn't there. */
export async function findEntry(path: string): Promise<FileEntry | undefined> {
  const end = path.lastIndexOf('/')
  return (await list(path.slice(0, end)))?.find(({ name }) => name === path.slice(end + 1))
}

/** Only the names of what lies in a folder. One that can't be read has none. */
export const listNames = (folder: string) => ask(() => host.files.listNames(folder), [], true)

/** The text in a file. Nothing when it can't be read; `onFailure` learns why. */
export async function read(path: string, onFailure?: OnFailure): Promise<string | undefined> {
  const answer = await ask(() => host.files.read(path), gone, true)
  if ('text' in answer) return answer.text
  onFailure?.(answer.reason)
  return undefined
}

// Missing folders on the way to a new file are made. A file of the same name is replaced, as a whole.
export const write = (path: string, text: string): Promise<Done> => ask(() => host.files.write(path, text), gone, true)
export const append = (path: string, text: string): Promise<Done> => ask(() => host.files.append(path, text), gone)
export const copy = (from: string, to: string): Promise<Done> => ask(() => host.files.copy(from, to), gone, true)
/** A second name for a finished file, under which nobody changes it. It takes no room, and outlives the first. */
export const link = (from: string, to: string): Promise<Done> => ask(() => host.files.link(from, to), gone)
export const move = (from: string, to: string): Promise<Done> => ask(() => host.files.move(from, to), gone)
export const makeFolder = (path: string): Promise<Done> => ask(() => host.files.makeFolder(path), gone, true)
export const copyAsset = (name: string, path: string): Promise<Done> => copy(assetPath(name), path)

const removals = createListeners<[path: string]>()
/** Calls the listener with each file or folder that is removed. Answers the function that removes it. */
export const onRemoval = removals.add

/** Removes a file, or a folder with everything in it. `deleteFile` of the log also notes it there. */
export function remove(path: string): Promise<Done> {
  removals.tell(path)
  // Names in the cache don't come again.
  if (path.startsWith(`${externalFiles}/`)) removed.set(path, (removed.get(path) ?? 0) + 1)
  return ask(() => host.files.remove(path), gone)
}

/** Keeps a file that the page has made or that was picked. */
export const put = (path: string, content: Blob): Promise<Done> =>
  ask<Done>(
    async () => {
      const answer = await fetch(fileAddress(path), { method: 'PUT', body: content }).catch(() => {
        throw new HostGone()
      })
      return answer.ok ? { ok: true } : { ok: false, reason: await answer.text() }
    },
    gone,
    true,
  )

/**
 * Loads a file from a server. It appears under its path only once it is whole, and only after a status from 200 to 299.
 * `status` is 0 when it could not be had whole; the download was `silent` when no connection was made, or nothing arrived
 * for 30 seconds.
 */
export async function download(
  address: string,
  path: string,
  onProgress?: OnProgress,
  headers?: Record<string, string>,
): Promise<{ ok: boolean; status: number; reason?: string; silent?: boolean }> {
  const answer: HttpAnswer = await ask(() => host.http.request(address, { saveTo: path, headers }, onProgress), {
    status: 0,
    headers: {},
    text: '',
    ...gone,
  })
  const { status, silent } = answer
  const ok = status >= 200 && status < 300
  return { ok, status, reason: ok ? undefined : (answer.reason ?? `status ${status}`), silent }
}
