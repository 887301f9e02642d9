import { useState } from 'react'
import { Icon } from './Icon.tsx'
import css from './Snackbar.module.css'

type Props = {
  visible: boolean
  text: string
  title?: string
  success?: boolean
  error?: boolean
  closeIcon?: boolean
}

/**
 * A notice that slides up from below and floats above everything. Its owner hides it again; a tap hides it too, until
 * the owner shows the next one.
 */
export function Snackbar({ visible, text, title, success, error, closeIcon }: Props) {
  const [tapped, setTapped] = useState(false)
  if (tapped && !visible) setTapped(false)
  const shown = visible && !tapped

  return (
    <div role="status" className={`${css.place} ${shown ? css.shown : ''}`}>
      <button type="button" className={css.banner} onClick={() => setTapped(true)}>
        {success && <Icon name="success" />}
        {error && <Icon name="error" />}
        <span className={css.text}>
          {title && <b>{title}</b>}
          {text}
        </span>
        {closeIcon && <Icon name="close" size={18} />}
      </button>
    </div>
  )
}
