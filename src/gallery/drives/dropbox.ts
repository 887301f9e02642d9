import { debugLog } from '../../core/log/debugLog.ts'
import { config } from '../../platform/config.ts'
import type { FileEntry } from '../../platform/files.ts'
import { gone } from '../../platform/host.ts'
import { type Answer, type HttpRequest, request, UPLOAD_SILENCE } from '../../platform/internet/http.ts'
import { services } from '../../platform/internet/services.ts'

export type Tokens = { access_token: string; refresh_token?: string }

/** In bytes. */
export type DropboxSpace = { used: number; allocation: { allocated: number } }

type Entry = Pick<FileEntry, 'name' | 'path' | 'size'>

/** Where the operator allows access, and is shown a code. */
export function getDropboxAuthLink() {
  const query = new URLSearchParams({
    client_id: config.DROPBOX_CLIENT_ID,
    // Without it there is no refresh token.
    token_access_type: 'offline',
    response_type: 'code',
  })
  return `${config.DROPBOX_WEB}/oauth2/authorize?${query}`
}

/** The host fills them in. */
const application = { client_id: '', client_secret: '' }

/** Its JSON are the `Tokens`. */
export const getDropboxToken = (code: string) => exchange({ code, ...application, grant_type: 'authorization_code' })

/** Its JSON are `Tokens` without another refresh token. */
export const refreshDropboxToken = (refresh_token: string) =>
  exchange({ refresh_token, ...application, grant_type: 'refresh_token' })

const exchange = (form: Record<string, string>) =>
  report('getting the token', services.dropbox.post('/oauth2/token', { form }))

/** Status 200 means that the access token works. */
export const getDropboxUser = (token: string) =>
  report(
    'getting the user info',
    request(`${config.DROPBOX_API}/2/check/user`, { method: 'POST', headers: bearer(token), json: { query: 'foo' } }),
  )

/** Undefined when it can't be found out. */
export async function getSpaceUsage(token: string) {
  const address = `${config.DROPBOX_API}/2/users/get_space_usage`
  const answer = await report('getting the user info', request(address, { method: 'POST', headers: bearer(token) }))
  return answer.ok ? answer.json<DropboxSpace>() : undefined
}

const bearer = (token: string) => ({ authorization: `Bearer ${token}` })

/** Neither a body nor an address is logged: they hold codes and tokens. */
async function report(what: string, call: Promise<Answer>) {
  const answer = await call
  const { ok, status, reason } = answer
  if (!ok) debugLog(`Error changing event ${what} from Dropbox`, () => ({ status, reason }))
  return answer
}

/** In bytes. Dropbox takes 150 MB at once: a larger film comes in pieces. */
const PIECE = 128 * 1024 ** 2

/**
 * Puts the file into the event's folder, in place of an older one of its name, and answers 200. After "Cancelled" and
 * "Failed" another try may succeed.
 */
export async function postDropboxMedia(token: string, { name, path, size }: Entry, folder: string) {
  const place = { autorename: true, mode: 'overwrite', mute: true, path: `/${folder}/${name}`, strict_conflict: false }
  const send: Send = (endpoint, what, body) =>
    request(`${config.DROPBOX_CONTENT}/2/files/${endpoint}`, {
      method: 'POST',
      headers: {
        ...bearer(token),
        'Dropbox-API-Arg': toAscii(JSON.stringify(what)),
        'Content-Type': 'application/octet-stream',
      },
      timeout: UPLOAD_SILENCE,
      ...body,
    })
  const answer = await (size > PIECE ? sendPieces(send, path, size, place) : send('upload', place, { file: path }))
  if (answer.ok) {
    debugLog(`Upload completed to Dropbox: ${name}`)
    return 200
  }
  const { status, reason } = answer
  if (reason === gone.reason) {
    debugLog('Error uploading file in Dropbox: Cancelled')
    return 'Cancelled'
  }
  debugLog(`Error uploading file to Dropbox: ${reason ?? status}`)
  return isPassing(answer) ? 'Failed' : 'Error uploading'
}

/** A line that is silent for minutes stays so. */
const isPassing = ({ status, silent, unreached }: Answer) =>
  status === 429 || status >= 500 || (status === 0 && (!silent || !!unreached))

type Send = (endpoint: string, what: object, body?: Pick<HttpRequest, 'file' | 'piece'>) => Promise<Answer>

/** The file is there once all of it is. */
async function sendPieces(send: Send, file: string, size: number, commit: object) {
  let answer = await send('upload_session/start', {})
  const session_id = answer.json<{ session_id: string }>()?.session_id
  for (let start = 0; answer.ok && start < size; start += PIECE) {
    const piece = { start, size: Math.min(PIECE, size - start) }
    answer = await send('upload_session/append_v2', { cursor: { session_id, offset: start } }, { file, piece })
  }
  return answer.ok ? send('upload_session/finish', { cursor: { session_id, offset: size }, commit }) : answer
}

/** Headers hold nothing else. */
const toAscii = (json: string) =>
  json.replace(/[\x7f-\uffff]/g, (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`)
