import { useEffect } from 'react'
import { isTheme } from '../../../branding/themes/paths.ts'
import { sendLogEvent } from '../../../core/analytics.ts'
import { type Preferences, useFromPreferences } from '../../../core/preferences.ts'
import { ThemeColors } from '../../../core/theme.ts'
import { FlatListItem } from '../../../ui/FlatListItem.tsx'
import { useTapGuard } from '../../../ui/useTapGuard.ts'
import type { AlertName } from '../alerts.ts'
import css from './BottomMenu.module.css'
import { pressSession } from './pressSession.ts'
import { SessionButton } from './SessionButton.tsx'
import { offeredSessions } from './sessions.ts'

/** The buttons that start the sessions of the event. */
export function BottomMenu({ showAlert }: { showAlert: (name: AlertName) => void }) {
  const sessions = useFromPreferences(offeredSessions)
  const background = useFromPreferences(stripColor)
  const guard = useTapGuard(1000)
  useEffect(() => sendLogEvent('session_selection'), [])

  if (sessions.length === 0) return null
  return (
    <nav className={css.strip} style={{ background }}>
      <div className={css.buttons}>
        {sessions.map((item) => (
          <FlatListItem key={item.key}>
            <SessionButton item={item} onPress={() => guard(() => pressSession(item, showAlert))} />
          </FlatListItem>
        ))}
      </div>
    </nav>
  )
}

/** A theme draws its own strip, unless the operator has chosen a colour. */
function stripColor({
  appBrandingAppThemesLanding: theme,
  appBrandingThemeColorButtonBackground: color,
}: Readonly<Preferences>) {
  return isTheme(theme) && color === ThemeColors.bottom_menu_bg ? undefined : color
}
