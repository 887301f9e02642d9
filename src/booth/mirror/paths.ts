// Where the mirror booth's own themes lie. None of these functions looks whether the file exists.
import type { KalvionSessionType } from '../../core/enums.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'
import { getThemeName, safeName } from '../../core/texts.ts'
import { externalFiles } from '../../platform/files.ts'

export const mirrorThemes = `${externalFiles}/mirrorbooth/themes`

/** Without a theme the one that is called "Default". */
type Theme = string | null | undefined

const file = (theme: Theme, path: string) =>
  `${mirrorThemes}/${safeName(getThemeName(!theme || theme === 'none' ? 'default' : theme))}/${path}.json`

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
