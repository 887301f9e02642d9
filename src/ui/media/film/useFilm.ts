import { type SyntheticEvent, useEffect, useRef, useState } from 'react'
import { getExperience } from '../../../core/booths.ts'
import { ofDevice, useWait } from '../../../core/clock.ts'
import { debugLog } from '../../../core/log/debugLog.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { EXP_BOOTH_VOLUME } from '../../../core/storageKeys.ts'
import { storageGet } from '../../../core/store.ts'
import { useIsFocused } from '../../../shell/navigation.ts'
import { tellPresence } from '../../touch/useIdle.ts'
import { play, usePageVisible } from '../films.ts'

/** After so long guests read that a film can't be shown. It shows all the same if it comes late. */
const LONGEST_START = 5000

/**
 * A film with its sound, and what its controls show. It plays at once and rests while it can't be seen; when guests come
 * back from its still, it begins anew.
 */
export function useFilm(address: string, covered = false) {
  const video = useRef<HTMLVideoElement>(null)
  const plays = useRef(true)
  /** Whoever watches is there without a touch: to its end, and again when they have started or moved it themselves. */
  const isAttended = useRef(true)
  const [film, setFilm] = useState(() => ({ playing: true, position: 0, duration: 0, muted: startsMuted() }))
  const [state, setState] = useState<'loading' | 'loaded' | 'broken'>('loading')
  useWait(ofDevice(LONGEST_START), () => state === 'loading' && setState('broken'))

  const follow = () => {
    const { current } = video
    if (!current) return
    const { paused, currentTime, duration, muted } = current
    setFilm({ playing: !paused, position: currentTime, duration: Number.isFinite(duration) ? duration : 0, muted })
  }
  const start = () => video.current && play(video.current).then(follow)

  const pageVisible = usePageVisible()
  const watched = useIsFocused() && pageVisible && !covered
  useEffect(() => {
    const { current } = video
    if (!watched || !current) return
    if (plays.current) start()
    return () => {
      plays.current = !current.paused
      current.pause()
    }
  }, [watched])
  useEffect(() => {
    if (!covered || !video.current) return
    video.current.currentTime = 0
    plays.current = true
    isAttended.current = true
  }, [covered])

  return {
    ...film,
    state,
    toggle() {
      isAttended.current = true
      if (film.playing) video.current?.pause()
      else start()
    },
    mute() {
      if (video.current) video.current.muted = !film.muted
    },
    seek(seconds: number) {
      isAttended.current = true
      if (video.current) video.current.currentTime = Math.round(seconds * 10) / 10
    },
    /** Of the video element. */
    props: {
      ref: video,
      muted: film.muted,
      onPlay: follow,
      onPause: follow,
      onTimeUpdate() {
        follow()
        if (isAttended.current) tellPresence()
      },
      onDurationChange: follow,
      onVolumeChange: follow,
      onLoadedMetadata({ currentTarget: { style, videoWidth, videoHeight } }: SyntheticEvent<HTMLVideoElement>) {
        style.setProperty('--ratio', String(videoWidth / videoHeight))
      },
      // Also one that was loaded again: the device host has been away.
      onLoadedData() {
        setState('loaded')
        if (watched && plays.current) start()
      },
      onEnded() {
        isAttended.current = false
        if (video.current) video.current.currentTime = 0
      },
      onError({ currentTarget }: SyntheticEvent<HTMLVideoElement>) {
        debugLog(`Can't play ${address}: ${currentTarget.error?.message}`)
        setState('broken')
      },
    },
  }
}

/** The operator has turned an experience's sound off. */
function startsMuted() {
  const volume = storageGet(EXP_BOOTH_VOLUME)
  return !!(getExperience(readPreferences()) && volume) && Number(volume) === 0
}
