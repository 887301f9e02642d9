/*
 * Draws a text field whose text belongs to the owner: each change goes out through `onChange` and
 * stays only when it comes back as `value`.
 */
import { useEffect, useRef } from 'react'
import css from './BottomSheetInputField.module.css'

type Props = {
  value?: string | number | null
  onChange: (text: string) => void
  placeholder?: string
  /** Several lines. */
  textArea?: boolean
  /** Under the field. */
  error?: string
  disableFocus?: boolean
  label?: string
}

export function BottomSheetInputField({ value, onChange, placeholder, textArea, error, disableFocus, label }: Props) {
  const field = useRef<HTMLInputElement & HTMLTextAreaElement>(null)
  useEffect(() => {
    if (disableFocus || !field.current) return
    field.current.focus({ preventScroll: true })
    // Puts the caret behind the last character, so that typing continues the text instead of going
    // in front of it.
    field.current.setSelectionRange(field.current.value.length, field.current.value.length)
  }, [disableFocus])

  const Field = textArea ? 'textarea' : 'input'
  // Null and undefined become an empty text, because React would otherwise treat the field as
  // uncontrolled.
  return (
    <>
      <Field
        ref={field}
        className={css.field}
        rows={textArea ? 10 : undefined}
        value={value ?? ''}
        placeholder={placeholder}
        aria-label={label}
        aria-invalid={Boolean(error)}
        autoComplete="off"
        onChange={(event) => onChange(event.target.value)}
      />
      {error && (
        <p className={css.error} role="alert">
          {error}
        </p>
      )}
    </>
  )
}
