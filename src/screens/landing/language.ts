/** The language of the landing pages for a stored language or a locale, such as "pt-BR". They exist in three. */
export const chooseLanguage = (text = '') => (/^(es|pt)/.exec(text)?.[0] ?? 'en') as 'en' | 'es' | 'pt'
