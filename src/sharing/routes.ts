import type { Screens } from '../app/screens.ts'
import type { KalvionSessionType } from '../core/enums.ts'

/** What the sharing screen and its overlays hand to each other. */
type SharedResult = {
  /** The file on show. */
  mediaPath?: string
  /** It is the fresh result of a session. */
  fromProcessPage?: boolean
  /** The still photo that belongs to an animated result. */
  printableGifPath?: string
  usePrintableGifPath?: boolean
  mosaicPath?: string
  useMosaicPath?: boolean
  /** The files to move between, or to share at once with `multiShare`. */
  listFiles?: readonly { path: string }[]
  multiShare?: boolean
  faceArray?: readonly unknown[]
}

export type SharingPageParams = SharedResult & {
  recordFromSettings?: boolean
  previewEffect?: boolean
  /** What an overlay asks to be sent. */
  shareElement?: unknown
  mosaicPosition?: string
  sessionType?: KalvionSessionType
  fromGalleryItem?: boolean
  fendraSuccess?: boolean
  mirteloItem?: boolean
}

type SharingRoutes = {
  SharingPage: SharingPageParams
  ShareEmail: SharedResult
  SharePhone: SharedResult & { whatsApp?: boolean }
  ShareQR: { mediaPath: string }
  ShareFace: SharedResult & { faceInfo: unknown }
  Thanks: { sessionType: KalvionSessionType }
  Queue: {
    /** Closing returns to the screen below, not to the main screen. */
    navBackOnClose?: boolean
  }
}

declare module '../app/screens.ts' {
  interface Routes extends SharingRoutes {}
}

export default {
  SharingPage: { transition: 'fade' },
  ShareEmail: { presentation: 'transparentModal', transition: 'bottomSheetRise' },
  SharePhone: { presentation: 'transparentModal', transition: 'bottomSheetRise' },
  ShareQR: { presentation: 'transparentModal', transition: 'bottomSheetRise' },
  ShareFace: { presentation: 'transparentModal', transition: 'bottomSheetRise' },
  Thanks: {},
  Queue: {},
} satisfies Screens<SharingRoutes>
