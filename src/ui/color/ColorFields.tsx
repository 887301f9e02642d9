import type { CSSProperties, ReactNode } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { hideKeyboard } from '../../platform/browser/keyboard.ts'
import { Icon } from '../Icon.tsx'
import { isDarkColor } from '../theme.ts'
import css from './ColorFields.module.css'

type Props = {
  color: string
  /** What stands in the field. While somebody types, that is no colour yet. */
  code: string
  isWrong?: boolean
  onType: (code: string) => void
  onLeave: () => void
  /** The box was tapped. */
  onPick: () => void
  /** At the end of the row. */
  children?: ReactNode
}

/** A colour as a box that leads to the picker, and as a code to type. */
export function ColorFields({ color, code, isWrong, onType, onLeave, onPick, children }: Props) {
  const { t } = useTranslation()
  return (
    <div className={css.row}>
      <button
        type="button"
        className={css.box}
        style={{ '--color': color, color: penOn(color) } as CSSProperties}
        aria-label={t('SETTINGS_APP_BRANDING_CHOOSE_COLORS')}
        onClick={onPick}
      >
        <Icon name="edit" size={18} />
      </button>
      <input
        className={css.code}
        aria-label="Color code"
        aria-invalid={isWrong}
        placeholder="#000000"
        value={code}
        onChange={({ target }) => onType(target.value)}
        onKeyDown={({ key }) => key === 'Enter' && hideKeyboard()}
        onBlur={onLeave}
      />
      {children}
    </div>
  )
}

/** The squares behind the box are light. */
function penOn(color: string) {
  const opacity = /^rgba\(.*,([^,]*)\)$/.exec(color)?.[1]
  const showsSquares = opacity !== undefined && Number(opacity) < 0.2
  return isDarkColor(color) && !showsSquares ? 'var(--pure-white)' : 'var(--pure-black)'
}
