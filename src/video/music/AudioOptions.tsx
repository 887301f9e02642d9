/*
 * Lets an operator add, replace or remove the sound of a session type's films through a chain of
 * sheets. The first sheet offers three kinds of sound while there is none, and removal or
 * replacement once there is one; its choice closes it and opens the next. Songs from the two
 * upload sheets and from the library all go through `save`, and `useUpload` follows the work and
 * supplies the notice. What is current comes from the entry in the props, while the local state
 * holds no more than which sheet is open.
 */
import { useState } from 'react'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { VideoEffect } from '../../core/media/videoEffects.ts'
import { usePreference } from '../../core/preferences.ts'
import type { VideoEffectEntry } from '../../core/records.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { RemovalQuestion } from '../../settings/files/RemovalQuestion.tsx'
import { useUpload } from '../../settings/files/useUpload.tsx'
import { SettingsRowSwitch } from '../../ui/rows/SettingsRowSwitch.tsx'
import { SettingsBottomSheet, type UploadSlot } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { FilmType } from '../effects/editor/filters.ts'
import css from './AudioOptions.module.css'
import { type SongKind, saveSongs } from './saveSongs.ts'
import { useMusicLibrary } from './useMusicLibrary.tsx'

type Props = {
  sessionType: FilmType
  currentAudioEffects: readonly VideoEffectEntry[]
  show: boolean
  onClose: () => void
}

/** Asks what is heard in a session type's films: a song, several for guests to choose from, or one of the library. */
export function AudioOptions({ sessionType, currentAudioEffects: [entry], show, onClose }: Props) {
  const { t } = useTranslation()
  const [sheet, setSheet] = useState<'audio' | 'jukebox' | 'removal'>()
  const { notice, follow } = useUpload()
  const { word, effects } = sessionTypes[sessionType]
  const isRandom = usePreference(effects.randomSong)
  // An entry has one path, several or none, and this makes a list of them all: 'a.mp3' becomes
  // ['a.mp3'], a list stays as it is, and a missing entry gives [].
  const songs = [entry?.uri ?? []].flat()
  // The library gets the first song whatever kind of entry it belongs to, to mark it as current if
  // it came from there.
  const library = useMusicLibrary(songs[0], (song) => save('music_template', [song]))
  const close = () => setSheet(undefined)

  function save(kind: SongKind, chosen: readonly UploadSlot[]) {
    // All songs that the entry has go along, whatever their kind: those that are not among the
    // chosen ones give up their place, also when a jukebox becomes a single song.
    const work = saveSongs(
      sessionType,
      kind,
      chosen.flatMap((file) => file ?? []),
      songs,
    )
    // Without a change `saveSongs` answers nothing, and then there is no upload to follow.
    if (work) follow(work)
  }

  const kinds = [
    {
      effect: VideoEffect.AUDIO,
      title: t('VIDEO_EFFECTS_AUDIO'),
      subTitle: t('VIDEO_EFFECTS_AUDIO_DESCRIPTION'),
      icon: 'upload',
      edit: t('VIDEO_EFFECTS_CHANGE_AUDIO'),
      open: () => setSheet('audio'),
    },
    {
      effect: VideoEffect.JUKEBOX,
      title: t('SETTING_VIDEO_JUKEBOX'),
      subTitle: t('SETTING_VIDEO_JUKEBOX_DESCRIPTION'),
      icon: 'songs',
      edit: t('VIDEO_EFFECTS_CHANGE_JUKEBOX'),
      open: () => setSheet('jukebox'),
    },
    {
      effect: VideoEffect.MUSIC,
      title: t('VIDEO_EFFECTS_MUSIC'),
      subTitle: t('VIDEO_EFFECTS_MUSIC_DESCRIPTION'),
      icon: 'music',
      edit: t('VIDEO_EFFECTS_CHANGE_MUSIC'),
      open: library.open,
    },
  ] as const
  // Undefined without an entry, and also for an effect that is none of these three. In both cases
  // the operator is offered all kinds.
  const kind = kinds.find(({ effect }) => effect === entry?.effect)
  const choices = kind
    ? ([
        { title: t('VIDEO_EFFECTS_AUDIO_DELETE'), icon: 'trash', open: () => setSheet('removal') },
        { title: t('VIDEO_EFFECTS_AUDIO_REPLACE'), icon: 'edit', open: kind.open },
      ] as const)
    : kinds
  const files = songs.map((uri) => ({ uri, name: getNameFromPath(uri) }))
  // A sheet starts with the stored files only if they are of its own kind. With a single song
  // stored, the jukebox sheet therefore starts empty.
  const filesOf = (effect: VideoEffect) => (entry?.effect === effect ? files : [])

  return (
    <>
      <SettingsBottomSheet
        iconList
        title={kind ? kind.edit : t('VIDEO_EFFECTS_ADD_MUSIC_AUDIO')}
        options={choices}
        show={show}
        onClose={onClose}
        onConfirm={(title) => {
          onClose()
          // The sheet reports the title of the choice, so the titles within one list must differ:
          // of two equal ones `find` would open the first.
          choices.find((choice) => choice.title === title)?.open()
        }}
      />
      <SettingsBottomSheet
        uploader
        uploaderType="audio"
        title={t('SETTING_VIDEO_AUDIO_ADD')}
        subtitle={t('SETTING_VIDEO_AUDIO_ADD_SUBTITLE')}
        buttonText={t('SETTINGS_FILEUPLOADER_BTN')}
        value={filesOf(VideoEffect.AUDIO)}
        show={sheet === 'audio'}
        onClose={close}
        onConfirm={(chosen) => save('audio', chosen)}
      />
      <SettingsBottomSheet
        uploader
        uploaderType="audio"
        uploadAmount={3}
        title={t('SETTING_VIDEO_JUKEBOX_ADD')}
        subtitle={t('SETTING_VIDEO_JUKEBOX_ADD_SUBTITLE')}
        buttonText={t('SETTINGS_FILEUPLOADER_BTN')}
        value={filesOf(VideoEffect.JUKEBOX)}
        extraComponent={
          <div className={css.random}>
            <SettingsRowSwitch
              title={t('SETTING_VIDEO_RANDOMIZE')}
              value={isRandom}
              onToggle={() => dataUploader([{ key: `${word}_jukebox_random`, val: !isRandom }])}
            />
          </div>
        }
        show={sheet === 'jukebox'}
        onClose={close}
        onConfirm={(chosen) => save('jukebox', chosen)}
      />
      <RemovalQuestion
        setting={{ key: `${word}_audio`, deleteArray: files }}
        show={sheet === 'removal'}
        onClose={close}
      />
      {library.sheets}
      {notice}
    </>
  )
}
