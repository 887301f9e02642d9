/*
 * Connects the session buttons to what they start: a session goes to `pressSession`, which can
 * raise a notice, and the games button leads to the game centre.
 */
import { useEffect } from 'react'
import { sendLogEvent } from '../../../core/internet/analytics.ts'
import { navigate } from '../../../shell/navigation.ts'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import type { AlertName } from '../alerts/alerts.ts'
import { pressSession } from './pressSession.ts'
import { SessionButtons } from './SessionButtons.tsx'
import { useGameCentre } from './useGameCentre.ts'

/** The buttons that start the sessions of the event. */
export function BottomMenu({ showAlert }: { showAlert: (name: AlertName) => void }) {
  const hasGames = useGameCentre()
  // Sessions and games share one guard, so two quick taps on different buttons don't start both.
  const guard = useTapGuard(1000)
  useEffect(() => sendLogEvent('session_selection'), [])

  return (
    <SessionButtons
      onPress={(item) => guard(() => pressSession(item, showAlert))}
      onGames={hasGames ? () => guard(() => navigate('GameCenter')) : undefined}
    />
  )
}
