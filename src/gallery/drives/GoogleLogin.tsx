import { useEffect, useState } from 'react'
import { sendLogEvent } from '../../core/internet/analytics.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { type TextKey, useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { GoogleSignIn } from './GoogleSignIn.tsx'

/** What isn't here is shown as Google says it. */
const faults: Record<string, TextKey | undefined> = {
  cancelled: 'SETTING_CLOUD_DRIVE_ERROR_1',
  inProgress: 'SETTING_CLOUD_DRIVE_ERROR_2',
  unavailable: 'SETTING_CLOUD_DRIVE_ERROR_3',
}

const switchOff = () => dataUploader([{ key: 'connect_google_drive', val: false }])

/** Asks the operator to sign in to Google while `isMissing` is set. Who doesn't want to has the drive off again. */
export function GoogleLogin({ isMissing }: { isMissing: boolean }) {
  const { t } = useTranslation()
  const [isAgreed, setAgreed] = useState(false)
  const [fault, setFault] = useState<string>()
  if (isAgreed && !isMissing) setAgreed(false)
  useEffect(() => {
    if (isMissing) sendLogEvent('google_drive_enabled')
  }, [isMissing])

  function fail(code: string) {
    setFault(code)
    switchOff()
  }
  const hideFault = () => setFault(undefined)
  const text = faults[fault ?? '']
  return (
    <>
      <SettingsBottomSheet
        infoWindow
        title={t('DROVANA_MODAL_TITLE')}
        value={t('SETTING_CLOUD_DRIVE_ALERT_TEXT')}
        infoButtons={[{ title: t('SETTING_CLOUD_DRIVE_ALERT_BTN'), onPress: () => setAgreed(true) }]}
        show={isMissing && !isAgreed}
        onClose={switchOff}
      />
      <GoogleSignIn
        show={isMissing && isAgreed}
        onSignedIn={() => updatePreferences({ driveIsConnected: true })}
        onFailure={fail}
      />
      <SettingsBottomSheet
        infoWindow
        title={`${t('SETTING_CLOUD_DRIVE')} ${t('ALERT_ERROR')}`}
        value={`${t('ALERT_ERROR')}: ${text ? t(text) : fault}`}
        infoButtons={[{ title: t('BTN_OK'), onPress: hideFault }]}
        show={fault !== undefined}
        onClose={hideFault}
      />
    </>
  )
}
