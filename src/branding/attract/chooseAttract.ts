// What the attract screen shows.
import { attractScreenMB } from '../../booth/mirror/paths.ts'
import { getOwnFiles } from '../../core/media/ownFiles.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { OwnFiles } from '../../core/records.ts'
import { assetPath } from '../../platform/files.ts'
import { brandingFile, builtInBackground, findBackground } from '../backgrounds/chooseBackground.ts'
import { attractScreen, isTheme, orEnglish } from '../themes/paths.ts'

/** Stands for the video that comes with the booth. */
export const builtInAttract = 'default'

export const getAttractVideo = (landscape: boolean) =>
  assetPath(`videos/default_attractscreen_${landscape ? 'wide' : 'tall'}.mp4`)

export type Attract = {
  /** A file, which may be missing, several to draw one of, or `builtInAttract`. Without one nothing calls guests. */
  source?: OwnFiles
  /** What lies between it and the screen below. */
  ground?: 'dim' | 'black'
}

export function chooseAttract(preferences: Readonly<Preferences>, landscape: boolean): Attract {
  const ground = preferences.mirrorBoothEnabled ? 'black' : undefined
  if (preferences.mirrorBoothEnabled && preferences.mirrorboothEnableAttractScreen) {
    const own = uploaded(preferences, preferences.attractScreenMirrorboothFile)
    return { source: own ?? attractScreenMB(preferences.mirrorboothAppThemesLanding), ground }
  }
  if (!preferences.appBrandingEnableAttractScreen) return {}
  const theme = preferences.appBrandingAppThemesLanding
  // A theme's animation is a hand and words on a clear ground.
  if (isTheme(theme)) return { source: attractScreen(theme, landscape), ground: 'dim' }
  return { source: uploaded(preferences, preferences.appBrandingAttractScreenImage) ?? builtInAttract, ground }
}

function uploaded(preferences: Readonly<Preferences>, setting: OwnFiles) {
  const own = getOwnFiles(setting).map((file) => brandingFile(preferences, file))
  return own.length > 0 ? own : undefined
}

/** What there is to show: the file or the built-in video. */
export async function findAttract(wanted = builtInAttract) {
  if (wanted === builtInAttract) return wanted
  for (const path of orEnglish(wanted)) {
    const found = await findBackground(path)
    if (found !== builtInBackground) return found
  }
  return builtInAttract
}

/** Milliseconds without a touch after which guests are called. */
export const attractWait = ({ timeoutAttract }: Readonly<Preferences>) => ((Number(timeoutAttract) || 30) + 1) * 1000
