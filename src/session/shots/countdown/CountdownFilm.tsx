import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react'
import { getExperience } from '../../../core/booths.ts'
import { useFromPreferences } from '../../../core/preferences.ts'
import { type LottieControls, LottiePlayer } from '../../../ui/media/LottiePlayer.tsx'
import { Media } from '../../../ui/media/Media.tsx'
import { useBroken } from '../../../ui/media/useBroken.ts'
import css from './Countdown.module.css'
import { builtInCountdown, type CountdownFilm as Film } from './countdown.ts'

type Props = {
  /** Undefined until it is known. */
  film: Film | undefined
  /** Seconds until the shot; 0 while nothing is counted. A preview has none, and counts from 10 again and again. */
  count?: number
  /** What stands above the built-in countdown, or beside it. */
  children?: ReactNode
}

/** The picture of a countdown, high on the screen, where the camera is. */
export function CountdownFilm({ film: wanted, count, children }: Props) {
  const [broken, setBroken] = useBroken()
  const film = wanted && 'video' in wanted && wanted.video === broken ? builtInCountdown : wanted
  const player = useRef<LottieControls>(null)
  const repeats = count === undefined
  const shows = count !== 0
  // Experiences show an arrow to the camera above it.
  const isLow = !!useFromPreferences(getExperience)

  const play = useEffectEvent(() => {
    if (count && film && 'source' in film)
      player.current?.play((10 - count) * film.framesPerSecond, 11 * film.framesPerSecond)
  })
  useEffect(() => {
    if (shows && film) play()
  }, [shows, film])

  return (
    <div className={`${css.countdown} ${isLow ? css.low : ''}`}>
      <div className={`${css.film} ${film === builtInCountdown ? css.builtIn : ''} ${shows ? '' : css.hidden}`}>
        {film && 'source' in film && (
          <LottiePlayer ref={player} source={film.source} loop={repeats} autoPlay={repeats} resizeMode="contain" />
        )}
        {film && 'video' in film && shows && (
          <Media address={film.video} resizeMode="contain" once onBroken={() => setBroken(film.video)} />
        )}
      </div>
      {children}
    </div>
  )
}
