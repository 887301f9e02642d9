/*
 * Pins down how consent text is cut into lines: every kind of line break counts, blank lines
 * vanish, and a number becomes a point only at the very start of a line with words after it.
 */
import { expect, test } from 'vitest'
import { type ConsentLine, getConsentDescription } from './consentText.ts'

test.each<[Parameters<typeof getConsentDescription>[0], ConsentLine[]]>([
  [null, []],
  [2026, [{ text: '2026' }]],
  [
    'We film.\r\n \r\n\r1.\tYou  \r12)You, too',
    [{ text: 'We film.' }, { number: '1', text: 'You' }, { number: '12', text: 'You, too' }],
  ],
  ['  Indented \n 1. so is this', [{ text: '  Indented ' }, { text: ' 1. so is this' }]],
  ['1.\n2. \n3 guests', [{ text: '1.' }, { text: '2. ' }, { text: '3 guests' }]],
  ['<b>1.</b>', [{ text: '<b>1.</b>' }]],
])('%j is shown as %j', (text, lines) => {
  expect(getConsentDescription(text)).toEqual(lines)
})
