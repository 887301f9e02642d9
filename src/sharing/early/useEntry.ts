import { useState } from 'react'
import { validateEmail } from '../../core/values/texts.ts'
import { useTyping } from '../../ui/keyboard/useTyping.ts'
import { isPhoneNumber, toPhoneNumber } from '../phone/phoneNumber.ts'
import type { useDialCode } from '../phone/useDialCode.tsx'
import type { Kind } from './Kinds.tsx'

/** Whom guests are about to name: an address, or the digits of a number. */
export function useEntry(first: Kind, dialCode: ReturnType<typeof useDialCode>) {
  const [kind, setKind] = useState(first)
  const typing = useTyping()
  const [digits, setDigits] = useState('')
  const [isKeypadOpen, showKeypad] = useState(false)

  function clear() {
    typing.clear()
    setDigits('')
  }

  function choose(next: Kind) {
    if (next !== kind) clear()
    setKind(next)
  }

  /** Takes what is typed out of its field, if it is a whole address or number. */
  function take() {
    const value = kind === 'email' ? typing.text : toPhoneNumber(dialCode.code, digits)
    // A number that is on the keypad again is being changed.
    const isWhole = kind === 'email' ? validateEmail(value) : !isKeypadOpen && isPhoneNumber(value)
    if (!isWhole) return undefined
    clear()
    return { type: kind, value }
  }

  return { kind, choose, typing, digits, setDigits, isKeypadOpen, showKeypad, take }
}
