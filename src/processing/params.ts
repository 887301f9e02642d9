import type { AIWizardOptions } from '../ai/workflows.ts'
import type { KalvionSessionType } from '../core/enums.ts'
import type { TemplateLayout } from '../core/records.ts'
import type { Shot } from '../devices/cameras.ts'
import type { Adjustment } from '../video/clipPlan.ts'

/** One recording of a video that consists of several. */
export type VideoClipItem = Shot & { adjustments: readonly Adjustment[] }

/** What a session hands to processing. Of the first three it has the one that it has taken. */
export interface ProcessParams {
  /** Photos, in their order. */
  fileArray?: readonly Shot[] | null
  /** A single recording. */
  originalVideo?: Shot | null
  /** The recordings of one video, in their order. */
  clips?: readonly VideoClipItem[] | null
  sessionType: KalvionSessionType
  template: TemplateLayout
  /** The sheet that an animated GIF is printed on. */
  templatePrintableGif?: TemplateLayout
  /** Addresses of files on the device; empty without one. */
  overlayURL?: string | null
  overlayURLPrintableGif?: string
  backgroundURL?: string | null
  recordFromSettings?: boolean
  /** The song that the guest picked; empty without one. */
  songJukebox?: string
  /** The photo fills a free tile of the mosaic. */
  isMosaic?: boolean
  /** The style that a guest chose for an AI picture. */
  options?: AIWizardOptions
  /** The session's screen shows them as they were in the end, until the result is there. */
  guestsInView?: boolean
  /** Runs the stored preview clip through the video effects. */
  previewEffect?: boolean
}

/** What operators try out ends at the video effects, and is no result. */
export const isPreview = ({ recordFromSettings, previewEffect }: ProcessParams) =>
  !!recordFromSettings || !!previewEffect
