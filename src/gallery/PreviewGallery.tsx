import { getGalleryUrl } from '../core/internet/addresses.ts'
import { useAnswer } from '../core/useAnswer.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { goBack } from '../shell/navigation.ts'
import { Loader } from '../ui/Loader.tsx'
import { SettingsHeader } from '../ui/page/SettingsHeader.tsx'
import { useTapGuard } from '../ui/touch/useTapGuard.ts'
import css from './PreviewGallery.module.css'

/** The event's public gallery as its visitors see it, for the operator who changes its look. */
export function PreviewGallery() {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  const address = useAnswer(findAddress)
  return (
    <main className={css.page}>
      <SettingsHeader title={t('WEB_GALLERY_PREVIEW')} enableClose onClose={() => guard(goBack)} />
      {address === undefined && <Loader />}
      {address === '' && <p>{t('WEB_GALLERY_MISSING')}</p>}
      {/* The page comes from outside: it may do what it likes, but only in here. */}
      {address && (
        <iframe src={address} title={t('WEB_GALLERY_PREVIEW')} sandbox="allow-scripts allow-same-origin allow-forms" />
      )}
    </main>
  )
}

/** Empty for an event without a web gallery. */
const findAddress = async () => (await getGalleryUrl()) ?? ''
