import { i18nInstance, languagePart } from './i18n.ts'

/** The interface language without its region: "pt" for "pt-BR". */
export const getCurrentLanguage = () => languagePart(i18nInstance.language) || 'en'
