import type { Preferences } from '../../core/preferences.ts'

/** Experiences point at the camera from the top of the screen: what else stands there goes below the arrow. */
export const hasArrow = ({ experienceBoothEnabled, experienceSessionData }: Readonly<Preferences>) =>
  experienceBoothEnabled && !!experienceSessionData
