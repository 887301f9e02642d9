import { expect, test } from 'vitest'
import { wordsFor } from './words.ts'

test.each([
  ['nl-BE,nl;q=0.9,en;q=0.8', 'nl'],
  ['fr-CA', 'fr'],
  ['pt-BR,pt;q=0.9', 'pt'],
  ['ES-419', 'es'],
  ['en-NL', 'en'],
  ['zh-TW, en;q=0.5', 'en'],
  ['de-nl, fr;q=0.5', 'fr'],
  ['de-DE', 'en'],
  ['', 'en'],
])('a phone that asks for "%s" gets "%s"', (wanted, language) => {
  const request = new Request('http://localhost', { headers: { 'accept-language': wanted } })
  expect(wordsFor(request).language).toBe(language)
})
