/*
 * Gives a screen one function to leave with and the sheets that go with it. One state value
 * decides which sheet shows, so two are never open at once. `exit` either asks first or goes
 * straight to `leave`, which keeps the loader up until `exitEvent` answers.
 */
import { useState } from 'react'
import { readPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { navigate } from '../../shell/navigation.ts'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { exitEvent } from './closeEvent.ts'
import { StatisticsLeft } from './StatisticsLeft.tsx'

/** `exit` leaves a test event or a station, and asks before something would be lost. The screen draws `exitSheets`. */
export function useExit() {
  const { t } = useTranslation()
  const [sheet, setSheet] = useState<'question' | 'leaving' | 'statisticsLeft'>()
  const hide = () => setSheet(undefined)

  async function leave(withoutStatistics = false) {
    setSheet('leaving')
    // With any other answer the loader stays, as nothing here hides it.
    if ((await exitEvent({ withoutStatistics })) === 'statisticsLeft') setSheet('statisticsLeft')
  }

  function exit() {
    const { onlineSyncMode, isTestingEvent } = readPreferences()
    // Only a station outside a test event gets the question.
    if (onlineSyncMode && !isTestingEvent) setSheet('question')
    else leave()
  }

  const exitSheets = (
    <>
      <SettingsBottomSheet
        alert
        confirmAlertStyle
        show={sheet === 'question'}
        title={t('EXIT_SHARING_ALERT_TITLE')}
        value={t('EXIT_SHARING_ALERT_TEXT')}
        buttonText={t('EXIT_SHARING_ALERT_EXIT_TEXT')}
        cancelText={t('EXIT_SHARING_ALERT_QUEUE_TEXT')}
        onConfirm={() => leave()}
        onCancelAction={() => {
          // Hidden first, so that the question is not still open when the operator comes back from
          // the queue.
          hide()
          navigate('Queue', {})
        }}
        onClose={hide}
      />
      <StatisticsLeft show={sheet === 'statisticsLeft'} onConfirm={() => leave(true)} onClose={hide} />
      <LoaderSheet show={sheet === 'leaving'} title={t('EXIT_SHARING_ALERT_TITLE')} />
    </>
  )
  return { exit, exitSheets }
}
