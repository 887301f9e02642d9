import { useEffect, useRef, useState } from 'react'
import { usePreference } from '../../../core/preferences.ts'
import { useAnswer } from '../../../core/useAnswer.ts'
import { useIsVisible } from '../../../shell/navigation.ts'
import { watch } from '../../../ui/lists/watch.ts'
import { type LottieControls, LottiePlayer } from '../../../ui/media/LottiePlayer.tsx'
import type { LottieDocument } from '../../../ui/media/prepare.ts'
import { usePreview } from '../../../ui/picker/usePreview.ts'
import { findAnimation, slots, type TvAnimationSlot } from '../../animations/slots.ts'
import css from './AnimationPreview.module.css'
import { play } from './playTogether.ts'

type Props = {
  slot: TvAnimationSlot
  /** In points. */
  height: number
}

/** What the television plays, as on one that lies. */
export function AnimationPreview({ slot, height }: Props) {
  const found = useAnswer(findAnimation, slot, usePreference(slots[slot].own), false)
  return (
    <div className={css.preview} style={{ height }}>
      {typeof found === 'object' && <Animation source={found} />}
      {typeof found === 'string' && found && <Picture key={found} path={found} />}
    </div>
  )
}

/** Plays again and again, while somebody sees it. */
function Animation({ source }: { source: LottieDocument }) {
  const place = useRef<HTMLDivElement>(null)
  const player = useRef<LottieControls>(null)
  const isVisible = useIsVisible()
  useEffect(() => {
    if (!isVisible || !place.current) return
    let stop = () => {}
    const stopWatching = watch(place.current, (isInView) => {
      stop()
      if (isInView) stop = play((time) => player.current?.showAt(time))
    })
    return () => {
      stopWatching()
      stop()
    }
  }, [isVisible])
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
  return address && <img src={address} alt="" />
}
