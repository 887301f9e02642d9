// The operator's Google Drive. Who is not signed in gets the same answers as without internet.
import { debugLog } from '../../core/log/debugLog.ts'
import { config } from '../../platform/config.ts'
import { type Answer, type HttpRequest, request, UPLOAD_SILENCE } from '../../platform/internet/http.ts'
import { getAccessToken } from './googleAccount.ts'

const FOLDER = 'application/vnd.google-apps.folder'
/** The top of the drive. */
const ROOT = 'root'

/** The whole call may take so long, except for an upload. */
const QUICK = 1500

/** Without an id there is no such file. When it isn't `ok`, nobody knows. */
export type Lookup = { ok: true; id?: string } | { ok: false }

/** In bytes, as texts. An account without a limit has none. */
export type DriveSpace = { storageQuota: { limit?: string; usage: string } }

/** The id of the folder with this name, which is made when there is none. Nothing when that failed. */
export async function createIfNotExistsFolder(name: string, parent = ROOT): Promise<string | undefined> {
  const find = () => findFile(name, parent, FOLDER)
  const first = await find()
  const found = first.ok ? first : await find()
  // Drive takes several folders of one name, and would get all files again in another one. So none is made on a guess, and
  // one may be there although the answer got lost.
  if (!found.ok) return undefined
  if (found.id) return found.id
  const json = { name, mimeType: FOLDER, parents: [parent] }
  const made = readId(await ask('/drive/v3/files', { method: 'POST', json, deadline: QUICK }))
  if (made) return made
  const late = await find()
  return late.ok ? late.id : undefined
}

export const existsMedia = (name: string, folder: string): Promise<Lookup> => findFile(name, folder)

async function findFile(name: string, folder: string, mimeType?: string): Promise<Lookup> {
  const terms = [
    `name = ${quote(name)}`,
    mimeType && `mimeType = ${quote(mimeType)}`,
    'trashed = false',
    `${quote(folder)} in parents`,
  ]
  const q = terms.filter(Boolean).join(' and ')
  const answer = await ask('/drive/v3/files', { query: { q }, deadline: QUICK })
  const files = answer?.ok && answer.json<{ files?: { id: string }[] }>()?.files
  return files ? { ok: true, id: files[0]?.id } : { ok: false }
}

/** A text of a search. */
const quote = (text: string) => `'${text.replace(/[\\']/g, '\\$&')}'`

/** Nothing when that can't be had. */
export async function getSpaceUsageDrive(): Promise<DriveSpace | undefined> {
  const answer = await ask('/drive/v3/about', { query: { fields: 'storageQuota' }, deadline: QUICK })
  return answer?.ok ? answer.json<DriveSpace>() : undefined
}

/**
 * 200 once the file is there. "Error" when Drive took it but names none, or has put it into the bin with its folder;
 * "Failed" when it didn't take this one.
 */
export async function postDriveMedia(
  { name, path }: { name: string; path: string },
  folder: string,
): Promise<200 | 'Error' | 'Failed'> {
  const answer = await ask('/upload/drive/v3/files', {
    method: 'POST',
    query: { uploadType: 'multipart', name, parents: folder, fields: 'id,trashed' },
    related: { json: { name, parents: [folder] }, file: path, type: 'application/octet-stream' },
    timeout: UPLOAD_SILENCE,
  })
  if (!answer?.ok) return 'Failed'
  return readId(answer) && !answer.json<{ trashed?: boolean }>()?.trashed ? 200 : 'Error'
}

function readId(answer?: Answer) {
  const id = answer?.ok && answer.json<{ id?: unknown }>()?.id
  return typeof id === 'string' && id ? id : undefined
}

/** Nothing when the booth has no access. */
async function ask(path: string, options: HttpRequest): Promise<Answer | undefined> {
  const send = (token: string) =>
    request(config.GOOGLE_API + path, { ...options, headers: { authorization: `Bearer ${token}` } })
  const token = await getAccessToken()
  if (!token) return undefined
  let answer = await send(token)
  if (answer.status === 401) {
    const next = await getAccessToken(token)
    if (next) answer = await send(next)
  }
  if (!answer.ok) debugLog(`Google Drive failed: ${path}, ${describe(answer)}`)
  return answer
}

const describe = (answer: Answer) =>
  answer.json<{ error?: { message?: string } }>()?.error?.message ?? answer.reason ?? `status ${answer.status}`
