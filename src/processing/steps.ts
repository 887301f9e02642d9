// What happens to photos before they are composed.
import { KalvionSessionType } from '../core/enums.ts'
import { debugLog } from '../core/log/debugLog.ts'
import type { Preferences } from '../core/preferences.ts'
import { hasBackground } from './background/usesBackgrounds.ts'
import { handleExperience } from './experiences/handleExperience.ts'
import type { Job, Step } from './job.ts'
import { hasEffects, type Photo } from './photo/layers.ts'
import { makeAIPicture } from './steps/ai.ts'
import { replaceBackgrounds } from './steps/background.ts'
import { smoothSkin } from './steps/beautifier.ts'
import { makeGlamorous } from './steps/glam.ts'

type Asked = Pick<Job, 'params' | 'preferences'>
type Row = {
  name: string
  when: (asked: Asked) => unknown
  step: Step
  /** The AI service makes it, which may keep guests waiting for nothing. */
  isByAI?: boolean
}

const isExperience = ({ preferences }: Asked) => preferences.experienceBoothEnabled
const isAI = (asked: Asked) => !isExperience(asked) && asked.params.sessionType === KalvionSessionType.photoAI
const isPlain = (asked: Asked) => !isExperience(asked) && !isAI(asked)
const chosenEffects = ({ params, preferences }: Asked) =>
  hasEffects(params.sessionType, preferences) ? preferences.selectedPhotoFilters : undefined
const isGlamorous = (asked: Asked) => chosenEffects(asked)?.glam != null

/** In this order. */
export const steps: Row[] = [
  { name: 'experience', when: isExperience, step: handleExperience, isByAI: true },
  { name: 'ai', when: isAI, step: makeAIPicture, isByAI: true },
  // Glam brings its own. Guests who are cut out twice lose hands and hats.
  {
    name: 'background',
    when: (asked) => isPlain(asked) && !isGlamorous(asked) && hasBackground(asked.preferences),
    step: replaceBackgrounds,
  },
  // Glam begins with smooth skin.
  {
    name: 'beautifier',
    when: (asked) => chosenEffects(asked)?.beautifier != null || isGlamorous(asked),
    step: smoothSkin,
  },
  { name: 'glam', when: isGlamorous, step: makeGlamorous },
]

export const chooseSteps = (asked: Asked) => steps.filter(({ when }) => when(asked))

/** A step that fails leaves the photos as they were. Once nobody waits, no further one begins. */
export async function changePhotos(photos: readonly Photo[], job: Job) {
  let latest = photos
  for (const { name, step, isByAI } of chooseSteps(job)) {
    if (job.signal.aborted) break
    const done = isByAI ? job.attempt((signal) => step(latest, { ...job, signal })) : step(latest, job)
    const changed = await done.catch((error) => debugLog(`Processing step ${name} failed: ${error}`))
    if (changed) latest = changed
  }
  return latest
}

/** Whether guests of a photo get the background that they choose. An experience and glam bring their own. */
export function canReplaceBackground(preferences: Readonly<Preferences>) {
  const asked = { params: { sessionType: KalvionSessionType.photo } as Asked['params'], preferences }
  return isPlain(asked) && !isGlamorous(asked)
}
