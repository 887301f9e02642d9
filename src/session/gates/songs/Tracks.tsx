import { useEffect, useRef } from 'react'
import { Icon } from '../../../ui/Icon.tsx'
import { getTitle } from './songs.ts'
import css from './Tracks.module.css'

type Props = {
  songs: readonly string[]
  /** The position of the song that the guest hears. */
  current: number
  onPress: (index: number) => void
}

/** The songs of a jukebox. The current one is always in view. */
export function Tracks({ songs, current, onPress }: Props) {
  const list = useRef<HTMLOListElement>(null)
  useEffect(() => {
    list.current?.children[current]?.scrollIntoView({ block: 'nearest' })
  }, [current])
  return (
    <ol ref={list} className={css.tracks}>
      {songs.map((song, index) => (
        <li key={index}>
          <button type="button" aria-current={index === current} className={css.track} onClick={() => onPress(index)}>
            <Icon name={index === current ? 'sound_on' : 'music'} size={28} />
            <span>
              <small>Track {index + 1}</small>
              <b>{getTitle(song)}</b>
            </span>
          </button>
        </li>
      ))}
    </ol>
  )
}
