import { execFileSync } from 'node:child_process'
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
  await store.write('queue', '[1]')
  await store.write('0.5', 'torn')
  await truncate(join(folder, '0.5.value'), 20)
  await (await open('wrong')).write('language', 'de')

  expect(await (await open()).readAll()).toEqual({ queue: '[1]' })
  expect(note.mock.calls.map(([line]) => line)).toEqual([
    expect.stringContaining('"0.5" can\'t be read'),
    expect.stringContaining('"language" can\'t be read'),
  ])
  expect(await readdir(join(folder, 'unreadable'))).toHaveLength(2)
})

test('nobody else on the machine reads a value, and no file holds it in the clear', async () => {
  await (await open()).write('preferences', 'passcode')
  expect((await stat(join(folder, 'preferences.value'))).mode & 0o777).toBe(0o600)
  expect(execFileSync('cat', [join(folder, 'preferences.value')]).includes('passcode')).toBe(false)
})

test('a full disk still takes values', async ({ skip }) => {
  try {
    execFileSync('mount', ['-t', 'tmpfs', '-o', 'size=8m', 'tmpfs', folder], { stdio: 'ignore' })
  } catch {
    skip('only root can make a small disk')
  }
  try {
    const store = await open('right', 1024 ** 2)
    await expect.poll(() => readdir(folder)).toContain('reserve')
    await writeFile(join(folder, 'films'), Buffer.alloc(8 * 1024 ** 2)).catch(() => {})
    const queue = 'x'.repeat(300_000)
    await store.write('queue', queue)
    expect(await store.readAll()).toEqual({ queue })
  } finally {
    execFileSync('umount', [folder])
  }
})
