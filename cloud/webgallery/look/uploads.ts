// The files that an event's operator has uploaded for the gallery. They are kept here: guests neither wait for the backend
// nor see its token.
import { mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { UploadedFileEntry } from '../../../src/event/files/fileLists.ts'

/**
 * By how a file begins, in hexadecimal: its name may be anybody's lie. Nothing here can run scripts. Without its end, a
 * picture was broken off.
 */
const types: [beginning: RegExp, type: string, end?: string][] = [
  [/^89504e47/, 'image/png', '49454e44'],
  [/^ffd8ff/, 'image/jpeg', 'ffd9'],
  [/^47494638/, 'image/gif'],
  [/^52494646.{8}57454250/, 'image/webp'],
  [/^00000100/, 'image/x-icon'],
  [/^.{8}6674797061766966/, 'image/avif'],
  [/^.{8}66747970(69736f|6d7034|617663|71742020|4d3456)/, 'video/mp4'],
  [/^1a45dfa3/, 'video/webm'],
]

function findType(content: Uint8Array) {
  const file = Buffer.from(content.buffer, content.byteOffset, content.length)
  const beginning = file.toString('hex', 0, 16)
  const [, type, end] = types.find(([pattern]) => pattern.test(beginning)) ?? []
  return !end || file.includes(end, 0, 'hex') ? type : undefined
}

export function openUploads(folder: string, fetchFile: (id: string) => Promise<Uint8Array | undefined>) {
  mkdirSync(folder, { recursive: true })
  const nameOf = ({ id }: UploadedFileEntry) => String(id)
  /** By the files' names here. Undefined for what can't be shown. */
  const known = new Map(readdirSync(folder).map((name) => [name, findType(readFileSync(join(folder, name)))]))

  async function store(name: string) {
    const content = await fetchFile(name)
    if (!content) return
    const path = join(folder, name)
    writeFileSync(`${path}.new`, content)
    renameSync(`${path}.new`, path)
    known.set(name, findType(content))
  }

  /** However many guests look at once, each file is fetched once. */
  const underWay = new Map<string, Promise<void>>()
  function fetchNew(file: UploadedFileEntry) {
    const name = nameOf(file)
    if (known.has(name)) return
    const fetching = underWay.get(name) ?? store(name).finally(() => underWay.delete(name))
    underWay.set(name, fetching)
    return fetching
  }

  return {
    typeOf: (file: UploadedFileEntry) => known.get(nameOf(file)),

    /** One that the backend doesn't send now is missing until the next time. */
    fetch: (files: readonly UploadedFileEntry[]) => Promise.all(files.map(fetchNew)),

    keepOnly(files: readonly UploadedFileEntry[]) {
      const names = new Set(files.map(nameOf))
      for (const name of [...known.keys()].filter((name) => !names.has(name))) {
        known.delete(name)
        rmSync(join(folder, name), { force: true })
      }
    },

    find(name: string) {
      const type = known.get(name)
      return type ? { type, path: join(folder, name) } : undefined
    },
  }
}
