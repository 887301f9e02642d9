import { type CSSProperties, useEffect, useEffectEvent } from 'react'
import { Icon } from '../../ui/Icon.tsx'
import { useTyping } from '../../ui/keyboard/useTyping.ts'
import { ConsentRow } from '../consent/ConsentRow.tsx'
import { LegalLinks } from '../consent/LegalLinks.tsx'
import type { useConsent } from '../consent/useConsent.ts'
import css from './EarlySharingEmail.module.css'
import { EmailField } from './EmailField.tsx'

type Props = {
  /** Receives each address that a guest adds. */
  saveEarlySharingEmail: (email: string) => void
  /** Kept by the screen around it, which asks before it goes on. */
  consent: ReturnType<typeof useConsent>
  /** Told whenever the guest types. */
  onActiveUse: () => void
  customTextColor?: string
  customIconColor?: string
}

/** Collects e-mail addresses while a result is being made, as a part of that screen. */
export function EarlySharingEmail({ saveEarlySharingEmail, onActiveUse, ...props }: Props) {
  const typing = useTyping()
  const tellUse = useEffectEvent(onActiveUse)
  const { text } = typing
  useEffect(() => {
    if (text) tellUse()
  }, [text])

  function add() {
    if (text) saveEarlySharingEmail(text)
    typing.clear()
  }

  return (
    <section
      className={css.form}
      style={{ color: props.customTextColor, '--guest-icon': props.customIconColor } as CSSProperties}
    >
      <EmailField typing={typing}>
        <button type="button" aria-label="Add" className={css.add} onClick={add}>
          <Icon name="plus" size={28} />
        </button>
      </EmailField>
      <ConsentRow consent={props.consent} />
      {props.consent.needed && <LegalLinks />}
    </section>
  )
}
