import type { Screens } from '../app/screens.ts'
import type { KalvionSessionType } from '../core/enums.ts'

type ProcessingRoutes = {
  Process: {
    /** The recorded video, or 'gopro' while it is still on that camera. */
    originalVideo?: { path: string; duration?: number; width?: number; height?: number } | 'gopro' | null
    /** Photos or clips, or how many of the newest to fetch from the GoPro. */
    fileArray?: readonly { path: string }[] | number | null
    sessionType: KalvionSessionType
    template: unknown
    templatePrintableGif?: unknown
    overlayURL?: string | null
    overlayURLPrintableGif?: string
    backgroundURL?: string | null
    recordFromSettings?: boolean
    songJukebox?: string
    isMosaic?: boolean
    options?: { styleChoice: unknown; customStyleChoice: unknown }
    /** Runs the stored preview clip through the video effects. */
    previewEffect?: boolean
  }
}

declare module '../app/screens.ts' {
  interface Routes extends ProcessingRoutes {}
}

export default {
  Process: {},
} satisfies Screens<ProcessingRoutes>
