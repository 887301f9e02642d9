import type { Screens } from '../shell/screens.ts'
import { VideoModalScreen } from './player/VideoModalScreen.tsx'

type VideoRoutes = {
  /** Plays a file, or the rendered preview of the video effects. */
  VideoModal: { videoPath?: string; previewEffect?: boolean }
}

declare module '../shell/screens.ts' {
  interface Routes extends VideoRoutes {}
}

export default {
  VideoModal: { screen: VideoModalScreen, presentation: 'modal', transition: 'fade' },
} satisfies Screens<VideoRoutes>
