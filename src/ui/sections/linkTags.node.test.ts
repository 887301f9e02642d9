import { expect, test } from 'vitest'
import { splitAtLinks } from './linkTags.ts'

test.each([
  ['No link.', [{ text: 'No link.' }]],
  ['<link-t>Terms and Conditions</link-t>', [{ text: 'Terms and Conditions', page: 'TERMS' }]],
  [
    'Acepta <link-t>Términos y Condiciones</link-t> y <link-p>Política de Privacidad</link-p>.',
    [
      { text: 'Acepta ' },
      { text: 'Términos y Condiciones', page: 'TERMS' },
      { text: ' y ' },
      { text: 'Política de Privacidad', page: 'PRIVACY' },
      { text: '.' },
    ],
  ],
  ['Lisez <link-t>les conditions</link-t> !', [{ text: 'Lisez ' }, { text: ' !' }]],
  ['<link-p>Terms and Conditions</link-p>', []],
  ['', []],
])('%s', (text, parts) => {
  expect(splitAtLinks(text)).toEqual(parts)
})
