import { useState } from 'react'
import { navigate, push } from '../../app/navigation.ts'
import { readPreferences, useFromPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { getIpAddress } from '../../platform/device.ts'
import { PageRow } from '../../settings/rows/PageRow.tsx'
import { Icon } from '../../ui/Icon.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { useTapGuard } from '../../ui/useTapGuard.ts'
import { exitEvent } from './closeEvent.ts'
import { type Exit, findExits, isQueuePageBuilt } from './exits.ts'
import { StatisticsLeft } from './StatisticsLeft.tsx'

/** The rows that lead out of the event, with what each asks before. */
export function EventExits() {
  const { t } = useTranslation()
  const exits = useFromPreferences(findExits)
  const guard = useTapGuard(1000)
  const [sheet, setSheet] = useState<'question' | 'leaving' | 'statisticsLeft' | 'offline'>()
  const hide = () => setSheet(undefined)

  async function leave(withoutStatistics = false) {
    setSheet('leaving')
    if ((await exitEvent({ withoutStatistics })) === 'statisticsLeft') setSheet('statisticsLeft')
  }

  function press(exit: Exit) {
    if (exit === 'MENU_CLOSE_EVENT') return openClosing(() => setSheet('offline'))
    if (exit === 'MENU_EXIT_ONLINE_SYNC' && !readPreferences().isTestingEvent) return setSheet('question')
    return leave()
  }

  return (
    <>
      {exits.map((exit) => (
        <PageRow
          key={exit}
          icon={<Icon name="logout" size={20} />}
          title={t(exit)}
          onPress={() => guard(() => press(exit))}
        />
      ))}
      <SettingsBottomSheet
        alert
        confirmAlertStyle
        show={sheet === 'question'}
        title={t('EXIT_SHARING_ALERT_TITLE')}
        value={t('EXIT_SHARING_ALERT_TEXT')}
        buttonText={t('EXIT_SHARING_ALERT_EXIT_TEXT')}
        cancelText={t(isQueuePageBuilt() ? 'EXIT_SHARING_ALERT_QUEUE_TEXT' : 'BTN_CANCEL')}
        onConfirm={() => leave()}
        onCancelAction={() => {
          hide()
          if (isQueuePageBuilt()) navigate('Queue', {})
        }}
        onClose={hide}
      />
      <StatisticsLeft show={sheet === 'statisticsLeft'} onConfirm={() => leave(true)} onClose={hide} />
      <SettingsBottomSheet
        loader
        disableClose
        show={sheet === 'leaving'}
        title={t('EXIT_SHARING_ALERT_TITLE')}
        onClose={() => {}}
      />
      <SettingsBottomSheet
        infoWindow
        show={sheet === 'offline'}
        title={t('ALERT_ERROR')}
        value={t('ALERT_NO_INTERNET')}
        infoButtons={[{ title: t('BTN_OK'), onPress: hide }]}
        onClose={hide}
      />
    </>
  )
}

/** Whoever got into a menu without any protection shows the event's code first. */
async function openClosing(onOffline: () => void) {
  const { qrRequired, passwordRequired } = readPreferences()
  if (!(await getIpAddress())) return onOffline()
  if (qrRequired || passwordRequired) push('CloseEvent', { eventAlreadyClosed: false })
  else push('ScanQREvent', { isTestingEvent: false, closingEvent: true })
}
