import { getFilePathForSharing } from '../../core/internet/addresses.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { useFromPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { Routes } from '../../shell/screens.ts'
import { QRCode } from '../../ui/QRCode.tsx'
import css from './ShareSheet.module.css'
import { ShareSheet } from './ShareSheet.tsx'

/** The link to a file, for any application of a guest's phone. */
export function ShareLink({ path, showReel }: Routes['ShareLink']) {
  const { t } = useTranslation()
  const text = useFromPreferences(
    (now) => now.sharingMethodsEmailSubject || now.webgallerySharingSocialShareDescription,
  )
  const link = getFilePathForSharing(getNameFromPath(path), showReel)
  return (
    <ShareSheet title={t('SHARE')}>
      <QRCode text={link} className={css.code} />
      {text && <p>{text}</p>}
      <p>{t('DROVANA_GALLERY_DOWNLOAD_TEXT')}</p>
    </ShareSheet>
  )
}
