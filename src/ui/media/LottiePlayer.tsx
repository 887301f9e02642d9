import { type Ref, useEffectEvent, useImperativeHandle, useLayoutEffect, useRef } from 'react'
import css from './LottiePlayer.module.css'
import { Playback } from './playback.ts'
import type { LottieDocument } from './prepare.ts'

export type LottieControls = {
  /** Goes on from the frame that shows, or plays from one frame to another. */
  play: (from?: number, to?: number) => void
  /** Stops at the frame that shows. */
  pause: () => void
  /** Stops and shows the first frame. */
  reset: () => void
  /** Stops at the frame that it would have reached by now, had it repeated for so many milliseconds. */
  showAt: (milliseconds: number) => void
}

type Props = {
  /** A built-in animation, the path of a file as it is stored, a web address, or a document itself. */
  source: LottieDocument | string
  loop?: boolean
  autoPlay?: boolean
  /** Fills the place and loses what overflows, or fits inside it. */
  resizeMode?: 'cover' | 'contain'
  className?: string
  /**
   * Called once for each play: at its end, also when the document can't be played or takes too long; `cancelled` when
   * the play was stopped or replaced by another.
   */
  onFinish?: (cancelled: boolean) => void
  /** Called once the animation can be seen, or never will be. */
  onReady?: () => void
  ref?: Ref<LottieControls>
}

/** Plays a vector animation, without ever running a script that its file holds. It takes no touches. */
export function LottiePlayer({
  source,
  loop = false,
  autoPlay = false,
  resizeMode,
  className,
  onFinish,
  onReady,
  ref,
}: Props) {
  const place = useRef<HTMLDivElement>(null)
  const playback = useRef<Playback>(null)
  const finish = useEffectEvent((cancelled: boolean) => onFinish?.(cancelled))
  const ready = useEffectEvent(() => onReady?.())
  const cover = resizeMode === 'cover'

  useLayoutEffect(() => {
    if (!place.current) return
    const settings = {
      loop,
      cover,
      onFinish: (cancelled: boolean) => finish(cancelled),
      onReady: () => ready(),
    }
    const opened = new Playback(place.current, source, settings, playback.current)
    playback.current = opened
    if (autoPlay) opened.play()
    return () => opened.leave()
  }, [source, loop, autoPlay, cover])

  useLayoutEffect(
    () => () => {
      playback.current?.close()
      playback.current = null
    },
    [],
  )

  useImperativeHandle(
    ref,
    () => ({
      play: (from, to) => playback.current?.play(from, to),
      pause: () => playback.current?.pause(),
      reset: () => playback.current?.reset(),
      showAt: (milliseconds) => playback.current?.showAt(milliseconds),
    }),
    [],
  )

  return <div ref={place} className={`${css.player} ${className ?? ''}`} aria-hidden="true" />
}
