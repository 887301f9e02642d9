/*
 * Shows a QR code that leads to one media file, and counts this in the statistics. The code holds
 * an address made from the file's name, not the path on the device. As long as there is no path, a
 * loader takes its place and nothing is counted.
 */
import { useEffect } from 'react'
import { getFilePathForSharing } from '../core/internet/addresses.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { goBack } from '../shell/navigation.ts'
import type { Routes } from '../shell/screens.ts'
import { updateStats } from '../statistics/statistics.ts'
import { SettingsHeader } from '../ui/header/SettingsHeader.tsx'
import { Loader } from '../ui/Loader.tsx'
import { QRCode } from '../ui/QRCode.tsx'
import { useTapGuard } from '../ui/touch/useTapGuard.ts'
import css from './OverlayQR.module.css'

/** The link to a file, for the camera of a guest's phone. */
export function OverlayQR({ mediaPath }: Routes['ShareQR']) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  // Bound to the path, so that drawing the page again doesn't count the same file twice.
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
          <>
            <QRCode text={getFilePathForSharing(getNameFromPath(mediaPath))} className={css.code} />
            <p>{t('DROVANA_GALLERY_DOWNLOAD_TEXT')}</p>
          </>
        ) : (
          <Loader big />
        )}
      </div>
    </main>
  )
}
