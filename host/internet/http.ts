import { createReadStream, createWriteStream } from 'node:fs'
import { stat } from 'node:fs/promises'
import { basename } from 'node:path'
import { pipeline as pipe, Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { Agent, buildConnector, type Dispatcher, interceptors, request } from 'undici'
import { inTime } from '../inTime.ts'
import type { Paths } from '../paths.ts'
import { count, type OnProgress } from '../progress.ts'
import { base64Part, filePart, nameField, type Part, textPart, writeMultipart } from './multipart.ts'

/** One field of a multipart form. A file is a path of the booth or an http(s) address. */
export type FormPart =
  { name: string; value: string } | { name: string; file: string; fileName?: string; type?: string }

/** At most one of `json`, `form`, `parts`, `related`, `text` and `file` is the body. */
export type HttpRequest = {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE' | 'HEAD'
  headers?: Record<string, string>
  /** Added to the address, encoded. Fields without a value are left out. */
  query?: Record<string, string | number | boolean | undefined>
  json?: unknown
  /** Sent as application/x-www-form-urlencoded. */
  form?: Record<string, string>
  parts?: FormPart[]
  /** What a file is, and the file as base64: multipart/related. */
  related?: { json: unknown; file: string; type: string }
  text?: string
  /** The path of a file that is the whole body. */
  file?: string
  /** Only these bytes of it are. */
  piece?: { start: number; size: number }
  /** Where an answer with status 200 to 299 goes, instead of its text. The file appears once it is whole. */
  saveTo?: string
  /** How long nothing may happen, in milliseconds. 30 seconds when not set. */
  timeout?: number
  /** How long the whole request may take, in milliseconds. */
  deadline?: number
}

/** `status` is 0 when no whole answer came; `reason` says why then. */
export type HttpAnswer = {
  status: number
  headers: Record<string, string>
  text: string
  reason?: string
  /** The server can't be reached, or nothing came for too long. Another request would hardly fare better. */
  silent?: boolean
  /** The server knows nothing of this request. */
  unreached?: boolean
}

export type Http = ReturnType<typeof createHttp>

/** What went wrong before a connection stood, such as a certificate. The server knows nothing of the request then. */
const unreached = new WeakSet<object>()
const connect = buildConnector({ timeout: 10_000 })

export const agent = new Agent({
  connect: (options, done) =>
    connect(options, (...result) => {
      if (result[0]) unreached.add(result[0])
      done(...result)
    }),
}).compose(interceptors.redirect({ maxRedirections: 5 }))

const silences = /^(UND_ERR_\w+_TIMEOUT|ETIMEDOUT|ECONNREFUSED|ENOTFOUND|EAI_AGAIN|E(HOST|NET)(UNREACH|DOWN))$/

export const createHttp = (paths: Paths, left: AbortSignal) => {
  const send = (address: string, options: HttpRequest, onProgress?: OnProgress) =>
    options.deadline
      ? inTime(options.deadline, [left], (signal) => sendUntil(signal, address, options, onProgress))
      : sendUntil(left, address, options, onProgress)

  async function sendUntil(
    signal: AbortSignal,
    address: string,
    options: HttpRequest,
    onProgress?: OnProgress,
  ): Promise<HttpAnswer> {
    try {
      const url = new URL(address)
      if (!/^https?:$/.test(url.protocol)) throw new Error(`no web address: ${url.protocol}`)
      for (const [name, value] of Object.entries(options.query ?? {}))
        if (value !== undefined && value !== null) url.searchParams.append(name, String(value))
      const { body, headers } = await createBody(options, onProgress)
      const given = lowerCase(options.headers)
      // Only who writes several parts knows the text that divides them.
      if (options.parts || options.related) delete given['content-type']
      const timeout = options.timeout ?? 30_000
      const answer = await request(url, {
        method: options.method ?? 'GET',
        headers: { ...headers, ...given },
        body,
        dispatcher: agent,
        headersTimeout: timeout,
        bodyTimeout: timeout,
        signal,
      })
      const found = Object.entries(answer.headers).map(([name, value]) => [name, String(value)])
      const result = { status: answer.statusCode, headers: Object.fromEntries(found) as Record<string, string> }
      if (!options.saveTo || answer.statusCode < 200 || answer.statusCode > 299)
        return { ...result, text: await answer.body.text() }
      const total = Number(answer.headers['content-length']) || undefined
      await paths.replace(options.saveTo, (file) =>
        pipeline(answer.body, count(onProgress, total), createWriteStream(file)),
      )
      return { ...result, text: '' }
    } catch (error) {
      const { code = '' } = error as NodeJS.ErrnoException
      const failure = { silent: silences.test(code), unreached: unreached.has(error as object) }
      return { status: 0, headers: {}, text: '', reason: paths.reasonOf(error), ...failure }
    }
  }

  async function createBody(
    { json, form, parts, related, text, file, piece }: HttpRequest,
    onProgress?: OnProgress,
  ): Promise<{ body?: Dispatcher.DispatchOptions['body']; headers: Record<string, string> }> {
    if (json !== undefined) return { body: JSON.stringify(json), headers: { 'content-type': 'application/json' } }
    if (form)
      return {
        body: new URLSearchParams(form).toString(),
        headers: { 'content-type': 'application/x-www-form-urlencoded' },
      }
    if (parts) return sendParts(writeMultipart('form-data', await Promise.all(parts.map(openField))), onProgress)
    if (related) return sendParts(writeMultipart('related', await openRelated(related)), onProgress)
    if (file) {
      const path = await paths.resolve(file)
      const { size } = piece ?? (await stat(path))
      const range = piece && { start: piece.start, end: piece.start + size - 1 }
      return {
        body: stream(createReadStream(path, range), size, onProgress),
        headers: { 'content-length': String(size) },
      }
    }
    return { body: text, headers: {} }
  }

  async function openField(part: FormPart): Promise<Part> {
    if ('value' in part) return textPart(nameField(part.name), part.value)
    const { name, file, fileName = basename(file.replace(/[?#].*/, '')), type = 'application/octet-stream' } = part
    const headers = { ...nameField(name, fileName), 'Content-Type': type }
    return /^https?:/.test(file) ? textPart(headers, await load(file)) : filePart(headers, await paths.resolve(file))
  }

  const openRelated = async ({ json, file, type }: NonNullable<HttpRequest['related']>) => [
    textPart({ 'Content-Type': 'application/json; charset=UTF-8' }, JSON.stringify(json)),
    await base64Part({ 'Content-Type': type }, await paths.resolve(file)),
  ]

  async function load(address: string) {
    const { statusCode, body } = await request(address, { dispatcher: agent, signal: left, bodyTimeout: 30_000 })
    if (statusCode !== 200) throw new Error(`status ${statusCode} for a file of the form`)
    return new Uint8Array(await body.arrayBuffer())
  }

  return { request: send }
}

const sendParts = ({ type, size, write }: ReturnType<typeof writeMultipart>, onProgress?: OnProgress) => ({
  body: stream(Readable.from(write()), size, onProgress),
  headers: { 'content-type': type, 'content-length': String(size) },
})

/** A file that goes away meanwhile ends the request. */
function stream(content: Readable, size: number, onProgress?: OnProgress) {
  const body = count(onProgress, size)
  pipe(content, body, () => {})
  return body
}

const lowerCase = (headers: Record<string, string> = {}) =>
  Object.fromEntries(Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value]))
