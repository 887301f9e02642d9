// The booth's one sound player: each sound ends the one before. Music plays beneath them.
import { debugLog } from '../../core/log/debugLog.ts'
import { fileAddress } from '../files.ts'

let sound: HTMLAudioElement | undefined

/**
 * Plays a file of the booth, or a sound from the web, from its start. Answers a function that stops it, and none that came
 * later: whoever leaves a screen doesn't silence the next one.
 */
export function playSound(path: string, volume = 1) {
  stopSound()
  const next = start(path, volume)
  sound = next
  return () => {
    if (next === sound) stopSound()
  }
}

export function stopSound() {
  sound?.pause()
  sound = undefined
}

/** Milliseconds that the sound has played; undefined while none does. One that is missing never counts as paused. */
export const getSoundPosition = () => (sound && !sound.paused && !sound.error ? 1000 * sound.currentTime : undefined)

/** Changes the sound that plays, not those that follow. */
export function setSoundVolume(volume: number) {
  if (sound) setVolume(sound, volume)
}

/** Plays a song once, whatever sounds come and go meanwhile. Whoever starts it also ends it. */
export function playMusic(path: string, volume: number) {
  const song = start(path, volume)
  return {
    setVolume: (next: number) => setVolume(song, next),
    /** Never makes it louder: it may have been turned off. */
    lowerTo: (most: number) => setVolume(song, Math.min(most, song.volume)),
    stop: () => song.pause(),
  }
}

export type Music = ReturnType<typeof playMusic>

function start(path: string, volume: number) {
  const next = new Audio(fileAddress(path))
  setVolume(next, volume)
  next.play().catch((error: Error) => {
    // One that is stopped before it has begun fails too.
    if (error.name !== 'AbortError') debugLog(`Sound can't be played: ${path}. Error: ${error.message}`)
  })
  return next
}

function setVolume(audio: HTMLAudioElement, volume: number) {
  audio.volume = Math.min(1, Math.max(0, volume))
}
