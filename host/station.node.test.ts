// What guests' phones ask of the sharing station, and what somebody in the same network might try.
import { mkdir, mkdtemp, rm, symlink, writeFile } from 'node:fs/promises'
import { connect } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openPaths } from './paths.ts'
import { findPort } from './start/startOnce.ts'
import { createStation } from './station.ts'

const FOLDER = '/kalvion/files/drovana'
let data: string
let port: number
let left: AbortController

beforeAll(async () => {
  data = await mkdtemp(join(tmpdir(), 'booth-'))
  const station = join(data, 'files/drovana')
  await mkdir(join(station, 'Gallery'), { recursive: true })
  await writeFile(join(data, 'files/private.jpg'), 'whisper')
  await writeFile(join(data, 'files/drovanaprivate.jpg'), 'whisper')
  await writeFile(join(station, '.hidden'), 'whisper')
  await symlink(join(data, 'files'), join(station, 'link'))
  await symlink(join(data, 'files/private.jpg'), join(station, 'Gallery/link.jpg'))
  await writeFile(join(station, 'index.html'), 'the page')
  await writeFile(join(station, 'Gallery/index.html'), 'the list')
  await writeFile(join(station, 'Gallery/50% off? #1.mp4'), 'a film')
  await writeFile(join(station, 'Gallery/large.mp4'), Buffer.alloc(50_000_000))
})
afterAll(() => rm(data, { recursive: true }))

const open = async (at = port) => {
  left = new AbortController()
  return createStation(await openPaths(data), String(at), left.signal)
}

beforeEach(async () => {
  left?.abort()
  port ??= await findPort(10_000 + Math.floor(Math.random() * 20_000))
  expect(await (await open()).start(FOLDER)).toEqual({ port })
})

/** Sends exactly this; `fetch` would tidy it up. The address is another one than the booth's own server has. */
async function say(request: string) {
  const socket = connect(port, '127.0.0.2')
  socket.write(`${request} HTTP/1.1\r\nhost: station\r\nconnection: close\r\n\r\n`)
  return text(socket)
}

const get = (path: string, init?: RequestInit) => fetch(`http://127.0.0.2:${port}${path}`, init)

test('phones find the page, the list and the media, which may be had in pieces', async () => {
  const page = await get('/?from=code')
  expect([await page.text(), page.headers.get('cache-control')]).toEqual(['the page', 'no-cache'])
  const list = await get('/Gallery')
  expect([await list.text(), new URL(list.url).pathname]).toEqual(['the list', '/Gallery/'])
  const film = await get('/Gallery/50%25%20off%3F%20%231.mp4', { headers: { range: 'bytes=2-5' } })
  expect([film.status, film.headers.get('content-type'), await film.text()]).toEqual([206, 'video/mp4', 'film'])
  expect(film.headers.get('cache-control')).toContain('immutable')
  const head = await get('/', { method: 'HEAD' })
  expect([head.headers.get('content-length'), await head.text()]).toEqual(['8', ''])
})

test.each([
  '/../private.jpg',
  '/Gallery/../../private.jpg',
  '/..%2fprivate.jpg',
  '/%2e%2e/private.jpg',
  '/%2e%2e%5cprivate.jpg',
  '/link/private.jpg',
  '/link/',
  '/link',
  '/Gallery/link.jpg',
  '/.hidden',
  'private.jpg',
  'http://127.0.0.1/../private.jpg',
  '//../private.jpg',
  '/\0',
  '/%00',
  '/%',
  '/kalvion/files/private.jpg',
])('%s leads nowhere, and tells nothing of the booth', async (path) => {
  const answer = await say(`GET ${path}`)
  expect(answer).toMatch(/^HTTP\/1.1 40[034]/)
  expect(answer).not.toMatch(/whisper|booth|kalvion/)
})

test.each(['POST', 'PUT', 'DELETE', 'OPTIONS'])('%s is refused', async (method) => {
  expect(await say(`${method} /index.html`)).toMatch(/^HTTP\/1.1 405.*allow: GET, HEAD/s)
})

test('phones that break off or fall asleep keep nobody waiting', async () => {
  const sleepers = Array.from({ length: 200 }, () => {
    const socket = connect(port, '127.0.0.1').on('error', () => {})
    socket.write('GET /Gallery/large.mp4 HTTP/1.1\r\nhost: station\r\n\r\n')
    return socket.pause()
  })
  expect(await (await get('/')).text()).toBe('the page')
  for (const socket of sleepers.splice(0, 100)) socket.resetAndDestroy()
  expect(await (await get('/')).text()).toBe('the page')
  // The next page has the port at once all the same.
  left.abort()
  expect(await (await open()).start(FOLDER)).toEqual({ port })
  expect(await (await get('/')).text()).toBe('the page')
  for (const socket of sleepers) socket.destroy()
})

test('a station starts once and stops, and a taken or impossible port is no crash', async () => {
  const other = await open()
  expect(await other.start(FOLDER)).toEqual({ reason: expect.stringContaining('EADDRINUSE') })
  expect(await (await open(100_000)).start(FOLDER)).toHaveProperty('reason')
  left.abort()
  expect(await other.start(FOLDER)).toHaveProperty('reason')
})
