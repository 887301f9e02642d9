import { useEffect, useEffectEvent, useRef } from 'react'
import type { KalvionSessionType } from '../../../core/enums.ts'
import { readPreferences, usePreference } from '../../../core/preferences.ts'
import { useAnswer } from '../../../core/useAnswer.ts'
import { playSound, stopSound } from '../../../platform/sounds.ts'
import { type LottieControls, LottiePlayer } from '../../../ui/animation/LottiePlayer.tsx'
import { Media } from '../../../ui/Media.tsx'
import css from './Countdown.module.css'
import { builtInCountdown, countBubbles, findCountdown, getBeep } from './countdown.ts'

type Props = {
  type: KalvionSessionType
  /** Seconds until the shot; 0 while nothing is counted. */
  count: number
  /** Photos or clips of the session so far. */
  itemNumber: number
  totalGifPhotos?: number
}

/** Shows the countdown to a photo or a recording, high on the screen, where the camera is. */
export function Countdown({ type, count, itemNumber, totalGifPhotos = 1 }: Props) {
  // A turn of the device asks for no other one: that would stop the countdown that shows.
  const film = useAnswer(findCountdown, usePreference('countdownFile'), usePreference('appBrandingAppThemesCountdown'))
  const player = useRef<LottieControls>(null)
  const counting = count > 0

  const playFilm = useEffectEvent(() => {
    if (film && 'source' in film) player.current?.play((10 - count) * film.framesPerSecond, 11 * film.framesPerSecond)
  })
  useEffect(() => {
    if (counting && film) playFilm()
  }, [counting, film])
  useEffect(() => {
    if (count > 0 && readPreferences().beepSounds) playSound(getBeep(count))
  }, [count])
  useEffect(() => stopSound, [])

  const bubbles = countBubbles(type, totalGifPhotos, readPreferences())
  return (
    <div className={css.countdown}>
      <div className={`${css.film} ${film === builtInCountdown ? css.builtIn : ''} ${counting ? '' : css.hidden}`}>
        {film && 'source' in film && <LottiePlayer ref={player} source={film.source} resizeMode="contain" />}
        {film && 'video' in film && counting && <Media address={film.video} resizeMode="contain" once />}
      </div>
      {bubbles > 0 && (
        <ol className={css.bubbles}>
          {Array.from({ length: bubbles }, (_, item) => (
            <li key={item} className={item <= itemNumber ? css.lit : ''}>
              {item + 1}
            </li>
          ))}
        </ol>
      )}
    </div>
  )
}
