// A mirror box for tests and for trying out: it is paired with an event, and lists its games on a page of its own.
import { once } from 'node:events'
import {
  createServer,
  type IncomingHttpHeaders,
  type IncomingMessage,
  type Server,
  type ServerResponse,
} from 'node:http'
import type { AddressInfo, Socket } from 'node:net'
import { text } from 'node:stream/consumers'
import type { Settings } from '../../host/settings.ts'
import { pages } from './games/pages.mjs'

/** Answers nothing, after two seconds, a web page in place of what was asked for, or this status. */
type Failure = 'silence' | 'slow' | 'html' | number

type Addresses = Pick<Settings, 'SOLVANE_BOX_INFO_URL' | 'SOLVANE_GAMES_URL'>
type Sent = { method: string; path: string; headers: IncomingHttpHeaders; body: string }
type Answer = { status?: number; type?: string; body?: string }

const json = (value: object): Answer => ({ type: 'application/json', body: JSON.stringify(value) })
const page = (html: string): Answer => ({ type: 'text/html; charset=utf-8', body: `<!doctype html>\n${html}` })

/** Whoever drives it reads and changes these at any time. */
export class FakeMirrorBox {
  /** As the page of games names them. One that the box doesn't have is listed all the same. */
  games = Object.keys(pages)
  /** What it was sent, oldest first. */
  readonly sent: Sent[] = []
  isActivated = false

  /** Who may switch it on: whoever has asked what it is. */
  private token = ''
  private readonly failures = new Map<string, Failure>()
  private readonly sockets = new Set<Socket>()
  private readonly servers = [
    this.open((sent) => this.answer(sent)),
    this.open((sent) => this.showGames(sent)),
  ] as const

  /** Free ports leave room for other boxes. It keeps them when it is plugged in again. */
  constructor(
    private settings: Addresses = {
      SOLVANE_BOX_INFO_URL: 'http://127.0.0.1:0/api/',
      SOLVANE_GAMES_URL: 'http://127.0.0.1:0/view',
    },
  ) {}

  /** Answers the booth's settings that lead here. */
  async plugIn() {
    const [info, games] = this.servers
    this.settings = {
      SOLVANE_BOX_INFO_URL: await listen(info, this.settings.SOLVANE_BOX_INFO_URL),
      SOLVANE_GAMES_URL: await listen(games, this.settings.SOLVANE_GAMES_URL),
    }
    return this.settings
  }

  /** Whoever is connected is cut off, and nobody answers any more. */
  async unplug() {
    const closed = this.servers.filter(({ listening }) => listening).map((server) => once(server.close(), 'close'))
    for (const socket of this.sockets) socket.resetAndDestroy()
    await Promise.all(closed)
  }

  /** Paths that begin so fail from now on. */
  fail(start: string, failure: Failure) {
    this.failures.set(start, failure)
  }

  mend() {
    this.failures.clear()
  }

  private open(answer: (sent: Sent) => Answer) {
    const server = createServer(async (request, response) => {
      // Whoever leaves in the middle gets no answer.
      await this.hear(request, response, answer).catch(() => response.destroy())
    })
    return server.on('connection', (socket) => {
      this.sockets.add(socket.once('close', () => this.sockets.delete(socket)))
    })
  }

  private async hear(request: IncomingMessage, response: ServerResponse, answer: (sent: Sent) => Answer) {
    const { method = '', url: path = '', headers } = request
    const sent = { method, path, headers, body: await text(request) }
    this.sent.push(sent)
    const failure = [...this.failures].find(([start]) => path.startsWith(start))?.[1]
    if (failure === 'silence') return
    if (failure === 'slow') await new Promise((resolve) => setTimeout(resolve, 2000))
    const given =
      typeof failure === 'number' ? { status: failure } : failure === 'html' ? page('<p>Welcome</p>') : answer(sent)
    const { status = 200, type = 'text/plain', body } = given
    response.writeHead(status, { 'content-type': type }).end(body)
  }

  private answer({ method, path, headers, body }: Sent): Answer {
    const [, token = ''] = /^Bearer (.+)$/.exec(headers.authorization ?? '') ?? []
    switch (`${method} ${path}`) {
      case 'GET /api/':
        return json({ status: 'ok' })
      case 'POST /api/info':
        if (!token) return { status: 401 }
        if (!isOwner(body)) return { status: 400 }
        this.token = token
        return json({ serial: 'SV-000123', model: 'Solvane', version: '2.4.1' })
      case 'GET /api/activate/solvane':
        if (!token || token !== this.token) return { status: 401 }
        this.isActivated = true
        return json({ status: 'activated' })
    }
    return { status: 404 }
  }

  private showGames({ path }: Sent): Answer {
    if (path === '/view') {
      const links = this.games.map(
        (name) => `<a href="/${name}.html"><img src="/${name}.svg" alt=""><p>${name}</p></a>`,
      )
      return page(`<title>Games</title>\n<div>\n${links.join('\n')}\n</div>`)
    }
    const [, name = '', kind] = /^\/([\w-]+)\.(html|svg)(\?|$)/.exec(path) ?? []
    const game = pages[name]
    if (!game) return { status: 404 }
    return kind === 'svg' ? { type: 'image/svg+xml', body: game.tile } : page(game.page)
  }
}

/** Answers the address with the port that it has got. */
async function listen(server: Server, address: string) {
  const url = new URL(address)
  await once(server.listen(Number(url.port), url.hostname), 'listening')
  url.port = String((server.address() as AddressInfo).port)
  return url.href
}

/** It works for a user and an event. */
function isOwner(body: string) {
  try {
    const { token, id_event } = JSON.parse(body)
    return !!token && !!id_event
  } catch {
    return false
  }
}
