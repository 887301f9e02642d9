import { useEffect, useRef, useState } from 'react'
import type { KalvionSessionType } from '../../../core/enums.ts'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { readPreferences, useFromPreferences } from '../../../core/preferences.ts'
import { getOrientation } from '../../../platform/browser/orientation.ts'
import { playSound } from '../../../platform/browser/sounds.ts'
import css from './Countdown.module.css'
import { CountdownFilm } from './CountdownFilm.tsx'
import { chooseCountdown, countBubbles, findCountdown, getCountdownSound } from './countdown.ts'

type Props = {
  type: KalvionSessionType
  /** Seconds until the shot; 0 while nothing is counted. */
  count: number
  /** Photos or clips of the session so far. */
  itemNumber: number
  totalGifPhotos?: number
}

/** Counts down to a photo or a recording, for eyes and ears. */
export function Countdown({ type, count, itemNumber, totalGifPhotos = 1 }: Props) {
  // A turn of the device asks for no other film: that would stop the countdown that shows.
  const [landscape] = useState(() => getOrientation() === 'landscape')
  const film = useAnswer(
    findCountdown,
    useFromPreferences((preferences) => chooseCountdown(preferences, landscape)),
  )
  useCountdownSounds(count)
  const bubbles = countBubbles(type, totalGifPhotos, readPreferences())
  return (
    <CountdownFilm film={film} count={count}>
      {bubbles > 0 && (
        <ol className={css.bubbles}>
          {Array.from({ length: bubbles }, (_, item) => (
            <li key={item} className={item <= itemNumber ? css.lit : ''}>
              {item + 1}
            </li>
          ))}
        </ol>
      )}
    </CountdownFilm>
  )
}

/** The last sound goes on after the count, but not after its screen. An experience's own sounds aren't touched. */
export function useCountdownSounds(count: number) {
  const stop = useRef(() => {})
  useEffect(() => {
    const sound = count > 0 && getCountdownSound(count, readPreferences())
    if (sound) stop.current = playSound(sound)
  }, [count])
  useEffect(() => () => stop.current(), [])
}
