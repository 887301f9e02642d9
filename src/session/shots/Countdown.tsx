import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { KalvionSessionType } from '../../core/enums.ts'
import { readPreferences, usePreference } from '../../core/preferences.ts'
import { getOrientation } from '../../platform/orientation.ts'
import { playSound, stopSound } from '../../platform/sounds.ts'
import { type LottieControls, LottiePlayer } from '../../ui/animation/LottiePlayer.tsx'
import { Media } from '../../ui/Media.tsx'
import css from './Countdown.module.css'
import { builtInCountdown, type CountdownFilm, countBubbles, findCountdown, getBeep } from './countdown.ts'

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
  const film = useCountdownFilm()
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
    <>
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
    </>
  )
}

/** The animation to play; undefined until it is known. */
function useCountdownFilm() {
  const [film, setFilm] = useState<CountdownFilm>()
  const theme = usePreference('appBrandingAppThemesCountdown')
  const file = usePreference('countdownFile')
  useEffect(() => {
    let current = true
    // A turn of the device changes nothing: it would stop the countdown that shows.
    findCountdown(readPreferences(), getOrientation() === 'landscape').then((found) => {
      if (current) setFilm(found)
    })
    return () => {
      current = false
    }
  }, [theme, file])
  return film
}
