import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { usePreference } from '../../core/preferences.ts'
import { LottiePlayer } from '../../ui/media/LottiePlayer.tsx'
import { OwnMedia } from '../../ui/media/OwnMedia.tsx'
import { findAnimation, slots, type TvAnimationSlot } from './slots.ts'

type Props = {
  slot: TvAnimationSlot
  /** Plays again and again. */
  loop?: boolean
  /** How an animation lies in its place. A picture always fits inside. */
  resizeMode?: 'cover' | 'contain'
  /** Called once, when it has played to its end, a picture has been seen for a while, or there is nothing to see. */
  onEnd?: () => void
}

/** Plays what belongs to a moment of a session. */
export function TvAnimation({ slot, loop = false, resizeMode = 'contain', onEnd }: Props) {
  const found = useAnswer(findAnimation, slot, usePreference(slots[slot].own))
  if (found === undefined) return null
  if (typeof found === 'string') return <OwnMedia key={found} files={found} resizeMode="contain" onEnd={onEnd} />
  return (
    <LottiePlayer
      source={found}
      loop={loop}
      autoPlay
      resizeMode={resizeMode}
      onFinish={(cancelled) => !cancelled && onEnd?.()}
    />
  )
}
