import { randomBytes } from 'node:crypto'
import { expect, test, vi } from 'vitest'
import { download, isSame, put, write } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { signInToDropbox } from '../../test/dropbox.ts'
import {
  getDropboxToken,
  getDropboxUser,
  getSpaceUsage,
  postDropboxMedia,
  refreshDropboxToken,
  type Tokens,
} from './dropbox.ts'

const photo = { name: 'Zoë & Łukasz 1.jpg', path: '/kalvion/cache/photo.jpg', size: 5 }
const folder = '300102_2026-05-30_rendered'

async function connect(email: string) {
  const answer = await getDropboxToken(await signInToDropbox(email))
  return answer.json<Required<Tokens>>() ?? { access_token: '', refresh_token: '' }
}

test('a file arrives whole under its own name, and a second one takes its place', async () => {
  const { refresh_token } = await connect('anna@example.com')
  const { access_token = '' } = (await refreshDropboxToken(refresh_token)).json<Tokens>() ?? {}
  expect(await getDropboxUser(access_token)).toMatchObject({ status: 200 })
  for (const content of ['first', 'second one']) {
    await write(photo.path, content)
    expect(await postDropboxMedia(access_token, photo, folder)).toBe(200)
  }
  const name = encodeURIComponent(photo.name)
  const stored = await fetch(`${cloud.address}/dropbox/files/anna%40example.com/${folder}/${name}`)
  expect(await stored.text()).toBe('second one')
  expect(await getSpaceUsage(access_token)).toMatchObject({ used: 10, allocation: { allocated: 2 ** 31 } })
  expect(await getSpaceUsage((await connect('bea@example.com')).access_token)).toMatchObject({ used: 0 })
})

test('a film that is too large for one call arrives whole', async () => {
  const { access_token } = await connect('film@example.com')
  const film = { name: 'film.mp4', path: '/kalvion/cache/film.mp4', size: 150 * 2 ** 20 + 1 }
  await put(film.path, new Blob([randomBytes(film.size)]))
  expect(await postDropboxMedia(access_token, film, folder)).toBe(200)
  await download(`${cloud.address}/dropbox/files/film%40example.com/${folder}/film.mp4`, '/kalvion/cache/back.mp4')
  expect(await isSame(film.path, '/kalvion/cache/back.mp4')).toBe(true)
})

test('a code counts once, and nothing else counts in place of a token', async () => {
  const log = vi.spyOn(console, 'log')
  const code = await signInToDropbox('anna@example.com')
  const tokens = (await getDropboxToken(code)).json<Required<Tokens>>()
  const { access_token = '', refresh_token = '' } = tokens ?? {}
  for (const wrong of [code, '']) expect(await getDropboxToken(wrong)).toMatchObject({ status: 400 })
  for (const wrong of ['', access_token]) expect(await refreshDropboxToken(wrong)).toMatchObject({ ok: false })
  for (const wrong of ['', refresh_token, `${access_token}x`]) {
    expect(await getDropboxUser(wrong)).toMatchObject({ status: 401 })
    expect(await getSpaceUsage(wrong)).toBeUndefined()
    expect(await postDropboxMedia(wrong, photo, folder)).toBe('Error uploading')
  }
  await expect.poll(() => String(log.mock.calls)).toContain('Error changing event getting the token from Dropbox')
  const told = `${log.mock.calls}${JSON.stringify(await cloud.calls('dropbox'))}`
  for (const secret of [code, access_token, refresh_token, 'geheim', 'local-dropbox-secret'])
    expect(told).not.toContain(secret)
})

test.each([
  { what: 'a file that is gone', entry: { ...photo, path: '/kalvion/cache/gone.jpg' }, outcome: 'Failed' },
  {
    what: 'a path that leaves the account',
    entry: { ...photo, name: '../../bea@example.com/photo.jpg' },
    outcome: 'Error uploading',
  },
  { what: 'a service that is down', entry: photo, failure: { status: 503 }, outcome: 'Failed' },
  { what: 'an answer that breaks off', entry: photo, failure: { torn: true }, outcome: 'Failed' },
])('$what is no upload', async ({ entry, failure, outcome }) => {
  const { access_token } = await connect('anna@example.com')
  await write(photo.path, 'photo')
  if (failure) await cloud.fail('dropbox', failure)
  expect(await postDropboxMedia(access_token, entry, folder)).toBe(outcome)
  await cloud.mend('dropbox')
})

test('a full account takes no more', async () => {
  const { access_token } = await connect('full@example.com')
  const setSpace = (megabytes: string) =>
    fetch(`${cloud.address}/dropbox/space`, { method: 'POST', body: new URLSearchParams({ megabytes }) })
  await setSpace('0')
  expect(await postDropboxMedia(access_token, photo, folder)).toBe('Error uploading')
  await setSpace('2048')
  expect(await postDropboxMedia(access_token, photo, folder)).toBe(200)
})
