import { expect, test } from 'vitest'
import { searchCountries } from './countries.ts'

test.each([
  ['es', /^ES$/],
  ['ES', /^ES$/],
  ['+44', /^(GB|GG|IM|JE)$/],
  ['spa', /^ES$/],
  ['+1849', /^DO$/],
])('"%s" finds its countries and no others', (term, wanted) => {
  const found = searchCountries(term).map(({ value }) => value)
  expect(found.length).toBeGreaterThan(0)
  expect(found.filter((code) => !wanted.test(code))).toEqual([])
})
