import { type FormPart, type HttpRequest, UPLOAD_SILENCE } from '../../platform/internet/http.ts'
import { callMirtelo } from './callMirtelo.ts'
import type { MirteloUploadResult } from './records.ts'

/**
 * Orders a show reel, with the fields of the form in their order. Tells in percent how much of it is sent. Answers
 * undefined when the backend hasn't taken the order.
 */
export async function postMirtelo(
  form: readonly FormPart[],
  onProgress: (percent: number) => void,
): Promise<MirteloUploadResult | undefined> {
  const order: HttpRequest = { method: 'POST', parts: [...form], timeout: UPLOAD_SILENCE }
  const answer = await callMirtelo([], order, (done, total) => {
    if (total) onProgress(Math.floor((done / total) * 100))
  })
  const taken = answer?.status === 200 && answer.json<{ reel?: number | string } | null>()
  return taken ? { status: 200, reelID: taken.reel } : undefined
}
