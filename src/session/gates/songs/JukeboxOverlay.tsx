/*
 * Lets guests listen to the songs before they take one. After the fade-in the first song starts by
 * itself, and from then on playClip is the one way to a song, whether from the arrows, the play
 * button or the list of tracks. It keeps the position, the button, the turning record and the
 * sound in step. The song at the current position is what songPicked gets, playing or paused.
 */
import { useEffect, useRef, useState } from 'react'
import { useWait } from '../../../core/clock.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { playSound, stopSound } from '../../../platform/browser/sounds.ts'
import { fileAddress } from '../../../platform/files.ts'
import { GuestButton } from '../../../ui/guests/GuestButton.tsx'
import { Icon } from '../../../ui/Icon.tsx'
import { JukeboxIntroAnimation, jukeboxPicture } from '../../../ui/media/builtIn.ts'
import { type LottieControls, LottiePlayer } from '../../../ui/media/LottiePlayer.tsx'
import { Tile } from '../../../ui/Tile.tsx'
import css from './JukeboxOverlay.module.css'
import { Tracks } from './Tracks.tsx'

type Props = {
  /** Their paths. */
  songs: readonly string[]
  /**
   * Gets the path just as it stands in songs.
   */
  songPicked: (path: string) => void
  /** The guest leaves the choice to the booth. */
  randomizeJukebox: () => void
  onClose: () => void
}

/** As long as the animation in the styles. */
const FADE_IN = 500

/** Plays an event's songs, for its guests to choose one. */
export function JukeboxOverlay({ songs, songPicked, randomizeJukebox, onClose }: Props) {
  const { t } = useTranslation()
  // Until then the content is inert, so a tap meant for the screen before can't choose anything.
  const [ready, setReady] = useState(false)
  // No song yet: songs[-1] is undefined, which keeps both buttons of the footer disabled.
  const [current, setCurrent] = useState(-1)
  const [playing, setPlaying] = useState(false)
  // Null while no player is mounted, hence the optional calls.
  const record = useRef<LottieControls>(null)
  const song = songs[current]

  // Sound and taps begin together, once the page can be seen.
  useWait(FADE_IN, () => {
    setReady(true)
    playClip(0)
  })
  // The effect does nothing but return its cleanup: the sound stops when the page goes, be it by a
  // choice, the close button or guests who left.
  useEffect(() => stopSound, [])

  /** After the last song comes the first one. */
  function playClip(position: number) {
    // Adding the length first keeps the remainder from turning negative. With three songs, -1
    // gives 2 and 3 gives 0. A position may lie one step outside the list, as the arrows ask for.
    const index = (position + songs.length) % songs.length
    const next = songs[index]
    // An empty list makes the index NaN and ends here, before any state changes.
    if (!next) return
    setCurrent(index)
    setPlaying(true)
    record.current?.play()
    playSound(next)
  }

  // The position stays, so the play button returns to the same song and it can still be chosen.
  function pauseClip() {
    setPlaying(false)
    record.current?.pause()
    stopSound()
  }

  return (
    <div className={css.page}>
      <img className={css.picture} src={fileAddress(jukeboxPicture)} alt="" />
      <div className={css.content} inert={!ready}>
        <header className={css.titles}>
          <h1>{t('SETTING_VIDEO_JUKEBOX')}</h1>
          <p>{t('JUKEBOX_TEXT')}</p>
        </header>
        <div className={css.player}>
          <LottiePlayer ref={record} source={JukeboxIntroAnimation} loop className={css.record} />
          <i className={css.lines} />
          <button type="button" aria-label={t('LABEL_PREVIOUS_SONG')} onClick={() => playClip(current - 1)}>
            <Icon name="previous_song" size={32} />
          </button>
          <button
            type="button"
            aria-label={t(playing ? 'LABEL_PAUSE' : 'LABEL_PLAY')}
            className={css.play}
            onClick={() => (playing ? pauseClip() : playClip(current))}
          >
            <Icon name={playing ? 'pause' : 'play'} size={40} filled />
          </button>
          <button type="button" aria-label={t('LABEL_NEXT_SONG')} onClick={() => playClip(current + 1)}>
            <Icon name="next_song" size={32} />
          </button>
          <i className={css.lines} />
        </div>
        <Tracks songs={songs} current={current} onPress={playClip} />
        <footer className={css.footer}>
          <GuestButton onDark disabled={!song} onPress={() => song && songPicked(song)}>
            {t('JUKEBOX_NEXT')}
          </GuestButton>
          <button type="button" disabled={!song} onClick={randomizeJukebox}>
            {t('JUKEBOX_SURPRISE')}
          </button>
        </footer>
      </div>
      <Tile label={t('SESSION_OVERLAY_SELECTOR_CLOSE')} icon="close" className={css.close} onPress={onClose} />
    </div>
  )
}
