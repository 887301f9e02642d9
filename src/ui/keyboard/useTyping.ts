import { type ChangeEvent, useMemo, useRef, useState } from 'react'
import { typeInto } from './typeInto.ts'

/**
 * One text for a field and its on-screen keyboard: `field` goes to the `GuestField`, `keys` to the `CustomKeyboard`.
 * Fingers on the keys, a real keyboard and taps into the text work together. Blanks around the text, which nobody sees, don't
 * count.
 */
export function useTyping() {
  const [text, setText] = useState('')
  const input = useRef<HTMLInputElement>(null)
  const keys = useMemo(() => typeInto(() => input.current), [])
  return {
    text: text.trim(),
    clear: () => setText(''),
    focus: () => input.current?.focus({ preventScroll: true }),
    field: { ref: input, value: text, onChange: (event: ChangeEvent<HTMLInputElement>) => setText(event.target.value) },
    keys,
  }
}
