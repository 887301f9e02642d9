import { afterEach, beforeEach, expect, test } from 'vitest'
import { createLiveChannel } from '../../../host/internet/liveChannel.ts'
import { now, setSpeed, sleep } from '../../core/clock.ts'
import { cloud } from '../../test/cloud.ts'
import { startLiveServer } from '../../test/liveServer.ts'
import { openLiveChannel } from './liveChannel.ts'

const MINUTE = 60_000

let server: Awaited<ReturnType<typeof startLiveServer>>
let close = () => {}
let received: string[] = []
let losses = 0

beforeEach(async () => {
  setSpeed(1)
  server = await startLiveServer()
  received = []
  losses = 0
})
afterEach(async () => {
  close()
  await server.stop()
})

const channel = (address = server.address) => ({ address, headers: { Authorization: 'Bearer ä' }, query: { id: '7' } })
const open = (address?: string) => {
  close = openLiveChannel(channel(address), {
    onMessage: (text) => received.push(text),
    onLost: () => losses++,
  })
}
const connected = (times: number) => expect.poll(() => server.guests.length).toBe(times)

test('messages come through until the page has enough', async () => {
  open()
  await connected(1)
  expect(server.guests[0]?.handshake).toMatchObject({ headers: { authorization: 'Bearer ä' }, query: { id: '7' } })
  server.io.emit('live', 'one')
  await expect.poll(() => received).toEqual(['one'])
  server.io.emit('live', 'late')
  close()
  await expect.poll(() => server.guests[0]?.connected).toBe(false)
  expect([received, losses]).toEqual([['one'], 0])
})

test.each([
  ['refuses', () => server.io.use((_, next) => next(new Error('no')))],
  ['ends each connection at once', () => server.io.on('connection', (guest) => guest.disconnect())],
])('a server that %s is asked again more and more rarely, and all evening', async (_, prepare) => {
  const times: number[] = []
  server.io.engine.on('connection', () => times.push(now()))
  prepare()
  setSpeed(300)
  open()
  await expect.poll(() => times.length).toBe(9)
  const pauses = times.slice(1).map((time, index) => (time - (times[index] as number)) / MINUTE)
  // A second of a busy machine is five minutes here.
  expect(pauses[0]).toBeLessThan(5)
  expect(Math.min(...pauses.slice(4))).toBeGreaterThan(7.5)
})

test('a connection that stood again counts anew', async () => {
  setSpeed(300)
  open()
  for (let time = 1; time <= 8; time++) {
    await connected(time)
    await sleep(MINUTE)
    server.io.disconnectSockets(time % 2 > 0)
  }
  await connected(9)
  expect(losses).toBe(8)
})

test('all begins anew when the internet is back, however long that takes', async () => {
  open()
  await connected(1)
  await cloud.fail('probe', { status: 500 })
  await server.stop()
  await expect.poll(() => losses).toBe(1)
  setSpeed(300)
  await sleep(16 * MINUTE)
  server = await startLiveServer(server.port)
  await sleep(2 * MINUTE)
  expect(server.guests).toHaveLength(0)
  await cloud.mend('probe')
  await connected(1)
})

test('a server that comes back is found', async () => {
  open()
  await connected(1)
  await server.stop()
  await expect.poll(() => losses).toBe(1)
  server = await startLiveServer(server.port)
  setSpeed(100)
  await connected(1)
})

test.each([
  ['its page has left', (_: unknown, left: AbortController) => left.abort()],
  ['another one takes its place', (live: ReturnType<typeof createLiveChannel>) => void follow(live)],
])('the host ends a connection when %s', async (_, end) => {
  const left = new AbortController()
  const live = createLiveChannel(left.signal)
  const ended = follow(live)
  await connected(1)
  end(live, left)
  await ended
  await expect.poll(() => server.guests[0]?.connected).toBe(false)
  left.abort()
})
const follow = (live: ReturnType<typeof createLiveChannel>) =>
  live.follow(
    channel(),
    () => {},
    () => {},
  )

test.each(['', 'prod', 'file:///etc/passwd', 'http://', 'http://x:99999'])('"%s" is no server', async (address) => {
  const live = createLiveChannel(new AbortController().signal)
  const nothing = () => {}
  expect(await live.follow(channel(address), nothing, nothing)).toBeUndefined()
})
