import { type CSSProperties, useEffect, useEffectEvent, useState } from 'react'
import { after, ofDevice } from '../../core/clock.ts'
import { isVideo } from '../../core/media/fileTypes.ts'
import { fileAddress } from '../../platform/files.ts'
import { FilmView } from '../../ui/media/FilmView.tsx'
import { play } from '../../ui/media/films.ts'
import css from './SlideView.module.css'

type Props = {
  path: string
  /** How long a photo stands, in milliseconds; 0 for ever. A film plays to its end. */
  time: number
  /** Until then the slide before is in its place. */
  isShown: boolean
  /** It can be drawn at once. */
  onReady: () => void
  onEnd: () => void
}

/** What can't be shown by then never will be. */
const LONGEST_START = 5000
/** What is broken ends no sooner: were it the only slide, it would come again without a pause. */
const SHORTEST = 1000
/** So long after its time, a film has stopped on its way. */
const LATE = 5000
const LONGEST_FILM = 3_600_000

type State = { name: 'loading' } | { name: 'broken' } | { name: 'ready'; shape: number; length?: number }

/** A photo, or a film with its sound, in its own shape and as large as its place allows. */
export function SlideView({ path, time, isShown, onReady, onEnd }: Props) {
  const [state, setState] = useState<State>({ name: 'loading' })
  const wait = getWait(state, time)
  const end = useEffectEvent(onEnd)
  useEffect(() => (wait ? after(wait, () => end()) : undefined), [state, wait])

  function show(width: number, height: number, length?: number) {
    setState({ name: 'ready', shape: width / height, length })
    onReady()
  }
  const view = {
    className: css.slide,
    'data-shown': isShown,
    style: { '--shape': state.name === 'ready' ? state.shape : 1 } as CSSProperties,
    onError: () => setState({ name: 'broken' }),
  }
  if (isVideo(path)) return <Film {...view} address={path} onReady={show} onEnded={onEnd} />
  return (
    <img
      {...view}
      src={fileAddress(path)}
      alt=""
      decoding="sync"
      onLoad={async ({ currentTarget: picture }) => {
        // Nobody sees it being built up.
        await picture.decode().catch(() => {})
        if (picture.isConnected) show(picture.naturalWidth, picture.naturalHeight)
      }}
    />
  )
}

/** Milliseconds until the next slide, whatever the file does; 0 for ever. */
function getWait(state: State, time: number) {
  if (state.name === 'loading') return ofDevice(LONGEST_START)
  if (state.name === 'broken') return Math.max(SHORTEST, time)
  return state.length === undefined ? time : ofDevice(Math.min(state.length * 1000 + LATE, LONGEST_FILM))
}

type FilmProps = React.ComponentProps<typeof FilmView> & {
  onReady: (width: number, height: number, length: number) => void
}

const begin = (video: HTMLVideoElement | null) => {
  if (video) play(video)
}

function Film({ onReady, ...props }: FilmProps) {
  return (
    <FilmView
      {...props}
      ref={begin}
      onLoadedData={({ currentTarget: { videoWidth, videoHeight, duration } }) =>
        onReady(videoWidth, videoHeight, duration)
      }
    />
  )
}
