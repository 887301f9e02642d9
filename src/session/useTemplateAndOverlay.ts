// Finds the template that a session is laid out by.
import type { KalvionSessionType } from '../core/enums.ts'
import type { TemplateLayout } from '../core/records.ts'

export interface TemplateAndOverlay {
  /** Null until it is loaded. */
  template: TemplateLayout | null
  /** The sheet that an animated GIF is printed on. */
  templatePrintableGif?: TemplateLayout
  /** Address of the picture behind the photos: "file://" and its path. */
  backgroundURL: string | null
}

/**
 * The template, printable sheet and background of a session type. The indexes are positions in the type's
 * `TemplateDesign`: without one the newest template counts, and -1 means that the guest hasn't chosen yet.
 */
export function useTemplateAndOverlay(
  _sessionType: KalvionSessionType | undefined,
  _overlayIndex?: number,
  _printableGifIndex?: number,
): TemplateAndOverlay {
  return { template: null, backgroundURL: null }
}
