import { useConsentText } from '../../../event/consentTexts.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon } from '../../../ui/Icon.tsx'
import css from './AgreementRow.module.css'

type Props = {
  ticked: boolean
  onToggle: () => void
  /** In place of the event's. */
  text?: string
}

/** A tick for what the event wants its guests to agree to. */
export function AgreementRow({ ticked, onToggle, text }: Props) {
  const { t } = useTranslation()
  const ownText = useConsentText('gdpr_disclaimer_text')
  return (
    // biome-ignore lint/a11y/useSemanticElements: The whole row is the target.
    <button type="button" role="checkbox" aria-checked={ticked} className={css.row} onClick={onToggle}>
      <span className={css.tick}>{ticked && <Icon name="check" size={20} />}</span>
      <span>{text || ownText || t('SHARE_GDPR_CONSENT')}</span>
    </button>
  )
}
