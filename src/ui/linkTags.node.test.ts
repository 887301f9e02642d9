import { expect, test } from 'vitest'
import { splitAtLinks } from './linkTags.ts'

test.each([
  ['No link.', 'en', [{ text: 'No link.' }]],
  ['<link-t>Terms and Conditions</link-t>', 'es', [{ text: 'Terms and Conditions', page: 'TERMS_URL_EN' }]],
  [
    'Acepta <link-t>Términos y Condiciones</link-t> y <link-p>Política de Privacidad</link-p>.',
    'es-ES',
    [
      { text: 'Acepta ' },
      { text: 'Términos y Condiciones', page: 'TERMS_URL_ES' },
      { text: ' y ' },
      { text: 'Política de Privacidad', page: 'PRIVACY_URL_ES' },
      { text: '.' },
    ],
  ],
  ['Lisez <link-t>les conditions</link-t> !', 'fr-FR', [{ text: 'Lisez ' }, { text: ' !' }]],
  ['<link-p>Terms and Conditions</link-p>', 'en', []],
  ['', 'en', []],
])('%s (%s)', (text, language, parts) => {
  expect(splitAtLinks(text, language)).toEqual(parts)
})
