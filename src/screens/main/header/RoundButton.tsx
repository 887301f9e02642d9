import { type ReactNode, useState } from 'react'
import { useFromPreferences } from '../../../core/preferences.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { Media } from '../../../ui/media/Media.tsx'
import { type HeaderButton, headerButtonLook, headerButtons } from './headerRules.ts'
import css from './MainHeader.module.css'

type Props = { button: HeaderButton; label: string; onPress?: () => void; children?: ReactNode }

export function RoundButton({ button, label, onPress, children }: Props) {
  // A theme's pictures come a while after its name.
  const [missing, setMissing] = useState<string>()
  const { picture, ...colors } = useFromPreferences((stored) => headerButtonLook(button, stored, missing))
  return (
    <button
      type="button"
      aria-label={label}
      className={`${css.round} ${picture ? '' : css[button]}`}
      style={colors}
      onClick={onPress}
    >
      {picture ? (
        <div className={css.picture}>
          <Media address={picture} onBroken={() => setMissing(picture)} />
        </div>
      ) : (
        <Icon name={headerButtons[button].icon} className={css.icon} />
      )}
      {children}
    </button>
  )
}
