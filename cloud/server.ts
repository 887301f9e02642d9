// The outside services on this machine, so that all of the booth works without an account. Each folder beside this file
// with a service.ts is one of them.
import { once } from 'node:events'
import { mkdirSync } from 'node:fs'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo, Socket } from 'node:net'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import { buffer } from 'node:stream/consumers'
import { pipeline } from 'node:stream/promises'
import { createGzip } from 'node:zlib'
import { readSettings } from '../host/settings.ts'
import { describeBody, openCalls } from './calls.ts'
import { createControl } from './control.ts'
import { brokenOff, createFailures } from './failures.ts'
import { findRoute } from './routes.ts'
import type { Service } from './service.ts'

const services = import.meta.glob<Service>('./*/service.ts', { eager: true, import: 'default' })

export type OpenService = Awaited<ReturnType<typeof open>>

/** Starts all services on the loopback address, on a free port unless one is named. They keep their data in the folder. */
export async function startCloud({ port = 0, data }: { port?: number; data: string }) {
  const server = createServer()
  const sockets = new Set<Socket>()
  server.on('connection', (socket) => sockets.add(socket.once('close', () => sockets.delete(socket))))
  server.listen(port, '127.0.0.1')
  await once(server, 'listening')
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  const settings = readSettings({ ...process.env, CLOUD: address })

  const opened = new Map<string, OpenService>()
  const control = createControl(opened)
  const opening = openAll()
  server.on('request', async (incoming, response) => {
    try {
      // A service may call another one as soon as it is open.
      await opening
      const request = await readRequest(incoming, address)
      const [, name = '', path] = /^\/([^/]*)(.*)/.exec(new URL(request.url).pathname) ?? []
      const answer = await (opened.get(name)?.answer(request, path || '/') ?? control(request))
      if (answer) await send(answer, response, /\bgzip\b/.test(incoming.headers['accept-encoding'] ?? ''))
    } catch (error) {
      const hasLeft = (error as NodeJS.ErrnoException).code === 'ERR_STREAM_PREMATURE_CLOSE'
      // A test that is over has deleted the data under what was still being answered.
      if (error !== brokenOff && !hasLeft && server.listening)
        console.error(`${incoming.method} ${incoming.url}:`, error)
      if (response.headersSent) response.destroy()
      else response.writeHead(500).end()
    }
  })
  await opening

  async function openAll() {
    for (const [path, service] of Object.entries(services)) {
      const name = path.split('/')[1] as string
      const context = { address: `${address}/${name}`, data: join(data, name), settings, server }
      opened.set(name, await open(service, context))
    }
  }

  return {
    address,
    async stop() {
      server.close()
      // The server itself no longer counts those that speak another protocol than HTTP.
      for (const socket of sockets) socket.destroy()
      await once(server, 'close')
    },
  }
}

async function open({ title, about, open }: Service, context: Omit<Parameters<Service['open']>[0], 'sent'>) {
  mkdirSync(context.data, { recursive: true })
  const calls = openCalls(join(context.data, 'calls.jsonl'))
  const failures = createFailures()
  const routes = await open({ ...context, sent: calls.all })
  return {
    title,
    about,
    calls,
    failures,
    hasPage: 'GET /' in routes,

    /** Undefined when the service keeps silent. */
    async answer(request: Request, path: string) {
      const at = new Date().toISOString()
      const { method } = request
      const { searchParams: query } = new URL(request.url)
      const body = await describeBody(request)
      const found = findRoute(routes, method, path)
      const answer = await failures.apply(`${method} ${path}`, async () =>
        found ? found.answer({ request, params: found.params, query }) : missing(),
      )
      // People's looks at a page are not what a service was sent.
      if (path !== '/') {
        calls.add({
          at,
          method,
          path,
          query: query.size ? Object.fromEntries(query) : undefined,
          body,
          status: answer?.status,
        })
      }
      return answer
    },
  }
}

const missing = () => Response.json({ message: 'This service has no such address.' }, { status: 404 })

async function readRequest(incoming: IncomingMessage, address: string) {
  const headers = Object.entries(incoming.headersDistinct).flatMap(([name, values = []]) =>
    values.map((value): [string, string] => [name, value]),
  )
  const method = incoming.method ?? 'GET'
  const body = ['GET', 'HEAD'].includes(method) ? undefined : await buffer(incoming)
  const request = new Request(address + incoming.url, { method, headers, body })
  request.headers.set('content-length', String(body?.length ?? 0))
  // Taking a large upload apart costs seconds, so it happens once for all who ask.
  const takeApart = request.formData.bind(request)
  let form: Promise<FormData> | undefined
  request.formData = () => {
    form ??= takeApart()
    return form
  }
  return request
}

async function send(answer: Response, response: ServerResponse, takesGzip: boolean) {
  response.statusCode = answer.status
  response.setHeaders(answer.headers)
  if (!answer.body) return response.end()
  const body = Readable.fromWeb(answer.body as Parameters<typeof Readable.fromWeb>[0])
  // Guests' phones can be on a slow line, where a page comes in a quarter of the time.
  const isPage = /^text\/(html|css|javascript)/.test(answer.headers.get('content-type') ?? '')
  if (isPage) response.setHeader('vary', 'accept-encoding')
  if (!isPage || !takesGzip) return pipeline(body, response)
  response.setHeader('content-encoding', 'gzip')
  await pipeline(body, createGzip(), response)
}
