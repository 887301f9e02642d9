import { useIsVisible } from '../app/navigation.ts'
import { isVideo } from '../core/fileTypes.ts'
import { fileAddress } from '../platform/files.ts'
import { LottiePlayer } from './animation/LottiePlayer.tsx'
import css from './Media.module.css'

type Props = {
  /** A stored path or a web address. */
  address: string
  /** Fills the place and loses what overflows, or fits inside it. */
  resizeMode?: 'cover' | 'contain'
  /** Plays only once. */
  once?: boolean
}

/** What operators upload in place of a built-in picture: a picture, a silent video or a vector animation. */
export function Media({ address, resizeMode = 'cover', once = false }: Props) {
  const visible = useIsVisible()
  const look = `${css.media} ${resizeMode === 'cover' ? css.cover : ''}`
  if (address.includes('json')) return <LottiePlayer source={address} loop={!once} autoPlay resizeMode={resizeMode} />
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
      />
    )
  }
  return <img className={look} src={fileAddress(address)} alt="" />
}
