// The animations that the television plays. Each comes with the booth, until the operator puts a file in its place.
import type { Preferences } from '../../core/preferences.ts'
import { exists, externalFiles } from '../../platform/files.ts'
import type { LottieDocument } from '../../ui/media/prepare.ts'
import { readAnimation } from '../../ui/media/visible.ts'
import { isVerticalTv } from '../modes.ts'

export const animationFolder = `${externalFiles}/animations`

/** For each slot its file that comes with the booth, and the field that holds the operator's. */
export const slots = {
  countdown: { builtIn: 'countdown/countdown', own: 'exScreenCountdownAnimation' },
  presession1: { builtIn: 'presession/ready_1', own: 'exScreenPreSessionAnimation1' },
  presession2: { builtIn: 'presession/ready_2', own: 'exScreenPreSessionAnimation2' },
  recording: { builtIn: 'recording/recording', own: 'exScreenRecordingAnimation' },
  processing: { builtIn: 'processing/processing', own: 'exScreenProcessingAnimation' },
  processingfinished: { builtIn: 'processing/finished', own: 'exScreenProcessingFinishedAnimation' },
  printing: { builtIn: 'printing/printing', own: 'exScreenPrintingAnimation' },
  thanks: { builtIn: 'thanks/thanks', own: 'exScreenThanksAnimation' },
  postsession1: { builtIn: 'postsession/goodjob_1', own: 'exScreenPostSession1' },
  postsession2: { builtIn: 'postsession/goodjob_2', own: 'exScreenPostSession2' },
  postsession3: { builtIn: 'postsession/goodjob_3', own: 'exScreenPostSession3' },
} as const satisfies Record<string, { builtIn: string; own: keyof Preferences }>

export type TvAnimationSlot = keyof typeof slots

/** A file that comes with the booth. */
export const builtInFile = (slot: TvAnimationSlot, isVertical: boolean) =>
  `${animationFolder}/${slots[slot].builtIn}_${isVertical ? 'vertical' : 'horizontal'}.json`

/**
 * What the slot plays, an animation or the path of a picture: the operator's, or in place of one that is missing or broken
 * the booth's own. Empty when there is neither.
 */
export async function findAnimation(
  slot: TvAnimationSlot,
  own: string | null | undefined,
  isVertical = isVerticalTv(),
): Promise<LottieDocument | string> {
  for (const path of [own, builtInFile(slot, isVertical)]) {
    const found = path?.includes('.json') ? await readAnimation(path) : path && (await exists(path)) && path
    if (found) return found
  }
  return ''
}
