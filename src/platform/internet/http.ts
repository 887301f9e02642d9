import type { FormPart, HttpAnswer, HttpRequest as Options } from '../../../host/internet/http.ts'
import type { OnProgress } from '../../../host/progress.ts'
import { ask, gone, host, insist } from '../host.ts'

export type { FormPart }

/**
 * So long nothing may happen during an upload, in milliseconds. The last megabytes are still under way when the booth has
 * nothing more to send: a slow line needs a minute for them.
 */
export const UPLOAD_SILENCE = 120_000

export type HttpRequest = Options & {
  /** Sending it twice does no harm. A host that goes away meanwhile is asked again as soon as it is back. */
  repeatable?: boolean
}

/** `ok` for a status from 200 to 299. `status` is 0 when no whole answer came; `reason` says why then. */
export type Answer = HttpAnswer & {
  ok: boolean
  /** The answer's JSON; nothing when it isn't any. */
  json: <Value>() => Value | undefined
}

/** Sends a request to any server, through the host: no server needs to allow this page's origin. */
export const request = (
  address: string,
  { repeatable, ...options }: HttpRequest = {},
  onProgress?: OnProgress,
): Promise<Answer> => toAnswer(() => host.http.request(address, options, onProgress), repeatable)

export async function toAnswer(call: () => Promise<HttpAnswer>, repeatable = false): Promise<Answer> {
  const answer = await (repeatable ? insist(call) : ask(call, { status: 0, headers: {}, text: '', ...gone }))
  return {
    ...answer,
    ok: answer.status >= 200 && answer.status < 300,
    json: () => {
      try {
        return JSON.parse(answer.text)
      } catch {
        return undefined
      }
    },
  }
}
