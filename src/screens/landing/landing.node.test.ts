/*
 * Checks two functions against tables of cases, without drawing a screen: what a link says of an
 * event, and the language for a locale.
 */
import { expect, test } from 'vitest'
import { readDeepLink } from './activation/deepLink.ts'
import { chooseLanguage } from './language.ts'

const key = '3f2b8c1e-9d4a-4c6f-8e21-7a5b0c9d1e2f'

test.each([
  [`booth://event?info=77-${key}&version=1&env=prod`, { key, event_id: '77', version: '1', env: 'prod' }],
  ['https://example.org/?info=77', { key: '', event_id: '77', version: null, env: null }],
  ['https://example.org/', { key: '', event_id: '', version: null, env: null }],
])('%s names an event', (link, payload) => {
  // The payload is compared as JSON text, so the order of its four fields counts too.
  expect(readDeepLink(link)).toEqual([{ value: JSON.stringify(payload) }])
})

test('what is no address is no link', () => {
  expect(readDeepLink('77-key')).toBe(undefined)
})

test.each([
  ['pt-BR', 'pt'],
  ['es', 'es'],
  ['fr-FR', 'en'],
  [undefined, 'en'],
])('%s is greeted in %s', (locale, language) => {
  expect(chooseLanguage(locale)).toBe(language)
})
