import { expect, test } from 'vitest'
import { removeAlbum, saveToAlbum } from './album.ts'
import {
  append,
  assetPath,
  copy,
  copyAsset,
  exists,
  externalCache,
  externalFiles,
  list,
  makeFolder,
  move,
  put,
  read,
  remove,
  write,
} from './files.ts'

const folder = `${externalFiles}/tests`
const names = async (path: string) => (await list(path))?.map(({ name }) => name)

test('writes, adds, copies, moves and removes, and makes the folders on the way', async () => {
  await write(`${folder}/a/one.txt`, 'one')
  await append(`${folder}/a/one.txt`, ' more')
  expect(await copy(`file://${folder}/a`, `${folder}/b`)).toEqual({ ok: true })
  expect(await move(`${folder}/b/one.txt`, `${folder}/c/100% #1?.txt`)).toEqual({ ok: true })
  expect(await read(`${folder}/c/100% #1?.txt`)).toBe('one more')
  expect(await remove(`${folder}/b`)).toEqual({ ok: true })
  expect(await names(folder)).toEqual(['a', 'c'])
  expect((await list(`${folder}/a`))?.[0]).toMatchObject({ path: `${folder}/a/one.txt`, size: 8, isFolder: false })
})

test('says why something failed, without naming folders of this machine', async () => {
  const reasons: string[] = []
  expect(await read(`${folder}/none.txt`, (reason) => reasons.push(reason))).toBeUndefined()
  expect(await list(`${folder}/none`, (reason) => reasons.push(reason))).toBeUndefined()
  expect(reasons).toEqual([
    expect.stringContaining(`open '${folder}/none.txt'`),
    expect.stringContaining(`scandir '${folder}/none'`),
  ])
})

test('a copy or file that fails leaves the older one', async () => {
  await write(`${folder}/kept.txt`, 'old')
  expect(await copy(`${folder}/none.txt`, `${folder}/kept.txt`)).toMatchObject({ ok: false })
  expect(await read(`${folder}/kept.txt`)).toBe('old')
})

test.each([
  '/etc/hostname',
  `${externalFiles}/../store/preferences.value`,
  '/kalvion/store/preferences.value',
  `${externalFiles}x/file.txt`,
  'relative.txt',
])('%s is no file of the booth', async (path) => {
  expect(await exists(path)).toBe(false)
  expect(await write(path, '')).toMatchObject({ ok: false })
  expect(await put(path, new Blob(['']))).toMatchObject({ ok: false })
})

test('neither the roots nor an asset can be removed', async () => {
  expect(await remove(externalFiles)).toMatchObject({ ok: false })
  expect(await remove(`${externalCache}/`)).toMatchObject({ ok: false })
  expect(await write(assetPath('texts/en.json'), '')).toMatchObject({ ok: false })
  expect(await copyAsset('texts/en.json', `${folder}/en.json`)).toEqual({ ok: true })
})

test('an album keeps pictures until it is removed, whatever its name', async () => {
  await write(`${folder}/photo.jpg`, 'photo')
  expect(await saveToAlbum(`${folder}/photo.jpg`, 'Gala')).toEqual({ ok: true })
  expect(await saveToAlbum(`${folder}/photo.jpg`, '..')).toEqual({ ok: true })
  expect(await removeAlbum('..')).toEqual({ ok: true })
  expect(await names('/kalvion/album')).toEqual(['Gala'])
})

test('folders inside each other can be made at the same time', async () => {
  for (let round = 0; round < 50; round++) {
    const paths = ['/a/b/c', '/a/b', '/a', '/a/b/c/d'].map((path) => `${externalFiles}/round-${round}${path}`)
    expect(await Promise.all(paths.map(makeFolder))).toEqual(paths.map(() => ({ ok: true })))
  }
})
