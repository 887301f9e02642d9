import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { Server, type Socket } from 'socket.io'

/** A live channel of the test's own. Whoever connects is in `guests`, oldest first; those that left stay there. */
export async function startLiveServer(port = 0) {
  const server = createServer((_, response) => response.writeHead(404).end()).listen(port, '127.0.0.1')
  await once(server, 'listening')
  const io = new Server(server)
  const guests: Socket[] = []
  io.on('connection', (guest) => guests.push(guest))
  const { port: found } = server.address() as AddressInfo
  return { io, guests, port: found, address: `http://127.0.0.1:${found}`, stop: () => io.close() }
}
