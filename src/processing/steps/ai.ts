import { findScene, generateAIImage } from '../../ai/generateAIImage.ts'
import { LONGEST_PICTURE } from '../../core/internet/aiService.ts'
import type { Job, Step } from '../job.ts'

/** How long guests may wait for it: beyond what the service may take, the picture is still fetched. */
export const PATIENCE = LONGEST_PICTURE + 60_000

/** Makes one AI picture, of the first photo. Where there is none, the photo takes its place. */
export const makeAIPicture: Step = async ([photo], job) => {
  const { params, preferences, folder, signal } = job
  const { photos, numberOfPhotos } = params.template
  const slot = photos.findLast(({ type }) => type === 'AI') ?? photos[0]
  if (!photo || !slot) return undefined
  job.allow(PATIENCE)
  job.say('AI_PROCESSING', findGoal(job))
  // However the screen stands: in another shape, the picture would lose what lies at its edges.
  const orientation = slot.width > slot.height ? 'landscape' : 'portrait'
  const fitting = { ...photo, orientation: slot.width === slot.height ? undefined : orientation } as const
  const path = await generateAIImage({ photo: fitting, slot, preferences, folder, signal, options: params.options })
  job.say('PROCESS_MEDIA')
  if (!path) return undefined
  const made = { ...photo, path, original: false }
  // A design may also have a place for the guests as they came. The only place of an operator's own overlay is called so too.
  const hasRegular = photos.some(({ type }) => type === 'regular')
  const showsGuests = hasRegular ? slot.type === 'AI' : numberOfPhotos > 1
  return showsGuests ? [{ ...photo, original: true }, made] : [made]
}

/** A picture of what the guests turn into. */
function findGoal({ params, preferences }: Job) {
  const { photoAISelectedID: selected } = preferences
  if (params.options) return params.options.styleChoice.preview
  return findScene(preferences)?.preview ?? (typeof selected === 'string' ? selected : undefined)
}
