/*
 * Checks how requests become rows, tabs, counts and error texts. The helpers build requests from a
 * fresh upload with a few fields changed, so each case shows just what matters to it.
 */
import { expect, test } from 'vitest'
import { SharingAction } from '../../core/enums.ts'
import type { SharingEntry } from '../../core/records.ts'
import { newRequest } from '../records.ts'
import { countPending, getErrorText, listRows, sortIntoTabs } from './rows.ts'

const ask = (change: Partial<SharingEntry>): SharingEntry => ({
  ...newRequest({ action: SharingAction.aws }),
  ...change,
})
const item = (path: string, ...sharing: SharingEntry[]) => ({ path, insertTime: 1, sharing })

/**
 * Gives the names of the tabs that hold the request. An empty text means that it is in none, and a
 * request in two tabs would show both names.
 */
const tabsOf = (change: Partial<SharingEntry>, busy: boolean) =>
  Object.entries(sortIntoTabs(listRows([item('1.jpg', ask(change))]), busy))
    .filter(([, rows]) => rows.length > 0)
    .map(([tab]) => tab)
    .join()

// Only the upload that isn't confirmed yet depends on the run. An error outweighs the uploaded
// mark, and what came from the cloud is in no list.
test.each<{ is: string; change: Partial<SharingEntry>; idle: string; busy: string }>([
  { is: 'new', change: {}, idle: 'pending', busy: 'pending' },
  { is: 'uploaded, not confirmed', change: { uploaded: true }, idle: 'pending', busy: 'successful' },
  { is: 'done', change: { uploaded: true, finished: true }, idle: 'successful', busy: 'successful' },
  { is: 'refused', change: { error: 500 }, idle: 'failed', busy: 'failed' },
  { is: 'a refused message', change: { uploaded: true, error: 'Error uploading' }, idle: 'failed', busy: 'failed' },
  { is: 'from the cloud', change: { uploaded: true, finished: true, cloudOrigin: true }, idle: '', busy: '' },
])('what is $is: $idle, or $busy during a run', ({ change, idle, busy }) => {
  expect([tabsOf(change, false), tabsOf(change, true)]).toEqual([idle, busy])
})

test('the latest session comes first, and a row keeps its key when a run sorts the queue anew', () => {
  const [emma, noah] = ['emma', 'noah'].map((name) => ask({ action: 'email', email: `${name}@example.com` }))
  const two = item('2-a.jpg', emma as SharingEntry, noah as SharingEntry, ask({}))
  const [one, ten] = [item('1-a.jpg', ask({})), item('10-a.jpg', ask({}))]
  // The same file is in the queue twice, so its three requests give six rows, and their keys must
  // still differ.
  const rows = listRows([one, two, ten, two])
  // Sessions are compared as numbers. As text, 2 would come before 10 in this falling order.
  expect(rows.map(({ path }) => Number.parseInt(path, 10))).toEqual([10, 2, 2, 2, 2, 2, 2, 1])
  const keys = rows.map(({ key }) => key)
  expect(new Set(keys).size).toBe(keys.length)
  // Another order of files and requests must give the same set of keys, because a key counts
  // repeats of the same request and not positions.
  const sorted = listRows([two, { ...two, sharing: two.sharing.toReversed() }, one, ten])
  expect(new Set(sorted.map(({ key }) => key))).toEqual(new Set(keys))
})

test('what has failed is still to be sent', () => {
  const sms = { action: SharingAction.sms, phoneNr: '+12025550143' }
  // The failed and the new upload make 2 for aws. Of the two messages just the failed one counts,
  // as the other is finished.
  const sharing = [ask({ ...sms, error: 'Error' }), ask({ ...sms, finished: true }), ask({ error: 404 }), ask({})]
  expect(countPending(listRows([item('1.jpg', ...sharing)]))).toEqual({ aws: 2, sms: 1, whatsapp: 0, email: 0 })
})

// A code is understood as a number and as text. One without a wording of its own, such as 202, is
// shown as it came.
test.each([
  [null, 'No Error Registered'],
  [404, 'File not found'],
  ['404', 'File not found'],
  [500, 'Error uploading'],
  [202, '202'],
  ['Event closed', 'Event closed'],
])('the error %s reads "%s"', (error, text) => {
  expect(getErrorText(error)).toBe(text)
})
