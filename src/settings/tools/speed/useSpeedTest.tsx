/*
 * Holds the sheets around a speed test: an offer, the progress, and then either the readings or a
 * failure. The measurement belongs to `NetworkSpeedTest`, which is drawn only during the progress
 * and calls back with its outcome. Readings become text through `describeSpeed`. A missing
 * connection gets its own sheet, and other failures are logged and end in a banner.
 */
import { useState } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import { config } from '../../../platform/config.ts'
import { open as openLink } from '../../../platform/internet/links.ts'
import { showBanner } from '../../../shell/banner.ts'
import { logError } from '../../../shell/errors.ts'
import { ErrorSheet } from '../../../ui/sheet/ErrorSheet.tsx'
import { LoaderSheet } from '../../../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { describeSpeed } from './describeSpeed.ts'
import type { SpeedTestMessage, SpeedTestResult } from './measureSpeed.ts'
import { NetworkSpeedTest } from './NetworkSpeedTest.tsx'

/** `open` offers the operator to measure the internet. The page draws `sheets`. */
export function useSpeedTest() {
  const { t } = useTranslation()
  // One value for all the sheets, so that two of them can't be open together. Undefined means that
  // none is.
  const [sheet, setSheet] = useState<'introduction' | 'progress' | 'result' | 'noInternet'>()
  const [result, setResult] = useState('')
  const close = () => setSheet(undefined)

  // This is also what starts the measurement, since it mounts `NetworkSpeedTest`. Any other value
  // unmounts the component, which cancels its run.
  const startNetworkSpeedTest = () => setSheet('progress')

  function finishedSpeedTest(readings: SpeedTestResult) {
    setResult(describeSpeed(readings))
    setSheet('result')
  }

  function errorSpeedTest({ type, value }: SpeedTestMessage) {
    // Something the operator can mend, so it isn't logged as an error.
    if (type === 'error-no-internet') return setSheet('noInternet')
    // The log gets the type and the value, such as "error-much-time More than 120 secs", while the
    // banner stays general.
    logError(`Error speed test: ${type} ${value}`)
    close()
    showBanner('ERROR_GENERIC')
  }

  const sheets = (
    <>
      <SettingsBottomSheet
        infoWindow
        show={sheet === 'introduction'}
        title={t('SETTING_SESSION_NETWORK_SPEED_TEST')}
        value={t('SETTING_SESSION_NETWORK_SPEED_ALERT_TEXT')}
        infoButtons={[{ title: t('SETTINGS_NETWORK_SPEED_BTN'), onPress: startNetworkSpeedTest }]}
        onClose={close}
      />
      <LoaderSheet show={sheet === 'progress'} title={`${t('SETTING_SESSION_NETWORK_LOADER')}...`} />
      {sheet === 'progress' && (
        <NetworkSpeedTest finishedSpeedTest={finishedSpeedTest} errorSpeedTest={errorSpeedTest} />
      )}
      <SettingsBottomSheet
        alert
        show={sheet === 'result'}
        title={t('SETTING_SESSION_NETWORK_FINISHED')}
        value={result}
        buttonText={t('SETTING_TRIGGERS_INFO_LINK_TEXT')}
        cancelText={t('BACKGROUND_GALLERY_CLOSE')}
        onConfirm={() => openLink(config.UPLOAD_SPEED_HELP_URL)}
        onClose={close}
      />
      <ErrorSheet text={t('ALERT_NO_INTERNET')} show={sheet === 'noInternet'} onClose={close} />
    </>
  )
  return { open: () => setSheet('introduction'), sheets }
}
