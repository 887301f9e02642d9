import type { FormPart, HttpAnswer, HttpRequest, OnProgress } from '../../host/http.ts'
import { ask, gone, host } from './host.ts'

export type { FormPart, HttpRequest }

/** `ok` for a status from 200 to 299. `status` is 0 when no whole answer came; `reason` says why then. */
export type Answer = HttpAnswer & {
  ok: boolean
  /** The answer's JSON; nothing when it isn't any. */
  json: <Value>() => Value | undefined
}

/** Sends a request to any server, through the host: no server needs to allow this page's origin. */
export const request = (address: string, options: HttpRequest = {}, onProgress?: OnProgress): Promise<Answer> =>
  toAnswer(() => host.http.request(address, options, onProgress))

export async function toAnswer(call: () => Promise<HttpAnswer>): Promise<Answer> {
  const answer = await ask(call, { status: 0, headers: {}, text: '', ...gone })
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
