import { expect, test } from 'vitest'
import { zip } from '../../host/files/zip.ts'
import { unzip } from './archives.ts'
import { exists, externalCache, externalFiles, list, put, read, write } from './files.ts'

const folder = `${externalFiles}/themes`
const archive = `${externalCache}/themes.zip`
const file = (name: string) => ({ name, data: Buffer.from('new') })

/** Keeps an archive. `forge` may change what it says of its last entry, as no honest program would. */
function keep(files: ReturnType<typeof file>[], forge = (_entry: Buffer) => {}) {
  const bytes = zip(files)
  forge(bytes.subarray(bytes.lastIndexOf('PK\x01\x02')))
  return put(archive, new Blob([new Uint8Array(bytes)]))
}

test('unpacks over what is there', async () => {
  await write(`${folder}/spring/old.json`, 'old')
  await write(`${folder}/spring/main.json`, 'old')
  await keep([file('spring/main.json'), file('été/deep/er.json')])
  const runs = [unzip(archive, folder), unzip(archive, folder)]
  expect(await Promise.all(runs)).toEqual([{ ok: true }, { ok: true }])
  expect(await read(`${folder}/spring/main.json`)).toBe('new')
  expect(await read(`${folder}/été/deep/er.json`)).toBe('new')
  expect(await read(`${folder}/spring/old.json`)).toBe('old')
})

test.each([
  { what: 'a way out', name: '../out.txt', reason: 'invalid relative path' },
  { what: 'an absolute name', name: '/tmp/out.txt', reason: 'absolute path' },
  { what: 'a link', name: 'link', forge: (entry: Buffer) => entry.writeUInt16LE(0o120777, 40), reason: 'link' },
  { what: 'other content', name: 'song', forge: (entry: Buffer) => entry.writeUInt32LE(1, 16), reason: 'damaged' },
  {
    what: 'a damaged file that no disk can name',
    name: 'no\0name',
    forge: (entry: Buffer) => entry.writeUInt16LE(8, 10),
    reason: 'no name',
  },
  {
    what: 'more than any disk holds',
    name: 'bomb',
    forge(entry: Buffer) {
      entry.writeUInt16LE(8, 10)
      entry.writeUInt32LE(0xfffffff0, 24)
    },
    reason: 'too large',
  },
])('of an archive with $what, nothing arrives', async ({ name, forge, reason }) => {
  await keep([file('harmless.txt'), file(name)], forge)
  expect(await unzip(archive, `${externalFiles}/refused`)).toEqual({
    ok: false,
    reason: expect.stringContaining(reason),
  })
  expect(await exists(`${externalFiles}/refused`)).toBe(false)
  expect(await exists(`${externalFiles}/out.txt`)).toBe(false)
})

test('a torn archive is a failure', async () => {
  await write(archive, 'PK')
  expect(await unzip(archive, folder)).toMatchObject({ ok: false })
  expect((await list(folder))?.map(({ name }) => name)).toEqual(['spring', 'été'])
})
