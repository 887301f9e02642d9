/*
 * Leads the operator from a warning to the choice of a song, and from there to a report. `open`
 * shows the prompt, its confirmation the picker, and the picker hands the file to
 * `handleChooseFile`. From then on the sheets follow the shared status and the stored count rather
 * than this hook's own state, so a page that is opened later shows the same progress or report.
 */
import { useState } from 'react'
import { OLD_SOUNDS } from '../../../core/storageKeys.ts'
import { useJson, writeJson } from '../../../core/store.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { LoaderSheet } from '../../../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { findFilms, handleChooseFile, useStatus } from './replaceAudio.ts'

/** One song for all films: `open` asks for it, and the page draws `sheets`. */
export function useReprocessing() {
  const { t } = useTranslation()
  const [opened, setOpened] = useState<'prompt' | 'picker'>()
  const status = useStatus()
  // Undefined means that there is nothing to report, 0 that all films were replaced, and 2 that
  // two still have their old sound. Zero therefore has to be told from undefined below.
  const left = useJson<number>(OLD_SOUNDS)
  const close = () => setOpened(undefined)
  // The report is shown for as long as a count is stored, so removing the count is what closes it.
  const forget = () => writeJson(OLD_SOUNDS, undefined)

  async function open() {
    // `findFilms` has shown its own banner when there are none.
    if ((await findFilms()).length > 0) setOpened('prompt')
  }

  const sheets = (
    <>
      <SettingsBottomSheet
        alert
        title={t('SETTINGS_AI_ALERT_TITLE')}
        value={t('SETTINGS_REPROCESS_AUDIO_PROMPT')}
        buttonText={t('SETTINGS_REPROCESS_AUDIO_PROMPT_BTN')}
        cancelText={t('BTN_CANCEL')}
        confirmAlertStyle
        show={opened === 'prompt'}
        onConfirm={() => setOpened('picker')}
        onClose={close}
      />
      <SettingsBottomSheet
        uploader
        uploaderType="audio"
        title={t('SETTINGS_REPROCESS_AUDIO')}
        subtitle={t('SETTINGS_REPROCESS_AUDIO_DESCRIPTION')}
        resetValue
        show={opened === 'picker'}
        onConfirm={handleChooseFile}
        onClose={close}
      />
      <LoaderSheet title={status} show={status !== undefined} />
      <SettingsBottomSheet
        infoWindow
        title={t(left ? 'CLOSE_EVENT_WARNING_TITLE' : 'SETTING_SESSION_COMPRESS_ALERT_TITLE')}
        value={left ? `${t('SETTINGS_REPROCESS_AUDIO_LEFT')} ${left}` : t('SETTINGS_REPROCESS_AUDIO_SUCCESS')}
        infoButtons={[{ title: t('BTN_UNDERSTOOD'), onPress: forget }]}
        show={status === undefined && left !== undefined}
        onClose={forget}
      />
    </>
  )
  return { open, sheets }
}
