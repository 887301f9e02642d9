import { useId } from 'react'
import css from './CountedField.module.css'
import { GuestField } from './GuestField.tsx'

type Props = {
  title: string
  placeholder: string
  /** How many characters it takes, as guests read it. */
  limit?: number
  /** The keyboard begins its sentences with a capital. */
  hasSentences?: boolean
  value: string
  onChange: (value: string) => void
}

/** A text that guests write on their picture, with its title and how much room there is. */
export function CountedField({ title, placeholder, limit, hasSentences, value, onChange }: Props) {
  const id = useId()
  return (
    <div className={css.counted}>
      <div className={css.title}>
        <label htmlFor={id}>{title}</label>
        {!!limit && (
          <span>
            {value.length}/{limit}
          </span>
        )}
      </div>
      <GuestField
        id={id}
        value={value}
        maxLength={limit ?? 100}
        autoCapitalize={hasSentences ? 'sentences' : 'none'}
        placeholder={placeholder}
        onChange={({ target }) => onChange(target.value)}
      />
    </div>
  )
}
