import { expect, test } from 'vitest'
import { addLetter, moveBack, moveForward, removeLetter, type TypedText } from './typedText.ts'

// "|" is the cursor.
const read = (text: string): TypedText => ({ text: text.replace('|', ''), cursor: text.indexOf('|') })

test.each([
  [(now: TypedText) => addLetter(now, 'x'), 'ab|c', 'abx|c'],
  [removeLetter, 'ab|c', 'a|c'],
  [removeLetter, '|abc', '|abc'],
  [removeLetter, '|', '|'],
  [moveBack, 'ab|c', 'a|bc'],
  [moveBack, '|abc', '|abc'],
  [moveForward, 'ab|c', 'abc|'],
  [moveForward, 'abc|', 'abc|'],
])('%o makes %s %s', (change, before, after) => {
  expect(change(read(before))).toEqual(read(after))
})
