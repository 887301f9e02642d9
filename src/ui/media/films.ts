// What every film on a screen needs.
import { useSyncExternalStore } from 'react'
import { after, ofDevice } from '../../core/clock.ts'
import { fileAddress } from '../../platform/files.ts'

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

/** What the action finds out about a film at its first picture, without showing it; nothing when it can't be loaded. */
export async function openUnseen<Answer>(path: string, action: (film: HTMLVideoElement) => Answer) {
  const film = document.createElement('video')
  film.muted = true
  // With less, no picture comes until somebody plays it.
  film.preload = 'auto'
  film.src = fileAddress(path)
  const isThere = await new Promise((resolve) => {
    film.onloadeddata = () => resolve(true)
    film.onerror = () => resolve(false)
    after(ofDevice(5000), () => resolve(false))
  })
  const answer = isThere ? await action(film) : undefined
  letGo(film)
  return answer
}

/** The browser keeps the decoder of a film that has left the page for half a minute. */
export function letGo(film: HTMLVideoElement) {
  film.removeAttribute('src')
  film.load()
}
