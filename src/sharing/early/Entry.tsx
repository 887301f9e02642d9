import { useTranslation } from '../../i18n/i18n.ts'
import { ConsentRow } from '../consent/ConsentRow.tsx'
import { LegalLinks } from '../consent/LegalLinks.tsx'
import type { useConsent } from '../consent/useConsent.ts'
import { EarlySharingEmail } from '../email/EarlySharingEmail.tsx'
import { phoneKinds } from '../phone/OverlayPhone.tsx'
import { PhoneField } from '../phone/PhoneField.tsx'
import type { useDialCode } from '../phone/useDialCode.tsx'
import css from './Entry.module.css'
import type { useEntry } from './useEntry.ts'

type Props = {
  entry: ReturnType<typeof useEntry>
  consent: ReturnType<typeof useConsent>
  dialCode: ReturnType<typeof useDialCode>
  /** Receives a whole address or number. */
  onAdd: (value: string) => void
}

/** Takes addresses, or numbers, and the consent that they need. */
export function Entry({ entry, consent, dialCode, onAdd }: Props) {
  const { t } = useTranslation()
  const phone = entry.kind !== 'email' && phoneKinds[entry.kind]
  return (
    <section className={css.entry}>
      {phone ? (
        <PhoneField
          dialCode={dialCode}
          title={t(phone.title)}
          digits={entry.digits}
          onType={entry.setDigits}
          onAdd={onAdd}
          isKeypadOpen={entry.isKeypadOpen}
          showKeypad={entry.showKeypad}
        />
      ) : (
        <EarlySharingEmail typing={entry.typing} saveEarlySharingEmail={onAdd} />
      )}
      <div className={css.agreement}>
        <ConsentRow consent={consent} text={phone ? t(phone.agreement) : undefined} />
        {phone && <LegalLinks />}
        {!phone && consent.needed && <LegalLinks inEnglish />}
      </div>
    </section>
  )
}
