import type { KalvionSessionType } from '../core/enums.ts'
import { useAnswer } from '../core/hooks/useAnswer.ts'
import { loadTemplateAndOverlay, type TemplateAndOverlay } from '../core/media/templates.ts'
import { readPreferences } from '../core/preferences.ts'

export type { TemplateAndOverlay }

/**
 * The template, printable sheet and background of a session type. The indexes are positions in the type's
 * `TemplateDesign`: without one the newest template counts, and -1 means that the guest hasn't chosen yet.
 */
export function useTemplateAndOverlay(
  sessionType: KalvionSessionType | undefined,
  overlayIndex?: number,
  printableGifIndex?: number,
): TemplateAndOverlay {
  return useAnswer(load, sessionType, overlayIndex, printableGifIndex) ?? nothing
}

const nothing: TemplateAndOverlay = { template: null, backgroundURL: null }

const load = async (sessionType: KalvionSessionType | undefined, overlayIndex?: number, printableGifIndex?: number) =>
  sessionType && loadTemplateAndOverlay(readPreferences(), sessionType, overlayIndex, printableGifIndex)
