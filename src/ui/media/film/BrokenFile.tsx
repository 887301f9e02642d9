import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon } from '../../Icon.tsx'
import css from './BrokenFile.module.css'

/** Stands in the place of a picture or film that is missing or damaged. Everything around it works as ever. */
export function BrokenFile() {
  const { t } = useTranslation()
  return (
    <p data-text className={css.broken}>
      <Icon name="error" size={48} />
      {t('SHARE_FILE_BROKEN')}
    </p>
  )
}
