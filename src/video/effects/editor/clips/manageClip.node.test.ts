/*
 * Checks the plan as plain data: how a stored text is read, what each edit makes of a list, and
 * how long a new clip may be. No page is involved; preferences are built from the defaults with
 * just the two settings that matter.
 */
import { expect, test } from 'vitest'
import { defaultPreferences } from '../../../../core/preferences.ts'
import { type ClipEdit, listClips, manageClip } from './manageClip.ts'

/**
 * Equals the clip that listClips makes up when nothing is planned, with the 15 seconds that `read`
 * sets by default.
 */
const first = { id: 'default-clip', recordTime: 15, reverse: false, speed: 1 }
/**
 * Time and speed are texts here, which edits to other clips must leave as they are.
 */
const second = { id: 'b', recordTime: '5', reverse: true, speed: '2' }
const added = { id: expect.stringMatching(/^[\da-f-]{36}$/), recordTime: 3, reverse: false, speed: '1' }

/**
 * Lists are stored as JSON; a string goes in untouched, so that broken plans can be tried too.
 */
const read = (clips: object[] | string, videoMaximumDuration = 15) => ({
  ...defaultPreferences,
  videoMaximumDuration,
  videoExtraClips: typeof clips === 'string' ? clips : JSON.stringify(clips),
})

// Nothing, an empty list, cut-off JSON, an object instead of a list, and a list without a usable
// clip.
test.each(['', '[]', '[{"id":"b"', '{"id":"b"}', '[null]'])(
  'of the plan %j nothing is left but the usual clip',
  (plan) => {
    expect(listClips(read(plan))).toEqual([first])
  },
)

test.each<[what: string, before: object[], edit: ClipEdit, after: object[]]>([
  ['the first addition', [], { action: 'add' }, [first, added]],
  ['a third clip', [first, second], { action: 'add' }, [first, second, added]],
  ['an eleventh clip', Array(10).fill(second), { action: 'add' }, Array(10).fill(second)],
  ['a removal', [first, second], { action: 'delete', id: 'b' }, [first]],
  [
    'a time',
    [],
    { action: 'update', id: 'default-clip', change: { recordTime: '4' } },
    [{ ...first, recordTime: '4' }],
  ],
  [
    'a speed',
    [first, second],
    { action: 'update', id: 'b', change: { speed: 0.25 } },
    [first, { ...second, speed: 0.25 }],
  ],
  ['a clip that is gone', [first], { action: 'update', id: 'b', change: { speed: 2 } }, [first]],
])('%s', (_, before, edit, after) => expect(manageClip(read(before), edit)).toEqual(after))

test('a new clip takes no longer than a video may', () => {
  // The default clip comes first even for an empty plan, so the new one is last, with min(3, 2) =
  // 2 seconds.
  expect(manageClip(read([], 2), { action: 'add' }).at(-1)).toEqual({ ...added, recordTime: 2 })
})
