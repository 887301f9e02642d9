import { once } from 'node:events'
import { createServer as createWebServer } from 'node:http'
import { connect, createServer, type Socket } from 'node:net'
import { pid } from 'node:process'
import { text } from 'node:stream/consumers'
import { socketOf } from './socketOf.mjs'

const LONGEST_LINK = 2000

export const isLink = (text: string) => text.length <= LONGEST_LINK && URL.canParse(text)

/**
 * Makes this process the only one that works with a data folder, and hands it the links of later starts. When there is
 * another already, that one gets the link, and its process id is the answer.
 */
export async function takeFolder(folder: string, link = '', onLink: (link: string) => void = () => {}) {
  const name = socketOf(folder)
  const server = createServer({ allowHalfOpen: true }, (socket) => hear(socket, onLink))
  try {
    await once(server.listen(name), 'listening')
    server.unref()
    return undefined
  } catch {
    return text(connect(name).end(link))
  }
}

/** Every program of this machine may speak here. All that it can do is to send a link. */
function hear(socket: Socket, onLink: (link: string) => void) {
  let said = ''
  socket.setEncoding('utf8').on('data', (more) => {
    said += more
    if (said.length > LONGEST_LINK) socket.destroy()
  })
  socket.on('end', () => {
    if (isLink(said)) onLink(said)
    socket.end(String(pid))
  })
  // Nobody who keeps silent holds up the end of this process.
  socket.on('error', () => {}).unref()
}

/**
 * The wanted port, or the next one that no program has and that browsers take: they refuse some. The system would choose
 * one of those that it gives to outgoing connections too: such a connection could hold it when a server comes back.
 */
export async function findPort(wanted: number): Promise<number> {
  const server = createWebServer((_, response) => response.end())
  try {
    await once(server.listen(wanted, '127.0.0.1'), 'listening')
    // It refuses the same ports as browsers do.
    await fetch(`http://127.0.0.1:${wanted}`)
    return wanted
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ERR_SOCKET_BAD_PORT') throw error
    return findPort(wanted + 1)
  } finally {
    server.close()
    server.closeAllConnections()
  }
}
