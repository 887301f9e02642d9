import { getLegalUrl } from '../core/addresses.ts'
import { usePreference } from '../core/preferences.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { open } from '../platform/links.ts'
import { Icon } from '../ui/Icon.tsx'
import css from './ConsentRow.module.css'

type Props = {
  ticked: boolean
  onToggle: () => void
  /** Whose legal pages the links open. */
  language?: string
}

/** Asks for a guest's consent, in events that require it. */
export function ConsentRow({ ticked, onToggle, language = 'en' }: Props) {
  const { t } = useTranslation()
  const needed = usePreference('disclaimerAllFunctions')
  const text = usePreference('gdprDisclaimerText')
  if (!needed) return null
  return (
    <div>
      {/* biome-ignore lint/a11y/useSemanticElements: The whole row is the target. */}
      <button type="button" role="checkbox" aria-checked={ticked} className={css.consent} onClick={onToggle}>
        <span className={css.tick}>{ticked && <Icon name="check" size={20} />}</span>
        <span>{text || t('SHARE_GDPR_CONSENT')}</span>
      </button>
      <p className={css.legal}>
        <button type="button" onClick={() => open(getLegalUrl('PRIVACY', language))}>
          {t('PRIVACY_POLICY')}
        </button>
        <button type="button" onClick={() => open(getLegalUrl('TERMS', language))}>
          {t('TERMS_OF_SERVICE')}
        </button>
      </p>
    </div>
  )
}
