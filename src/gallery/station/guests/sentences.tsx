// What phones do that read no codes.
import { useTranslation } from '../../../i18n/i18n.ts'

export function JoinNetwork({ name, password }: { name: string; password: string }) {
  const { t } = useTranslation()
  return (
    <>
      {t('DROVANA_WIFI_JOIN')} <b>'{name}'</b> {t('SETTINGS_DROVANA_NETWORK_PASSWORD').toLowerCase()} <b>{password}</b>
    </>
  )
}

/** `device` is the station's address and port. */
export function VisitStation({ device }: { device: string }) {
  const { t } = useTranslation()
  return (
    <>
      {t('SETTINGS_DROVANA_VISIT_HTTP')}
      {device} {t('SETTINGS_DROVANA_IN_YOUR_BROWSER')}
    </>
  )
}
