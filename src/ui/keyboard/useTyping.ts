import { type ChangeEvent, type SyntheticEvent, useLayoutEffect, useRef, useState } from 'react'
import { addLetter, moveBack, moveForward, nothingTyped, removeLetter, type TypedText } from './typedText.ts'

/**
 * One text for a field and its on-screen keyboard: `field` goes to the `GuestField`, `keys` to the `CustomKeyboard`.
 * Fingers on the keys, a real keyboard and taps into the text work together.
 */
export function useTyping() {
  const [typed, setTyped] = useState(nothingTyped)
  const input = useRef<HTMLInputElement>(null)

  // The field moves its cursor to the end whenever its text is replaced.
  useLayoutEffect(() => {
    const { current } = input
    if (current && current.selectionStart !== typed.cursor) current.setSelectionRange(typed.cursor, typed.cursor)
  }, [typed])

  const follow = ({ currentTarget }: ChangeEvent<HTMLInputElement> | SyntheticEvent<HTMLInputElement>) =>
    setTyped({ text: currentTarget.value, cursor: currentTarget.selectionStart ?? currentTarget.value.length })
  const focus = () => input.current?.focus({ preventScroll: true })
  const press = (change: (now: TypedText) => TypedText) => {
    focus()
    setTyped(change)
  }

  return {
    text: typed.text,
    clear: () => setTyped(nothingTyped),
    focus,
    field: { ref: input, value: typed.text, onChange: follow, onSelect: follow },
    keys: {
      addLetter: (letter: string) => press((now) => addLetter(now, letter)),
      removeLetter: () => press(removeLetter),
      moveBack: () => press(moveBack),
      moveForward: () => press(moveForward),
    },
  }
}
