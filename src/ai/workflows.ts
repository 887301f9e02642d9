// Styles of the AI service. Each makes its picture as a job, which is asked for until it is done.
import { now, ofDevice, sleep } from '../core/clock.ts'
import { FOLDER_AI_PRO } from '../core/constants.ts'
import { type AIReply, askForPicture, LONGEST_PICTURE, readReply } from '../core/internet/aiService.ts'
import type { Size } from '../core/media/boxes.ts'
import type { WorkflowStyle } from '../core/records.ts'
import { assetPath, externalFiles, list } from '../platform/files.ts'
import type { FormPart } from '../platform/internet/http.ts'
import { services } from '../platform/internet/services.ts'
import { filePart, textPart } from './pictures.ts'

/** The styles whose pictures an event brings. */
export const customIdCloth = 1
export const customIdBackground = 3
export const customIdFilter = 6
export const customIdComposition = 8

/** What guests chose for their AI picture. */
export type AIWizardOptions = {
  styleChoice: WorkflowStyle
  /** Of a toy box: the text at its top, and the name of its colour. */
  customStyleChoice: readonly [string, string] | null
}

export type JobRequest = Size & {
  eventId: number | string | null
  userToken: string | null
  filterId: number
  enableFaceswap: boolean
  /** Paths or addresses, in their places; `localImage` names the first one among the booth's sample pictures. */
  images: readonly (string | undefined)[]
  maskImage?: string
  options?: {
    localImage?: boolean
    debug?: boolean
    title?: string
    boxColor?: string
    items?: string
    seed?: number | string
    prompt?: string
  }
}

/** Asks for a picture. The answer's `jobId` is what to ask `getStatusFilter` for. */
export function postAIFilter(request: JobRequest): Promise<AIReply> {
  const { eventId, userToken, filterId, width, height, enableFaceswap, images, maskImage, options = {} } = request
  const { localImage, debug, title, boxColor, items, seed, prompt } = options
  const texts = { title, box_color: boxColor, items, seed, prompt }
  return askForPicture('/workflow', [
    textPart('event_id', eventId ?? ''),
    textPart('user_token', userToken ?? ''),
    textPart('filter_id', filterId),
    textPart('width', width),
    textPart('height', height),
    textPart('enable_faceswap', enableFaceswap),
    textPart('mode', 'async'),
    ...images.flatMap((image, index): FormPart[] => {
      if (!image) return []
      return [filePart(`image${index + 1}`, index === 0 && localImage ? assetPath(`img/${image}`) : image)]
    }),
    ...(maskImage ? [filePart('mask_image', maskImage)] : []),
    ...(debug ? [textPart('debug', true)] : []),
    ...(localImage ? [textPart('preview', true)] : []),
    ...Object.entries(texts).flatMap(([name, value]) =>
      value === undefined || value === '' ? [] : [textPart(name, value)],
    ),
  ])
}

/** The finished picture's address, an error, or neither while the job runs. */
export const getStatusFilter = async (jobId: number | string): Promise<AIReply> =>
  readReply(await services.ai.get(`/workflow/status/${encodeURIComponent(jobId)}`))

/** What becomes of a request; nothing when its job takes too long, or the signal has ended. */
export async function awaitJob(answer: AIReply, signal?: AbortSignal): Promise<AIReply | undefined> {
  if (typeof answer === 'string' || !answer.jobId) return answer
  const end = now() + ofDevice(LONGEST_PICTURE)
  while (!signal?.aborted && now() < end) {
    // A question that gets no answer is asked again.
    const reply = await getStatusFilter(answer.jobId)
    if (typeof reply === 'object' && (reply.error || reply.image)) return reply
    await sleep(1000)
  }
  return undefined
}

/** Whether guests write on it. */
export const isToyBox = (style?: Pick<WorkflowStyle, 'name'> | null) =>
  typeof style?.name === 'string' && style.name.includes('toy-box-')

/** The files of the event's own styles, on this booth. */
export const getCustomFilters = async () => (await list(`${externalFiles}/${FOLDER_AI_PRO}`)) ?? []
