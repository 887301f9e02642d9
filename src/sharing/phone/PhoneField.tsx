import { useState } from 'react'
import { showBanner } from '../../shell/banner.ts'
import { WrongContact } from '../WrongContact.tsx'
import { NumpadPhone } from './NumpadPhone.tsx'
import { PhoneRow } from './PhoneRow.tsx'
import { isPhoneNumber, toPhoneNumber } from './phoneNumber.ts'
import type { useDialCode } from './useDialCode.tsx'

type Props = {
  /** Its page draws the sheets, which also open above the keypad. */
  dialCode: ReturnType<typeof useDialCode>
  /** How the number is used: the keypad's subtitle. */
  title: string
  /** What is typed, but not added yet. */
  digits: string
  onType: (digits: string) => void
  /** Receives a whole number, such as "+12025550143". */
  onAdd: (number: string) => void
  isKeypadOpen: boolean
  showKeypad: (open: boolean) => void
  /** What closing the keypad does, other than to lead back to the field. */
  onCancel?: () => void
  /** The keypad waits for the next number after each one. */
  several?: boolean
}

/** Takes phone numbers, on a keypad that a tap opens. It keeps none that can't be one. */
export function PhoneField(props: Props) {
  const { dialCode, title, digits, onType, onAdd, isKeypadOpen, showKeypad, onCancel, several } = props
  const [wrong, setWrong] = useState(false)

  /** Tells the guest when something is wrong. */
  function isFine(digits: string) {
    const fine = isPhoneNumber(toPhoneNumber(dialCode.code, digits))
    setWrong(!fine)
    return fine
  }

  function addNewPhone(digits: string) {
    if (!digits || !isFine(digits)) return false
    onAdd(toPhoneNumber(dialCode.code, digits))
    onType('')
    if (isKeypadOpen && several) showBanner('SHARE_NUMPAD_ADDED', 'success', 1000)
    else if (isKeypadOpen) showKeypad(false)
    return true
  }

  function takeOver(digits: string) {
    if (digits && !isFine(digits)) return
    onType(digits)
    showKeypad(false)
  }

  return (
    <>
      <PhoneRow dialCode={dialCode} digits={digits} onAdd={() => addNewPhone(digits)} onType={() => showKeypad(true)} />
      {isKeypadOpen && (
        <NumpadPhone
          subtitle={title}
          dialCode={dialCode}
          value={digits}
          onAdd={addNewPhone}
          onDone={takeOver}
          onClose={onCancel ?? (() => showKeypad(false))}
        />
      )}
      <WrongContact show={wrong} onClose={() => setWrong(false)} />
    </>
  )
}
