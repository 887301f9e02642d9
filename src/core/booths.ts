// Booths that are more than a camera and a screen: what they do otherwise is asked here.
import type { Preferences } from './preferences.ts'

type Now = Readonly<Preferences>

/**
 * A mirror or an experience booth has animations of its own in its sessions. A tablet in it hangs upside down behind the
 * glass: see `orientation.ts`.
 */
export const isBooth = ({ mirrorBoothEnabled, experienceBoothEnabled }: Now) =>
  mirrorBoothEnabled || experienceBoothEnabled

/** The experience that guests go through now, if any. */
export const getExperience = ({ experienceBoothEnabled, experienceSessionData }: Now) =>
  experienceBoothEnabled ? experienceSessionData : null
