/*
 * Checks the queue edits on a small queue written in shorthand. Each case names the edited queue
 * and just the files that should differ, and the comparison takes the rest from the starting
 * state.
 */
import { expect, test } from 'vitest'
import type { SharingAction } from '../../core/enums.ts'
import type { Queue } from '../records.ts'
import { deleteFromQueue, reUploadSocialAction, reuploadAllFiles } from './edits.ts'
import { listRows } from './rows.ts'

/** "sms:1!" is a message to 1 that failed, "aws+" an upload that is done; "aws*" came from the cloud. */
const makeQueue = (files: Record<string, string>): Queue =>
  Object.entries(files).map(([path, requests]) => ({
    path,
    insertTime: 1,
    sharing: requests.split(' ').map((text) => {
      // "sms:1!" splits into sms, 1 and the mark "!", while "aws+" has no recipient and the mark
      // "+". Without a mark the request is new.
      const [, action = '', recipient, mark] = /^(\w+):?(\w*)(\W?)$/.exec(text) ?? []
      const isDone = mark === '+' || mark === '*'
      return {
        action: action as SharingAction,
        finished: isDone,
        uploaded: isDone,
        cloudOrigin: mark === '*',
        error: mark === '!' ? 500 : null,
        ...(recipient && { [action === 'email' ? 'email' : 'phoneNr']: recipient }),
      }
    }),
  }))

/**
 * Covers a message that went out, failed ones to different recipients, an upload that is done, one
 * that failed and one from the cloud.
 */
const before = {
  '2.jpg': 'email:emma+ email:noah! sms:1! sms:2! aws+',
  '1.jpg': 'email:emma+ aws! aws*',
}
const queue = makeQueue(before)
/**
 * The reupload edits stamp a new insertTime from the clock, so the requests alone are compared.
 */
const sharingOf = (queue: Queue) => queue.map(({ sharing }) => sharing)
const findRow = (path: string, to?: string) =>
  listRows(queue).filter(({ share, ...row }) => row.path === path && (share.email ?? share.phoneNr) === to)

test.each([
  {
    name: 'all files go online again, messages stay as they are',
    after: reuploadAllFiles(queue, false),
    changed: { '2.jpg': 'email:emma+ email:noah! sms:1! sms:2! aws', '1.jpg': 'email:emma+ aws aws*' },
  },
  {
    name: 'only failed files go online again',
    after: reuploadAllFiles(queue, true),
    changed: { '1.jpg': 'email:emma+ aws aws*' },
  },
  {
    name: 'a guest gets the message of one file again',
    after: reUploadSocialAction(queue, findRow('2.jpg', 'emma')[0] as never),
    changed: { '2.jpg': 'email:emma email:noah! sms:1! sms:2! aws+' },
  },
  {
    name: 'the failed message to another number stays',
    after: deleteFromQueue(queue, findRow('2.jpg', '1')),
    changed: { '2.jpg': 'email:emma+ email:noah! sms:2! aws+' },
  },
  {
    name: 'what has gone out meanwhile stays listed',
    after: deleteFromQueue(queue, listRows(queue)),
    changed: { '2.jpg': 'email:emma+ aws+', '1.jpg': 'email:emma+ aws*' },
  },
])('$name', ({ after, changed }) => {
  // Spreading the changes over the starting state keeps the files in their first order, which the
  // comparison by position needs.
  expect(sharingOf(after)).toEqual(sharingOf(makeQueue({ ...before, ...changed })))
})
