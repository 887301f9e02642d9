import { createWriteStream } from 'node:fs'
import { mkdir, rename } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { crc32 } from 'node:zlib'
import { type Entry, openPromise } from 'yauzl'
import type { Paths } from '../paths.ts'
import type { Done } from '../results.ts'

/** No pack comes near these. One that does would fill the disk. */
const limits = { bytes: 2 * 1024 ** 3, entries: 20_000 }

export const createArchives = (paths: Paths, left: AbortSignal) => {
  const underWay = new Map<string, Promise<Done>>()

  /** Everything is unpacked beside the folder first: of an archive that is torn or refused, nothing arrives there. */
  const unpack = (archive: string, folder: string) =>
    paths.attempt(async () => {
      const source = await paths.resolve(archive)
      const target = await paths.resolve(folder)
      await paths.withUnfinished(async (unfinished) => {
        const files: string[] = []
        await mkdir(unfinished)
        let bytes = 0
        let entries = 0
        const zip = await openPromise(source)
        try {
          for await (const entry of zip.eachEntry()) {
            left.throwIfAborted()
            // Absolute names and names with ".." have been refused by now.
            if (isLink(entry)) throw new Error(`the archive holds a link: ${entry.fileName}`)
            // Once its content is open, nobody would hear that it is damaged, and the host would end.
            if (entry.fileName.includes('\0')) throw new Error('the archive holds a file with no name for a disk')
            bytes += entry.uncompressedSize
            if (bytes > limits.bytes || ++entries > limits.entries) throw new Error('the archive is too large')
            const path = join(unfinished, entry.fileName)
            await mkdir(entry.fileName.endsWith('/') ? path : dirname(path), { recursive: true })
            if (entry.fileName.endsWith('/')) continue
            const content = await zip.openReadStreamPromise(entry)
            await pipeline(content, check(entry), createWriteStream(path, { flush: true }))
            files.push(entry.fileName)
          }
        } finally {
          zip.close()
        }
        await mkdir(target, { recursive: true })
        for (const name of files) {
          // An older link there must not lead out of the folder either.
          const path = await paths.resolveTarget(`${folder}/${name}`)
          await mkdir(dirname(path), { recursive: true })
          await rename(join(unfinished, name), path)
        }
      })
    })

  return {
    /** Those who ask for the same while it is under way get the same answer. */
    unzip: (archive: string, folder: string) => {
      const name = `${archive}\n${folder}`
      const run = underWay.get(name) ?? unpack(archive, folder).finally(() => underWay.delete(name))
      underWay.set(name, run)
      return run
    },
  }
}

/** Archives made on Unix keep a file's kind in the upper half of its attributes. */
const isLink = (entry: Entry) => ((entry.externalFileAttributes >>> 16) & 0o170000) === 0o120000

/** Passes an entry's content on, and fails at its end unless it is what was packed. */
const check = (entry: Entry) =>
  async function* (content: AsyncIterable<Buffer>) {
    let sum = 0
    for await (const part of content) {
      sum = crc32(part, sum)
      yield part
    }
    if (sum !== entry.crc32) throw new Error(`the archive holds a damaged file: ${entry.fileName}`)
  }
