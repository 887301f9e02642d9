// How long guests have to get ready, and with what they see and hear it.
import { chooseBoothFiles } from '../../../booth/chooseBoothFiles.ts'
import { countdownOfExperience } from '../../../booth/experience/paths.ts'
import { countdownImageMB, speaks, spokenLine } from '../../../booth/mirror/paths.ts'
import { countdownImage } from '../../../branding/themes/paths.ts'
import { getExperience, isBooth } from '../../../core/booths.ts'
import { KalvionSessionType } from '../../../core/enums.ts'
import { drawFile } from '../../../core/media/ownFiles.ts'
import type { Preferences } from '../../../core/preferences.ts'
import type { OwnFiles } from '../../../core/records.ts'
import { isPhotoType } from '../../../core/sessionTypes.ts'
import { readDocument } from '../../../platform/documents.ts'
import { assetPath, exists } from '../../../platform/files.ts'
import { CountdownAnimation } from '../../../ui/media/builtIn.ts'
import type { LottieDocument } from '../../../ui/media/prepare.ts'
import { getClipPlan } from '../../../video/clipPlan.ts'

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

/** What guests hear with each second; undefined when it passes in silence. */
export function getCountdownSound(count: number, preferences: Readonly<Preferences>) {
  if (speaks('countdown', preferences)) return spokenLine('countdown', preferences, count)
  if (!preferences.beepSounds) return undefined
  return assetPath(`sounds/CountdownBeep${isLastSecond(count) ? 'Multiple' : 'Single'}.wav`)
}

/**
 * Before a recording the way out closes in time, lest a guest's finger end it at once. Where a voice counts, it stays until
 * the end.
 */
export const closesWayOut = (type: KalvionSessionType, count: number, preferences: Readonly<Preferences>) =>
  !isPhotoType(type) && isLastSecond(count) && !speaks('countdown', preferences)

/** How many numbered marks show above the countdown; 0 for none. */
export function countBubbles(type: KalvionSessionType, totalGifPhotos: number, preferences: Readonly<Preferences>) {
  if (type === KalvionSessionType.animatedVideoGif) {
    const total = getExperience(preferences)?.template.numberOfPhotos || totalGifPhotos
    return preferences.experienceBoothEnabled && total < 2 ? 0 : total
  }
  const { length } = getClipPlan(type, preferences)
  return length > 1 ? length : 0
}

/** Every countdown animation counts from 10 down to 1, a second each, and ends a second later. */
export type CountdownFilm = { source: string | LottieDocument; framesPerSecond: number } | { video: string }

export const builtInCountdown: CountdownFilm = { source: CountdownAnimation, framesPerSecond: 30 }

/** What may show the countdown, the best first: the experience's, the operator's, the theme's. */
export function chooseCountdown(preferences: Readonly<Preferences>, landscape: boolean): OwnFiles[] {
  if (!isBooth(preferences)) {
    const theme = preferences.appBrandingAppThemesCountdown
    return [preferences.countdownFile ?? (theme && countdownImage(theme, landscape))]
  }
  return chooseBoothFiles(preferences, preferences.countdownMirrorboothFile, countdownOfExperience, countdownImageMB)
}

/** The first that can be played, or the built-in one. */
export async function findCountdown(choices: readonly OwnFiles[]): Promise<CountdownFilm> {
  for (const path of choices.map(drawFile)) {
    const film = path && (await openFilm(path))
    if (film) return film
  }
  return builtInCountdown
}

async function openFilm(path: string): Promise<CountdownFilm | undefined> {
  if (/\.(mov|mp4)/i.test(path)) return (await exists(path)) ? { video: path } : undefined
  const source = (await readDocument(path)) as LottieDocument | null | undefined
  return source?.fr ? { source, framesPerSecond: source.fr } : undefined
}
