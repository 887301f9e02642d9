import { i18nInstance } from '../../i18n/i18n.ts'
import { config } from '../../platform/config.ts'

/** The language of the landing pages for a stored language or a locale, such as "pt-BR". They exist in three. */
export const chooseLanguage = (text = '') => (/^(es|pt)/.exec(text)?.[0] ?? 'en') as 'en' | 'es' | 'pt'

/** The address of a page that the maker's website has in the same three. */
export const inLanguage = (page: 'SIGN_UP_URL' | 'CONTACT_URL') =>
  config[`${page}_${({ en: 'EN', es: 'ES', pt: 'PT' } as const)[chooseLanguage(i18nInstance.language)]}`]
