/*
 * Shows each lock option with its value, and a row of buttons beneath. Secret values share one
 * state, which starts hidden and is forgotten when the window goes.
 */
import { useState } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon } from '../../Icon.tsx'
import { SheetButton } from '../SheetButton.tsx'
import type { LockButton, LockOption } from '../types.ts'
import css from './BottomSheetLockWindow.module.css'

type Props = { options: readonly LockOption[]; buttons: readonly LockButton[] }

/** Lines that lead to other editors, with their values. One eye shows or hides all secret ones. */
export function BottomSheetLockWindow({ options, buttons }: Props) {
  const { t } = useTranslation()
  const [masked, setMasked] = useState(true)

  // Only options with `icon` are secret, and the translated conditions text stays readable even
  // there, as it is no PIN. The dots are always four, so "482915" does not give away its length.
  const shown = ({ icon, value }: LockOption) =>
    icon && masked && value !== t('SETTINGS_LOCK_PIN_CONDITIONS') ? '••••' : value

  // `disabled` reaches the button as `pale`, with `onPress` still passed along. The looks
  // alternate from outlined, the reverse of the information window.
  return (
    <div className={css.lock}>
      <ul>
        {options.map((option, index) => (
          <li key={index}>
            <button type="button" className={css.line} onClick={option.onPress}>
              <span>{option.title}</span>
              <span style={{ color: option.color }}>{shown(option)}</span>
            </button>
            {option.icon && (
              <button
                type="button"
                className={css.eye}
                aria-label={`${t('LABEL_SHOW')} ${option.title}`}
                aria-pressed={!masked}
                onClick={() => setMasked(!masked)}
              >
                <Icon name={masked ? 'eye_hide' : 'eye_show'} size={20} />
              </button>
            )}
          </li>
        ))}
      </ul>
      <div className={css.buttons}>
        {buttons.map(({ title, disabled, onPress }, index) => (
          <SheetButton
            key={index}
            title={title}
            look={index % 2 ? 'filled' : 'outlined'}
            pale={disabled}
            onPress={onPress}
          />
        ))}
      </div>
    </div>
  )
}
