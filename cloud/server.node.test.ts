/*
 * Tests the services together over real HTTP, with a new data folder and a free port for each
 * test. The hooks and the tests share the variables below, so the tests have to run one after
 * another, as Vitest does within a file by default. A test may stop the services and start them
 * again on the same folder to see what outlives a restart.
 */
import { once } from 'node:events'
import { mkdtemp, rm } from 'node:fs/promises'
import { get } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { controlCloud } from './client.ts'
import { startCloud } from './server.ts'

let data: string
let running: Awaited<ReturnType<typeof startCloud>>
let cloud: ReturnType<typeof controlCloud>

/**
 * Sets both variables anew, since a restart can get another port, and a client with the old
 * address would then reach nobody.
 */
async function start() {
  running = await startCloud({ data })
  cloud = controlCloud(running.address)
}

beforeEach(async () => {
  data = await mkdtemp(join(tmpdir(), 'cloud-'))
  await start()
})
// The services stop first, because they could otherwise still write into the folder while it is
// being deleted.
afterEach(async () => {
  await running.stop()
  await rm(data, { recursive: true })
})

const report = (name: string) =>
  fetch(`${cloud.address}/analytics/events`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ name, parameters: { a: 1 } }),
  })

test('a restart keeps what a service was sent', async () => {
  expect((await report('app_launch')).status).toBe(204)
  await running.stop()
  await start()
  await report('landing')
  // Two calls show that the new start added to the kept record instead of beginning another. The
  // paths come without the service's name.
  expect(await cloud.calls('analytics')).toMatchObject([
    { method: 'POST', path: '/events', status: 204 },
    { method: 'POST', path: '/events', status: 204 },
  ])
  expect(await (await fetch(`${cloud.address}/analytics/`)).text()).toContain('app_launch')
})

test('a form is kept with the facts of its files, and without its credentials', async () => {
  const body = new FormData()
  body.append('id', '7')
  body.append('file', new File(['abc'], 'photo.jpg', { type: 'image/jpeg' }))
  await fetch(`${cloud.address}/pages/upload?a=b`, { method: 'POST', body, headers: { authorization: 'secret' } })
  const [call] = await cloud.calls('pages')
  // No route takes this POST, hence the 404. The call is recorded all the same, because the body
  // is described before a route is looked for. The size 3 is that of "abc".
  expect(call).toMatchObject({
    query: { a: 'b' },
    body: { id: '7', file: { name: 'photo.jpg', type: 'image/jpeg', size: 3 } },
    status: 404,
  })
  expect(JSON.stringify(call)).not.toContain('secret')
})

test('a service fails as it is told, and only so often', async () => {
  await cloud.fail('analytics', { status: 503, only: 'POST /events', times: 2 })
  // Each report is awaited before the next is sent, so it is certain that the first two use up the
  // failures and the third gets through.
  expect([(await report('a')).status, (await report('b')).status, (await report('c')).status]).toEqual([503, 503, 204])
})

test('a silent service never answers, though it may have done its work', async () => {
  await cloud.fail('analytics', { silent: true, afterwards: true })
  // No answer will come, so the client's own limit of 200 ms ends the wait and gives the error
  // that is expected.
  const answer = fetch(`${cloud.address}/analytics/events`, { method: 'POST', signal: AbortSignal.timeout(200) })
  await expect(answer).rejects.toThrow('timeout')
  await cloud.mend('analytics')
  expect((await report('a')).status).toBe(204)
})

test('a client that offers another protocol is answered all the same', async () => {
  // When a Node server listens for upgrades, such a request raises "upgrade" in place of
  // "request". This one must still get the ordinary page.
  const request = get(cloud.address, { headers: { connection: 'upgrade', upgrade: 'h2c' } })
  const [answer] = await once(request, 'response')
  expect(await text(answer)).toContain('Usage reports')
})

test('the list of services reaches people, but no foreign web page', async () => {
  expect(await (await fetch(cloud.address)).text()).toContain('Usage reports')
  vi.stubEnv('CLOUDS', '')
  const ask = (origin: string) => fetch(`${cloud.address}/control/analytics/calls`, { headers: { origin } })
  // Another port is another origin, so the second one is foreign although it is on the same
  // machine. The requests run at once, but Promise.all keeps their order.
  const statuses = ['https://elsewhere.example', 'http://127.0.0.1:1111', cloud.address].map(
    async (origin) => (await ask(origin)).status,
  )
  expect(await Promise.all(statuses)).toEqual([403, 403, 200])
  vi.unstubAllEnvs()
})
