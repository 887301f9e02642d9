import { expect, test } from 'vitest'
import { layoutFor, letters } from './layouts.ts'

const ascii = Array.from({ length: 95 }, (_, code) => String.fromCharCode(32 + code))
const accents = 'áéíóúüñ¿¡ âãàçêôõ æèëîïœùûÿ äö'

test.each([letters, layoutFor({ inputMode: '', type: 'text' })])('a typewriter has every character', (layout) => {
  const keys = [layout.rows, layout.symbols, layout.accents].flat(2).map((key) => (key === 'space' ? ' ' : key))
  const typed = keys.flatMap((key = '') => [key, key.toUpperCase()])
  expect([...ascii, ...accents].filter((character) => !typed.includes(character))).toEqual([])
})
