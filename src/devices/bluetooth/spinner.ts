// The platform that turns the camera around the guests.
import type { Preferences } from '../../core/preferences.ts'
import { notBuilt } from '../../platform/notBuilt.ts'

export type Turn = {
  /** A box with a relay drives it, which a short pulse switches, or which stays on. */
  relay: boolean
  pulse: boolean
  reverse: boolean
  speed: string
}

export function getTurn(preferences: Readonly<Preferences>): Turn {
  const { btMethodDefault, btMethodAchha, btMethodChacktok, btAchhaSpeed, btChacktokSpeed } = preferences
  return {
    relay: btMethodDefault && preferences.btDefaultTriggerBox === 'generic',
    pulse: btMethodDefault && preferences.btDefaultTriggerMode === 'default',
    reverse:
      (btMethodAchha && preferences.btAchhaDirection === 'reverse') ||
      (btMethodChacktok && preferences.btChacktokDirection === 'reverse'),
    speed: btMethodAchha ? btAchhaSpeed : btMethodChacktok ? btChacktokSpeed : 'medium',
  }
}

/** Turns the connected platform, if any, until the answered function is called. */
export function startSpinner(_turn: Turn) {
  notBuilt('startSpinner')
  return () => {}
}
