/*
 * Settles the designs of a session before guests are asked. For first guests, preselectOverlay
 * takes a frame or sheet that is the only one and marks the choice as pending where there are
 * several. For the next guests, renewChoice looks up the former designs by address, as their
 * positions may have changed, and falls back to preselectOverlay if one can't be kept. Both return
 * partial choices, to be laid over existing ones.
 */
import { KalvionSessionType } from '../../../core/enums.ts'
import { getDesign, getEventFileURL } from '../../../core/media/templates.ts'
import type { Preferences } from '../../../core/preferences.ts'
import type { TemplateDesign } from '../../../core/records.ts'
import { makesPicture } from '../../../core/sessionTypes.ts'
import { findMosaicDesign } from '../../../overlays/picker/getOverlays.ts'
import { noChoices, type SessionChoices } from '../../choices.ts'

/**
 * What the last guests chose, at its place in the event as it is now. Where the owner has removed some of it, or added what
 * they could not choose, the next guests begin like the first ones.
 */
export function renewChoice(
  preferences: Readonly<Preferences>,
  sessionType: KalvionSessionType,
  { templateIndex, overlayURL, printableGifIndex, overlayURLPrintableGif, photoAISelectedID }: SessionChoices,
): Partial<SessionChoices> {
  // Gives the present index, or undefined if guests must begin again. A former -1 stays while the
  // list is empty, but not once there is something to choose.
  const find = (design: TemplateDesign | undefined, index: number, url: string) => {
    const urls = design?.overlays.map((overlay) => overlay && getEventFileURL(preferences, overlay)) ?? []
    if (index < 0) return urls.length > 0 ? undefined : index
    // Tried first, so that a file listed twice keeps the place that was chosen.
    if (urls[index] === url) return index
    return urls.includes(url) ? urls.indexOf(url) : undefined
  }
  const isGif = sessionType === KalvionSessionType.animatedVideoGif
  const own = find(getDesign(preferences, sessionType), templateIndex, overlayURL)
  // Other sessions have no sheet, so their index passes through unchanged.
  const sheet = isGif
    ? find(preferences.photoBurstPhotoTemplateDesign, printableGifIndex, overlayURLPrintableGif)
    : printableGifIndex
  // Compares with undefined because 0 and -1 are valid results. Starting over clears the designs
  // through noChoices first but keeps the AI selection.
  return own === undefined || sheet === undefined
    ? { ...noChoices, photoAISelectedID, ...preselectOverlay(preferences, sessionType) }
    : { templateIndex: own, printableGifIndex: sheet, isMosaic: fillsMosaic(preferences, sessionType, own) }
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
  // One open question leaves both undecided: a GIF with one frame and two sheets gets no frame
  // here either.
  if (design.overlays.length > 1 || (isGif && sheet.overlays.length > 1)) return { overlayChoicePending: true }

  const [overlay] = design.overlays
  const [printable] = isGif ? sheet.overlays : []
  // The sheet comes second, so its captions replace those of the frame, just as the last pick
  // decides in toChoices.
  return {
    ...(overlay !== undefined && {
      templateIndex: 0,
      overlayURL: overlay && getEventFileURL(preferences, overlay),
      captionsAvailable: makesPicture(sessionType) && hasCaptions(design),
      isMosaic: fillsMosaic(preferences, sessionType, 0),
    }),
    ...(printable !== undefined && {
      printableGifIndex: 0,
      overlayURLPrintableGif: printable && getEventFileURL(preferences, printable),
      captionsAvailable: hasCaptions(sheet),
    }),
  }
}

/**
 * The check for 0 or more keeps -1, a session without a frame, from counting as a tile.
 */
const fillsMosaic = (preferences: Readonly<Preferences>, sessionType: KalvionSessionType, index: number) =>
  sessionType === KalvionSessionType.photo && index >= 0 && index === findMosaicDesign(preferences)

/**
 * Looks at the first entry alone, which is enough as it is asked only about designs with at most
 * one overlay.
 */
const hasCaptions = ({ previewCaptions }: TemplateDesign) => !!previewCaptions?.[0]
