import { useTranslation } from '../../i18n/i18n.ts'
import { AddButton } from '../../ui/guests/AddButton.tsx'
import css from './PhoneRow.module.css'
import type { useDialCode } from './useDialCode.tsx'

type Props = {
  dialCode: ReturnType<typeof useDialCode>
  digits: string
  onAdd: () => void
  /** Without it, the number is being typed already. */
  onType?: () => void
}

/** The dial code, the number, and what adds it. */
export function PhoneRow({ dialCode, digits, onAdd, onType }: Props) {
  const { t } = useTranslation()
  const number = digits ? <b>{digits}</b> : <i>{t('SHARE_NUMPAD_NUMBER')}</i>
  return (
    <div className={css.row}>
      <DialCodeButton dialCode={dialCode} />
      {onType ? (
        <button type="button" className={css.number} onClick={onType}>
          {number}
        </button>
      ) : (
        <output className={css.number}>{number}</output>
      )}
      <AddButton disabled={!digits} onPress={onAdd} />
    </div>
  )
}

export const DialCodeButton = ({ dialCode: { code, flag, openPicker } }: Pick<Props, 'dialCode'>) => (
  <button type="button" className={css.code} onClick={openPicker}>
    {flag && <span className={css.flag}>{flag}</span>} {code || '+'}
  </button>
)
