import type { ReactNode } from 'react'
import { useTranslation } from '../i18n/i18n.ts'
import { Icon } from '../ui/Icon.tsx'
import css from './LookAtTv.module.css'

type Props = {
  /** What guests read instead of where to look. */
  text?: string
  /** Plain buttons, in the order in which they stand. */
  children?: ReactNode
}

/** The booth's own screen, while the television shows the session. */
export function LookAtTv({ text, children }: Props) {
  const { t } = useTranslation()
  return (
    <div className={css.page}>
      <div className={css.buttons}>{children}</div>
      <Icon name="television" className={css.picture} />
      <p className={css.text}>{text ?? t('EXTERNAL_SCREEN_SESSION_TEXT')}</p>
    </div>
  )
}
