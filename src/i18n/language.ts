import { i18nInstance } from './i18n.ts'

/** The interface language without its region: "pt" for "pt-BR". */
export const getCurrentLanguage = () => i18nInstance.language?.split('-', 1)[0] || 'en'
