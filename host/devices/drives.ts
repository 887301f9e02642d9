// What people plug in and pull out again, such as a guest's USB stick.
import { createReadStream } from 'node:fs'
import { access, constants, open, rename, rm } from 'node:fs/promises'
import { basename, join } from 'node:path'
import { flush, type Paths } from '../paths.ts'
import { runProgram } from '../runProgram.ts'

/** In milliseconds. A drive that does nothing for so long is broken, though it may never say so. */
const LONGEST_SILENCE = 20_000

/** So many bytes of a file go to a drive, or come from it, at a time. */
export const PIECE = 4 * 1024 * 1024

/** A disk, or a part of one, as `lsblk` describes it. */
type Device = {
  path: string
  hotplug: boolean
  mountpoint: string | null
  fstype: string | null
  parttype: string | null
  children?: Device[]
}

/** The marks of parts that only start computers, in both kinds of partition tables. */
const startsComputers = ['c12a7328-f81f-11d2-ba4b-00a0c93ec93b', '0xef']

/** Answers the folders of the drives that are there now. */
export type FindDrives = () => Promise<string[]>

export const createDrives = (paths: Paths, left: AbortSignal, find: FindDrives) => ({
  /** Those on which the booth may write. */
  list: async () => (await findWritable(find)).map((folder) => basename(folder)),

  /** Copies a file of the booth. Once that is done, the drive may be pulled out. */
  copy: (path: string, drive: string) =>
    paths.attempt(() =>
      untilSilent([left], async (signal, hear) => {
        const folder = (await findWritable(find)).find((folder) => basename(folder) === drive)
        if (!folder) throw new Error('the drive is gone')
        await copyTo(folder, await paths.resolve(path), signal, hear)
      }),
    ),
})

/** Works with a drive until it keeps silent, or until a signal. `hear` notes that it has done something. */
export async function untilSilent(
  ends: readonly AbortSignal[],
  work: (signal: AbortSignal, hear: () => void) => Promise<unknown>,
) {
  const silence = new AbortController()
  const timer = setTimeout(() => silence.abort(new Error('the drive is silent')), LONGEST_SILENCE)
  const signal = AbortSignal.any([...ends, silence.signal])
  const ended = new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)))
  await Promise.race([work(signal, () => timer.refresh()), ended]).finally(() => clearTimeout(timer))
}

async function copyTo(folder: string, source: string, signal: AbortSignal, hear: () => void) {
  const target = join(folder, basename(source))
  const unfinished = `${target}.part`
  await rm(unfinished, { force: true })
  try {
    // Whoever prepared the drive may have put a link there, which leads back into this machine.
    const file = await open(unfinished, 'wx')
    try {
      for await (const piece of createReadStream(source, { highWaterMark: PIECE, signal })) {
        await file.appendFile(piece)
        // The system takes a whole film at once, and tells nothing while the drive writes it.
        await file.datasync()
        hear()
      }
    } finally {
      await file.close()
    }
    await flush(unfinished)
    await rename(unfinished, target)
    await flush(folder)
  } catch (error) {
    await rm(unfinished, { force: true })
    throw error
  }
}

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

/** Finds where the system has mounted the drives that can be pulled out. A look takes a few milliseconds. */
export function createDriveFinder(data: string): FindDrives {
  /** How often each part was found unmounted. One that was mounted before is left alone: somebody is taking it out. */
  const looks = new Map<string, number>()

  return async () => {
    const output = await runProgram('lsblk', ['--json', '--output', 'PATH,HOTPLUG,MOUNTPOINT,FSTYPE,PARTTYPE'])
    const parts = output ? findParts(JSON.parse(output).blockdevices, data) : []
    for (const path of looks.keys()) if (!parts.some((part) => part.path === path)) looks.delete(path)
    for (const { path, mountpoint, fstype, parttype } of parts) {
      const count = mountpoint ? Number.POSITIVE_INFINITY : (looks.get(path) ?? 0) + 1
      looks.set(path, count)
      // A desktop does so itself a moment after the drive is there. Where that takes a password, the drive stays as it is.
      if (count === 2 && fstype && !startsComputers.includes(parttype ?? ''))
        await runProgram('udisksctl', ['mount', '--no-user-interaction', '--block-device', path])
    }
    return findMounts(parts)
  }
}

/** Small PCs may run from a stick themselves, or keep the booth's data on one: that is none for guests. */
const findParts = (disks: readonly Device[], data: string) =>
  disks
    .filter(({ hotplug }) => hotplug)
    .map(listParts)
    .filter(
      (parts) => !findMounts(parts).some((folder) => `${data}/`.startsWith(folder === '/' ? folder : `${folder}/`)),
    )
    .flat()

const listParts = (device: Device): Device[] => [device, ...(device.children ?? []).flatMap(listParts)]

/** Other words there stand for no folder. */
const findMounts = (parts: readonly Device[]) =>
  parts.flatMap(({ mountpoint }) => (mountpoint?.startsWith('/') ? [mountpoint] : []))
