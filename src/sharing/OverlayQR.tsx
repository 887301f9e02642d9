import { useEffect } from 'react'
import { goBack } from '../app/navigation.ts'
import type { Routes } from '../app/screens.ts'
import { getFilePathForSharing } from '../core/addresses.ts'
import { getNameFromPath } from '../core/fileTypes.ts'
import { updateStats } from '../event/statistics.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { Loader } from '../ui/Loader.tsx'
import { QRCode } from '../ui/QRCode.tsx'
import { SettingsHeader } from '../ui/SettingsHeader.tsx'
import { useTapGuard } from '../ui/useTapGuard.ts'
import css from './OverlayQR.module.css'

/** The link to a file, for the camera of a guest's phone. */
export function OverlayQR({ mediaPath }: Routes['ShareQR']) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  useEffect(() => {
    if (mediaPath) updateStats(mediaPath, 'QR')
  }, [mediaPath])

  return (
    <main className={css.page}>
      <SettingsHeader
        title={t('SHARING_QR_CODE')}
        subtitle={t('SETTINGS_SHARE')}
        enableClose
        onClose={() => guard(goBack)}
      />
      <div className={css.content}>
        {mediaPath ? (
          <QRCode text={getFilePathForSharing(getNameFromPath(mediaPath))} className={css.code} />
        ) : (
          <Loader big />
        )}
      </div>
    </main>
  )
}
