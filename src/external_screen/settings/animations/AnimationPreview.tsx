/*
 * Shows in small what a slot plays at present. The slot's preference goes to `findAnimation`; an
 * object that comes back is drawn as a Lottie animation, any other truthy answer is taken as the
 * path of a picture. An animation has no clock of its own here: the shared loop behind `play`
 * tells it which time to draw.
 */
import { useEffect, useRef, useState } from 'react'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { usePreference } from '../../../core/preferences.ts'
import { useIsVisible } from '../../../shell/navigation.ts'
import { useInView } from '../../../ui/lists/useInView.ts'
import { type LottieControls, LottiePlayer } from '../../../ui/media/LottiePlayer.tsx'
import type { LottieDocument } from '../../../ui/media/prepare.ts'
import { usePreview } from '../../../ui/picker/usePreview.ts'
import { findAnimation, slots, type TvAnimationSlot } from '../../animations/slots.ts'
import css from './AnimationPreview.module.css'
import { play } from './playTogether.ts'

/** What the television plays, as on one that lies. */
export function AnimationPreview({ slot }: { slot: TvAnimationSlot }) {
  const found = useAnswer(findAnimation, slot, usePreference(slots[slot].own), false)
  if (typeof found === 'object') return <Animation source={found} />
  // `Picture` keeps the file it was first given in its state, so only a new key makes it show
  // another path.
  return found && <Picture key={found} path={found} />
}

/** Plays again and again, while somebody sees it. */
function Animation({ source }: { source: LottieDocument }) {
  const player = useRef<LottieControls>(null)
  const [place, isInView] = useInView()
  const isSeen = useIsVisible() && isInView
  // The function that `play` answers is the effect's cleanup, so an animation leaves the loop once
  // it is out of sight or unmounted.
  useEffect(() => (isSeen ? play((time) => player.current?.showAt(time)) : undefined), [isSeen])
  return (
    <div ref={place} className={css.animation}>
      <LottiePlayer ref={player} source={source} />
    </div>
  )
}

/** As wide as a card, in pixels. */
const LONGEST = 1600

function Picture({ path }: { path: string }) {
  const [file] = useState({ path, name: path, modified: 0, longest: LONGEST })
  const address = usePreview(file)
  return address && <img className={css.picture} src={address} alt="" />
}
