// How long guests have to get ready, and with what they see and hear it.
import { countdownImage } from '../../../branding/themes/paths.ts'
import { KalvionSessionType } from '../../../core/enums.ts'
import { parseRecord } from '../../../core/json.ts'
import type { Preferences } from '../../../core/preferences.ts'
import { isPhotoType } from '../../../core/sessionTypes.ts'
import { assetPath, exists, read } from '../../../platform/files.ts'
import { getOrientation } from '../../../platform/orientation.ts'
import { CountdownAnimation } from '../../../ui/animation/builtIn.ts'
import type { LottieDocument } from '../../../ui/animation/prepare.ts'
import { getClipPlan } from '../recording/clipPlan.ts'

/** Seconds; 0 for none. `taken` are the photos or clips of the session so far. */
export function getCountdownLength(
  type: KalvionSessionType,
  taken: number,
  { countdownPhotos, countdownVideo, gifInbetweenTime }: Readonly<Preferences>,
) {
  if (type === KalvionSessionType.animatedVideoGif && taken > 0) return gifInbetweenTime
  return isPhotoType(type) ? countdownPhotos : countdownVideo
}

const isLastSecond = (count: number) => count === 1 || count === 0.5

export const getBeep = (count: number) =>
  assetPath(`sounds/CountdownBeep${isLastSecond(count) ? 'Multiple' : 'Single'}.wav`)

/** Before a recording the way out closes in time, lest a guest's finger end it at once. */
export const closesWayOut = (type: KalvionSessionType, count: number) => !isPhotoType(type) && isLastSecond(count)

/** How many numbered marks show above the countdown; 0 for none. */
export function countBubbles(type: KalvionSessionType, totalGifPhotos: number, preferences: Readonly<Preferences>) {
  const { experienceBoothEnabled, experienceSessionData } = preferences
  if (type === KalvionSessionType.animatedVideoGif) {
    const total = (experienceBoothEnabled && experienceSessionData?.template.numberOfPhotos) || totalGifPhotos
    return experienceBoothEnabled && total < 2 ? 0 : total
  }
  const { length } = getClipPlan(type, preferences)
  return length > 1 ? length : 0
}

/** Every countdown animation counts from 10 down to 1, a second each, and ends a second later. */
export type CountdownFilm = { source: string | LottieDocument; framesPerSecond: number } | { video: string }

export const builtInCountdown: CountdownFilm = { source: CountdownAnimation, framesPerSecond: 30 }

/** The operator's countdown, that of the theme, or the built-in one. */
export async function findCountdown(
  own: Preferences['countdownFile'],
  theme: Preferences['appBrandingAppThemesCountdown'],
): Promise<CountdownFilm> {
  const path = own ?? (theme && countdownImage(theme, getOrientation() === 'landscape'))
  if (!path || !(await exists(path))) return builtInCountdown
  if (/\.(mov|mp4)/i.test(path)) return { video: path }
  const source = parseRecord<LottieDocument>(await read(path))
  return source ? { source, framesPerSecond: source.fr } : builtInCountdown
}
