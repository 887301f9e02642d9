// The booth's one sound player: each sound ends the one before.
import { debugLog } from '../../core/log/debugLog.ts'
import { fileAddress } from '../files.ts'

let sound: HTMLAudioElement | undefined

/**
 * Plays a file of the booth, or a sound from the web, from its start. Answers a function that stops it, and none that came
 * later: whoever leaves a screen doesn't silence the next one.
 */
export function playSound(path: string, volume = 1) {
  stopSound()
  const next = new Audio(fileAddress(path))
  sound = next
  next.volume = Math.min(1, Math.max(0, volume))
  next.play().catch((error: Error) => {
    // One that is stopped before it has begun fails too.
    if (next === sound) debugLog(`Sound can't be played: ${path}. Error: ${error.message}`)
  })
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
