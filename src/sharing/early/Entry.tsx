import { useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { ConsentRow } from '../consent/ConsentRow.tsx'
import { LegalLinks } from '../consent/LegalLinks.tsx'
import type { useConsent } from '../consent/useConsent.ts'
import { EarlySharingEmail } from '../email/EarlySharingEmail.tsx'
import { phoneKinds } from '../phone/OverlayPhone.tsx'
import { PhoneField } from '../phone/PhoneField.tsx'
import type { useDialCode } from '../phone/useDialCode.tsx'
import css from './Entry.module.css'
import type { Kind } from './Kinds.tsx'

type Props = {
  kind: Kind
  consent: ReturnType<typeof useConsent>
  dialCode: ReturnType<typeof useDialCode>
  /** Receives a whole address or number. */
  onAdd: (value: string) => void
  /** Told when the keypad opens and when it closes. */
  onKeypad: (open: boolean) => void
}

/** Takes addresses, or numbers, and the consent that they need. */
export function Entry({ kind, consent, dialCode, onAdd, onKeypad }: Props) {
  const { t, i18n } = useTranslation()
  const [digits, setDigits] = useState('')
  const phone = kind !== 'email' && phoneKinds[kind]
  return (
    <section className={css.entry}>
      {phone ? (
        <PhoneField
          dialCode={dialCode}
          title={t(phone.title)}
          digits={digits}
          onType={setDigits}
          onAdd={onAdd}
          onKeypad={onKeypad}
        />
      ) : (
        <EarlySharingEmail saveEarlySharingEmail={onAdd} />
      )}
      <div className={css.agreement}>
        <ConsentRow consent={consent} text={phone ? t(phone.agreement) : undefined} />
        {phone && <LegalLinks language={i18n.language} />}
        {!phone && consent.needed && <LegalLinks />}
      </div>
    </section>
  )
}
