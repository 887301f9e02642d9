/*
 * Draws the agreement with its tick and, below it, links to the privacy policy and the terms. The
 * tick itself belongs to the parent, which gets `onToggle` and decides what depends on it.
 */
import { getLegalUrl } from '../core/addresses.ts'
import { usePreference } from '../core/preferences.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { open } from '../platform/links.ts'
import { AgreementRow } from '../session/gates/consent/AgreementRow.tsx'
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
  // Returns only after both hooks, because React needs the same hooks in the same order at each
  // rendering.
  if (!needed) return null
  return (
    <div>
      <AgreementRow ticked={ticked} onToggle={onToggle} />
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
