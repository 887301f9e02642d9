import { useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { GuestForm } from '../../ui/guests/GuestForm.tsx'
import { DigitKeys } from '../../ui/keypad/DigitKeys.tsx'
import css from './NumpadPhone.module.css'
import { PhoneRow } from './PhoneRow.tsx'
import type { useDialCode } from './useDialCode.tsx'

type Props = {
  subtitle: string
  dialCode: ReturnType<typeof useDialCode>
  /** What it starts from. */
  value: string
  /** Answers whether it has taken the digits. */
  onAdd: (digits: string) => boolean
  onDone: (digits: string) => void
  onClose: () => void
}

/** Fills the screen and takes phone numbers. */
export function NumpadPhone({ subtitle, dialCode, value, onAdd, onDone, onClose }: Props) {
  const { t } = useTranslation()
  const [digits, setDigits] = useState(value)
  return (
    <GuestForm
      over
      title={t('SHARE_NUMPAD_TITLE')}
      subtitle={subtitle}
      button={t('BTN_DONE')}
      disabled={false}
      onConfirm={() => onDone(digits)}
      onClose={onClose}
    >
      <div className={css.entry}>
        <PhoneRow dialCode={dialCode} digits={digits} onAdd={() => onAdd(digits) && setDigits('')} />
        <DigitKeys onPress={(key) => setDigits((now) => (key === 'Backspace' ? now.slice(0, -1) : now + key))} />
      </div>
    </GuestForm>
  )
}
