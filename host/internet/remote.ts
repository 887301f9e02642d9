import type { IncomingMessage, ServerResponse } from 'node:http'
import { pipeline } from 'node:stream/promises'
import { request as send } from 'undici'
import { agent } from './http.ts'

const passed = ['content-type', 'content-length', 'content-range', 'accept-ranges', 'etag', 'last-modified']

/**
 * Passes on a picture, film or sound from another server, so that a canvas that draws it can still be saved. Nothing else:
 * a foreign page would have the booth's own rights here.
 */
export async function passOn(request: IncomingMessage, response: ServerResponse, address: string) {
  if (!/^https?:\/\//i.test(address)) throw new Error('no web address')
  const { range } = request.headers
  const answer = await send(address, {
    headers: range ? { range } : {},
    dispatcher: agent,
    headersTimeout: 30_000,
    bodyTimeout: 30_000,
  })
  const isMedia = /^(image|video|audio)\//i.test(String(answer.headers['content-type']))
  if (!isMedia || answer.statusCode > 299) {
    await answer.body.dump()
    throw new Error('no picture')
  }
  for (const name of passed) {
    const value = answer.headers[name]
    if (value) response.setHeader(name, value)
  }
  response.writeHead(answer.statusCode, { 'content-security-policy': 'sandbox', 'x-content-type-options': 'nosniff' })
  await pipeline(answer.body, response)
}
