/*
 * Checks the whole way of a caption text: splitCustomText cuts it up, the two climit helpers read
 * each field's name, and fillCaptions joins the parts again. The table holds one odd text per row,
 * with what is sent and the fields that guests see. Single braces and unclosed pairs are dropped,
 * and only the first climit of a name counts.
 */
import { expect, test } from 'vitest'
import { extractClimit, fillCaptions, splitCaptions, splitCustomText, stripClimit } from './captions.ts'

test.each<[text: string, sent: string, fields: { label: string; limit?: number }[]]>([
  ['Hi {{first name climit12}}!', 'Hi <0>!', [{ label: 'first name', limit: 12 }]],
  ['{{one CLIMIT8 guest}}{{other}}', '<0><1>', [{ label: 'one guest', limit: 8 }, { label: 'other' }]],
  ['{{climit0}}', '<0>', [{ label: '', limit: 0 }]],
  ['{{a climit3 climit5}}', '<0>', [{ label: 'a climit5', limit: 3 }]],
  ['a { b } {{c', 'a  b } c', []],
  ['{{broken\nname}} and {{whole}}', 'broken\nname}} and <0>', [{ label: 'whole' }]],
  ['', '', []],
])('the text %j', (text, sent, fields) => {
  const parts = splitCustomText(text)
  const found = parts.filter(({ isCustom }) => isCustom)
  expect(found.map(({ name }) => ({ label: stripClimit(name), limit: extractClimit(name) }))).toEqual(fields)
  // The filter hands on the same objects that parts holds, so writing here fills parts too.
  for (const [index, field] of found.entries()) field.value = `<${index}>`
  expect(fillCaptions([{ type: 'text', options: { text } }], [parts])[0]?.options.text).toBe(sent)
})

test('entries keep their order and what else they say, whatever the template holds', () => {
  const entries = [
    { type: 'text', options: { text: 'Love, {{names}}', fontSize: 80 }, id: 1 },
    { type: 'image', id: 2 },
    { type: 'text', options: { text: 2026 } },
  ]
  // Untyped fields come out empty, and the number 2026 becomes a string.
  expect(fillCaptions(entries as never, splitCaptions(entries as never))).toEqual([
    { type: 'text', options: { text: 'Love, ', fontSize: 80 }, id: 1 },
    { type: 'image', options: { text: '' }, id: 2 },
    { type: 'text', options: { text: '2026' } },
  ])
})
