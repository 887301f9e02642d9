import { useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { useAnswer } from '../../../core/useAnswer.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { Media } from '../../../ui/Media.tsx'
import css from './BottomMenu.module.css'
import { chooseSessionIcon, findSessionIcon } from './sessionIcon.ts'
import { noGoPro, type SessionNavItem, unavailableSessions } from './sessions.ts'

type Props = { item: SessionNavItem; onPress: () => void }

/** The event's or the theme's picture, or else the built-in button in the event's colours. */
export function SessionButton({ item, onPress }: Props) {
  const { t } = useTranslation()
  const name = t(item.name)
  const wanted = useFromPreferences((preferences) => chooseSessionIcon(item, preferences))
  const picture = useAnswer(findSessionIcon, wanted, usePreference('language') ?? '')
  // The backend's "50" arrives as a number.
  const small = String(usePreference('iconSizes')) === '50'
  const hideLabels = usePreference('buttonDesignHideLabels')
  const background = usePreference('appBrandingButtonColorButton')
  const color = usePreference('appBrandingButtonColorText')
  const unavailable = useFromPreferences((preferences) => unavailableSessions(preferences, noGoPro).includes(item.key))

  if (picture) {
    return (
      <button type="button" aria-label={name} className={css.own} data-small={small} onClick={onPress}>
        <Media address={picture} resizeMode="contain" />
      </button>
    )
  }
  return (
    <button
      type="button"
      aria-label={name}
      className={`${css.session} ${unavailable ? css.pale : ''}`}
      data-small={small}
      style={{ color, background }}
      onClick={onPress}
    >
      <Icon name={item.icon} className={css.icon} />
      {!hideLabels && <span>{name}</span>}
    </button>
  )
}
