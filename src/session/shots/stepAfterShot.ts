// What follows a photo or a clip.
import { getExperience } from '../../core/booths.ts'
import { KalvionSessionType } from '../../core/enums.ts'
import { getOwnFiles } from '../../core/media/ownFiles.ts'
import type { TemplateAndOverlay } from '../../core/media/templates.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { isMirrored, readTelevision } from '../../external_screen/modes.ts'
import { getClipPlan } from '../../video/clipPlan.ts'
import { showsBoothAnimations } from '../gates/nextGate.ts'

export type StepAfterShot =
  /** A mirror booth praises its guests. */
  | 'compliment'
  /** The guests look at the photo or clip, and may take it again. */
  | 'retakePrompt'
  | 'backgroundForPhoto'
  /** The guests say when the next clip begins. */
  | 'nextClip'
  /** The next photo, after a screen that tells how many are left. */
  | 'interlude'
  /** The next photo, with the camera picture in view. */
  | 'nextPhoto'
  | 'backgroundForAll'
  | 'randomBackground'
  | 'greatJob'
  /** The television says goodbye. */
  | 'televisionEnd'

export interface TakenShots {
  sessionType: KalvionSessionType
  taken: number
  due: number
  /** Backgrounds that the guest has chosen in this session. */
  backgrounds?: number
  /** It only leads to a picture: the guests judge it, and nothing else follows. */
  isSelfie?: boolean
}

type Rule = (shots: TakenShots, preferences: Readonly<Preferences>) => unknown

const { photo, animatedVideoGif } = KalvionSessionType
const gallery = ({ selectedPhotoFilters }: Readonly<Preferences>) => selectedPhotoFilters.backgroundGallery

/** A plan of clips that skips the questions asks none. */
const asksAfterClip = (type: KalvionSessionType, preferences: Readonly<Preferences>) =>
  getClipPlan(type, preferences).length > 0 && !preferences.multiVideoAutoSkip

const afterEach: [StepAfterShot, Rule][] = [
  [
    'compliment',
    ({ sessionType }, preferences) =>
      isPhotoType(sessionType) &&
      showsBoothAnimations(preferences) &&
      getOwnFiles(preferences.complimentScreenMirrorboothFile).length > 0,
  ],
  [
    'retakePrompt',
    ({ sessionType }, preferences) =>
      preferences.retakePhotoVideo && (isPhotoType(sessionType) || asksAfterClip(sessionType, preferences)),
  ],
  [
    'backgroundForPhoto',
    ({ sessionType }, preferences) => sessionType === photo && gallery(preferences).selectInSession,
  ],
]

const beforeNext: [StepAfterShot, Rule][] = [
  [
    'nextClip',
    ({ sessionType }, preferences) => !preferences.retakePhotoVideo && asksAfterClip(sessionType, preferences),
  ],
  ['interlude', ({ sessionType }) => isPhotoType(sessionType) && sessionType !== animatedVideoGif],
  ['nextPhoto', ({ sessionType }) => sessionType === animatedVideoGif],
]

const afterLast: [StepAfterShot, Rule][] = [
  [
    'backgroundForAll',
    ({ sessionType }, preferences) => sessionType === photo && gallery(preferences).selectOnceInSession,
  ],
  [
    'randomBackground',
    ({ sessionType }, preferences) =>
      sessionType === photo && gallery(preferences).randomFixed && !gallery(preferences).selectOnceInSession,
  ],
  [
    'greatJob',
    (shots, preferences) =>
      isPhotoType(shots.sessionType) && showsBoothAnimations(preferences) && !hasChosenForAll(shots, preferences),
  ],
  [
    'televisionEnd',
    (shots, preferences) =>
      isMirrored(preferences) &&
      readTelevision(preferences).animations &&
      !(isPhotoType(shots.sessionType) && showsBoothAnimations(preferences)) &&
      !hasChosenForAll(shots, preferences),
  ],
]

/** Whoever has just chosen a background wants to see it. */
const hasChosenForAll = ({ backgrounds = 0 }: TakenShots, preferences: Readonly<Preferences>) =>
  gallery(preferences).selectOnceInSession && backgrounds > 0

/** The first step whose condition holds and that isn't done; undefined when nothing more follows this shot. */
export function stepAfterShot(
  shots: TakenShots,
  preferences: Readonly<Preferences>,
  done: readonly StepAfterShot[] = [],
): StepAfterShot | undefined {
  const steps = [...afterEach, ...(shots.taken < shots.due ? beforeNext : afterLast)]
  const isOpen = (step: StepAfterShot) => !done.includes(step) && (!shots.isSelfie || step === 'retakePrompt')
  return steps.find(([step, applies]) => isOpen(step) && applies(shots, preferences))?.[0]
}

/** How many photos or clips the session takes. */
export function countShotsDue(
  sessionType: KalvionSessionType,
  { template, templatePrintableGif }: TemplateAndOverlay,
  preferences: Readonly<Preferences>,
) {
  if (!isPhotoType(sessionType)) return getClipPlan(sessionType, preferences).length || 1
  const experience = getExperience(preferences)
  if (experience) return experience.template.numberOfPhotos
  if (sessionType === KalvionSessionType.photoAI) return 1
  if (sessionType !== animatedVideoGif) return template?.numberOfPhotos ?? 1
  return getTotalGifPhotos(templatePrintableGif, preferences.totalGifPhotos)
}

export const getTotalGifPhotos = (sheet?: TemplateLayout, totalGifPhotos = 3) => sheet?.numberOfPhotos || totalGifPhotos
