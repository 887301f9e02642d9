import { useId } from 'react'
import css from './CountedField.module.css'
import { GuestField } from './GuestField.tsx'

type Props = {
  title: string
  placeholder: string
  /** How many characters it takes, as guests read it. */
  limit?: number
  value: string
  onChange: (value: string) => void
}

/** A text that guests write on their picture, with its title and how much room there is. */
export function CountedField({ title, placeholder, limit, value, onChange }: Props) {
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
        autoCapitalize="sentences"
        placeholder={placeholder}
        onChange={({ target }) => onChange(target.value)}
      />
    </div>
  )
}
