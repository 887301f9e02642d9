import type { ComponentProps, FocusEvent } from 'react'
import { after } from '../../core/clock.ts'
import { GuestField } from '../../ui/guests/GuestField.tsx'
import { DialCodeButton } from '../phone/PhoneRow.tsx'
import type { useDialCode } from '../phone/useDialCode.tsx'
import css from './ContactField.module.css'

type Props = {
  title: string
  value: string
  onType: (text: string) => void
  inputMode?: ComponentProps<'input'>['inputMode']
  /** It takes a phone number. */
  dialCode?: ReturnType<typeof useDialCode>
}

/** A text field with its name above it. */
export const ContactField = ({ title, value, onType, inputMode = 'text', dialCode }: Props) => (
  <section className={css.field}>
    <h3>{title}</h3>
    {dialCode && <DialCodeButton dialCode={dialCode} />}
    <GuestField
      className={css.input}
      aria-label={title}
      inputMode={dialCode ? 'numeric' : inputMode}
      value={value}
      onFocus={scrollToInput}
      onChange={({ target }) => onType(dialCode ? target.value.replace(/\D/g, '') : target.value)}
    />
  </section>
)

/** Once the keyboard is there: the field in use stands high, and the next ones below it. */
const scrollToInput = ({ target }: FocusEvent) =>
  after(300, () => target.scrollIntoView({ behavior: 'smooth', block: 'start' }))
