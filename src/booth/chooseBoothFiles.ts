import { getExperience } from '../core/booths.ts'
import type { Preferences } from '../core/preferences.ts'
import type { OwnFiles } from '../core/records.ts'

/** What a mirror or experience booth may show at one moment, the best first: the experience's, the operator's, the theme's. */
export const chooseBoothFiles = (
  preferences: Readonly<Preferences>,
  own: OwnFiles,
  ofExperience: (key: string) => string,
  ofTheme: (theme: string | null) => string,
): OwnFiles[] => {
  const key = getExperience(preferences)?.key
  return [key ? ofExperience(key) : null, own, ofTheme(preferences.mirrorboothAppThemesLanding)]
}
