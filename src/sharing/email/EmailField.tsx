import type { ReactNode } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { GuestField } from '../../ui/guests/GuestField.tsx'
import { CustomKeyboard } from '../../ui/keyboard/CustomKeyboard.tsx'
import type { useTyping } from '../../ui/keyboard/useTyping.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import css from './EmailField.module.css'

type Props = {
  typing: ReturnType<typeof useTyping>
  /** Stands beside the field. */
  children?: ReactNode
}

/** Where a guest types an e-mail address: on tablets with a keyboard below it, on phones with the one of any field. */
export function EmailField({ typing, children }: Props) {
  const { t } = useTranslation()
  const onTablet = useLayoutVariant().startsWith('tablet')
  return (
    <>
      <div className={css.row}>
        <GuestField
          icon="email"
          className={css.field}
          inputMode={onTablet ? 'none' : 'email'}
          aria-label={t('SHARING_EMAIL')}
          {...typing.field}
        />
        {children}
      </div>
      {onTablet && <CustomKeyboard {...typing.keys} />}
    </>
  )
}
