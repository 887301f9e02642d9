import { mkdir, mkdtemp, readdir, readFile, rm, symlink, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openPaths } from '../paths.ts'
import { createDrives, findMounts } from './drives.ts'

let folder: string
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'drives-'))
  await mkdir(join(folder, 'STICK'))
})
afterAll(() => rm(folder, { recursive: true }))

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

  plugged.pop()
  expect(await drives.copy('/kalvion/files/photo.jpg', 'STICK')).toMatchObject({ ok: false })
})

const disk = (mountpoint: string | null, ...children: ReturnType<typeof part>[]) => ({
  hotplug: true,
  mountpoint,
  children,
})
const part = (mountpoint: string | null) => ({ hotplug: true, mountpoint })

test.each([
  ['a stick', disk(null, part('/media/booth/KINGSTON')), ['/media/booth/KINGSTON']],
  ['one without partitions', disk('/media/booth/1A2B-3C4D'), ['/media/booth/1A2B-3C4D']],
  ['one that nobody has mounted', disk(null, part(null)), []],
  ['a disk inside the machine', { ...disk('/media/films'), hotplug: false }, []],
  ['the card from which the machine runs', disk(null, part('/boot/firmware'), part('/'), part('[SWAP]')), []],
  ['the one with the booth’s data', disk(null, part('/media/booth/DATA'), part('/media/booth/MORE')), []],
])('%s', (_, device, folders) => {
  expect(findMounts([device], '/media/booth/DATA/kalvion')).toEqual(folders)
})
