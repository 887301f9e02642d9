import type { Preferences } from '../../core/preferences.ts'
import { decodeFileName } from '../../core/values/texts.ts'
import { exists, externalFiles } from '../../platform/files.ts'
import type { LayoutVariant } from '../../ui/layout.ts'
import { homeScenes } from '../../ui/media/scenes.ts'
import { background } from '../themes/paths.ts'

/** Stands for the picture that comes with the booth. */
export const builtInBackground = 'built-in'

/** Whether the home has no background: behind a mirror's glass everything but the buttons is black. */
export const showsMirror = ({ mirrorBoothEnabled, mirrorboothAppBackgroundImage }: Readonly<Preferences>) =>
  mirrorBoothEnabled && !mirrorboothAppBackgroundImage

/** The background that the branding asks for. The file may be missing. */
export function chooseBackground(preferences: Readonly<Preferences> | undefined, landscape: boolean): string {
  if (preferences?.mirrorBoothEnabled && preferences.mirrorboothAppBackgroundImage) {
    return preferences.mirrorboothAppBackgroundImage
  }
  const own = preferences?.appBrandingAppBackgroundImage
  if (own) return brandingFile(preferences, own)
  const theme = preferences?.appBrandingAppThemesLanding
  return theme ? background(theme, false, landscape) : builtInBackground
}

/** The file that a setting names. */
export function brandingFile(preferences: Readonly<Preferences>, own: string) {
  // A station shows the web address of its event's picture. An offline event names a file in its own folder.
  const inEvent = !preferences.drovanaStationMode && !preferences.eventToken && !own.startsWith('/')
  return inEvent ? `${externalFiles}/event/${preferences.folderName}/${own}` : own
}

/** What there is to show: the file, the still picture beside an animation, or the built-in picture. */
export async function findBackground(wanted: string) {
  if (wanted === builtInBackground || /^https?:/i.test(wanted)) return wanted
  for (const path of [wanted, decoded(wanted), wanted.replace('.json', '.png')]) {
    if (await exists(path)) return path
  }
  return builtInBackground
}

/** The file of what was found. */
export const getBackgroundFile = (found: string, layout: LayoutVariant) =>
  found === builtInBackground ? homeScenes[layout] : found

/** Some names are stored with escapes. A plain "%" is none, and its name stays as it is. */
function decoded(path: string) {
  try {
    return decodeFileName(path)
  } catch {
    return path
  }
}
