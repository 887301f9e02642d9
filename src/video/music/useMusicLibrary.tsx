import { useState } from 'react'
import { encodeFileName } from '../../core/values/texts.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { FileEntry } from '../../platform/files.ts'
import { DownloadSheets, type DownloadStep } from '../../ui/sheet/DownloadSheets.tsx'
import { SettingsBottomSheet, type SheetFile } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { chosenValue } from '../../ui/sheet/selection.ts'
import { downloadMusic, getMusicFiles } from './downloadMusicLibrary.ts'

/**
 * Lets the operator choose a song of the library, which may have to be fetched first. `stored` is the booth's copy of the
 * last one, which `onChoose` gets when it is chosen again. The page draws `sheets`.
 */
export function useMusicLibrary(stored: string | undefined, onChoose: (song: SheetFile) => void) {
  const { t } = useTranslation()
  const [songs, setSongs] = useState<readonly FileEntry[]>([])
  const [sheet, setSheet] = useState<'songs' | DownloadStep>()
  const close = () => setSheet(undefined)
  const current = songs.find(({ name }) => stored?.endsWith(`-${encodeFileName(name)}`))

  async function open(otherwise: 'question' | 'failure' = 'question') {
    const found = await getMusicFiles()
    setSongs(found)
    setSheet(found.length ? 'songs' : otherwise)
  }

  async function handleDownloadMusic() {
    setSheet('loading')
    await downloadMusic()
    await open('failure')
  }

  const sheets = (
    <>
      <SettingsBottomSheet
        playAudio
        title={t('SETTING_VIDEO_MUSIC_ADD')}
        subtitle={t('SETTING_VIDEO_MUSIC_ADD_SUBTITLE')}
        options={songs.map(({ path, name }) => ({ value: path, label: name }))}
        value={current?.path ?? ''}
        show={sheet === 'songs'}
        onClose={close}
        onConfirm={(choice) => {
          const song = songs.find(({ path }) => path === chosenValue(choice))
          // Of a path without this beginning `placeFiles` makes no copy.
          if (song) onChoose(song === current ? { uri: stored } : { uri: `file://${song.path}`, name: song.name })
        }}
      />
      <DownloadSheets
        step={sheet === 'songs' ? undefined : sheet}
        title={t('ALERT_DOWNLOAD_MUSIC_TITLE')}
        value={t('ALERT_DOWNLOAD_MUSIC_TEXT')}
        onDownload={handleDownloadMusic}
        onClose={close}
      />
    </>
  )
  return { open: () => open(), sheets }
}
