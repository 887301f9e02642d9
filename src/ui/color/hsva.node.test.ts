/*
 * Hex codes must come back unchanged from the round trip through Hsva.
 */
import { expect, test } from 'vitest'
import { fromHex, toHex } from './hsva.ts'

test.each(['#000000', '#FFFFFF', '#F98370', '#54B385', '#591FE2', '#FF0080', '#12345678'])(
  '%s survives the picker',
  (hex) => {
    expect(toHex(fromHex(hex))).toBe(hex)
  },
)
