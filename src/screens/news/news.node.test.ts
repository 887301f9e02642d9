import { afterEach, expect, test } from 'vitest'
import { changeLanguage } from '../../i18n/i18n.ts'
import { writeDay, writeTime } from './dates.ts'
import { readNews } from './getUpdates.ts'
import { parseHTML } from './parseHTML.ts'

afterEach(() => changeLanguage('en'))

test('news keep their numbers whatever is left out', () => {
  const date = '2026-09-01T09:00:00Z'
  const answer = [
    { lang: 'en', title: 'A', message: '<p>a</p>', creation_date: date },
    null,
    'news',
    { lang: 'es', title: 'B', message: { html: 'b' }, creation_date: 7 },
    { lang: 'es', message: 'no title', creation_date: date },
    { lang: 'es', title: 'C', creation_date: date, more: true },
  ]
  expect(readNews(answer, 'en')).toEqual([{ key: 1, title: 'A', message: '<p>a</p>', creation_date: date }])
  expect(readNews(answer, 'es')).toEqual([
    { key: 4, title: 'B', message: '', creation_date: '' },
    { key: 6, title: 'C', message: '', creation_date: date },
  ])
  for (const broken of [undefined, null, {}, 'news', 7, []]) expect(readNews(broken, 'en')).toEqual([])
})

test.each([
  ['', ''],
  ['only text, <ul><li>and a list</li></ul>', ''],
  ['<p class="a">with attributes</p>', ''],
  ['<p>on two\nlines</p>', ''],
  ['<P>One</P><h1>Two</h1> left out <h3>Three</h3><h4>not this</h4><p> </p>', 'One\nTwo\nThree'],
  [
    '<p>a <b>bold</b><br/>word,<BR >&nbsp;<img src="x">&lt;img src=y&gt; and <a href="z">more</a></p>',
    'a bold word, and more',
  ],
  ['<p>Ma&ntilde;ana &amp;lt; &quot;hoy&quot; &Aacute;</p>', 'Mañana < "hoy" &Aacute;'],
])('the preview of %j', (message, preview) => {
  expect(parseHTML(message)).toBe(preview)
})

test.each([
  ['en', 'September 1, 2026 · 9:05 AM', /^01 Sep 2026$/],
  ['es', 'Septiembre 1, 2026 · 9:05 AM', /^01 Sept?\.? 2026$/],
  ['pt-BR', 'Setembro 1, 2026 · 9:05 AM', /^01 Set\.? 2026$/],
  ['fr', 'Septembre 1, 2026 · 9:05 AM', /^01 Sept\.? 2026$/],
  ['nl', 'September 1, 2026 · 9:05 AM', /^01 Sep\.? 2026$/],
])('dates name the month in the language "%s"', (language, time, day) => {
  changeLanguage(language)
  expect(writeTime('2026-09-01T09:05:00')).toBe(time)
  expect(writeDay('2026-09-01T09:05:00')).toMatch(day)
})

test('midnight and noon are 12, and what is no date shows none', () => {
  expect(writeTime('2026-12-24T00:00:00')).toBe('December 24, 2026 · 12:00 AM')
  expect(writeTime('2026-12-24T12:30:00')).toBe('December 24, 2026 · 12:30 PM')
  for (const text of ['', 'soon']) expect([writeTime(text), writeDay(text)]).toEqual(['', ''])
})
