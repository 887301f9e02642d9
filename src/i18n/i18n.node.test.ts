/*
 * Checks how texts are looked up: by the exact code, then without its region, then in English, and
 * at last the key itself.
 */
import { assertType, beforeEach, expect, test } from 'vitest'
import { changeLanguage, i18nInstance, type Message, t, translateIfKey } from './i18n.ts'

// The current language belongs to the module, so one test's choice would reach the next.
beforeEach(() => changeLanguage('en'))

test.each([
  { what: 'a key', key: 'LOADING', text: 'Loading' },
  { what: 'a section marker', key: '=========== COMMON ===========', text: '' },
  { what: 'an unknown key', key: 'NO_SUCH_KEY', text: 'NO_SUCH_KEY' },
  { what: 'a finished text', key: 'Processing: 1.5 s\n(2)', text: 'Processing: 1.5 s\n(2)' },
  { what: 'a name that every object has', key: 'constructor', text: 'constructor' },
])('$what', ({ key, text }) => {
  expect(translateIfKey(key)).toBe(text)
})

// "pt-BR" falls back to "pt"; "de" has no table and gets English, yet stays the current code.
test.each([
  { code: 'pt', text: 'Experimente agora' },
  { code: 'pt-BR', text: 'Experimente agora' },
  { code: 'en-US', text: 'Try It Now' },
  { code: 'de', text: 'Try It Now' },
  { code: 'de-AT', text: 'Try It Now' },
])('$code says "$text" and stays the current code', ({ code, text }) => {
  changeLanguage(code)
  expect(t('LANDINGSPAGE_TRIAL_BTN')).toBe(text)
  expect(i18nInstance.language).toBe(code)
})

// The type check does the work here: an expected error that does not occur is itself an error.
test('what is no key does not compile', () => {
  assertType<Message[]>(['LOADING', { text: 'Loading (2)' }])
  // @ts-expect-error
  assertType<Message>('Loading (2)')
  // @ts-expect-error
  expect(t('LOADNG')).toBe('LOADNG')
})

test.each(['', undefined, null])('switching to %o changes nothing', (code) => {
  changeLanguage('fr')
  changeLanguage(code)
  expect(i18nInstance.language).toBe('fr')
})
