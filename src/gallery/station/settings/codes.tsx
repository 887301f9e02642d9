// The codes of this booth's station, for operators who print them or put them into a design.
import { useState } from 'react'
import { writeStationCode } from '../../../activation/scanner/codes.ts'
import { readPreferences, usePreference } from '../../../core/preferences.ts'
import { readWifiText } from '../../../core/values/wifiText.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { open } from '../../../platform/internet/links.ts'
import { QRPage } from '../../../settings/QRPage.tsx'
import type { PageProps } from '../../../settings/registry.ts'
import { VisitStation } from '../guests/sentences.tsx'

/** Leads phones in the station's network to its page. */
export function LocalGalleryQRPage(props: PageProps) {
  const { t } = useTranslation()
  const [{ drovanaDeviceIP }] = useState(readPreferences)
  const address = drovanaDeviceIP && `http://${drovanaDeviceIP}`
  return (
    <QRPage {...props} text={address} missing={t('SETTINGS_DROVANA_WARNING_ENABLE')} fileName="qr-gallery-drovana">
      <button type="button" onClick={() => open(address)}>
        <VisitStation device={drovanaDeviceIP} />
      </button>
    </QRPage>
  )
}

/** Joins phones to the station's network. */
export function NetworkQRPage(props: PageProps) {
  const { t } = useTranslation()
  const latest = usePreference('drovanaWifiURL')
  const [text, setText] = useState(latest)
  if (latest && latest !== text) setText(latest)
  const network = text ? readWifiText(text) : undefined
  return (
    <QRPage {...props} text={text} missing={t('DROVANA_GENERATE_LOCAL_GALLERY')} fileName="qr-station">
      {t('SETTINGS_DROVANA_NETWORK_NAME')}: {network?.name}
      <br />
      {t('SETTINGS_DROVANA_NETWORK_PASSWORD')}: {network?.password}
    </QRPage>
  )
}

/** Makes another device a client of this station. */
export function SharingStationQR(props: PageProps) {
  const { t } = useTranslation()
  const [text] = useState(() => writeStationCode(readPreferences()))
  return <QRPage {...props} text={text} missing={t('SETTINGS_DROVANA_WARNING_REQUIRED')} fileName="qr-station" />
}
