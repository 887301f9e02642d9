import { getLegalUrl } from '../../core/internet/addresses.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { open } from '../../platform/internet/links.ts'
import css from './LegalLinks.module.css'

/** What guests agree to. `language` is that of the pages. */
export function LegalLinks({ language = 'en' }: { language?: string }) {
  const { t } = useTranslation()
  return (
    <p className={css.legal}>
      <button type="button" onClick={() => open(getLegalUrl('PRIVACY', language))}>
        {t('PRIVACY_POLICY')}
      </button>
      <button type="button" onClick={() => open(getLegalUrl('TERMS', language))}>
        {t('TERMS_OF_SERVICE')}
      </button>
    </p>
  )
}
