import { createReadStream, createWriteStream } from 'node:fs'
import { readFile, stat } from 'node:fs/promises'
import { basename } from 'node:path'
import { pipeline as pipe } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { Agent, type Dispatcher, FormData, interceptors, request } from 'undici'
import { inTime } from '../inTime.ts'
import type { Paths } from '../paths.ts'
import { count, type OnProgress } from '../progress.ts'

/** One field of a multipart form. A file is a path of the booth or an http(s) address. */
export type FormPart =
  { name: string; value: string } | { name: string; file: string; fileName?: string; type?: string }

/** At most one of `json`, `form`, `parts`, `text` and `file` is the body. */
export type HttpRequest = {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE' | 'HEAD'
  headers?: Record<string, string>
  /** Added to the address, encoded. Fields without a value are left out. */
  query?: Record<string, string | number | boolean | undefined>
  json?: unknown
  /** Sent as application/x-www-form-urlencoded. */
  form?: Record<string, string>
  parts?: FormPart[]
  text?: string
  /** The path of a file that is the whole body. */
  file?: string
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

export const agent = new Agent({ connect: { timeout: 10_000 } }).compose(interceptors.redirect({ maxRedirections: 5 }))

const unreached = /^(UND_ERR_CONNECT_TIMEOUT|ECONNREFUSED|ENOTFOUND|EAI_AGAIN|E(HOST|NET)(UNREACH|DOWN))$/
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
      // Only the sender of a form with files knows the text that divides it.
      if (options.parts) delete given['content-type']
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
      const failure = { silent: silences.test(code), unreached: unreached.test(code) }
      return { status: 0, headers: {}, text: '', reason: paths.reasonOf(error), ...failure }
    }
  }

  async function createBody(
    { json, form, parts, text, file }: HttpRequest,
    onProgress?: OnProgress,
  ): Promise<{ body?: Dispatcher.DispatchOptions['body'] | FormData; headers: Record<string, string> }> {
    if (json !== undefined) return { body: JSON.stringify(json), headers: { 'content-type': 'application/json' } }
    if (form)
      return {
        body: new URLSearchParams(form).toString(),
        headers: { 'content-type': 'application/x-www-form-urlencoded' },
      }
    if (parts) return { body: await createForm(parts), headers: {} }
    if (file) {
      const path = await paths.resolve(file)
      const { size } = await stat(path)
      const body = count(onProgress, size)
      // A file that goes away meanwhile ends the request.
      pipe(createReadStream(path), body, () => {})
      return { body, headers: { 'content-length': String(size) } }
    }
    return { body: text, headers: {} }
  }

  async function createForm(parts: FormPart[]) {
    const form = new FormData()
    for (const part of parts) {
      if ('value' in part) form.append(part.name, part.value)
      else {
        const content = new Blob([await load(part.file)], { type: part.type ?? 'application/octet-stream' })
        form.append(part.name, content, part.fileName ?? basename(part.file.replace(/[?#].*/, '')))
      }
    }
    return form
  }

  async function load(file: string) {
    if (!/^https?:/.test(file)) return new Uint8Array(await readFile(await paths.resolve(file)))
    const { statusCode, body } = await request(file, { dispatcher: agent, signal: left, bodyTimeout: 30_000 })
    if (statusCode !== 200) throw new Error(`status ${statusCode} for a file of the form`)
    return new Uint8Array(await body.arrayBuffer())
  }

  return { request: send }
}

const lowerCase = (headers: Record<string, string> = {}) =>
  Object.fromEntries(Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value]))
