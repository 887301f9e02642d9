import { KalvionSessionType } from '../../../core/enums.ts'
import { getDesign, getEventFileURL } from '../../../core/media/templates.ts'
import type { Preferences } from '../../../core/preferences.ts'
import type { TemplateDesign } from '../../../core/records.ts'
import { makesPicture } from '../../../core/sessionTypes.ts'
import { findMosaicDesign } from '../../../overlays/picker/getOverlays.ts'
import type { SessionChoices } from '../../choices.ts'

/** A single template needs no choice. */
export function preselectOverlay(
  preferences: Readonly<Preferences>,
  sessionType: KalvionSessionType,
): Partial<SessionChoices> {
  const design = getDesign(preferences, sessionType)
  if (preferences.experienceBoothEnabled || !design) return {}
  const { photoBurstPhotoTemplateDesign: sheet } = preferences
  const isGif = sessionType === KalvionSessionType.animatedVideoGif
  if (design.overlays.length > 1 || (isGif && sheet.overlays.length > 1)) return { overlayChoicePending: true }

  const [overlay] = design.overlays
  const [printable] = isGif ? sheet.overlays : []
  return {
    ...(overlay !== undefined && {
      templateIndex: 0,
      overlayURL: overlay && getEventFileURL(preferences, overlay),
      captionsAvailable: makesPicture(sessionType) && hasCaptions(design),
      isMosaic: sessionType === KalvionSessionType.photo && findMosaicDesign(preferences) === 0,
    }),
    ...(printable !== undefined && {
      printableGifIndex: 0,
      overlayURLPrintableGif: printable && getEventFileURL(preferences, printable),
      captionsAvailable: hasCaptions(sheet),
    }),
  }
}

const hasCaptions = ({ previewCaptions }: TemplateDesign) => !!previewCaptions?.[0]
