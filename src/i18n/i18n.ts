// Everything the booth says, by key. assets/texts has one file for each language, and landing.json, whose few texts
// only the landing pages use, in all of them.
import { useSyncExternalStore } from 'react'
import landing from '../../assets/texts/landing.json'
import { createListeners } from '../core/listeners.ts'
import { preferredLocale } from '../platform/locale.ts'

type Texts = Record<string, string>

const files = import.meta.glob<Texts>('../../assets/texts/??.json', { eager: true, import: 'default' })
const tables = new Map(
  Object.entries(landing).map(([code, texts]) => [
    code,
    new Map(Object.entries<string>({ ...files[`../../assets/texts/${code}.json`], ...texts })),
  ]),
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

/** The texts under a key in all languages. */
export const translations = (key: string) => [...tables.values()].map((texts) => texts.get(key) ?? t(key))

/** A label with a number behind it, as lists, tabs and buttons show it: "Upload (3)". */
export const withCount = (text: string, count: number) => `${text} (${count})`
