// What every film on a screen needs.
import { useSyncExternalStore } from 'react'

/** The browser pauses silent videos of a page that nobody sees, but none with sound. */
export const usePageVisible = () => useSyncExternalStore(onPageVisibility, () => document.visibilityState === 'visible')

function onPageVisibility(listener: () => void) {
  document.addEventListener('visibilitychange', listener)
  return () => document.removeEventListener('visibilitychange', listener)
}

/** The booth's own browser allows sound at any time. Others allow it only after a touch: until then the film is silent. */
export async function play(video: HTMLVideoElement): Promise<void> {
  try {
    await video.play()
  } catch (error) {
    if ((error as Error).name !== 'NotAllowedError' || video.muted) return
    video.muted = true
    return play(video)
  }
}
