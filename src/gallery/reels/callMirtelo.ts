import { callBackend, mainBackend } from '../../core/internet/backend.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { OnProgress } from '../../platform/files.ts'
import type { HttpRequest } from '../../platform/internet/http.ts'

/** Somebody looks at a spinner meanwhile. */
const PATIENCE = 10_000

/** A call about show reels. Undefined for an event without a backend that knows them. */
export async function callMirtelo(path: readonly (number | string)[], options: HttpRequest, onProgress?: OnProgress) {
  const { env, eventToken } = readPreferences()
  return eventToken
    ? callBackend({ env: mainBackend(env), eventToken }, ['mirtelo', ...path], options, onProgress)
    : undefined
}

/** What the backend lists; nothing when it doesn't tell. */
export async function listMirtelo<Entry extends object>(
  path: readonly (number | string)[],
  query?: HttpRequest['query'],
): Promise<Partial<Entry>[]> {
  const answer = await callMirtelo(path, { query, deadline: PATIENCE })
  if (!answer) return []
  const list = answer.status === 200 && answer.json<unknown>()
  if (Array.isArray(list)) return list.filter((entry) => entry !== null)
  debugLog(`Error Mirtelo Download: ${answer.reason ?? `status ${answer.status}`}`)
  return []
}
