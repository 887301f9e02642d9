// What a session is made with: some of it the event settles, the rest its guest chooses.
import { KalvionSessionType } from '../core/enums.ts'
import { parseList } from '../core/json.ts'
import type { Preferences } from '../core/preferences.ts'
import type { TemplateDesign } from '../core/records.ts'
import { makesPicture } from '../core/sessionTypes.ts'
import { getDesign, getEventFileURL } from './templates.ts'

export interface SessionChoices {
  /** Position in the session type's design; -1 before one is chosen. The second is that of a GIF's printed sheet. */
  templateIndex: number
  printableGifIndex: number
  /** Addresses of the frames; empty for none. */
  overlayURL: string
  overlayURLPrintableGif: string
  /** The event has several templates, so the guest must choose. */
  overlayChoicePending: boolean
  /** The frame has texts that the guest can change. */
  captionsAvailable: boolean
  /** The frame with the guest's texts; false when it could not be made. */
  captionResult?: string | false
  /** The photo fills a free tile of the mosaic. */
  isMosaic: boolean
  photoAISelectedID: number | string | null
  songJukebox: string
  /** What the guest says of the last shot; false to take it again. */
  accepted?: boolean
  /** Those chosen in this session; an empty text leaves a photo its own. */
  backgrounds: readonly string[]
}

export const noChoices: SessionChoices = {
  templateIndex: -1,
  printableGifIndex: -1,
  overlayURL: '',
  overlayURLPrintableGif: '',
  overlayChoicePending: false,
  captionsAvailable: false,
  isMosaic: false,
  photoAISelectedID: null,
  songJukebox: '',
  backgrounds: [],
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
      isMosaic: sessionType === KalvionSessionType.photo && hasFreeTile(preferences),
    }),
    ...(printable !== undefined && {
      printableGifIndex: 0,
      overlayURLPrintableGif: printable && getEventFileURL(preferences, printable),
      captionsAvailable: hasCaptions(sheet),
    }),
  }
}

const hasCaptions = ({ previewCaptions }: TemplateDesign) => !!previewCaptions?.[0]

/** Whether the photo mosaic is on and waits for photos. */
function hasFreeTile(preferences: Readonly<Preferences>) {
  const { mosaicLayoutEnablePhoto, mosaicLayoutArtworkFile, mosaicLayoutOverlay, mosaicExportData } = preferences
  if (!mosaicLayoutEnablePhoto || !mosaicLayoutArtworkFile || !mosaicLayoutOverlay || !mosaicExportData) return false
  return parseList<{ value: unknown }>(mosaicExportData).some(({ value }) => value === null)
}
