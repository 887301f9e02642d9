import { useAnswer } from '../core/hooks/useAnswer.ts'
import { getGalleryUrl } from '../core/internet/addresses.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { WebPage } from '../ui/page/WebPage.tsx'

/** The event's public gallery as its visitors see it, for the operator who changes its look. */
export function PreviewGallery() {
  const { t } = useTranslation()
  const address = useAnswer(findAddress)
  return <WebPage title={t('WEB_GALLERY_PREVIEW')} address={address} missing={t('WEB_GALLERY_MISSING')} />
}

/** Empty for an event without a web gallery. */
const findAddress = async () => (await getGalleryUrl()) ?? ''
