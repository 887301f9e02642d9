import { execFileSync } from 'node:child_process'
import { mkdir, mkdtemp, open, readdir, rm, symlink, utimes, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { createFiles } from '../files.ts'
import { openPaths } from '../paths.ts'
import { createPicker } from './picker.ts'

let folder: string
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'picker-'))
})
afterAll(() => rm(folder, { recursive: true }))

/** Files that are the newer, the later they stand here. */
async function write(...names: string[]) {
  for (const [minute, name] of names.entries()) {
    await mkdir(dirname(join(folder, name)), { recursive: true })
    await writeFile(join(folder, name), name)
    await utimes(join(folder, name), 0, 60 * minute)
  }
}

test('operators see what they can choose on sticks and in their own folders, and nothing else of this machine', async () => {
  await write(
    'STICK/$5.png',
    'STICK/$RECYCLE.BIN/gone.png',
    'STICK/old.png',
    'STICK/new.JPG',
    'STICK/.hidden.png',
    'STICK/songs/waltz.mp3',
    'STICK/logos/2026/gold.png',
    'home/private.png',
    'home/Bilder/beach.png',
    'home/Music/waltz.mp3',
    'home/Desktop/booth/files/guest.png',
  )
  await mkdir(join(folder, 'home/.config'))
  // The user has no folder for downloads.
  const names = 'XDG_PICTURES_DIR="$HOME/Bilder"\nXDG_DOWNLOAD_DIR="$HOME/"\n'
  await writeFile(join(folder, 'home/.config/user-dirs.dirs'), names)
  await symlink(join(folder, 'home'), join(folder, 'STICK/home'))
  await symlink(join(folder, 'home/private.png'), join(folder, 'STICK/private.png'))

  const paths = await openPaths(join(folder, 'home/Desktop/booth'))
  const plugged = [join(folder, 'STICK')]
  const picker = createPicker(paths, async () => plugged, new AbortController().signal, join(folder, 'home'))
  const files = createFiles(paths)
  const listPlaces = async (...types: string[]) => (await picker.listPlaces(types)).map(({ name }) => name)

  expect(await listPlaces('image/*')).toEqual(['STICK', 'Bilder'])
  expect(await listPlaces('audio/*')).toEqual(['STICK', 'Music'])
  // Whoever has plugged in a stick sees that the booth knows it.
  expect(await listPlaces('application/json')).toEqual(['STICK'])
  expect((await picker.listPlaces(['image/*'], true)).map(({ name }) => name)).toEqual(['STICK'])
  const [{ path: stick } = { path: '' }] = await picker.listPlaces(['image/*'])
  const entries = await picker.list(stick, ['image/*'])
  expect(entries.map(({ name }) => name)).toEqual(['logos', 'new.JPG', 'old.png', '$5.png'])

  expect(await files.copy(`${stick}/new.JPG`, '/kalvion/cache/picked.jpg')).toEqual({ ok: true })
  expect(await files.read('/kalvion/cache/picked.jpg')).toEqual({ text: 'STICK/new.JPG' })
  for (const path of ['private.png', 'home/private.png', '../home/private.png'])
    expect(await files.copy(`${stick}/${path}`, '/kalvion/cache/stolen.png')).toMatchObject({ ok: false })
  expect(await files.remove(`${stick}/old.png`)).toMatchObject({ ok: false })
  expect(await files.write(`${stick}/old.png`, '')).toMatchObject({ ok: false })
  // The data folder lies in one that is lent.
  expect(await files.write('/kalvion/files/own.txt', '')).toEqual({ ok: true })

  plugged.pop()
  expect(await listPlaces('image/*')).toEqual(['Bilder'])
})

test('a copy ends with its stick, also when that keeps silent, and when nobody wants it any more', async () => {
  const stick = join(folder, 'BROKEN')
  await mkdir(stick)
  await writeFile(join(stick, 'long.mp4'), Buffer.alloc(10_000_000, 'film'))
  // Nobody ever writes into it.
  execFileSync('mkfifo', [join(stick, 'silent.mp4')])
  const paths = await openPaths(join(folder, 'data'))
  const picker = createPicker(paths, async () => [stick], new AbortController().signal, folder)
  const [{ path } = { path: '' }] = await picker.listPlaces([], true)
  const target = '/kalvion/cache/picked.mp4'

  const told: number[] = []
  expect(await picker.copy(`${path}/long.mp4`, target, (done) => told.push(done))).toEqual({ ok: true })
  expect(told.length).toBeGreaterThan(1)
  expect(told.at(-1)).toBe(10_000_000)
  await rm(join(folder, 'data/cache/picked.mp4'))

  const cancelled = picker.copy(`${path}/long.mp4`, target, () => picker.cancelCopies())
  expect(await cancelled).toMatchObject({ ok: false, reason: 'cancelled' })

  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const silent = picker.copy(`${path}/silent.mp4`, target)
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await silent).toMatchObject({ ok: false, reason: 'the drive is silent' })
  vi.useRealTimers()
  // Lets go of the thread that waits for it.
  await (await open(join(stick, 'silent.mp4'), 'w')).close()

  await rm(stick, { recursive: true })
  expect(await picker.copy(`${path}/long.mp4`, target)).toMatchObject({ ok: false })
  expect(await readdir(join(folder, 'data/cache'))).toEqual([])
})
