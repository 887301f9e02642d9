// What a foreign page, program or guest might try at the booth's port.
import { mkdir, mkdtemp, rm, symlink, writeFile } from 'node:fs/promises'
import { request as send } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { TAKEN_OVER } from '../src/platform/rpc.ts'
import { openBooth, startServer } from './server.ts'

let folder: string
let port: number
const ours = () => ({ host: `127.0.0.1:${port}`, cookie: 'other=1; ticket=secret' })

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'booth-'))
  const data = join(folder, 'data')
  const page = join(folder, 'page')
  await mkdir(page)
  await mkdir(join(data, 'files'), { recursive: true })
  await writeFile(join(page, 'index.html'), 'the page')
  await writeFile(join(folder, 'private'), 'whisper')
  await writeFile(join(data, 'files/photo.txt'), 'a photo')
  await symlink(folder, join(data, 'files/link'))
  await symlink(join(folder, 'new'), join(data, 'files/dangling'))
  const server = await startServer({
    booth: await openBooth({ data, secret: 'test' }),
    page,
    port: 0,
    ticket: 'secret',
  })
  port = (server.address() as AddressInfo).port
})
afterAll(() => rm(folder, { recursive: true }))

/** Sends exactly this path and these headers; `fetch` would tidy them up. */
const ask = (path: string, { headers = ours() as object, method = 'GET' } = {}) =>
  new Promise<{ status?: number; body: string }>((resolve, reject) =>
    send({ port, path, method, headers: { ...headers } }, async (answer) =>
      resolve({ status: answer.statusCode, body: await text(answer) }),
    )
      .on('error', reject)
      .end(method === 'PUT' ? 'stolen' : undefined),
  )

test('the booth itself gets its page and files, in pieces too', async () => {
  expect(await ask('/')).toEqual({ status: 200, body: 'the page' })
  const headers = { ...ours(), range: 'bytes=2-4' }
  expect(await ask('/kalvion/files/photo.txt', { headers })).toEqual({ status: 206, body: 'pho' })
})

test('an invitation lets one window in, and the ticket any number of them', async () => {
  const { body: invitation } = await ask('/invitation')
  const enter = async (path: string) => (await ask(`/enter/${path}`, { headers: { host: ours().host } })).status
  expect([await enter(''), await enter(invitation), await enter(invitation)]).toEqual([403, 303, 403])
  expect([await enter('secret'), await enter('secret')]).toEqual([303, 303])
})

test.each([
  { who: 'a page without the session', change: { cookie: 'ticket=guess' } },
  { who: 'a foreign name that leads here', change: { host: 'evil.example' } },
  { who: 'a page from another port', change: { origin: 'http://127.0.0.1:1' } },
  { who: 'a sandboxed page', change: { origin: 'null' } },
  { who: 'a foreign page that draws a picture', change: { 'sec-fetch-site': 'same-site' } },
])('$who gets nothing', async ({ change }) => {
  const headers = { ...ours(), ...change }
  expect((await ask('/kalvion/files/photo.txt', { headers })).status).toBe(403)
  const socket = new WebSocket(`ws://127.0.0.1:${port}/socket`, { headers })
  const error = await new Promise<Error>((resolve) => socket.once('error', resolve))
  expect(error.message).toContain('403')
})

test.each([
  '/kalvion/files/../../private',
  '/kalvion/files/..%2f..%2fprivate',
  '/kalvion/files/%2e%2e/%2e%2e/private',
  '/kalvion/files/link/private',
  '/kalvion/files/dangling',
  '/kalvion/files/photo.txt%00',
  '/kalvion/files/%',
  '/kalvion/store/preferences.value',
  '/kalvion/secret',
  '/..%2fprivate',
  '/remote?address=file:///etc/hostname',
])('%s leads nowhere', async (path) => {
  const read = await ask(path)
  expect(read.status).toBeGreaterThanOrEqual(400)
  expect(read.body).not.toContain('whisper')
  if (path.startsWith('/kalvion/')) expect((await ask(path, { method: 'PUT' })).status).toBe(404)
})

async function openPage() {
  const socket = new WebSocket(`ws://127.0.0.1:${port}/socket`, { headers: ours() })
  const received: string[] = []
  socket.on('message', (message) => received.push(String(message)))
  await new Promise((resolve) => socket.once('open', resolve))
  const call = (id: number, name: string[], ...args: unknown[]) =>
    socket.send(JSON.stringify({ id, name, args, callbacks: [] }))
  return { socket, received, call }
}

test('a new page waits until the old one has left, and nonsense ends nobody', async () => {
  const old = await openPage()
  old.socket.send('{nonsense')
  old.call(1, ['ffmpeg', 'run'], ['-re', '-f', 'lavfi', '-i', 'testsrc', '/kalvion/files/endless.mp4'])
  await expect.poll(() => ask('/kalvion/files/endless.mp4')).toMatchObject({ status: 200 })

  const closed = new Promise((resolve) => old.socket.once('close', resolve))
  const next = await openPage()
  next.call(1, ['files', 'remove'], '/kalvion/files/endless.mp4')
  await expect.poll(() => next.received).toEqual(['{"id":1,"value":{"ok":true}}'])
  expect(await closed).toBe(TAKEN_OVER)
  // The run would have made it again.
  expect((await ask('/kalvion/files/endless.mp4')).status).toBe(404)
  next.socket.close()
})

test('a page that leaves before its turn holds up no later one', async () => {
  const hanging = await openPage()
  hanging.socket.pause()
  const short = await openPage()
  for (const name of ['log', 'launchLink']) {
    short.socket.send(JSON.stringify({ id: 1, name: [name, 'follow'], args: [null], callbacks: [0] }))
  }
  short.socket.close()
  const next = await openPage()
  next.call(1, ['digest', 'md5'], '')
  await expect.poll(() => next.received).toHaveLength(1)
  next.socket.close()
})
