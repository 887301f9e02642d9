// Tells booths at once what changes in their event.
import { type IncomingMessage, ServerResponse } from 'node:http'
import type { Socket } from 'node:net'
import type { Duplex } from 'node:stream'
import { setTimeout as wait } from 'node:timers/promises'
import { type Socket as Booth, Server } from 'socket.io'
import type { Context } from '../../service.ts'

export type LiveChannel = ReturnType<typeof openLiveChannel>

/** `mayHear` answers whether a booth that shows this credential may follow the event. */
export function openLiveChannel(
  { server, address }: Context,
  mayHear: (event: string, authorization?: string) => boolean,
) {
  const io = new Server(server, { serveClient: false })
  // Booths call the backend by several addresses, such as /events/prod and /events/test, and hear the same on each.
  const booths = io.of(new RegExp(`^${new URL(address).pathname}/[^/]+$`))
  const eventOf = ({ handshake }: Booth) => String(handshake.query.id_event)
  booths.use((booth, next) => {
    const isWelcome = mayHear(eventOf(booth), booth.handshake.headers.authorization)
    next(isWelcome ? undefined : new Error('This is not allowed.'))
  })
  booths.on('connection', (booth) => booth.join(eventOf(booth)))
  server.on('upgrade', answerOrdinary)

  /** As soon as somebody listens for upgrades, Node.js leaves these requests to them, too: they only offer HTTP/2. */
  function answerOrdinary(request: IncomingMessage, socket: Duplex) {
    if (request.headers.upgrade?.toLowerCase() === 'websocket') return
    const response = new ServerResponse(request)
    response.shouldKeepAlive = false
    response.assignSocket(socket as Socket)
    response.on('finish', () => socket.end())
    server.emit('request', request, response)
  }

  /** How many milliseconds a message goes out after the answer to whoever made the change, or before it. */
  let delay = 0
  return {
    setDelay(next: number) {
      delay = next
    },

    /** Sends to every booth of the event. The change may be answered when this settles. */
    async tell(event: { id: string }, type: 'event' | 'template', data: object) {
      const message = JSON.stringify({ id_event: Number(event.id), type, data })
      const send = () => booths.to(event.id).emit('live', message)
      if (delay > 0) {
        wait(delay).then(send)
        return
      }
      send()
      await wait(-delay)
    },
  }
}
