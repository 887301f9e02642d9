import { createHash } from 'node:crypto'
import { constants, createReadStream } from 'node:fs'
import {
  access,
  appendFile,
  copyFile,
  cp,
  link,
  mkdir,
  readdir,
  readFile,
  rename,
  rm,
  stat,
  writeFile,
} from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { pack } from './files/packs.ts'
import { flush, type Paths } from './paths.ts'

/** `modified` is in milliseconds since 1970. */
export type FileEntry = { name: string; path: string; isFolder: boolean; size: number; modified: number }

export const createFiles = (paths: Paths) => ({
  exists: async (path: string) => {
    try {
      await access(await paths.resolve(path))
      return true
    } catch {
      return false
    }
  },

  list: async (folder: string): Promise<{ entries: FileEntry[] } | { reason: string }> => {
    try {
      const real = await paths.resolve(folder)
      const entries = (await readdir(real)).sort().map(async (name) => {
        const facts = await stat(join(real, name))
        const path = `${folder.replace(/\/+$/, '')}/${name}`
        return { name, path, isFolder: facts.isDirectory(), size: facts.size, modified: facts.mtimeMs }
      })
      // A file that is removed meanwhile is none.
      const settled = await Promise.allSettled(entries)
      return { entries: settled.flatMap((entry) => (entry.status === 'fulfilled' ? entry.value : [])) }
    } catch (error) {
      return { reason: paths.reasonOf(error) }
    }
  },

  /** Quicker than `list` in a folder of thousands. */
  listNames: async (folder: string): Promise<string[]> =>
    paths
      .resolve(folder)
      .then((real) => readdir(real))
      .catch(() => []),

  read: async (path: string): Promise<{ text: string } | { reason: string }> => {
    try {
      return { text: await readFile(await paths.resolve(path), 'utf8') }
    } catch (error) {
      return { reason: paths.reasonOf(error) }
    }
  },

  /** Whether two files hold the same, byte for byte. */
  isSame: async (one: string, other: string) => {
    try {
      const [first, second] = await Promise.all([one, other].map(async (path) => digest(await paths.resolve(path))))
      return first === second
    } catch {
      return false
    }
  },

  write: (path: string, text: string) => paths.attempt(() => paths.replace(path, (file) => writeFile(file, text))),

  append: (path: string, text: string) =>
    paths.attempt(async () => {
      const target = await paths.resolveTarget(path)
      await mkdir(dirname(target), { recursive: true })
      await appendFile(target, text)
    }),

  /** An archive of assets/ may have yet to be packed. */
  copy: (from: string, to: string) =>
    paths.attempt(async () => {
      const source = await paths.resolve(from)
      const archive = await pack(source)
      if (archive) return paths.replace(to, (file) => writeFile(file, archive))
      const isFolder = (await stat(source)).isDirectory()
      return paths.replace(to, (file) =>
        isFolder ? cp(source, file, { recursive: true }) : copyFile(source, file, constants.COPYFILE_FICLONE),
      )
    }),

  /**
   * Gives a finished file a second name, which takes no room and no time. Where the disk knows no such thing, the file is
   * copied.
   */
  link: (from: string, to: string) =>
    paths.attempt(async () => {
      const [source, target] = [await paths.resolve(from), await paths.resolveTarget(to)]
      await mkdir(dirname(target), { recursive: true })
      await link(source, target).catch((error) => {
        if (!['EPERM', 'EXDEV', 'ENOTSUP', 'EMLINK'].includes(error.code)) throw error
        return paths.replace(to, (file) => copyFile(source, file))
      })
    }),

  move: (from: string, to: string) =>
    paths.attempt(async () => {
      const [source, target] = [await paths.resolveTarget(from), await paths.resolveTarget(to)]
      // A film that a program has written may still be in memory.
      await flush(source)
      await mkdir(dirname(target), { recursive: true })
      await rename(source, target)
    }),

  /** Removes a file, or a folder with everything in it. */
  remove: (path: string) => paths.attempt(async () => rm(await paths.resolveTarget(path), { recursive: true })),

  makeFolder: (path: string) => paths.attempt(async () => mkdir(await paths.resolve(path), { recursive: true })),
})

async function digest(file: string) {
  const hash = createHash('sha256')
  await pipeline(createReadStream(file), hash)
  return hash.digest('hex')
}
