// Makes an AI picture of a guest's photo: in the event's scene, or in the style that the guest chose.
import { date } from '../core/clock.ts'
import { NEW_API_KALVION_PROD } from '../core/constants.ts'
import {
  type AICategory,
  type AIReply,
  fetchPicture,
  waitForPicture,
  withoutQuery,
} from '../core/internet/aiService.ts'
import { debugLog } from '../core/log/debugLog.ts'
import type { Size } from '../core/media/boxes.ts'
import { resizeImageToJPG } from '../core/media/ffmpeg.ts'
import type { Preferences } from '../core/preferences.ts'
import type { WorkflowStyle } from '../core/records.ts'
import type { Orientation } from '../platform/browser/orientation.ts'
import { stableDiffusionAI } from './pictures.ts'
import {
  type AIWizardOptions,
  awaitJob,
  customIdBackground,
  customIdCloth,
  customIdComposition,
  postAIFilter,
} from './workflows.ts'

/** How an experience puts its guests into a scene of its own. */
export type ExperienceAIOptions =
  { sceneCat: typeof AICategory.FACESWAP; image: string } | { sceneCat: typeof AICategory.WORLDSWAP; prompt: string }

export type AITask = {
  photo: { path: string; orientation?: Orientation }
  /** The photo's place in the template. */
  slot: Size
  /** As they were when the guest's result was begun. */
  preferences: Readonly<Preferences>
  /** For the picture, and what is made on the way. */
  folder: string
  /** Ends as soon as nobody waits any more. */
  signal: AbortSignal
  options?: AIWizardOptions
  experience?: ExperienceAIOptions
}

/** Answers the picture's path, or an empty text when there is none. */
export async function generateAIImage(task: AITask): Promise<string> {
  const asked = task.preferences.peAiBasicEnabled ? askForScene(task) : askForStyle(task)
  const reply = await waitForPicture(asked, task.signal)
  if (task.signal.aborted) return ''
  if (!reply?.image) {
    debugLog('Cannot generate AI Image')
    return ''
  }
  debugLog(`Generated AI Image: ${withoutQuery(reply.image)}`)
  return fetchPicture(reply.image, task.folder, 'Cannot generate AI Image')
}

function askForScene({ photo, slot, preferences, experience }: AITask) {
  const { photoAISelectedID: selected } = preferences
  const scene = findScene(preferences)
  const request = {
    photo,
    sceneId: selected,
    format: slot.width >= slot.height ? 'landscape' : 'portrait',
    targetImage: typeof selected === 'string' ? selected : '',
    // One of the service's own has no words that would describe it: its id does.
    category: scene?.id && !scene.prompt ? '' : (scene?.category ?? ''),
    prompt: scene?.prompt ?? '',
    changeFaces: scene?.change_faces ?? false,
  } as const
  if (!experience) return stableDiffusionAI(request)
  const { sceneCat: category, ...given } = experience
  return stableDiffusionAI({
    ...request,
    category,
    ...('image' in given ? { targetImage: given.image } : given),
  })
}

/** The scene that the guest chose: one of the event's own by its picture, one of the service's by its id. */
export const findScene = ({ photoAISelectedID, photoAICustomScenes, photoAISelectedScenes }: Readonly<Preferences>) =>
  photoAICustomScenes?.find(({ preview }) => preview === photoAISelectedID) ??
  photoAISelectedScenes?.find(({ id }) => id === photoAISelectedID)

/** Where the camera says nothing about its photo, the picture is square. */
function sizeFor(orientation?: Orientation): Size {
  if (!orientation) return { width: 800, height: 800 }
  return orientation === 'portrait' ? { width: 800, height: 1024 } : { width: 1024, height: 800 }
}

const places = ['One', 'Two', 'Three', 'Four', 'Five']

async function askForStyle({ photo, preferences, folder, options }: AITask): Promise<AIReply | undefined> {
  const { styleChoice: style, customStyleChoice: texts } = options ?? {}
  if (!style?.id) return undefined
  const size = sizeFor(photo.orientation)
  const fit = async (image: string | undefined, name: string) => {
    const fitted = `${folder}/resized_${name}_${date().getTime()}.jpg`
    return image && (await resizeImageToJPG(image, fitted, size)) ? fitted : image
  }
  const images: (string | undefined)[] = []
  for (const [index, image] of [photo.path, ...getPictures(style)].entries())
    images.push(await fit(image, `image${places[index]}`))
  const maskImage = style.id === customIdBackground ? await fit(style.mask, 'maskImage') : undefined
  const job = await postAIFilter({
    eventId: preferences.eventID,
    userToken: preferences.eventToken,
    filterId: style.id,
    ...size,
    enableFaceswap: ![customIdBackground, customIdCloth, customIdComposition].includes(style.id),
    images,
    maskImage,
    options: {
      ...(texts && { title: texts[0], boxColor: texts[1], items: ' ' }),
      seed: style.seed,
      prompt: style.prompt,
      debug: preferences.env !== NEW_API_KALVION_PROD,
    },
  })
  // To its end, whoever still waits: otherwise a slow service would pass for a silent one.
  return awaitJob(job)
}

/** What goes along with the guest's photo. */
function getPictures({ id, preview, compositions = [] }: WorkflowStyle) {
  if (id === customIdComposition) return compositions.slice(0, 4)
  return id === customIdCloth || id === customIdBackground ? [preview] : []
}
