import { useEffect, useEffectEvent, useSyncExternalStore } from 'react'
import { useIsVisible } from '../app/navigation.ts'
import { isVideo } from '../core/fileTypes.ts'
import { useAnswer } from '../core/useAnswer.ts'
import { fileAddress } from '../platform/files.ts'
import { LottiePlayer } from './animation/LottiePlayer.tsx'
import { decodePicture } from './atHand.ts'
import css from './Media.module.css'

type Props = {
  /** A stored path or a web address. */
  address: string
  /** Fills the place and loses what overflows, or fits inside it. */
  resizeMode?: 'cover' | 'contain'
  /** Plays only once. */
  once?: boolean
  /** A video plays with its sound. */
  sound?: boolean
  /** Called once it can be seen, or never will be. */
  onReady?: () => void
  /** Called when it can't be shown: it is missing or broken. Of animations only those that repeat tell. */
  onBroken?: () => void
}

/** What operators upload in place of a built-in picture: a picture, a video or a vector animation. */
export function Media({ address, resizeMode = 'cover', once = false, sound = false, onReady, onBroken }: Props) {
  const pageVisible = useSyncExternalStore(onPageVisibility, () => document.visibilityState === 'visible')
  const visible = useIsVisible() && pageVisible
  const look = `${css.media} ${resizeMode === 'cover' ? css.cover : ''}`
  if (address.includes('json')) {
    return (
      <LottiePlayer
        source={address}
        loop={!once}
        autoPlay
        resizeMode={resizeMode}
        onReady={onReady}
        // What repeats has no other end.
        onFinish={once ? undefined : onBroken}
      />
    )
  }
  if (isVideo(address)) {
    return (
      <video
        className={look}
        src={fileAddress(address)}
        ref={(video) => {
          if (!visible) video?.pause()
          else if (video && !video.ended) play(video)
        }}
        loop={!once}
        muted={!sound}
        playsInline
        onLoadedData={onReady}
        onError={() => {
          onReady?.()
          onBroken?.()
        }}
      />
    )
  }
  return <Picture address={address} look={look} onReady={onReady} onBroken={onBroken} />
}

/** The browser pauses silent videos of a page that nobody sees, but none with sound. */
function onPageVisibility(listener: () => void) {
  document.addEventListener('visibilitychange', listener)
  return () => document.removeEventListener('visibilitychange', listener)
}

/** The booth's own browser allows sound at any time. Others allow it only after a touch. */
function play(video: HTMLVideoElement) {
  video.play().catch((error: Error) => {
    if (error.name !== 'NotAllowedError' || video.muted) return
    video.muted = true
    play(video)
  })
}

/** Nobody sees a picture being built up: until it is decoded, the one before stays. */
function Picture({
  address,
  look,
  onReady,
  onBroken,
}: Pick<Props, 'address' | 'onReady' | 'onBroken'> & { look: string }) {
  const decoded = useAnswer(decodePicture, address)
  const ready = useEffectEvent(() => onReady?.())
  useEffect(() => {
    if (decoded) ready()
  }, [decoded])
  return decoded && <img className={look} src={decoded.src} decoding="sync" alt="" onError={onBroken} />
}
