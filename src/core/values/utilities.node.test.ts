import { afterEach, expect, test } from 'vitest'
import { isImage, isThumbnail } from '../media/fileTypes.ts'
import { getKeyFromEffectName, videoEffectsAvailable } from '../media/videoEffects.ts'
import { getChangedValues } from '../tree/changedValues.ts'
import { hexToRgb } from './colors.ts'
import { formatBytes, formatToMinutesSeconds, formatVideoDuration, isNumber } from './numbers.ts'
import { getRandomNumber, setRandom } from './random.ts'
import { capitalize, decodeFileName, encodeFileName, safeName, toCamel, validateEmail } from './texts.ts'

afterEach(() => setRandom())

test.each([
  ['app_branding_theme_color_top_background', 'appBrandingThemeColorTopBackground'],
  ['360_autostop', '360Autostop'],
  ['video_1_clip', 'video_1Clip'],
  ['a__b', 'a_B'],
  ['x-y_z', 'xYZ'],
  ['_abc', 'Abc'],
  ['abc_', 'abc_'],
  ['ABC_DEF', 'ABCDEF'],
])('the field of the setting %s is %s', (key, field) => {
  expect(toCamel(key)).toBe(field)
})

test.each([
  [formatBytes, 0, '0 Bytes'],
  [formatBytes, 1023, '1023 Bytes'],
  [formatBytes, 1536, '1.5 KB'],
  [formatVideoDuration, 75, '01:15'],
  [formatVideoDuration, 3725, '01:02:05'],
  [formatToMinutesSeconds, 5.5, '0:06'],
  [formatToMinutesSeconds, 59.6, '1:00'],
  [isNumber, ' -1.5e3 ', true],
  [isNumber, '12px', false],
  [isNumber, '', false],
  [isNumber, true, false],
  [capitalize, 'mc DONALD', 'Mc donald'],
  [validateEmail, 'anna@mail.example', true],
  [validateEmail, 'anna@mail', false],
  [validateEmail, 'an na@mail.example', false],
  [validateEmail, 'anna@mail..example', false],
  [validateEmail, 'anna@mail.example.', false],
  [safeName, '../a\\b/\0.png', '.._a_b__.png'],
  [safeName, '..', '_'],
  [safeName, 12, '12'],
  [encodeFileName, 'my photo (1).jpg', 'my%20photo%20%281%29.jpg'],
  [decodeFileName, 'a%20b%2Fc', 'a b%2Fc'],
  [isImage, 'A.JPEG', true],
  [isImage, undefined, false],
  [isThumbnail, 'thumbs/a.jpg', true],
  [getKeyFromEffectName, 'Slomo timing', 'slomo'],
  [getKeyFromEffectName, 'Boomerang', ''],
])('%o of %j is %j', (act, input, result) => {
  expect((act as (input: unknown) => unknown)(input)).toBe(result)
})

test('colours as numbers', () => {
  expect(hexToRgb('#591FE2')).toEqual({ r: 89, g: 31, b: 226 })
  expect(() => hexToRgb('#FFF')).toThrow('Invalid hex color: #FFF')
})

test('a rebuilt list counts as changed, a missing field does not', () => {
  const list = [1]
  expect(getChangedValues({ a: 1, list, gone: 2 } as object, { a: 1, list: [1] })).toEqual({ list: [1] })
  expect(getChangedValues(undefined, { a: 1 })).toEqual({})
})

test('random numbers stay in their range', () => {
  setRandom(() => 0)
  expect(getRandomNumber(1, 12)).toBe(1)
  setRandom(() => 0.9999)
  expect(getRandomNumber(1, 12)).toBe(12)
})

test('27 effects are offered', () => {
  expect(videoEffectsAvailable).toHaveLength(27)
})
