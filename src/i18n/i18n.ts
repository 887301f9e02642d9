// Everything the booth says, by key. There is one file of texts for each language in assets/texts, named by its code.
import { useSyncExternalStore } from 'react'
import { createListeners } from '../core/listeners.ts'
import { preferredLocale } from '../platform/locale.ts'

type Texts = Record<string, string>

const files = import.meta.glob<Texts>('../../assets/texts/??.json', { eager: true, import: 'default' })
const tables = new Map(
  Object.entries(files).map(([path, texts]) => [path.slice(-7, -5), new Map(Object.entries(texts))]),
)

const languagePart = (code: string) => code.split('-')[0] ?? code

let language = languagePart(preferredLocale())
const changes = createListeners()

/**
 * The text under a key in the current language, or in English. Anything that is no key comes back as it is, so a status
 * may be a key or a finished text.
 */
export const t = (key: string): string =>
  tables.get(language)?.get(key) ?? tables.get(languagePart(language))?.get(key) ?? tables.get('en')?.get(key) ?? key

/** Switches to a language, with or without a region ("pt-BR"). Without a code nothing changes. */
export function changeLanguage(code: string | null | undefined) {
  if (!code || code === language) return
  language = code
  changes.tell()
}

export const i18nInstance = {
  t,
  changeLanguage,
  /** The code of the current language exactly as it was last set, region included. */
  get language() {
    return language
  },
}

/** The texts for a component, which is drawn again when the language changes. */
export function useTranslation() {
  useSyncExternalStore(changes.add, () => language)
  return { t, i18n: i18nInstance }
}
