import { useState } from 'react'
import { getGalleryCodeUrl } from '../../core/internet/addresses.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { QRPage } from '../../settings/QRPage.tsx'
import type { PageProps } from '../../settings/registry.ts'

/** Leads to the event's web gallery. */
export function WebGalleryQR(props: PageProps) {
  const { t } = useTranslation()
  const [link] = useState(getGalleryCodeUrl)
  return <QRPage {...props} text={link} missing={t('WEB_GALLERY_MISSING')} fileName="qr-station" />
}
