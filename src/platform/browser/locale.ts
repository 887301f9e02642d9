/** The locale that the device prefers, such as "es-ES". */
export const preferredLocale = () => (typeof document === 'undefined' ? 'en' : (navigator.languages[0] ?? 'en'))
