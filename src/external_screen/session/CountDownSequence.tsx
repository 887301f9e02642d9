/*
 * Draws the countdown on the television in layers: a background if there is no live picture, the
 * counting film, and for photo types a line on the photos left. The session's state comes in as
 * props, and each new shot changes the length of the list that both the film and the line go by.
 * Settings of the mode come through useTelevision, the others straight from the preferences.
 */
import { useLayoutEffect, useRef } from 'react'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { readPreferences } from '../../core/preferences.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { getCountdownLength } from '../../session/shots/countdown/countdown.ts'
import { countShotsDue } from '../../session/shots/stepAfterShot.ts'
import type { PageProps } from '../../session/stagePages.tsx'
import { type LottieControls, LottiePlayer } from '../../ui/media/LottiePlayer.tsx'
import { Media } from '../../ui/media/Media.tsx'
import { cutCountdown, findCountdown } from '../animations/countdown.ts'
import { builtIn } from '../between/chooseTvBackground.ts'
import { useTelevision } from '../modes.ts'
import { useTelevisionSize } from '../window/TurnedBox.tsx'
import css from './ExternalSessionView.module.css'

/** Counts down over the live picture, or over a background without one. The session waits for its end. */
export function CountDownSequence(props: PageProps) {
  const { liveview } = useTelevision()
  return (
    <>
      {!liveview && <Ground />}
      <Count {...props} />
      {isPhotoType(props.session.sessionType) && <PhotosLeft {...props} />}
    </>
  )
}

function Ground() {
  const { background } = useTelevision()
  // The television's own size decides between the built-in backgrounds: higher than wide asks for
  // the upright one.
  const { width, height } = useTelevisionSize()
  return (
    <div className={css.alone}>
      <Media address={background || builtIn(height > width)} />
    </div>
  )
}

function Count({ session: { sessionType }, state: { shots } }: PageProps) {
  const player = useRef<LottieControls>(null)
  const film = useAnswer(findCountdown)
  // Before anything is drawn: the first picture of the film is the number 10.
  useLayoutEffect(() => {
    // Only an object is animation data that the player can cut. A text is the address of a film,
    // which Media plays uncut, and without an answer nothing is drawn.
    if (typeof film !== 'object') return
    // The length can differ from shot to shot, so this runs again whenever one is added.
    player.current?.play(...cutCountdown(film, getCountdownLength(sessionType, shots.length, readPreferences())))
  }, [film, sessionType, shots.length])
  if (!film) return null
  if (typeof film === 'string') return <Media address={film} resizeMode="contain" />
  return <LottiePlayer ref={player} source={film} resizeMode="contain" />
}

/** "1/3" before the first photo, then how many are left. */
function PhotosLeft({ session: { sessionType }, state: { shots, layout } }: PageProps) {
  const { t } = useTranslation()
  const due = countShotsDue(sessionType, layout, readPreferences())
  // With 3 due, no shot gives "1/3", one shot leaves 2, and two leave 1, which takes the singular
  // text. From the third on nothing is shown.
  const left = due - shots.length
  if (left <= 0) return null
  return (
    <p className={`${css.chip} ${css.left}`}>
      <b>{shots.length === 0 ? `1/${due}` : left}</b>
      {shots.length > 0 && <> {t(left === 1 ? 'SESSION_PHOTO_LEFT' : 'SESSION_PHOTOS_LEFT')}</>}
    </p>
  )
}
