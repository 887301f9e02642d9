import { useEffect } from 'react'
import { Icon } from '../../ui/Icon.tsx'
import { useTyping } from '../../ui/keyboard/useTyping.ts'
import css from './EarlySharingEmail.module.css'
import { EmailField } from './EmailField.tsx'

/** Collects e-mail addresses while a result is being made, as a part of that screen. It receives each one that is added. */
export function EarlySharingEmail({ saveEarlySharingEmail }: { saveEarlySharingEmail: (email: string) => void }) {
  const typing = useTyping()
  useEffect(typing.focus, [])

  function add() {
    if (typing.text) saveEarlySharingEmail(typing.text)
    typing.clear()
    typing.focus()
  }

  return (
    <EmailField typing={typing}>
      <button type="button" aria-label="Add" className={css.add} onClick={add}>
        <Icon name="plus" size={28} />
      </button>
    </EmailField>
  )
}
