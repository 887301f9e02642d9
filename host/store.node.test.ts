import { execFileSync } from 'node:child_process'
import { statSync } from 'node:fs'
import { mkdtemp, readdir, rm, stat, truncate, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openStore } from './store.ts'

let folder: string
const note = vi.fn()
const open = (secret = 'right', reserve = 0) => openStore(folder, secret, { note, reserve })

beforeEach(async () => {
  note.mockClear()
  folder = await mkdtemp(join(tmpdir(), 'store-'))
})
afterEach(() => rm(folder, { recursive: true }))

test('a file that is torn or of another key is set aside, and the others are read', async () => {
  const store = await open()
  await store.write({ queue: '[1]' })
  await store.write({ '0.5': 'torn' })
  await truncate(join(folder, '0.5.value'), 20)
  await (await open('wrong')).write({ language: 'de' })

  expect(await (await open()).readAll()).toEqual({ queue: '[1]' })
  expect(note.mock.calls.map(([line]) => line)).toEqual([
    expect.stringContaining('"0.5" can\'t be read'),
    expect.stringContaining('"language" can\'t be read'),
  ])
  expect(await readdir(join(folder, 'unreadable'))).toHaveLength(2)
})

test('a torn file that can not be set aside keeps nobody from the others', async () => {
  const store = await open()
  await store.write({ queue: '[1]' })
  await writeFile(join(folder, 'statistics.value'), '')
  // As on a full disk, no folder can be made.
  await writeFile(join(folder, 'unreadable'), '')
  expect(await store.readAll()).toEqual({ queue: '[1]' })
})

test('nobody else on the machine reads a value, and no file holds it in the clear', async () => {
  await (await open()).write({ preferences: 'passcode' })
  expect((await stat(join(folder, 'preferences.value'))).mode & 0o777).toBe(0o600)
  expect(execFileSync('cat', [join(folder, 'preferences.value')]).includes('passcode')).toBe(false)
})

test('the space for a full disk is reserved as a whole, also in place of a part of it', async () => {
  const file = join(folder, 'reserve')
  const size = 8 * 1024 ** 2
  await writeFile(file, 'part')
  await open('right', size)
  // Whatever can be seen here is what a host leaves that dies meanwhile.
  const seen = new Set<number>()
  await vi.waitUntil(() => seen.add(statSync(file).size).has(size), { interval: 0, timeout: 30_000 })
  expect([...seen]).toEqual([4, size])
})

/** Mounts a disk of 8 MB over the folder. */
function makeSmallDisk(skip: (note: string) => void) {
  try {
    execFileSync('mount', ['-t', 'tmpfs', '-o', 'size=8m', 'tmpfs', folder], { stdio: 'ignore' })
  } catch {
    skip('only root can make a small disk')
  }
}
const fill = () => writeFile(join(folder, 'films'), Buffer.alloc(8 * 1024 ** 2)).catch(() => {})

test.for(['reserve', 'reserve.new'])('a full disk takes values in the space of %s', async (file, { skip }) => {
  makeSmallDisk(skip)
  try {
    await writeFile(join(folder, file), Buffer.alloc(1024 ** 2))
    await fill()
    const store = await open('right', 1024 ** 2)
    const queue = 'x'.repeat(300_000)
    await store.write({ queue })
    expect(await store.readAll()).toEqual({ queue })
  } finally {
    execFileSync('umount', [folder])
  }
})

test('a disk that has room for one of two values takes none', async ({ skip }) => {
  makeSmallDisk(skip)
  try {
    const store = await open()
    await store.write({ results: '["photo"]', queue: '[]' })
    await fill()
    await truncate(join(folder, 'films'), 7 * 1024 ** 2)
    const changes = { results: '[]', queue: 'photo'.repeat(300_000) }
    expect(await store.write(changes)).toEqual({ isFull: true, refused: [] })
    expect(await store.readAll()).toEqual({ results: '["photo"]', queue: '[]' })
    await rm(join(folder, 'films'))
    expect(await store.write(changes)).toEqual({ isFull: false, refused: [] })
    expect(await store.readAll()).toEqual(changes)
  } finally {
    execFileSync('umount', [folder])
  }
})
