/*
 * Draws a bar with two buttons: one pushes the gallery onto the settings pages, the other leaves
 * the closing to the parent through `onClose`, as the hint keeps no state of its own.
 */
import { useTranslation } from '../../../i18n/i18n.ts'
import { push } from '../../../shell/navigation.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import css from './GalleryHint.module.css'

/** Leads to examples of all effects. */
export function GalleryHint({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  const openGallery = () => {
    // One key both names the page and, translated, gives its title.
    const activePage = 'SETTING_VIDEO_GALLERY_EFFECTS_TITLE'
    push('SettingsPage', { activePage, pageTitle: t(activePage) })
  }
  return (
    <div className={css.hint}>
      <button type="button" onClick={() => guard(openGallery)}>
        {t('SETTING_VIDEO_GALLERY_EFFECTS_BUTTON')}
      </button>
      <button type="button" aria-label={t('LABEL_CLOSE')} onClick={onClose}>
        <Icon name="close" size={14} />
      </button>
    </div>
  )
}
