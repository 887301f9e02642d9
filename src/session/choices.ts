// What a session is made with: some of it the event settles, the rest its guest chooses.
import { KalvionSessionType } from '../core/enums.ts'
import type { ProcessParams } from '../processing/params.ts'

/** What the next guest finds, too, when the session starts over. */
export interface LastingChoices {
  /** Position in the session type's design; -1 before one is chosen. The second is that of a GIF's printed sheet. */
  templateIndex: number
  printableGifIndex: number
  /** Addresses of the event's frames; empty for none. */
  overlayURL: string
  overlayURLPrintableGif: string
  /** The event has several templates, so the guest must choose. */
  overlayChoicePending: boolean
  /** The frame has texts that the guest can change. */
  captionsAvailable: boolean
  /** The photo fills a free tile of the mosaic. */
  isMosaic: boolean
  photoAISelectedID: number | string | null
}

export interface SessionChoices extends LastingChoices {
  /** Address of the frame with the guest's texts; false when it could not be made. */
  captionResult?: string | false
  /** The guest's own code has started the session, and says where to send its result. */
  hasContact?: boolean
  songJukebox: string
  /** The style that the guest chose for an AI picture. It needs a selfie, which they take at their own pace. */
  options?: ProcessParams['options']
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

/** Template and scene stay, but nothing personal. */
export const forNextGuest = (choices: LastingChoices): SessionChoices => ({
  ...noChoices,
  templateIndex: choices.templateIndex,
  printableGifIndex: choices.printableGifIndex,
  overlayURL: choices.overlayURL,
  overlayURLPrintableGif: choices.overlayURLPrintableGif,
  overlayChoicePending: choices.overlayChoicePending,
  captionsAvailable: choices.captionsAvailable,
  isMosaic: choices.isMosaic,
  photoAISelectedID: choices.photoAISelectedID,
})

/** The same guests take their pictures again: their words, their style and their song stay. */
export const forRetake = (choices: SessionChoices): SessionChoices => ({ ...choices, backgrounds: [] })

/** The frames of this session: one may have the guest's own words. */
export function getFrames(sessionType: KalvionSessionType, choices: SessionChoices) {
  const { overlayURL, overlayURLPrintableGif, captionResult } = choices
  if (!captionResult) return { overlayURL, overlayURLPrintableGif }
  return sessionType === KalvionSessionType.animatedVideoGif
    ? { overlayURL, overlayURLPrintableGif: captionResult }
    : { overlayURL: captionResult, overlayURLPrintableGif }
}
