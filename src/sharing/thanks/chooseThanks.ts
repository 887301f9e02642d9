import { chooseBoothFiles } from '../../booth/chooseBoothFiles.ts'
import { thanksOfExperience } from '../../booth/experience/paths.ts'
import { thankyouImageMB } from '../../booth/mirror/paths.ts'
import { isTheme, orEnglish, thankyouImage } from '../../branding/themes/paths.ts'
import { isBooth } from '../../core/booths.ts'
import { getOwnFiles } from '../../core/media/ownFiles.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { OwnFiles } from '../../core/records.ts'

/** What may thank the guests, the best first. */
export function chooseThanks(preferences: Readonly<Preferences>, landscape: boolean): OwnFiles[] {
  if (!isBooth(preferences)) {
    const theme = preferences.appBrandingAppThemesThankYou
    return [preferences.thankYouScreen, ...(isTheme(theme) ? orEnglish(thankyouImage(theme, landscape)) : [])]
  }
  const own = preferences.thankScreenMirrorboothFile
  const files = chooseBoothFiles(preferences, own, thanksOfExperience, thankyouImageMB)
  // While the operator's file is on its way, no theme that nobody has chosen says something else.
  const isOnItsWay = own !== null && getOwnFiles(own).length === 0
  return isOnItsWay && !preferences.mirrorboothAppThemesLanding ? files.slice(0, -1) : files
}
