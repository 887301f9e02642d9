/*
 * Pairs the code of the station's network with the link to one file, for `StationSteps` to draw.
 */
import { useState } from 'react'
import { readPreferences } from '../../../core/preferences.ts'
import { readWifiText } from '../../../core/values/wifiText.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import type { Routes } from '../../../shell/screens.ts'
import { StationSteps } from './StationSteps.tsx'
import { JoinNetwork } from './sentences.tsx'

/** Leads a guest's phone to one file of the station that this device shows. */
export function GalleryDrovanaQR({ qrLink }: Routes['GalleryDrovanaQR']) {
  const { t } = useTranslation()
  // Read once, when the screen opens, so the code doesn't change under a guest's camera.
  const [network] = useState(() => readPreferences().drovanaStationNetworkInfo)
  // A text that can't be read leaves the name and password empty.
  const { name = '', password = '' } = readWifiText(network) ?? {}
  return (
    <StationSteps
      steps={[
        { code: network, text: <JoinNetwork name={name} password={password} /> },
        { code: qrLink, text: t('DROVANA_GALLERY_DOWNLOAD_TEXT') },
      ]}
    />
  )
}
