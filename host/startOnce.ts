import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { createServer as createWebServer } from 'node:http'
import { connect, createServer } from 'node:net'
import { pid } from 'node:process'
import { text } from 'node:stream/consumers'

/**
 * Makes this process the only one that works with a data folder. Answers the other's process id when there is one. The
 * socket has no file, so the system frees it however this process ends.
 */
export async function takeFolder(folder: string) {
  const name = `\0kalvion-${createHash('sha256').update(folder).digest('hex')}`
  const server = createServer((socket) => socket.on('error', () => {}).end(String(pid)))
  try {
    await once(server.listen(name), 'listening')
    server.unref()
    return undefined
  } catch {
    return text(connect(name))
  }
}

/**
 * The wanted port, or the next one that no program has and that browsers take: they refuse some. The system would choose one of those that it gives to outgoing
 * connections too: such a connection could hold it when a server comes back.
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
