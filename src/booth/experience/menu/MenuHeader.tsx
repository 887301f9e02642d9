import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { LanguageChoice } from './LanguageChoice.tsx'
import css from './MenuHeader.module.css'

export function MenuHeader({ openGallery }: { openGallery: () => void }) {
  const { t } = useTranslation()
  return (
    <header className={css.header}>
      <LanguageChoice className={css.button} />
      <button type="button" className={css.button} onClick={openGallery}>
        <Icon name="gallery" />
        {t('MENU_GALLERY')}
      </button>
    </header>
  )
}
