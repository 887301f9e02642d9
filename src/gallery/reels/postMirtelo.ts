import { callBackend, mainBackend } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { FormPart } from '../../platform/internet/http.ts'
import type { MirteloUploadResult } from './records.ts'

/**
 * Orders a show reel, with the fields of the form in their order. Tells in percent how much of it is sent. Answers
 * undefined when the backend hasn't taken the order.
 */
export async function postMirtelo(
  form: readonly FormPart[],
  onProgress: (percent: number) => void,
): Promise<MirteloUploadResult | undefined> {
  const { env, eventToken } = readPreferences()
  if (!eventToken) return undefined
  const answer = await callBackend(
    { env: mainBackend(env), eventToken },
    ['mirtelo'],
    { method: 'POST', parts: [...form] },
    (done, total) => total && onProgress(Math.floor((done / total) * 100)),
  )
  const taken = answer.status === 200 && answer.json<{ reel?: number | string } | null>()
  return taken ? { status: 200, reelID: taken.reel } : undefined
}
