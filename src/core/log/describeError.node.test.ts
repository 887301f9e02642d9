import { expect, test } from 'vitest'
import { updatePreferences } from '../preferences.ts'
import { describeError } from './describeError.ts'

test.each([
  [
    "Cannot read properties of undefined (reading 'eventID')",
    "Cannot read properties of undefined (reading 'eventID')",
  ],
  ['t.texts.map is not a function', 't.texts.map is not a function'],
  [
    "Failed to execute 'drawImage' on 'CanvasRenderingContext2D': The image is in the 'broken' state.",
    "Failed to execute 'drawImage' on 'CanvasRenderingContext2D': The image is in the …",
  ],
  ['Minified React error #31; visit https://react.dev/errors/31?args[]=Emma', 'Minified React error #31; visit …'],
  ["can't draw the event's picture", "can't draw the event's picture"],
  ['Error speed test: error-not-found .speed-test-main .a', 'Error speed test: error-not-found .speed-test-main .a'],
  // What it was about
  [
    "files.read: ENOENT: no such file or directory, open '/kalvion/files/gallery/7-photo.jpg'",
    'files.read: ENOENT: no such file or directory, open …',
  ],
  ['no picture: Emma and Ben.jpg', 'no picture…'],
  ['emma.jpg: it is broken', '…'],
  ['Unexpected token \'E\', ..."name": "Emma", "ema"... is not valid JSON', 'Unexpected token …'],
  ["Cannot use 'in' operator to search for 'email' in Emma", 'Cannot use …'],
  ['status 401 for https://gallery.example/public/8f3a?uid=1', 'status 401 for …'],
  ['sent with token=8f3a', 'sent with token…'],
  ['sent with Bearer 8f3a', 'sent with Bearer …'],
  ['no answer for emma@mail.example', 'no answer for …'],
  ['no answer for +49 151 234 567', 'no answer for …'],
  ['the code is 12345', 'the code is …'],
  ["Emma's Gala has no template", '…'],
])('others learn what failed, but not for whom: %s', (message, shown) => {
  updatePreferences({ eventName: "Emma's Gala" })
  expect(describeError(new Error(message)).message).toBe(shown)
})

test('a long message is cut, and costs no time', () => {
  const start = performance.now()
  expect(describeError(new Error('x'.repeat(1_000_000))).message).toBe('x'.repeat(300))
  expect(performance.now() - start).toBeLessThan(500)
})

test('a stack keeps the places in the code, without folders', () => {
  const error = new Error('first line\n    at Emma (emma.jpg)')
  error.stack = `${error.stack?.split('\n').slice(0, 2).join('\n')}
    at async draw (http://127.0.0.1:4100/assets/index-Bx3.js:12:345)
    at Array.map (<anonymous>)
    at Object.open [as show] (file:///home/emma/kalvion/src/show.tsx:1:2)
    at http://127.0.0.1:4100/src/main.tsx?t=1789:3:4`
  expect(describeError(error).stack).toBe(
    'at async draw (index-Bx3.js:12:345)\nat Object.open (show.tsx:1:2)\nat main.tsx:3:4',
  )
})

const hostile = Object.defineProperty(new Error(), 'message', { get: () => hostile.message })

test.each([
  ['Script error', 'Script error'],
  [undefined, '[object Undefined]'],
  [Object.create(null), '[object Object]'],
  [new Event('error'), '[object Event]'],
  [hostile, 'It has no description'],
])('anything can be thrown', (thrown, message) => {
  expect(describeError(thrown)).toMatchObject({ name: 'Error', message })
})
