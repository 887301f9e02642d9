// What the attract screen shows.
import { attractScreenMB } from '../../booth/mirror/paths.ts'
import type { Preferences } from '../../core/preferences.ts'
import { assetPath } from '../../platform/files.ts'
import { brandingFile, builtInBackground, findBackground } from '../backgrounds/chooseBackground.ts'
import { attractScreen, isTheme } from '../themes/paths.ts'

/** Stands for the video that comes with the booth. */
export const builtInAttract = 'default'

export const getAttractVideo = (landscape: boolean) =>
  assetPath(`videos/default_attractscreen_${landscape ? 'wide' : 'tall'}.mp4`)

export type Attract = {
  /** A file, which may be missing, or `builtInAttract`. Without one nothing calls guests. */
  source?: string
  /** What lies between it and the screen below. */
  ground?: 'dim' | 'black'
}

export function chooseAttract(preferences: Readonly<Preferences>, landscape: boolean): Attract {
  const ground = preferences.mirrorBoothEnabled ? 'black' : undefined
  if (preferences.mirrorBoothEnabled && preferences.mirrorboothEnableAttractScreen) {
    const own = uploaded(preferences.attractScreenMirrorboothFile)
    return {
      source: own ? brandingFile(preferences, own) : attractScreenMB(preferences.mirrorboothAppThemesLanding),
      ground,
    }
  }
  if (!preferences.appBrandingEnableAttractScreen) return {}
  const theme = preferences.appBrandingAppThemesLanding
  // A theme's animation is a hand and words on a clear ground.
  if (isTheme(theme)) return { source: attractScreen(theme, landscape), ground: 'dim' }
  const own = uploaded(preferences.appBrandingAttractScreenImage)
  return { source: own ? brandingFile(preferences, own) : builtInAttract, ground }
}

/** Until an upload has come, or where it is several, the field holds a list or the text of one. */
const uploaded = (own: unknown) => (typeof own === 'string' && !/^[[{]/.test(own) ? own : '')

/** What there is to show: the file, the same in English, or the built-in video. */
export async function findAttract(wanted = builtInAttract) {
  if (wanted === builtInAttract) return wanted
  for (const path of [wanted, wanted.replace(/_\w+\.json$/, '_en.json')]) {
    const found = await findBackground(path)
    if (found !== builtInBackground) return found
  }
  return builtInAttract
}

/** Milliseconds without a touch after which guests are called. */
export const attractWait = ({ timeoutAttract }: Readonly<Preferences>) => ((Number(timeoutAttract) || 30) + 1) * 1000
