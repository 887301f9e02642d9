import { useState } from 'react'
import { customShareIcon, isTheme, orEnglish } from '../../branding/themes/paths.ts'
import { isJSON } from '../../core/media/fileTypes.ts'
import { usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../../ui/Icon.tsx'
import { Media } from '../../ui/media/Media.tsx'
import css from './ShareBar.module.css'
import type { ShareButton } from './shareButtons.ts'

type Props = {
  button: ShareButton
  /** For a choice among several: whether this one is chosen. There, operators' pictures have captions, too. */
  selected?: boolean
  onPress: () => void
}

/** One way to share a file: the operator's picture, the theme's animation, or an icon. */
export function ShareItem({ button, selected, onPress }: Props) {
  const { t } = useTranslation()
  const theme = usePreference('appBrandingAppThemesSharing')
  const label = t(button.title)
  const [missing, setMissing] = useState<readonly string[]>([])
  const wanted = isTheme(theme) ? orEnglish(customShareIcon(theme, label, t)) : [button.ownIcon ?? '']
  const own = wanted.find((file) => !missing.includes(file))
  return (
    <button
      type="button"
      className={css.share}
      data-themed={(own && isTheme(theme)) || undefined}
      aria-label={label}
      aria-pressed={selected}
      onClick={onPress}
    >
      <span className={`${css.frame} ${own ? '' : css.builtIn}`}>
        {own ? (
          <Media
            address={own}
            resizeMode={isJSON(own) ? 'contain' : 'cover'}
            onBroken={() => setMissing([...missing, own])}
          />
        ) : (
          <Icon name={button.icon} size={34} />
        )}
      </span>
      {(!own || (selected !== undefined && !isTheme(theme))) && <span data-text>{label}</span>}
    </button>
  )
}
