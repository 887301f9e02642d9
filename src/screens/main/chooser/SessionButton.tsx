/*
 * Draws the button of one session. `chooseSessionIcon` names the picture wanted, `findSessionIcon`
 * looks it up, and `BuiltInButton` steps in when there is none or it fails to load.
 */
import { useState } from 'react'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { useGoPro } from '../../../devices/gopro/goPro.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon, type IconName } from '../../../ui/Icon.tsx'
import { Media } from '../../../ui/media/Media.tsx'
import css from './SessionButton.module.css'
import { chooseSessionIcon, findSessionIcon } from './sessionIcon.ts'
import { type SessionNavItem, unavailableSessions } from './sessions.ts'

/** The event's or the theme's picture, or else the built-in button. */
export function SessionButton({ item, onPress }: { item: SessionNavItem; onPress: () => void }) {
  const { t } = useTranslation()
  const name = t(item.name)
  const wanted = useFromPreferences((preferences) => chooseSessionIcon(item, preferences))
  const picture = useAnswer(findSessionIcon, wanted)
  const goPro = useGoPro()
  // This only pales the built-in button. A tap still reaches `onPress`, whichever button shows.
  const unavailable = useFromPreferences((preferences) => unavailableSessions(preferences, goPro).includes(item.key))
  // Keeps the address that failed rather than a flag, so a different picture gets its own try.
  const [broken, setBroken] = useState('')

  // Nobody sees the built-in button for the moment in which the picture is looked for.
  if ((picture ?? wanted) && picture !== broken) {
    // Until the lookup answers, the button is empty but can be tapped and has its name for screen
    // readers.
    return (
      <button type="button" aria-label={name} className={css.own} onClick={onPress}>
        {picture && <Media address={picture} resizeMode="contain" onBroken={() => setBroken(picture)} />}
      </button>
    )
  }
  return <BuiltInButton icon={item.icon} name={name} pale={unavailable} onPress={onPress} />
}

type Props = { icon: IconName; name: string; pale?: boolean; onPress: () => void }

/** In the event's colours. */
export function BuiltInButton({ icon, name, pale = false, onPress }: Props) {
  // The label can be hidden, so the button carries its name in `aria-label` as well.
  const hideLabels = usePreference('buttonDesignHideLabels')
  const background = usePreference('appBrandingButtonColorButton')
  const color = usePreference('appBrandingButtonColorText')
  return (
    <button
      type="button"
      aria-label={name}
      className={`${css.session} ${pale ? css.pale : ''}`}
      style={{ color, background }}
      onClick={onPress}
    >
      <Icon name={icon} className={css.icon} />
      {!hideLabels && <span>{name}</span>}
    </button>
  )
}
