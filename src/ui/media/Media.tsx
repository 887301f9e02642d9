import { useEffect, useEffectEvent, useReducer, useState } from 'react'
import { ofDevice, useWait } from '../../core/clock.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { useOnce } from '../../core/hooks/useOnce.ts'
import { isJSON, isVideo } from '../../core/media/fileTypes.ts'
import { onReplacement } from '../../platform/files.ts'
import { useIsVisible } from '../../shell/navigation.ts'
import { decodePicture } from './atHand.ts'
import { FilmView } from './FilmView.tsx'
import { play, usePageVisible } from './films.ts'
import { LottiePlayer } from './LottiePlayer.tsx'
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
  /** Called once, when it has played to its end, a picture has been seen for a while, or nothing can be shown. */
  onEnd?: () => void
}

/** How long a picture stands in the place of an animation. */
const PICTURE_TIME = 4000
/** Guests wait no longer for a video to begin, and then to end, whatever is wrong with it. */
const LONGEST_START = 5000
const LONGEST_FILM = 120_000
/** So long after its time, a longer one has stopped on its way. */
const LATE = 5000

/** What operators upload in place of a built-in picture: a picture, a video or a vector animation. */
export function Media({ address, resizeMode = 'cover', once = false, onEnd, ...props }: Props) {
  const look = `${css.media} ${resizeMode === 'cover' ? css.cover : ''}`
  // The event's people may exchange a file under its name while guests look at it.
  const [version, renew] = useReducer((version: number) => version + 1, 0)
  useEffect(() => onReplacement((path) => address.endsWith(path) && renew()), [address])
  if (isJSON(address)) {
    return (
      <LottiePlayer
        key={version}
        source={address}
        loop={!once}
        autoPlay
        resizeMode={resizeMode}
        onReady={props.onReady}
        // What repeats has no other end.
        onFinish={once ? (cancelled) => !cancelled && onEnd?.() : props.onBroken}
      />
    )
  }
  const Content = isVideo(address) ? Film : Picture
  return <Content key={version} {...props} address={address} look={look} once={once} onEnd={onEnd} />
}

type ContentProps = Omit<Props, 'resizeMode'> & { look: string }

function Film({ address, look, once, sound, onReady, onBroken, onEnd }: ContentProps) {
  const pageVisible = usePageVisible()
  const visible = useIsVisible() && pageVisible
  const [longest, setLongest] = useState(LONGEST_START)
  const end = useOnce(onEnd)
  useWait(ofDevice(longest), end)
  return (
    <FilmView
      className={look}
      address={address}
      ref={(video) => {
        if (!visible) video?.pause()
        else if (video && !video.ended) play(video)
      }}
      loop={!once}
      muted={!sound}
      onLoadedData={({ currentTarget: { duration } }) => {
        // Not every film says how long it is.
        setLongest(Math.max(LONGEST_FILM, Number.isFinite(duration) ? duration * 1000 + LATE : 0))
        onReady?.()
      }}
      onEnded={end}
      onError={() => {
        onReady?.()
        onBroken?.()
        end()
      }}
    />
  )
}

/** Nobody sees a picture being built up: until it is decoded, the one before stays. */
function Picture({ address, look, onReady, onBroken, onEnd }: ContentProps) {
  const decoded = useAnswer(decodePicture, address)
  const ready = useEffectEvent(() => onReady?.())
  useEffect(() => {
    if (decoded) ready()
  }, [decoded])
  const end = useOnce(onEnd)
  useWait(PICTURE_TIME, end)
  return (
    decoded && (
      <img
        className={look}
        src={decoded.src}
        decoding="sync"
        alt=""
        onError={() => {
          onBroken?.()
          end()
        }}
      />
    )
  )
}
