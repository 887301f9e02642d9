import { getLegalUrl } from '../../core/internet/addresses.ts'
import { usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { open } from '../../platform/internet/links.ts'
import css from './LegalLinks.module.css'

/** What guests agree to, in the event's language. The booth itself may speak it without a region, which chooses no page. */
export function LegalLinks({ inEnglish }: { inEnglish?: boolean }) {
  const { t } = useTranslation()
  const own = usePreference('language')
  const language = inEnglish ? 'en' : own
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
