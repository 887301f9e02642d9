import { useEffect } from 'react'
import { validateEmail } from '../../core/values/texts.ts'
import { AddButton } from '../../ui/guests/AddButton.tsx'
import type { useTyping } from '../../ui/keyboard/useTyping.ts'
import { EmailField } from './EmailField.tsx'

type Props = {
  typing: ReturnType<typeof useTyping>
  saveEarlySharingEmail: (email: string) => void
}

/** Collects e-mail addresses while a result is being made, as a part of that screen. It receives each one that is added. */
export function EarlySharingEmail({ typing, saveEarlySharingEmail }: Props) {
  useEffect(typing.focus, [])

  function add() {
    saveEarlySharingEmail(typing.text)
    typing.clear()
    typing.focus()
  }

  return (
    <EmailField typing={typing}>
      <AddButton disabled={!validateEmail(typing.text)} onPress={add} />
    </EmailField>
  )
}
