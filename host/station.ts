// The sharing station's server. Every phone in the local network reaches it, so it knows one folder and nothing else of the
// booth.
import { once } from 'node:events'
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { relative, sep } from 'node:path'
import send from 'send'
import type { Paths } from './paths.ts'
import { type Done, reasonOf } from './results.ts'

/** A phone opens about six connections while it loads the page. */
const MOST_CONNECTIONS = 500
/** A phone that neither reads nor asks for so long has gone out of reach. */
const PATIENCE = 30_000

export const createStation = (paths: Paths, port: string, left: AbortSignal) => {
  let running: Promise<Server> | undefined

  async function open(folder: string) {
    left.throwIfAborted()
    const server = createServer((request, response) => {
      answer(paths, folder, request, response).catch(() => refuse(response, 404))
    })
    // The next page finds the port free.
    left.addEventListener('abort', () => close(server))
    server.maxConnections = MOST_CONNECTIONS
    server.timeout = PATIENCE
    await once(server.listen(Number(port), '0.0.0.0'), 'listening', { signal: left })
    // A phone that it can't take on must not end the host.
    return server.on('error', () => {})
  }

  return {
    /** Shows a folder to the network until `stop`, or until the page leaves. Answers the port, also when it ran before. */
    start: async (folder: string): Promise<{ port: number } | { reason: string }> => {
      running ??= open(folder)
      try {
        return { port: ((await running).address() as AddressInfo).port }
      } catch (error) {
        running = undefined
        return { reason: reasonOf(error) }
      }
    },

    stop: async (): Promise<Done> => {
      const server = await running?.catch(() => undefined)
      running = undefined
      if (server) close(server)
      return { ok: true }
    },
  }
}

function close(server: Server) {
  server.close()
  server.closeAllConnections()
}

async function answer(paths: Paths, folder: string, request: IncomingMessage, response: ServerResponse) {
  if (request.method !== 'GET' && request.method !== 'HEAD') return refuse(response, 405)
  const asked = decodeURIComponent((request.url ?? '/').replace(/\?.*/, ''))
  const [root, file] = await Promise.all([
    paths.resolve(folder),
    paths.resolve(folder + asked.replace(/\/$/, '/index.html')),
  ])
  // Neither dots nor links lead out of the folder, or to what is hidden in it.
  if (/(^|\/)\./.test(asked) || !file.startsWith(root + sep)) return refuse(response, 404)
  const name = relative(root, file).split(sep)
  // Photos and films never change. Pages, and a logo that keeps its name, do.
  const isMedia = name.length > 1 && /\.(jpg|mp4)$/.test(file)
  if (!isMedia) response.setHeader('cache-control', 'no-cache')
  response.setHeader('x-content-type-options', 'nosniff')
  send(request, `/${name.map(encodeURIComponent).join('/')}`, { root, maxAge: '1y', immutable: true }).pipe(response)
}

function refuse(response: ServerResponse, status: 404 | 405) {
  if (response.headersSent) response.destroy()
  else response.writeHead(status, status === 405 ? { allow: 'GET, HEAD' } : {}).end()
}
