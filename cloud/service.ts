import type { Server } from 'node:http'
import type { Settings } from '../host/settings.ts'
import type { Sent } from './calls.ts'

/** One outside service. Its folder's name is the first part of its address: cloud/email answers below /email. */
export type Service = {
  title: string
  /** One sentence for the page that lists the services. */
  about: string
  open: (context: Context) => Routes | Promise<Routes>
}

export type Context = {
  /** The service's own folder, for what must outlive a restart. */
  data: string
  /** Where the service answers. */
  address: string
  /** What the booth calls with. The addresses of the other services are here too. */
  settings: Settings
  /** What the service was sent, oldest first. */
  sent: () => readonly Sent[]
  /** For services that speak through sockets. */
  server: Server
}

/**
 * Answers by method and path: 'GET /events/:id' or, for every method, '/events/:id'. A star at the end stands for the rest
 * of the path, which may hold "/". The first route that fits answers.
 */
export type Routes = Record<string, (call: Call) => Response | Promise<Response>>

export type Call = {
  /** As it came, with its whole address. */
  request: Request
  /** The parts of the path that the route names, decoded. */
  params: Record<string, string>
  query: URLSearchParams
}
