// Where the mirror booth's own themes and its voices lie. None of these functions looks whether the file exists.
import { themeName } from '../../branding/themes/paths.ts'
import type { KalvionSessionType } from '../../core/enums.ts'
import type { Preferences } from '../../core/preferences.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'
import { getRandomNumber } from '../../core/values/random.ts'
import { safeName } from '../../core/values/texts.ts'
import { externalFiles } from '../../platform/files.ts'

export const mirrorThemes = `${externalFiles}/mirrorbooth/themes`
export const mirrorAudios = `${externalFiles}/mirrorbooth/audios`

/** Without a theme the one that is called "Default". */
type Theme = string | null | undefined

const file = (theme: Theme, path: string) =>
  `${mirrorThemes}/${safeName(themeName(!theme || theme === 'none' ? 'default' : theme))}/${path}.json`

/** Tells the theme from the others. Guests never see it. */
export const pictureMB = (theme: Theme) => file(theme, 'Picture/picture')

export const attractScreenMB = (theme: Theme) => file(theme, 'Touch to start/touchtostart')
export const areYouReadyMB = (theme: Theme) => file(theme, 'Are you ready/areyouready')
export const strikeAPose = (theme: Theme) => file(theme, 'Strike a pose/strikeapose')
export const countdownImageMB = (theme: Theme) => file(theme, 'Countdown/countdown_portrait')
export const recordingMB = (theme: Theme) => file(theme, 'Recording/recording')
export const photosLeft = (theme: Theme, photos: number) => file(theme, `Inbetween/${photos}`)
export const greatJobMB = (theme: Theme) => file(theme, 'Great job/greatjob')
export const processingMB = (theme: Theme) => file(theme, 'Processing media/processingmedia')
export const thankyouImageMB = (theme: Theme) => file(theme, 'Thanks/thankyou')

/** Empty for a session type that themes have no button for. */
export function customSessionIconMB(theme: Theme, sessionType: KalvionSessionType) {
  const name = sessionTypes[sessionType].pictures?.ofMirrorTheme
  return name ? file(theme, `Session/${name}`) : ''
}

/** What the booth says, and the beginnings of the files. */
const spokenLines = {
  strikeAPose: 'Strike a pose/Before-capture',
  countdown: 'Countdown/Countdown',
  /** Between two photos, and after the last. */
  compliment: 'Photo transition animations/Inbetween',
  chooseScene: 'Choose a scene/Choose-a-scene',
  sharing: 'Sharing/Share-your-file',
  thanks: 'Thank you/Thank-you',
} as const

export type SpokenLine = keyof typeof spokenLines

/** What guests hear more often is there twelve times. */
const varied: SpokenLine[] = ['strikeAPose', 'compliment']

const voices = new Map([
  ['english-male', 'en-male'],
  ['english-female', 'en-female'],
  ['spanish-male', 'es-male'],
  ['spanish-female', 'es-female'],
])

/** Whether the booth says this line, in place of any other sound. */
export const speaks = (line: SpokenLine, preferences: Readonly<Preferences>) =>
  (preferences.mirrorBoothEnabled || (line === 'countdown' && preferences.experienceBoothEnabled)) &&
  !!preferences.mirrorboothVoiceOverAnimations &&
  !!preferences.mirrorboothVoiceOverLanguage

/** The recording of a line, of a countdown that of one second; undefined when the booth is silent or its voice unknown. */
export function spokenLine(line: SpokenLine, preferences: Readonly<Preferences>, second?: number) {
  const voice = speaks(line, preferences) && voices.get(preferences.mirrorboothVoiceOverLanguage ?? '')
  if (!voice) return undefined
  const number = varied.includes(line) ? getRandomNumber(1, 12) : second
  const name = [spokenLines[line], voice, number].filter((part) => part !== undefined).join('-')
  return `${mirrorAudios}/${name}.mp3`
}
