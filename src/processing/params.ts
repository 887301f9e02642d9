import type { KalvionSessionType } from '../core/enums.ts'
import type { TemplateLayout } from '../core/records.ts'

/** A photo or a recording as the camera delivered it. */
export interface CapturedFile {
  path: string
}

export interface RecordedVideo extends CapturedFile {
  /** Seconds. */
  duration?: number
  width?: number
  height?: number
}

/** One recording of a video that consists of several. A GoPro's clip has no path: it is still on the camera. */
export interface VideoClipItem extends Partial<RecordedVideo> {
  adjustments: ({ type: 'reverse' } | { type: 'speed'; value: number })[]
}

/** What a session hands to processing. */
export interface ProcessParams {
  /** 'gopro' is the newest video on that camera. */
  originalVideo?: RecordedVideo | 'gopro' | null
  /** Photos to compose or clips to join; a number means so many of the newest photos on the GoPro. */
  fileArray?: readonly CapturedFile[] | readonly VideoClipItem[] | number | null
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
  options?: { styleChoice: unknown; customStyleChoice: unknown }
  /** Runs the stored preview clip through the video effects. */
  previewEffect?: boolean
}
