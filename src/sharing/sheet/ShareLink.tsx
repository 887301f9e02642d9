import { useState } from 'react'
import { getFilePathForSharing } from '../../core/internet/addresses.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { useFromPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { copyText } from '../../platform/browser/clipboard.ts'
import type { Routes } from '../../shell/screens.ts'
import { GuestButton } from '../../ui/guests/GuestButton.tsx'
import { QRCode } from '../../ui/QRCode.tsx'
import css from './ShareSheet.module.css'
import { ShareSheet } from './ShareSheet.tsx'

/** The link to a file, for any application of a guest's phone or of this device. */
export function ShareLink({ path, showReel }: Routes['ShareLink']) {
  const { t } = useTranslation()
  const [copied, setCopied] = useState(false)
  const text = useFromPreferences(
    (now) => now.sharingMethodsEmailSubject || now.webgallerySharingSocialShareDescription,
  )
  const link = getFilePathForSharing(getNameFromPath(path), showReel)
  return (
    <ShareSheet title={t('SHARE')}>
      <QRCode text={link} className={css.code} />
      {text && <p>{text}</p>}
      <GuestButton outlined onPress={async () => setCopied(await copyText(link))}>
        {t(copied ? 'SHARE_LINK_COPIED' : 'SHARE_LINK_COPY')}
      </GuestButton>
    </ShareSheet>
  )
}
