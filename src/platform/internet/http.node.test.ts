import { once } from 'node:events'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { readSettings } from '../../../host/settings.ts'
import { download, exists, externalCache, externalFiles, fileAddress, read, write } from '../files.ts'
import { host } from '../host.ts'
import { HostGone } from '../rpc.ts'
import { request, toAnswer } from './http.ts'

const picture = Buffer.from('89504e470d0a1a0a', 'hex')
/** What the server of these tests answers, by path. */
const answers: Record<string, (request: IncomingMessage, response: ServerResponse) => unknown> = {
  '/echo': async (request, response) =>
    response.end(JSON.stringify({ method: request.method, headers: request.headers, body: await text(request) })),
  '/missing': (_, response) => response.writeHead(404).end('an error page'),
  '/moved': (_, response) => response.writeHead(302, { location: '/echo' }).end(),
  '/stalls': (_, response) => response.writeHead(200, { 'content-length': 10 }).write('half'),
  '/silence': () => {},
  '/torn': (_, response) => response.writeHead(200, { 'content-length': 10 }).write('half', () => response.destroy()),
  '/picture.png': (_, response) => response.setHeader('content-type', 'image/png').end(picture),
  '/page': (_, response) => response.setHeader('content-type', 'text/html').end('<script>'),
}
const server = createServer((request, response) => answers[request.url?.replace(/\?.*/, '') ?? '']?.(request, response))
let address: string

beforeAll(async () => {
  await once(server.listen(0, '127.0.0.1'), 'listening')
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
})
afterAll(() => server.closeAllConnections())

type Echo = { method: string; headers: Record<string, string>; body: string }

test('sends a form with files, fields in order, and lets nobody else divide it', async () => {
  await write(`${externalCache}/face.txt`, 'a face')
  const answer = await request(`${address}/echo`, {
    method: 'POST',
    headers: { 'Content-Type': 'multipart/form-data', Authorization: 'Bearer token' },
    query: { key: 'a&b', none: undefined },
    parts: [
      { name: 'key', value: 'ü' },
      { name: 'face', file: `${externalCache}/face.txt`, type: 'image/jpeg' },
      { name: 'style', file: `${address}/picture.png`, fileName: 'style.png' },
    ],
  })
  const { headers, body } = answer.json<Echo>() as Echo
  expect(headers.authorization).toBe('Bearer token')
  expect(headers['content-type']).toMatch(/^multipart\/form-data; boundary=/)
  expect(body).toMatch(
    /name="key"\s+ü\s.+name="face"; filename="face.txt"\s+Content-Type: image\/jpeg\s+a face\s.+filename="style.png"/s,
  )
})

test('a download arrives whole or not at all', async () => {
  const target = `${externalFiles}/downloads/file`
  expect(await download(`${address}/moved`, target)).toMatchObject({ ok: true, status: 200 })
  expect(await read(target)).toContain('"method":"GET"')
  expect(await download(`${address}/missing`, `${target}.2`)).toMatchObject({ ok: false, status: 404 })
  expect(await exists(`${target}.2`)).toBe(false)
  expect(await download('file:///etc/hostname', `${target}.3`)).toMatchObject({ ok: false, status: 0 })
})

test.each([
  { server: 'that stops halfway', path: '/stalls', silent: true, reason: 'Timeout' },
  { server: 'that never answers', path: '/silence', silent: true, reason: 'Timeout' },
  { server: "that can't be reached", path: 'http://127.0.0.1:9', silent: true, reason: 'ECONNREFUSED' },
  { server: 'that breaks off', path: '/torn', silent: false, reason: '' },
])('a server $server is given up, and known for it', async ({ path, silent, reason }) => {
  const options = { timeout: 300, saveTo: `${externalFiles}/half` }
  const answer = await request(new URL(path, address).href, options)
  expect(answer).toMatchObject({ ok: false, status: 0, silent, reason: expect.stringContaining(reason) })
  expect(await exists(`${externalFiles}/half`)).toBe(false)
})

test('a request has reached nobody when its connection was never secure', async () => {
  expect(await request(address.replace('http:', 'https:'))).toMatchObject({ status: 0, unreached: true })
  expect(await request(`${address}/torn`)).toMatchObject({ status: 0, unreached: false })
})

test('a request that the host took along is sent again, where that does no harm', async () => {
  const call = () => vi.fn(() => host.http.request(`${address}/echo`, {})).mockRejectedValueOnce(new HostGone())
  expect(await toAnswer(call(), true)).toMatchObject({ ok: true })
  expect(await toAnswer(call())).toMatchObject({ ok: false, status: 0 })
})

test('an upload is the file itself, and tells how far it is', async () => {
  await write(`${externalFiles}/film.mp4`, 'film'.repeat(100_000))
  const seen: number[] = []
  const options = { method: 'PUT', file: `${externalFiles}/film.mp4` } as const
  const answer = await request(`${address}/echo`, options, (done, total) => seen.push(done / (total ?? 0)))
  expect(answer.json<Echo>()).toMatchObject({ method: 'PUT', headers: { 'content-length': '400000' } })
  expect(seen.at(-1)).toBe(1)
})

test('pictures of other servers can be drawn, and nothing else of theirs', async () => {
  const answer = await fetch(fileAddress(`${address}/picture.png`))
  expect(answer.headers.get('content-type')).toBe('image/png')
  expect(Buffer.from(await answer.arrayBuffer())).toEqual(picture)
  expect((await fetch(fileAddress(`${address}/page`))).status).toBe(404)
})

test('a service gets its credential from the host, and only that service', async () => {
  const { createServices } = await import('../../../host/internet/services.ts')
  const settings = { ...readSettings(), API_TWILIO: `${address}/echo`, AUTH_TWILIO: 'account:secret' }
  const services = createServices(host.http as never, settings)
  const answer = await services.request('messages', '', { method: 'POST', form: { To: '+34 600', Body: 'ü&' } })
  expect(JSON.parse(answer.text)).toMatchObject({
    headers: { authorization: `Basic ${btoa('account:secret')}`, 'content-type': 'application/x-www-form-urlencoded' },
    body: 'To=%2B34+600&Body=%C3%BC%26',
  })
  expect(() => services.request('messages', '@elsewhere/', {})).toThrow()
})
