// What people plug in and pull out again, such as a guest's USB stick.
import { createReadStream } from 'node:fs'
import { access, constants, open, rename, rm } from 'node:fs/promises'
import { basename, join } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { flush, type Paths } from '../paths.ts'
import { runProgram } from '../runProgram.ts'

/** A disk, or a part of one. */
type Device = { hotplug: boolean; mountpoint: string | null; children?: Device[] }

/** Answers the folders of the drives that are there now. */
export type FindDrives = () => Promise<string[]>

export const createDrives = (paths: Paths, left: AbortSignal, find: FindDrives) => ({
  /** Those on which the booth may write. */
  list: async () => (await findWritable(find)).map((folder) => basename(folder)),

  /** Copies a file of the booth. Once that is done, the drive may be pulled out. */
  copy: (path: string, drive: string) =>
    paths.attempt(async () => {
      const folder = (await findWritable(find)).find((folder) => basename(folder) === drive)
      if (!folder) throw new Error('the drive is gone')
      const source = await paths.resolve(path)
      // A broken drive may never answer. The next page doesn't wait for it.
      await Promise.race([copyTo(folder, source, left), leaving(left)])
    }),
})

async function copyTo(folder: string, source: string, signal: AbortSignal) {
  const target = join(folder, basename(source))
  const unfinished = `${target}.part`
  await rm(unfinished, { force: true })
  try {
    // Whoever prepared the drive may have put a link there, which leads back into this machine.
    const file = await open(unfinished, 'wx')
    await pipeline(createReadStream(source), file.createWriteStream(), { signal })
    await flush(unfinished)
    await rename(unfinished, target)
    await flush(folder)
  } catch (error) {
    await rm(unfinished, { force: true })
    throw error
  }
}

const leaving = (left: AbortSignal) =>
  new Promise<never>((_, reject) => left.addEventListener('abort', () => reject(left.reason)))

async function findWritable(find: FindDrives) {
  const writable: string[] = []
  for (const folder of await find()) {
    await access(folder, constants.W_OK).then(
      () => writable.push(folder),
      () => {},
    )
  }
  return writable
}

/** Where the system has mounted the drives that can be pulled out. */
export async function findDrives(data: string) {
  const output = await runProgram('lsblk', ['--json', '--output', 'NAME,HOTPLUG,MOUNTPOINT'])
  return output ? findMounts(JSON.parse(output).blockdevices, data) : []
}

/** Small PCs may run from a stick themselves, or keep the booth's data on one: that is none for guests. */
export const findMounts = (disks: readonly Device[], data: string) =>
  disks
    .filter(({ hotplug }) => hotplug)
    .map(listMounts)
    .filter((folders) => !folders.some((folder) => `${data}/`.startsWith(folder === '/' ? folder : `${folder}/`)))
    .flat()

const listMounts = ({ mountpoint, children = [] }: Device): string[] => [
  // Other words there stand for no folder.
  ...(mountpoint?.startsWith('/') ? [mountpoint] : []),
  ...children.flatMap(listMounts),
]
