import { expect, onTestFinished, test } from 'vitest'
import { changeLanguage } from '../../i18n/i18n.ts'
import { searchCountries } from './countries.ts'

test.each([
  ['es', /^ES$/],
  ['ES', /^ES$/],
  ['+44', /^(GB|GG|IM|JE)$/],
  ['spa', /^ES$/],
  ['+1849', /^DO$/],
  ['USA', /^US$/],
  ['England ', /^GB$/],
  ['Deutsch', /^DE$/],
])('"%s" finds its countries and no others', (term, wanted) => {
  const found = searchCountries(term).map(({ value }) => value)
  expect(found.length).toBeGreaterThan(0)
  expect(found.filter((code) => !wanted.test(code))).toEqual([])
})

test('guests find their country in the booth’s language, and in English', () => {
  onTestFinished(() => changeLanguage('en'))
  changeLanguage('es')
  const germany = [{ label: '🇩🇪 Alemania (+49)', value: 'DE' }]
  for (const term of ['aleman', 'Germany', 'de']) expect(searchCountries(term)).toEqual(germany)
})
