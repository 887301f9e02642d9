import type { Preferences } from '../core/preferences.ts'
import type { OwnFiles } from '../core/records.ts'

/** What a mirror or experience booth may show at one moment, the best first: the experience's, the operator's, the theme's. */
export const chooseBoothFiles = (
  { experienceBoothEnabled, experienceSessionData, mirrorboothAppThemesLanding }: Readonly<Preferences>,
  own: OwnFiles,
  ofExperience: (key: string) => string,
  ofTheme: (theme: string | null) => string,
): OwnFiles[] => [
  experienceBoothEnabled && experienceSessionData?.key ? ofExperience(experienceSessionData.key) : null,
  own,
  ofTheme(mirrorboothAppThemesLanding),
]
