import { beforeEach, expect, test } from 'vitest'
import { changeLanguage, i18nInstance, t } from './i18n.ts'

beforeEach(() => changeLanguage('en'))

test.each([
  { what: 'a key', key: 'LOADING', text: 'Loading' },
  { what: 'a section marker', key: '=========== COMMON ===========', text: '' },
  { what: 'an unknown key', key: 'NO_SUCH_KEY', text: 'NO_SUCH_KEY' },
  { what: 'a finished text', key: 'Processing: 1.5 s\n(2)', text: 'Processing: 1.5 s\n(2)' },
  { what: 'a name that every object has', key: 'constructor', text: 'constructor' },
])('$what', ({ key, text }) => {
  expect(t(key)).toBe(text)
})

test.each(['en-US', 'de', 'de-AT'])('%s gives English texts and stays the current code', (code) => {
  changeLanguage(code)
  expect(t('LOADING')).toBe('Loading')
  expect(i18nInstance.language).toBe(code)
})

test.each(['', undefined, null])('switching to %o changes nothing', (code) => {
  changeLanguage('fr')
  changeLanguage(code)
  expect(i18nInstance.language).toBe('fr')
})
