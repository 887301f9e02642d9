import type { Screens } from '../shell/screens.ts'

type VideoRoutes = {
  /** Plays a file, or the rendered preview of the video effects. */
  VideoModal: { videoPath?: string; previewEffect?: boolean }
}

declare module '../shell/screens.ts' {
  interface Routes extends VideoRoutes {}
}

export default {
  VideoModal: { transition: 'fade' },
} satisfies Screens<VideoRoutes>
