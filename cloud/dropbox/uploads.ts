// Files come whole, or piece by piece in a session. What to do with them stands in a header.
import type { Call, Routes } from '../service.ts'

type Answer = Response | Promise<Response>
export type ForAccount = (answer: (account: string, call: Call) => Answer) => (call: Call) => Answer

/** What a header asks for. */
type Wish = { path?: unknown; cursor?: { session_id: string; offset: number }; commit?: { path?: unknown } }

/** In one call. */
const MOST_BYTES = 150 * 1024 ** 2

/**
 * Both ways end in store: upload hands over its one body, while a session gathers pieces in memory
 * until finish joins them. Here route checks the header and the size, and inSession adds the
 * session and its offset.
 */
export function createUploads(
  forAccount: ForAccount,
  store: (account: string, path: string, content: Buffer) => Answer,
): Routes {
  const sessions = new Map<string, Buffer[]>()

  const route = (answer: (wish: Wish, content: Buffer, account: string) => Answer) =>
    forAccount(async (account, { request }) => {
      const wish = readWish(request.headers.get('dropbox-api-arg') ?? '')
      if (!wish) return refuseArguments()
      const content = Buffer.from(await request.arrayBuffer())
      // Counts for each call by itself, so the pieces of a session may hold more together.
      return content.length > MOST_BYTES ? refuse('payload_too_large', 413) : answer(wish, content, account)
    })

  /** Only with the right number of bytes that are there by now. */
  const inSession = (answer: (pieces: Buffer[], wish: Wish, content: Buffer, account: string) => Answer) =>
    route((wish, content, account) => {
      const pieces = sessions.get(wish.cursor?.session_id ?? '')
      if (!pieces) return refuse('not_found', 409)
      // After pieces of 4 and 3 bytes, the next call has to name offset 7. A piece that is sent
      // twice still names the old offset and is refused, so its bytes don't get in double.
      const offset = pieces.reduce((sum, { length }) => sum + length, 0)
      return wish.cursor?.offset === offset ? answer(pieces, wish, content, account) : refuse('incorrect_offset', 409)
    })

  return {
    'POST /2/files/upload': route(({ path }, content, account) =>
      isPath(path) ? store(account, path, content) : refuseArguments(),
    ),
    'POST /2/files/upload_session/start': route((_, content) => {
      const session_id = crypto.randomUUID()
      sessions.set(session_id, [content])
      return Response.json({ session_id })
    }),
    'POST /2/files/upload_session/append_v2': inSession((pieces, _, content) => {
      pieces.push(content)
      return Response.json(null)
    }),
    'POST /2/files/upload_session/finish': inSession((pieces, { cursor, commit }, content, account) => {
      // Comes before the delete, so that after a bad path the session is still there to finish.
      if (!isPath(commit?.path)) return refuseArguments()
      // The session is gone even if store then refuses for lack of space; the upload has to start
      // anew.
      sessions.delete(cursor?.session_id ?? '')
      // The finishing call may bring a last piece of its own.
      return store(account, commit.path, Buffer.concat([...pieces, content]))
    }),
  }
}

/** Undefined unless the header is JSON in plain ASCII. */
function readWish(header: string) {
  if (!/^[ -~]+$/.test(header)) return undefined
  try {
    return JSON.parse(header) as Wish
  } catch {
    return undefined
  }
}

/** One that stays below the account. */
const isPath = (path: unknown): path is string =>
  typeof path === 'string' && /^(\/[^/]+)+$/.test(path) && !/\/\.\.?(\/|$)/.test(path)

const refuseArguments = () => new Response('Error in call to API function: bad arguments', { status: 400 })

export const refuse = (summary: string, status: number) =>
  Response.json({ error_summary: `${summary}/..`, error: { '.tag': summary } }, { status })
