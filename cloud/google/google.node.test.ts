/*
 * Checks the two parsers that the Drive routes rely on, for searches and for multipart uploads,
 * with accepted and refused input.
 */
import { expect, test } from 'vitest'
import { readSearch } from './search.ts'
import { takeApart } from './upload.ts'

// Escaped quotes and backslashes come out plain. A bare quote inside a name, a dangling "and" or
// an unknown operator spoils the whole search, while an empty one is valid.
test.each([
  ["name = 'Kalvion' and trashed = false", { name: 'Kalvion', trashed: 'false' }],
  [
    String.raw`name = 'Emma\'s \\ party and more' and 'root' in parents`,
    { name: "Emma's \\ party and more", parent: 'root' },
  ],
  ["name = 'Emma's party' and trashed = false", undefined],
  ["name = 'x' and ", undefined],
  ["name like 'x'", undefined],
  ['', {}],
])('the search %o is read as Drive reads it', (query, search) => expect(readSearch(query)).toEqual(search))

test('an upload is taken apart, whoever wrote it', () => {
  // Mixes header spellings, a base64 part and a text that ends with its own line break, which has
  // to survive: only the break right before a boundary belongs to the boundary.
  const body = Buffer.from(
    [
      '--it',
      'Content-Type: application/json; charset=UTF-8\r\n',
      '{}',
      '--it',
      'content-transfer-encoding: base64',
      'content-type: image/jpeg\r\n',
      'AP8N',
      '--it',
      'content-type: text/plain\r\n',
      'as it is\r\n',
      '--it--',
    ].join('\r\n'),
  )
  expect(takeApart('multipart/related; boundary="it"', body)).toEqual([
    { type: 'application/json', content: Buffer.from('{}') },
    { type: 'image/jpeg', content: Buffer.from([0, 255, 13]) },
    { type: 'text/plain', content: Buffer.from('as it is\r\n') },
  ])
})
