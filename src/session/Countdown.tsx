/*
 * Runs the seconds before a capture. A looked-up film, animation or clip, shows while a loop steps
 * through the numbers, reports each one, beeps if wanted and finally calls endCountdown. The loop
 * starts once startCountdown is true and the film is known, and its Run lets the effect's cleanup
 * stop it, so a cancelled countdown doesn't call endCountdown.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { Run } from '../core/clock.ts'
import type { KalvionSessionType } from '../core/enums.ts'
import { readPreferences, usePreference } from '../core/preferences.ts'
import { useAnswer } from '../core/useAnswer.ts'
import { playSound, stopSound } from '../platform/sounds.ts'
import { type LottieControls, LottiePlayer } from '../ui/animation/LottiePlayer.tsx'
import { Media } from '../ui/Media.tsx'
import css from './Countdown.module.css'
import {
  builtInCountdown,
  closesWayOut,
  countBubbles,
  findCountdown,
  getBeep,
  getCountdownLength,
} from './countdown.ts'

type Props = {
  type: KalvionSessionType
  /** Counts once each time this becomes true. */
  startCountdown: boolean
  endCountdown: () => void
  hideCrossClose?: () => void
  /** Photos or clips of the session so far. */
  itemNumber: number
  totalGifPhotos?: number
  /** Told each number as it shows. */
  currentCountdown?: (count: number) => void
}

/** Counts down to a photo or a recording, high on the screen, where the camera is. */
export function Countdown({
  type,
  startCountdown,
  endCountdown,
  hideCrossClose,
  itemNumber,
  totalGifPhotos = 1,
  currentCountdown,
}: Props) {
  // A turn of the device asks for no other one: that would stop the countdown that shows.
  const film = useAnswer(findCountdown, usePreference('countdownFile'), usePreference('appBrandingAppThemesCountdown'))
  const player = useRef<LottieControls>(null)
  const [counting, setCounting] = useState(false)

  // As an effect event this sees the props of the latest render without being a dependency, so new
  // callbacks from the parent don't restart a running count.
  const countDown = useEffectEvent(async (run: Run) => {
    const length = getCountdownLength(type, itemNumber, readPreferences())
    if (film && 'source' in film && length > 0) {
      // The film counts from 10, so a shorter count enters it later: with length 3 at 30 frames a
      // second it plays from frame 210 to 330.
      player.current?.play((10 - length) * film.framesPerSecond, 11 * film.framesPerSecond)
    }
    setCounting(length > 0)
    for (let count = length; count > 0; count--) {
      currentCountdown?.(count)
      if (closesWayOut(type, count)) hideCrossClose?.()
      if (readPreferences().beepSounds) playSound(getBeep(count))
      // A count of 0.5 lasts half a second. A falsy answer means the run was cancelled, and
      // nothing more may happen.
      if (!(await run.wait(count === 0.5 ? 500 : 1000))) return
    }
    setCounting(false)
    endCountdown()
  })
  useEffect(() => {
    if (!startCountdown || !film) return
    const run = new Run()
    countDown(run)
    return () => {
      run.cancel()
      setCounting(false)
    }
  }, [startCountdown, film])
  // Returned as the cleanup, so the sound stops on unmount and not between numbers.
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
