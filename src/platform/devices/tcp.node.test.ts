import { once } from 'node:events'
import { type AddressInfo, createServer, type Server, type Socket } from 'node:net'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { externalFiles, put } from '../files.ts'
import { connectTo } from './tcp.ts'

let server: Server
let guests: Socket[]
beforeEach(async () => {
  guests = []
  // It reads nothing until it is told to.
  server = createServer({ pauseOnConnect: true }, (guest) => guests.push(guest)).listen(0, '127.0.0.1')
  await once(server, 'listening')
})
afterEach(() => {
  for (const guest of guests) guest.destroy()
  server.close()
})

const connect = (patience: number, host = '127.0.0.1') =>
  connectTo({ host, port: (server.address() as AddressInfo).port, patience }, () => {})

test('a device that stops reading gets no half file as a success', async () => {
  const path = `${externalFiles}/large`
  await put(path, new Blob([new Uint8Array(50_000_000)]))
  const connection = connect(500)
  await expect.poll(() => guests).toHaveLength(1)
  expect(await connection.sendFile(path)).toEqual({ ok: false, reason: 'the connection ended' })
  expect(await connection.ended).toEqual({ ok: false, reason: 'the device took too long', silent: false })
  expect(await connection.sendText('more')).toMatchObject({ ok: false })
})

test('a connection that nobody accepts ends, and so does one that the page has had enough of', async () => {
  const nobody = connect(200, '192.0.2.1')
  expect(await nobody.ended).toMatchObject({ ok: false, silent: true })
  const connection = connect(5000)
  await expect.poll(() => guests).toHaveLength(1)
  connection.end()
  expect(await connection.ended).toEqual({ ok: true })
})
