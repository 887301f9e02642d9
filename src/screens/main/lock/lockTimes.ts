import type { Preferences } from '../../../core/preferences.ts'

type Lock = Pick<Preferences, 'idleLockScreen' | 'idleLockScreenPin' | 'idleLockScreenStartTime'>

/** Whether the booth is closed until the event begins. */
export const isLocked = ({ idleLockScreen, idleLockScreenPin, idleLockScreenStartTime }: Lock) =>
  idleLockScreen && !!idleLockScreenPin && idleLockScreenStartTime?.length === 5
