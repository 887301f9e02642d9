import type { CSSProperties, ReactNode } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { hideKeyboard } from '../../platform/browser/keyboard.ts'
import { Icon } from '../Icon.tsx'
import { isDarkColor } from '../look/theme.ts'
import css from './ColorFields.module.css'
import { fromHex } from './hsva.ts'

type Props = {
  color: string
  /** What stands in the field. While somebody types, that is no colour yet. */
  code: string
  isWrong?: boolean
  /** Without squares behind the box: a translucent colour lets the page through. */
  seeThrough?: boolean
  onType: (code: string) => void
  onLeave: () => void
  /** The box was tapped. */
  onPick: () => void
  /** At the end of the row. */
  children?: ReactNode
}

/** A colour as a box that leads to the picker, and as a code to type. */
export function ColorFields({ color, code, isWrong, seeThrough, onType, onLeave, onPick, children }: Props) {
  const { t } = useTranslation()
  return (
    <div className={css.row}>
      <button
        type="button"
        className={css.box}
        style={{ '--color': color, color: penOn(color, seeThrough), ...(seeThrough && noSquares) } as CSSProperties}
        aria-label={t('SETTINGS_APP_BRANDING_CHOOSE_COLORS')}
        onClick={onPick}
      >
        <Icon name="edit" size={18} />
      </button>
      <input
        className={css.code}
        aria-label={t('LABEL_COLOR_CODE')}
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

const noSquares = { '--squares': 'none' }

/** The squares behind the box are light. The page may be dark. */
function penOn(color: string, seeThrough = false) {
  const opacity = Number(/^rgba\(.*,([^,]*)\)$/.exec(color)?.[1] ?? fromHex(color).a)
  if (seeThrough && opacity < 0.5) return 'var(--text)'
  return isDarkColor(color) && opacity >= 0.2 ? 'var(--pure-white)' : 'var(--pure-black)'
}
