import type { KalvionSessionType } from '../core/enums.ts'
import { useAnswer } from '../core/hooks/useAnswer.ts'
import { getDesign, loadTemplateAndOverlay, type TemplateAndOverlay } from '../core/media/templates.ts'
import { readPreferences, useFromPreferences } from '../core/preferences.ts'
import type { TemplateDesign } from '../core/records.ts'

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
  // When the event's owner deletes a template, another one takes its position.
  const design = useFromPreferences((now) => sessionType && getDesign(now, sessionType))
  return useAnswer(load, sessionType, overlayIndex, printableGifIndex, design) ?? nothing
}

const nothing: TemplateAndOverlay = { template: null, backgroundURL: null }

const load = async (
  sessionType: KalvionSessionType | undefined,
  overlayIndex?: number,
  printableGifIndex?: number,
  _design?: TemplateDesign,
) => sessionType && loadTemplateAndOverlay(readPreferences(), sessionType, overlayIndex, printableGifIndex)
