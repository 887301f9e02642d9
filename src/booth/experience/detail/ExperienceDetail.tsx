/*
 * Shows an experience or a game with its animation, texts, badges and music, and leads on from it.
 * The info file is read first; the record made from it decides whether a touch does anything and
 * which song plays. A touch then opens the game, the question or the session. Sounds and music
 * start at the stored volume, and the volume button passes later changes on to what is already
 * playing. The tap guard is shared by leaving and starting, so that only one of them happens.
 */
import { useEffect, useRef } from 'react'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { sendLogEvent } from '../../../core/internet/analytics.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { type Music, playMusic, playSound, setSoundVolume } from '../../../platform/browser/sounds.ts'
import { fileAddress } from '../../../platform/files.ts'
import { goBack, navigate, useBackKey, useIsFocused } from '../../../shell/navigation.ts'
import type { Routes } from '../../../shell/screens.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { BlurredPicture } from '../../../ui/media/BlurredPicture.tsx'
import { LottiePlayer } from '../../../ui/media/LottiePlayer.tsx'
import { ABANDONED, useIdle } from '../../../ui/touch/useIdle.ts'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import { useScreenSize } from '../../../ui/useScreenSize.ts'
import { experienceButton, experienceSound } from '../paths.ts'
import { VolumeButton } from '../VolumeButton.tsx'
import { readVolume } from '../volume.ts'
import css from './ExperienceDetail.module.css'
import { canStart, getBadges, inLanguage, readExperience } from './info.ts'
import { startExperience } from './startExperience.ts'

/** Beneath the voices of guests who are filmed. */
const IN_SESSION = 0.1
/** Of the booth's volume. */
const PAGE_SOUNDS = 0.3

/** What an experience or a game is about. A touch on its animation starts it. */
export function ExperienceDetail({ item }: Routes['ExperienceDetail']) {
  const { t } = useTranslation()
  const screen = useScreenSize()
  // Both are undefined until the file has been read, and stay so when it can't be parsed. The page
  // shows meanwhile with what the item itself has.
  const { info, record } = useAnswer(readExperience, item.info) ?? {}
  const music = useMusic(record?.backgroundMusicPath)
  const guard = useTapGuard(1000)
  useEffect(() => void playSound(experienceSound('enter_detail'), PAGE_SOUNDS * readVolume()), [])
  useIdle(useIsFocused(), ABANDONED, () => navigate('Main'))
  // Returns true even when the guard ignores the press, so that the key has no other effect on
  // this page.
  useBackKey(() => {
    leave()
    return true
  })

  function leave() {
    guard(() => {
      playSound(experienceSound('exit_detail'), PAGE_SOUNDS * readVolume())
      goBack()
    })
  }

  function openGame(url: string) {
    sendLogEvent('experience_game_started', record?.key ? { key: record.key } : {})
    navigate('Game', { url, gameTitle: item.name })
  }

  // With a question the session is started by `ExperienceChoice` instead, and the callback below
  // isn't used.
  function openExperience() {
    if (!record) return
    if (record.showChoice) return navigate('ExperienceChoice', { item: record })
    // Runs only when nothing stands in the way of the session, perhaps after guests have given
    // their consent. Until then the music goes on as it was.
    startExperience(record, () => {
      sendLogEvent('experience_session_started', { key: record.key })
      if (record.type !== 'video') return
      if (record.stopBgMusicInSession) music.current?.stop()
      else music.current?.lowerTo(IN_SESSION)
    })
  }

  const { gamePath } = item
  // A game needs only its address, an experience a record that can lead to a result. Otherwise
  // `open` is undefined, and both the button and the hand over it depend on that.
  const open = gamePath ? () => openGame(gamePath) : record && canStart(record) ? openExperience : undefined

  return (
    <main className={css.page}>
      <BlurredPicture address={item.backgroundImage} {...screen} className={css.backdrop} />
      <header className={css.header}>
        <button type="button" onClick={leave}>
          <Icon name="close" />
          {t('BTN_BACK')}
        </button>
      </header>
      <h1 className={css.title} aria-label={item.name}>
        <img src={fileAddress(item.titleImage)} alt="" />
      </h1>
      <button
        type="button"
        aria-label={item.name}
        className={css.animation}
        disabled={!open}
        onClick={() => open && guard(open)}
      >
        <LottiePlayer source={item.gameImage ?? item.experienceImage ?? ''} loop autoPlay resizeMode="cover" />
        {open && (
          <span className={css.hand}>
            <Icon name="touch" />
          </span>
        )}
      </button>
      <p className={css.description}>{inLanguage(info?.description)}</p>
      <footer className={css.badges}>
        {info &&
          getBadges(info).map((badge) => (
            <img key={badge} src={fileAddress(experienceButton(`btn_${badge}`))} alt="" />
          ))}
      </footer>
      <VolumeButton
        onChange={(volume) => {
          music.current?.setVolume(volume)
          setSoundVolume(volume)
        }}
      />
    </main>
  )
}

/** Plays the song as long as the page is there, also beneath the session that it leads to. */
function useMusic(song: string | undefined) {
  const music = useRef<Music>(undefined)
  // No song is known on the first render, so the music begins once the record is there. The
  // clean-up stops it when the page goes or the path changes. A session on top does neither, which
  // is why `openExperience` has to lower or stop it.
  useEffect(() => {
    if (!song) return
    const playing = playMusic(song, readVolume())
    music.current = playing
    return playing.stop
  }, [song])
  return music
}
