// Everything the booth says, by key.
import { useSyncExternalStore } from 'react'
import type added from '../../assets/texts/added/en.json'
import type english from '../../assets/texts/en.json'
import { createListeners } from '../core/listeners.ts'
import { preferredLocale } from '../platform/browser/locale.ts'
import { tables } from './tables.ts'

/** What the booth can say. The section markers of the tables say nothing. */
export type TextKey = Exclude<keyof typeof english | keyof typeof added, `===${string}`>

/** A text to show later, in the language of that time: its key, or a text that is finished already. */
export type Message = TextKey | { text: string }

/** A language without its region: "pt" for "pt-BR". Guests choose one with it. */
export const languagePart = (code = '') => code.split('-')[0] ?? code

let language = languagePart(preferredLocale())
const changes = createListeners()
/** Answers the function that removes the listener. */
export const onLanguageChange = changes.add

/** The text under a key in the current language, or in English. */
export const t = (key: TextKey): string => translateIfKey(key)

/** For tables of data whose texts are keys or finished, such as assets/settings.json. What is no key comes back as it is. */
export const translateIfKey = (text: string): string =>
  tables.get(language)?.get(text) ??
  tables.get(languagePart(language))?.get(text) ??
  tables.get('en')?.get(text) ??
  text

const messageText = (message: Message) => (typeof message === 'string' ? t(message) : message.text)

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
  return { t, messageText, i18n: i18nInstance }
}

/** The texts under a key in all languages. */
export const translations = (key: TextKey) => [...tables.values()].map((texts) => texts.get(key) ?? t(key))

/** A label with a number behind it, as lists, tabs and buttons show it: "Upload (3)". Without one until it is known. */
export const withCount = (text: string, count: number | undefined) =>
  count === undefined ? text : `${text} (${count})`
