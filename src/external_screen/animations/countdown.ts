// The television's count before a shot.
import { readPreferences } from '../../core/preferences.ts'
import type { LottieDocument } from '../../ui/media/prepare.ts'
import { findAnimation, slots } from './slots.ts'

/** The built-in one shows the number n from second 10 - n on, and a last picture from second 10 to 11. */
const NUMBERS = 10

/** The frames that count so many seconds. An animation that is too short to count from ten plays as it is. */
export function cutCountdown({ ip, op, fr }: LottieDocument, seconds: number): [from: number, to: number] {
  // Some end on the last frame instead of after it.
  if (op - ip < NUMBERS * fr - 1) return [ip, op]
  return [ip + Math.max(0, NUMBERS - seconds) * fr, Math.min(op, ip + (NUMBERS + 1) * fr)]
}

export const findCountdown = () => findAnimation('countdown', readPreferences()[slots.countdown.own])

/** How many seconds pass from its first number to the shot. A picture stands for as long as is counted. */
export async function measureCountdown(seconds: number) {
  const film = await findCountdown()
  if (typeof film === 'string') return seconds
  const [from, to] = cutCountdown(film, seconds)
  return (to - from) / film.fr
}
