// What operators choose files from: the drives that are plugged in, and this user's own folders. No link leads out of them.
import { createReadStream, createWriteStream, type Dirent } from 'node:fs'
import { readdir, stat } from 'node:fs/promises'
import { homedir } from 'node:os'
import { basename, dirname, join } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { isOfType } from '../../src/core/media/fileTypes.ts'
import { type FindDrives, PIECE, untilSilent } from '../devices/drives.ts'
import type { FileEntry } from '../files.ts'
import type { Paths } from '../paths.ts'
import { count, type OnProgress } from '../progress.ts'
import { findOwnFolders } from './ownFolders.ts'

/** So many files and folders are looked at to know whether a folder holds something. */
const MOST_LOOKS = 2000

export const createPicker = (paths: Paths, findDrives: FindDrives, left: AbortSignal, home = homedir()) => {
  let copying = new AbortController()

  /** Other guests' photos are nobody's to choose. */
  const data = dirname(paths.folder('files'))

  /** The files of these types, and all folders. Nothing of a drive that was pulled out. */
  async function look(folder: string, types: readonly string[]) {
    const entries = await readdir(folder, { withFileTypes: true }).catch((): Dirent[] => [])
    return entries.filter(
      (entry) =>
        // Only folders of the system begin with "$": a file may be called like a price.
        !(entry.isDirectory() ? /^([.$]|System Volume Information$)/ : /^\./).test(entry.name) &&
        join(folder, entry.name) !== data &&
        (entry.isDirectory() || (entry.isFile() && isOfType(entry.name, types))),
    )
  }

  /** Whether there is something to choose, however deep it lies. A folder that is too large to know counts as one. */
  async function holds(folder: string, types: readonly string[], looks = { left: MOST_LOOKS }): Promise<boolean> {
    const entries = await look(folder, types)
    looks.left -= entries.length + 1
    if (looks.left < 0 || entries.some((entry) => entry.isFile())) return true
    for (const { name } of entries) if (await holds(join(folder, name), types, looks)) return true
    return false
  }

  async function describe(real: string, path: string): Promise<FileEntry> {
    const facts = await stat(real)
    return { name: basename(real), path, isFolder: facts.isDirectory(), size: facts.size, modified: facts.mtimeMs }
  }

  return {
    /** What is plugged in now, also where nobody may write. No folder is looked into, so the page may ask again and again. */
    listReadableDrives: async () => (await findDrives()).map((folder) => basename(folder)),

    /** All drives, and then those of the user's own folders that hold files of these types. */
    listPlaces: async (types: readonly string[], sticksOnly = false) => {
      const drives = await findDrives()
      const folders = new Set([...drives, ...(sticksOnly ? [] : await findOwnFolders(home))])
      return settle(
        [...folders].map(
          async (folder) =>
            (drives.includes(folder) || (await holds(folder, types))) && describe(folder, paths.lend(folder)),
        ),
      )
    },

    /** Folders that hold files of these types, by their names, and then such files, the newest first. */
    list: async (folder: string, types: readonly string[]) => {
      const real = await paths.resolve(folder)
      const entries = await settle(
        (await look(real, types)).map(
          async (entry) =>
            (entry.isFile() || (await holds(join(real, entry.name), types))) &&
            describe(join(real, entry.name), `${folder}/${entry.name}`),
        ),
      )
      return entries.sort(
        (one, other) =>
          Number(other.isFolder) - Number(one.isFolder) ||
          (one.isFolder ? one.name.localeCompare(other.name) : other.modified - one.modified),
      )
    },

    /** Copies a file that was chosen. */
    copy: (from: string, to: string, onProgress?: OnProgress) =>
      paths.attempt(() =>
        untilSilent([left, copying.signal], (signal, hear) =>
          paths.replace(to, async (file) => {
            const source = await paths.resolve(from)
            const { size } = await stat(source)
            const reader = createReadStream(source, { highWaterMark: PIECE })
            const tell: OnProgress = (done, total) => {
              hear()
              onProgress?.(done, total)
            }
            await pipeline(reader, count(tell, size), createWriteStream(file), { signal })
          }),
        ),
      ),

    cancelCopies: () => {
      copying.abort(new Error('cancelled'))
      copying = new AbortController()
    },
  }
}

/** What is removed meanwhile is left out. */
async function settle(entries: Promise<FileEntry | false>[]) {
  const settled = await Promise.allSettled(entries)
  return settled.flatMap((entry) => (entry.status === 'fulfilled' && entry.value ? [entry.value] : []))
}
