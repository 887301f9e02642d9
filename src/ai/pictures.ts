// Pictures that the AI service makes at once, of a photo or of words. No function throws when the service fails.
import {
  AICategory,
  type AIReply,
  askForPicture,
  fetchPicture,
  LONGEST_PICTURE,
  readReply,
  withoutQuery,
} from '../core/internet/aiService.ts'
import { debugLog } from '../core/log/debugLog.ts'
import type { Size } from '../core/media/boxes.ts'
import { pickOne } from '../core/values/random.ts'
import { assetPath } from '../platform/files.ts'
import type { FormPart } from '../platform/internet/http.ts'
import { services } from '../platform/internet/services.ts'

export type SceneRequest = {
  photo: { path: string }
  /** The catalogue's id, or the address of the scene's picture. */
  sceneId: number | string | null
  format: 'landscape' | 'portrait'
  /** The picture whose people get the guests' faces; empty for none. */
  targetImage: string
  /** One of `AICategory`, or an empty text. */
  category: string
  prompt: string
  changeFaces: boolean
}

/** A file of the booth or an address. */
export const filePart = (name: string, file: string, type = 'image/jpeg'): FormPart => ({ name, file, type })
export const textPart = (name: string, value: string | number | boolean): FormPart => ({ name, value: String(value) })

/** Puts guests into a scene. */
export function stableDiffusionAI(request: SceneRequest): Promise<AIReply> {
  const { path, fields } = chooseRoute(request)
  return askForPicture(path, [textPart('format', request.format), ...fields], { 'cache-control': 'no-cache' })
}

function chooseRoute({ photo, sceneId, targetImage, category, prompt, changeFaces }: SceneRequest) {
  const image = filePart('image', photo.path)
  const words = textPart('prompt', prompt)
  switch (category) {
    case AICategory.WORLDSWAP:
      return { path: '/image2', fields: [words, image] }
    case AICategory.CARTOON:
      return { path: '/image-fx', fields: [words, textPart('change_faces', changeFaces), image] }
    case AICategory.GENERATIVE:
      return { path: '/img2img', fields: [words, image] }
  }
  return targetImage
    ? { path: '/faceswap', fields: [filePart('target_image', targetImage), filePart('faces', photo.path)] }
    : { path: '/txt2img', fields: [textPart('prompt_id', sceneId ?? ''), image] }
}

/** `status` is 200 or 400, `image` the picture's address or empty. */
export type AIImageResult = { status: 200 | 400; image: string }

/** A picture of what the words say. */
export const generateFaceSwap = (prompt: string, height: number, width: number) => drawWords(prompt, { width, height })
export const generateBackground = generateFaceSwap

async function drawWords(prompt: string, size: Size) {
  const json = { prompt, power: 30, model: 'sdxl_refiner', ...size }
  return toResult(await services.ai.post('/image', { json, timeout: LONGEST_PICTURE }))
}

export const generateGenerative = (prompt: string, height: number, width: number) =>
  generate('/img2img', [
    textPart('model', 'sdxl_refiner'),
    textPart('power', 25),
    ...describe(prompt, { width, height }),
    filePart('image', assetPath('img/effects-preview-transparent.png'), 'image/png'),
  ])

export const generateWorldSwap = (prompt: string, height: number, width: number) =>
  generate('/image2', [...describe(prompt, { width, height }), filePart('image', assetPath('img/ai-placeholder.jpg'))])

/** Without a picture of its own it shows the style on a sample. */
export const generateCartoon = (
  prompt: string,
  height: number,
  width: number,
  changeFaces: boolean,
  style: 'toon' | 'marble',
  imageUri?: string,
) =>
  generate('/image-fx', [
    ...describe(prompt, { width, height }),
    textPart('change_faces', changeFaces),
    textPart('style', style),
    imageUri
      ? filePart('image', imageUri)
      : { ...filePart('image', assetPath('img/cartoon_placeholder.jpg')), fileName: 'cartoon_.jpg' },
  ])

const describe = (prompt: string, { width, height }: Size) => [
  textPart('prompt', prompt),
  textPart('width', width),
  textPart('height', height),
]

const generate = async (path: string, parts: FormPart[]) =>
  toResult(await services.ai.post(path, { parts, timeout: LONGEST_PICTURE }))

function toResult(answer: Parameters<typeof readReply>[0]): AIImageResult {
  const reply = readReply<{ image?: string }>(answer)
  if (answer.status === 200 && typeof reply !== 'string') return { status: 200, image: reply.image ?? '' }
  debugLog(`Cannot generate AI Image: ${typeof reply === 'string' ? reply : `status ${answer.status}`}`)
  return { status: 400, image: '' }
}

/**
 * Puts a person in front of one of the backgrounds, in its light. Answers the picture's path, an empty one when it could not
 * be had, or false when there is none.
 */
export async function removeBgWithLightPreservation(
  foregroundUri: string,
  backgroundUris: readonly string[],
  { width, height }: Size,
  prompt: string,
  folder: string,
): Promise<{ image: string } | false> {
  const background = pickOne(backgroundUris)
  if (!background) return false
  const reply = await askForPicture('/relight2', [
    filePart('foreground_image', foregroundUri),
    filePart('background_image', background),
    textPart('prompt', prompt || 'natural lighting'),
    textPart('width', width),
    textPart('height', height),
  ])
  if (typeof reply === 'string') {
    debugLog(`BG removal w. light pres. error: ${reply}`)
    return false
  }
  if (!reply.image) {
    debugLog('Cannot generate Bg Removal with Light pres. Image')
    return false
  }
  debugLog(`Generated BgRemoval Image: ${withoutQuery(reply.image)}`)
  return { image: await fetchPicture(reply.image, folder, 'Cannot BgRemoval Image') }
}
