/*
 * Pins the exact strings that fillTemplate, mediaList and contactCard return for names and contact
 * details full of markup, percent signs and line breaks. The template tests start from one page
 * without media and replace only what each case is about. Whole outputs are compared, so a change
 * in escaping, separators or order shows up here.
 */
import { expect, test } from 'vitest'
import { defaultPreferences } from '../../../core/preferences.ts'
import { contactCard, fillTemplate, mediaList } from './pageTexts.ts'

const page = { preferences: defaultPreferences, media: [], shapes: new Map<string, string>() }

test('each placeholder counts once, and what people type stays a text', () => {
  const preferences = {
    ...defaultPreferences,
    customAppName: '</title><script>',
    contactName: '$& %phone% "Rosa"',
    phone: '1',
  }
  // The first %name% takes its entry out of the map, so the second finds none and stays as it is.
  // The "$&" and "%phone%" inside the contact name survive because the replacement comes from a
  // function and its result isn't scanned again.
  expect(fillTemplate('%company_name%|%name%|%phone%|%name%|100%|%other%', { ...page, preferences })).toBe(
    '&lt;/title&gt;&lt;script&gt;|$&amp; %phone% &quot;Rosa&quot;|1|%name%|100%|%other%',
  )
  expect(fillTemplate('%company_name%', page)).toBe('Kalvion - Gallery')
})

test.each([
  ['www.example.com', 'www.example.com'],
  ['www.example.com:80/a?b=1&c', 'www.example.com:80/a?b=1&amp;c'],
  ['HTTPS://example.com', 'HTTPS://example.com'],
  [' javascript:alert(1)', ''],
  ['data:text/html,a', ''],
  [null, ''],
])('the web address %s becomes "%s"', (weblink, expected) => {
  expect(fillTemplate('%url%', { ...page, preferences: { ...defaultPreferences, weblink: weblink as string } })).toBe(
    expected,
  )
})

test('media are listed for the page and for other booths, whatever they are called', () => {
  const media = [
    { name: 'a.jpg', size: '2,5' },
    { name: '50%"</script>.jpg', size: '0,1' },
  ]
  const shapes = new Map([['a.jpg', '413x615']])
  // The second file has no known shape and gets an empty string, which keeps both arrays in step
  // by index.
  expect(fillTemplate('%resources%%shapes%', { ...page, media, shapes })).toBe(
    '[{"name":"a.jpg","size":"2,5"},{"name":"50%\\"\\u003c/script>.jpg","size":"0,1"}]["413x615",""]',
  )
  expect(mediaList(media)).toBe(
    "<!DOCTYPE html>\n<html><head><meta charset='utf-8'></head><body>\n" +
      '<ul><li><a href="a.jpg" data-size="2,5">a.jpg</a></li>' +
      '<li><a href="50%25&quot;&lt;/script&gt;.jpg" data-size="0,1">50%&quot;&lt;/script&gt;.jpg</a></li></ul>\n</body></html>',
  )
  expect(mediaList([])).toContain('<ul></ul>\n')
})

test('address books get the contact details as texts', () => {
  expect(contactCard(defaultPreferences)).toBe(undefined)
  // The line break becomes a space; otherwise "TEL:666" would start a line of its own and count as
  // a phone number.
  const details = { organization: 'Snap, Smile; Co\nTEL:666', phone: '+31 6', weblink: 'javascript:a' }
  expect(contactCard({ ...defaultPreferences, ...details })?.split('\r\n')).toEqual([
    'BEGIN:VCARD',
    'VERSION:3.0',
    'N:;Snap\\, Smile\\; Co TEL:666;;;',
    'FN:Snap\\, Smile\\; Co TEL:666',
    'ORG:Snap\\, Smile\\; Co TEL:666',
    'TEL:+31 6',
    'END:VCARD',
    '',
  ])
})
