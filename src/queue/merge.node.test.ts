import { expect, test } from 'vitest'
import type { SharingAction } from '../core/enums.ts'
import type { SharingEntry } from '../core/records.ts'
import { isSameRequest, mergeOutcomes } from './merge.ts'
import type { QueueItem } from './records.ts'

/** "email:a" is a message to a; "+" marks a finished one. */
function request(text: string): SharingEntry {
  const [, action = '', recipient, done] = /^(\w+)(?::(\w+))?(\+?)$/.exec(text) ?? []
  const finished = done === '+'
  return {
    action: action as SharingAction,
    finished,
    uploaded: finished,
    cloudOrigin: false,
    error: null,
    ...(recipient && { [action === 'email' ? 'email' : 'phoneNr']: recipient }),
  }
}
const item = (path: string, ...requests: string[]): QueueItem => ({
  path,
  insertTime: 1,
  sharing: requests.map(request),
})
const show = (queue: readonly QueueItem[]) =>
  queue.map(({ path, sharing }) =>
    [
      path,
      ...sharing.map(
        ({ action, email, phoneNr, finished }) =>
          [action, email ?? phoneNr].filter(Boolean).join(':') + (finished ? '+' : ''),
      ),
    ].join(' '),
  )

test.each([
  { one: 'email:a', other: 'email:a+', same: true },
  { one: 'email:a', other: 'email:b', same: false },
  { one: 'sms:1', other: 'whatsapp:1', same: false },
  { one: 'aws', other: 'aws+', same: true },
])('$one and $other: the same request? $same', ({ one, other, same }) => {
  expect(isSameRequest(request(one), { ...request(other), email: request(other).email ?? '' })).toBe(same)
})

test.each([
  {
    name: 'a confirmed upload comes before what waits for it',
    stored: [item('1', 'aws'), item('2', 'email:a', 'aws')],
    finished: ['2', 'aws'],
    expected: ['1 aws', '2 aws+ email:a'],
  },
  {
    name: 'a deleted request stays deleted',
    stored: [item('1', 'aws')],
    finished: ['1', 'email:a'],
    expected: ['1 aws'],
  },
  {
    name: 'a deleted file stays deleted',
    stored: [item('1', 'aws')],
    finished: ['2', 'email:a'],
    expected: ['1 aws'],
  },
  {
    name: 'two items of a file become one',
    stored: [item('1', 'email:a', 'aws'), item('2', 'aws'), item('1', 'email:a', 'email:b', 'aws')],
    finished: ['2', 'aws'],
    expected: ['1 email:a aws email:b', '2 aws+'],
  },
  {
    name: 'a guest who asks again for a message that was sent gets it again',
    stored: [item('1', 'email:a+', 'aws+'), item('2', 'aws'), item('1', 'email:a', 'aws')],
    finished: ['2', 'aws'],
    expected: ['1 email:a+ aws+ email:a', '2 aws+'],
  },
])('$name', ({ stored, finished: [path = '', text = ''], expected }) => {
  const outcome = { path, request: request(text), change: { uploaded: true, finished: true } }
  expect(show(mergeOutcomes(stored, [outcome]))).toEqual(expected)
})
