import { KalvionSessionType } from '../../../core/enums.ts'
import { getDesign, getEventFileURL } from '../../../core/media/templates.ts'
import type { Preferences } from '../../../core/preferences.ts'
import type { TemplateDesign } from '../../../core/records.ts'
import { makesPicture } from '../../../core/sessionTypes.ts'
import { findMosaicDesign } from '../../../overlays/picker/getOverlays.ts'
import { noChoices, type SessionChoices } from '../../choices.ts'

/** What the last guests chose, where the event still has it: its owner may have replaced it since. */
export function renewChoice(
  preferences: Readonly<Preferences>,
  sessionType: KalvionSessionType,
  { templateIndex, overlayURL, printableGifIndex, overlayURLPrintableGif, photoAISelectedID }: SessionChoices,
): Partial<SessionChoices> {
  const find = (design: TemplateDesign | undefined, index: number, url: string) => {
    const urls = design?.overlays.map((overlay) => overlay && getEventFileURL(preferences, overlay)) ?? []
    return index < 0 || urls[index] === url ? index : urls.indexOf(url)
  }
  const own = find(getDesign(preferences, sessionType), templateIndex, overlayURL)
  const sheet = find(preferences.photoBurstPhotoTemplateDesign, printableGifIndex, overlayURLPrintableGif)
  const isGone = own < 0 !== templateIndex < 0 || sheet < 0 !== printableGifIndex < 0
  if (isGone) return { ...noChoices, photoAISelectedID, ...preselectOverlay(preferences, sessionType) }
  return own < 0 ? preselectOverlay(preferences, sessionType) : { templateIndex: own, printableGifIndex: sheet }
}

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
