import { useEffect, useEffectEvent } from 'react'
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
  /** Called once it can be seen, or never will be. */
  onReady?: () => void
}

/** What operators upload in place of a built-in picture: a picture, a silent video or a vector animation. */
export function Media({ address, resizeMode = 'cover', once = false, onReady }: Props) {
  const visible = useIsVisible()
  const look = `${css.media} ${resizeMode === 'cover' ? css.cover : ''}`
  if (address.includes('json')) {
    return <LottiePlayer source={address} loop={!once} autoPlay resizeMode={resizeMode} onReady={onReady} />
  }
  if (isVideo(address)) {
    return (
      <video
        className={look}
        src={fileAddress(address)}
        ref={(video) => {
          if (!visible) video?.pause()
          else if (!video?.ended) video?.play().catch(() => {})
        }}
        loop={!once}
        muted
        playsInline
        onLoadedData={onReady}
        onError={onReady}
      />
    )
  }
  return <Picture address={address} look={look} onReady={onReady} />
}

/** Nobody sees a picture being built up: until it is decoded, the one before stays. */
function Picture({ address, look, onReady }: { address: string; look: string; onReady?: () => void }) {
  const decoded = useAnswer(decodePicture, address)
  const ready = useEffectEvent(() => onReady?.())
  useEffect(() => {
    if (decoded) ready()
  }, [decoded])
  return decoded && <img className={look} src={decoded.src} decoding="sync" alt="" />
}
