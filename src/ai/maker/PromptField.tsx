import { type FocusEvent, useId, useState } from 'react'
import { after } from '../../core/clock.ts'
import { Icon } from '../../ui/Icon.tsx'
import css from './PromptField.module.css'

type Props = {
  title: string
  /** What it is for, once it is asked. */
  help: string
  placeholder?: string
  value: string
  onChange: (prompt: string) => void
}

/** Where operators tell the AI what to make. */
export function PromptField({ title, help, placeholder, value, onChange }: Props) {
  const id = useId()
  const [isHelping, setHelping] = useState(false)
  return (
    <section className={css.prompt}>
      <button type="button" className={css.title} aria-expanded={isHelping} onClick={() => setHelping(!isHelping)}>
        {title}
        <Icon name="help" size={20} />
      </button>
      <div className={css.help} inert={!isHelping}>
        <p id={id}>{help}</p>
      </div>
      <textarea
        rows={5}
        value={value}
        placeholder={placeholder}
        aria-label={title}
        aria-describedby={isHelping ? id : undefined}
        autoCapitalize="sentences"
        autoComplete="off"
        onFocus={showAbove}
        onChange={({ target }) => onChange(target.value)}
      />
    </section>
  )
}

/** By then the keyboard has made the page lower. */
function showAbove({ target }: FocusEvent<HTMLElement>) {
  after(100, () => target.scrollIntoView({ block: 'start', behavior: 'smooth' }))
}
