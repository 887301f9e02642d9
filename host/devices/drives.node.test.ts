import { execFileSync } from 'node:child_process'
import { mkdir, mkdtemp, open, readdir, readFile, rm, symlink, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import { openPaths } from '../paths.ts'
import { createDriveFinder, createDrives } from './drives.ts'

let folder: string
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'drives-'))
  await mkdir(join(folder, 'STICK'))
})
afterAll(() => rm(folder, { recursive: true }))
afterEach(() => vi.unstubAllEnvs())

test('a guest gets a whole file on a stick, and nobody gets into this machine with one', async () => {
  const paths = await openPaths(join(folder, 'data'))
  const left = new AbortController()
  const plugged = [join(folder, 'STICK')]
  const drives = createDrives(paths, left.signal, async () => plugged)
  await writeFile(join(folder, 'data/files/photo.jpg'), 'a photo')
  await writeFile(join(folder, 'private'), 'whisper')
  for (const name of ['photo.jpg', 'photo.jpg.part'])
    await symlink(join(folder, 'private'), join(folder, 'STICK', name))

  expect(await drives.list()).toEqual(['STICK'])
  expect(await drives.copy('/kalvion/files/photo.jpg', 'STICK')).toEqual({ ok: true })
  expect(await readdir(join(folder, 'STICK'))).toEqual(['photo.jpg'])
  expect(await readFile(join(folder, 'STICK/photo.jpg'), 'utf8')).toBe('a photo')
  expect(await readFile(join(folder, 'private'), 'utf8')).toBe('whisper')

  for (const [path, drive] of [
    ['/kalvion/files/gone.jpg', 'STICK'],
    ['/kalvion/files/photo.jpg', '../STICK'],
    ['/kalvion/files/../../private', 'STICK'],
  ] as const)
    expect(await drives.copy(path, drive)).toMatchObject({ ok: false })
  expect(await readdir(join(folder, 'STICK'))).toEqual(['photo.jpg'])

  // Nobody ever writes into it: so it goes on for ever, as with a broken stick.
  execFileSync('mkfifo', [join(folder, 'data/files/silent.mp4')])
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const silent = drives.copy('/kalvion/files/silent.mp4', 'STICK')
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await silent).toEqual({ ok: false, reason: 'the drive is silent' })
  vi.useRealTimers()
  // Lets go of the thread that waits for it.
  await (await open(join(folder, 'data/files/silent.mp4'), 'w')).close()

  plugged.pop()
  expect(await drives.copy('/kalvion/files/photo.jpg', 'STICK')).toMatchObject({ ok: false })
})

type Part = { path: string; hotplug: boolean; mountpoint: string | null; fstype: string; parttype?: string }

const part = (mountpoint: string | null, path = '/dev/sda1'): Part => ({
  path,
  hotplug: true,
  mountpoint,
  fstype: 'vfat',
})
const disk = (mountpoint: string | null, ...children: Part[]) => ({ ...part(mountpoint, '/dev/sda'), children })

/** Stand-ins for the programs that know the drives. The second one notes what it is to mount. */
async function plugIn(device: ReturnType<typeof disk>) {
  await writeFile(join(folder, 'devices'), JSON.stringify({ blockdevices: [{ ...device, fstype: null }] }))
  await writeFile(join(folder, 'lsblk'), `#!/bin/sh\ncat '${folder}/devices'`, { mode: 0o755 })
  await writeFile(join(folder, 'udisksctl'), `#!/bin/sh\necho "$4" >> '${folder}/mounted'`, { mode: 0o755 })
  vi.stubEnv('PATH', `${folder}:${process.env.PATH}`)
  return createDriveFinder('/media/booth/DATA/kalvion')
}

test.each([
  ['a stick', disk(null, part('/media/booth/KINGSTON')), ['/media/booth/KINGSTON']],
  ['one without partitions', disk('/media/booth/1A2B-3C4D'), ['/media/booth/1A2B-3C4D']],
  ['one that nobody has mounted', disk(null, part(null)), []],
  ['a disk inside the machine', { ...disk('/media/films'), hotplug: false }, []],
  ['the card from which the machine runs', disk(null, part('/boot/firmware'), part('/'), part('[SWAP]')), []],
  ['the one with the booth’s data', disk(null, part('/media/booth/DATA'), part('/media/booth/MORE')), []],
])('%s', async (_, device, folders) => {
  expect(await (await plugIn(device))()).toEqual(folders)
})

test('a stick that nobody mounts is mounted once, and no other part of a disk', async () => {
  const starts = { ...part(null, '/dev/sda1'), parttype: '0xef' }
  const find = await plugIn(disk(null, starts, part(null, '/dev/sda2'), part('/media/booth/MORE', '/dev/sda3')))
  const mounted = () => readFile(join(folder, 'mounted'), 'utf8').catch(() => '')
  await find()
  expect(await mounted()).toBe('')
  await find()
  expect(await mounted()).toBe('/dev/sda2\n')
  // Its owner has unmounted the third one before taking the stick out.
  await plugIn(disk(null, starts, part(null, '/dev/sda2'), part(null, '/dev/sda3')))
  for (let look = 0; look < 3; look++) await find()
  expect(await mounted()).toBe('/dev/sda2\n')
})
