/*
 * Checks how LRC text becomes ordered lines, and which of them is sung at a given moment. The
 * table compares times and texts in the order that readLyrics returns, and the last test passes
 * such lines on to findLine.
 */
import { expect, test } from 'vitest'
import { findLine, readLyrics } from './lyrics.ts'

// Digits after the seconds are a decimal fraction: "01:04.29" is 60,000 + 4,000 + 290 ms.
// "02:03.5" is therefore later than "02:03:250", although it is written first. An offset of +500
// moves 2000 to 1500.
test.each<[string, string, [number | undefined, string][]]>([
  [
    'lines with their times',
    '[00:00.00]Lanterns\r\n[01:04.29] Snow is falling,\n[02:03]ring\n[02:03.5]the\n[02:03:250]bells\n',
    [
      [0, 'Lanterns'],
      [64_290, 'Snow is falling,'],
      [123_000, 'ring'],
      [123_250, 'bells'],
      [123_500, 'the'],
    ],
  ],
  [
    'a refrain each time that it is sung',
    '[00:02][00:06.00]La la\n[00:04]One',
    [
      [2000, 'La la'],
      [4000, 'One'],
      [6000, 'La la'],
    ],
  ],
  [
    'lines without a time where they stand',
    'All:\n[00:01]One\n(clap)\n\n[00:02]Two [again]',
    [
      [undefined, 'All:'],
      [1000, 'One'],
      [undefined, '(clap)'],
      [2000, 'Two [again]'],
    ],
  ],
  ['no notes, and an offset', '\uFEFF[ti:Song]\n[length: 03:10]\n[offset:+500]\n[00:02]One', [[1500, 'One']]],
  [
    'a pause',
    '[00:01]One\n[00:03]',
    [
      [1000, 'One'],
      [3000, ''],
    ],
  ],
  ['nothing', '', []],
])('a song has %s', (_, text, expected) => {
  expect(readLyrics(text).map(({ time, text }) => [time, text])).toEqual(expected)
})

test('the line that is sung is the last whose time has come', () => {
  const lines = readLyrics('Title\n[00:01]One\n(clap)\n[00:02]Two\nThe end')
  // "Title", "(clap)" and "The end" have no time and are never answered, but they keep their
  // places: "One" is 1 and "Two" is 3.
  expect([0, 999, 1000, 1999, 2000, 99_000].map((now) => findLine(lines, now))).toEqual([-1, -1, 1, 1, 3, 3])
})
