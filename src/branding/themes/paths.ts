// Where the files of an unpacked theme lie. None of these functions looks whether the file exists.
import type { KalvionSessionType } from '../../core/enums.ts'
import { readPreferences } from '../../core/preferences.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'
import { getThemeName, safeName } from '../../core/values/texts.ts'
import type { TextKey, t as Translate } from '../../i18n/i18n.ts'
import { externalFiles } from '../../platform/files.ts'

export const themesFolder = `${externalFiles}/themes`

/** Apostrophes are lost in the keys of older settings. */
const apostrophes: Record<string, string> = {
  'Mothers Day': "Mother's Day",
  'Fathers Day': "Father's Day",
  'Teachers Day': "Teachers' Day",
}

/** How the preferences name a theme. */
export const themeKey = (title: string) => title.toLowerCase().replace(' ', '_')

/** Whether a branding field names a theme. */
export const isTheme = (theme?: string | null): theme is string => !!theme && theme !== 'none' && theme !== 'default'

/** The folder of a theme as the preferences name it. */
export function themeName(theme: string) {
  const name = getThemeName(theme)
  return apostrophes[name] ?? name
}

const file = (theme: string, path: string) => `${themesFolder}/${safeName(themeName(theme))}/${path}`
const orientation = (landscape: boolean) => (landscape ? 'landscape' : 'portrait')
const language = () => readPreferences().language?.split('-', 1)[0]

/** The file as it should be, and the same in English: not every theme speaks the booth's language. */
export const orEnglish = (path: string) => [path, path.replace(new RegExp(`_${language()}(?=\\.json$)`), '_en')]

export const background = (theme: string, isThanks: boolean, landscape: boolean) =>
  file(theme, `Backgrounds/${isThanks ? 'thanks' : 'main'}_${orientation(landscape)}.json`)

export const countdownImage = (theme: string, landscape: boolean) =>
  file(theme, `Countdown/countdown_${orientation(landscape)}.json`)

export const thankyouImage = (theme: string, landscape: boolean) =>
  file(theme, `Thanks/thanks_${orientation(landscape)}_${language()}.json`)

export const attractScreen = (theme: string, landscape: boolean) =>
  file(theme, `Extras/touchtostart_${orientation(landscape)}_${language()}.json`)

export const processingScreen = (theme: string, landscape: boolean) =>
  file(theme, `Extras/processing_${orientation(landscape)}.json`)

/** Empty for a session type that themes have no icon for. */
export function customSessionIcon(theme: string, sessionType: KalvionSessionType) {
  const name = sessionTypes[sessionType].pictures?.ofTheme
  return name ? file(theme, `Session/${name.replace('{language}', `${language()}`)}.json`) : ''
}

const shareIcons: [key: TextKey, name: () => string][] = [
  ['SHARE_AIRDROP', () => 'airdrop'],
  ['SHARE_PRINT', () => `print_${language()}`],
  ['SHARE_EMAIL', () => 'email'],
  ['SHARE_GENERAL', () => 'general'],
  ['SHARE_QR', () => `qr_${language()}`],
  ['SHARE_SMS', () => 'sms'],
  ['SHARE_WHATSAPP', () => 'whatsapp'],
]

/** By the caption of the share button in the current language; empty for any other text. */
export function customShareIcon(theme: string, label: string, t: typeof Translate) {
  const name = shareIcons.find(([key]) => t(key) === label)?.[1]()
  return name ? file(theme, `Sharing/${name}.json`) : ''
}

export const customHeaderIcon = (theme: string, iconName: string) => file(theme, `Header/${iconName}.png`)
