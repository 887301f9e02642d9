/*
 * Shows a song's words with the line being sung marked, and plays the song while the guests are
 * filmed. The words come from the stored session data, and a hook turns the time into the index of
 * a line. Each start waits 200 ms before the song, and the hook's cleanup ends both the song and
 * the counting.
 */
import { type CSSProperties, useEffect, useMemo, useState } from 'react'
import { after, every, now } from '../../../core/clock.ts'
import { usePreference } from '../../../core/preferences.ts'
import { getSoundPosition, playSound } from '../../../platform/browser/sounds.ts'
import { karaokeSong } from '../paths.ts'
import { readVolume } from '../volume.ts'
import css from './KaraokeOverlay.module.css'
import { findLine, type LyricsLine, readLyrics, SONG_BEGINS } from './lyrics.ts'

type Props = {
  /** While the guests are filmed. */
  start: boolean
}

/** The words of the experience's song, which begins and ends with the clip. */
export function KaraokeOverlay({ start }: Props) {
  const experience = usePreference('experienceSessionData')
  const lyrics = experience?.karaoke?.lyrics ?? ''
  // The effect in useSong depends on this array, so a new one on each render would start the song
  // again.
  const lines = useMemo(() => readLyrics(lyrics), [lyrics])
  const sung = useSong(start, lines, experience && karaokeSong(experience.key))
  // Until the first start the line at 0 ms is marked, if the song has one; otherwise -1 marks
  // none.
  const current = sung ?? findLine(lines, 0)
  return (
    <div className={css.karaoke}>
      <div className={css.words}>
        <ol
          className={sung === undefined ? css.waiting : ''}
          style={{ '--sung': Math.max(0, current) } as CSSProperties}
        >
          {lines.map(({ text }, index) => (
            <li key={index} className={index === current ? css.current : ''} aria-current={index === current}>
              {text && <span>{text}</span>}
            </li>
          ))}
        </ol>
      </div>
    </div>
  )
}

/** Plays the song, if there is one, and answers the line that is sung. The clock counts where it can't be heard. */
function useSong(start: boolean, lines: readonly LyricsLine[], song?: string | null) {
  const [current, setCurrent] = useState<number>()
  useEffect(() => {
    if (!start) return
    // Lies 200 ms ahead, so the counted time is negative until the song is due.
    const begun = now() + SONG_BEGINS
    let stop: (() => void) | undefined
    const cancel = after(SONG_BEGINS, () => {
      if (song) stop = playSound(song, readVolume())
    })
    // The position counts only once this effect has started its song, and a position of 0 counts
    // too. Without one, 1300 ms after the start is 1100 ms into the words.
    const follow = () => setCurrent(findLine(lines, (stop && getSoundPosition()) ?? now() - begun))
    follow()
    const stopFollowing = every(100, follow)
    return () => {
      cancel()
      stopFollowing()
      stop?.()
    }
  }, [start, lines, song])
  return current
}
