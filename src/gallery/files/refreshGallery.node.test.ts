/*
 * Checks what a reading of the gallery does to the send-out queue and to the number of the next
 * session. Files are written straight into the folder, and the queue is then compared with what
 * `refreshGallery` should have booked.
 */
import { beforeEach, expect, test } from 'vitest'
import { KalvionSessionType } from '../../core/enums.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { externalFiles, remove, write } from '../../platform/files.ts'
import { addItemToQueue, readQueue, setQueue } from '../../queue/records.ts'
import { noteResult, queueLeftResults } from '../../queue/results.ts'
import { onlineEvent } from '../../test/onlineEvent.ts'
import { refreshGallery } from './refreshGallery.ts'

const pathOf = (name: string) => `${externalFiles}/gallery/${name}`

beforeEach(async () => {
  await remove(`${externalFiles}/gallery`)
  setPreferences({ ...defaultPreferences, ...onlineEvent })
  setQueue([])
})

test('only what came from elsewhere counts as uploaded, not what guests have yet to decide about', async () => {
  const [film, still, mosaic, sent, other] = ['1-a.mp4', '1-b.jpg', '1-c.jpg', '2-d.jpg', '3-e.jpg'] as const
  for (const name of [film, still, mosaic, sent, other]) await write(pathOf(name), 'a picture')
  // These three are known as undecided and `sent` is known from the queue, which leaves only
  // `other` to be booked.
  await noteResult({
    mediaPath: `file://${pathOf(film)}`,
    printableGifPath: pathOf(still),
    mosaicPath: pathOf(mosaic),
    sessionType: KalvionSessionType.animatedVideoGif,
  })
  await addItemToQueue(pathOf(sent), [])
  const show = () => readQueue()?.map(({ path, sharing: [first] }) => [path, first?.uploaded, first?.cloudOrigin])

  // Its guests' next photo is queued meanwhile.
  const next = '4-f.jpg'
  // The refresh is still reading the folder when the new item is added. It must read the queue
  // after that wait, or writing it back would lose `4-f.jpg`, which has no file and so isn't among
  // the five records.
  const [records] = await Promise.all([refreshGallery(true), addItemToQueue(pathOf(next), [])])
  expect(records).toHaveLength(5)
  const expected = [
    [sent, false, false],
    [other, true, true],
    [next, false, false],
  ]
  expect(show()?.sort()).toEqual(expected)
  // `other` is in the queue by now, so it keeps its `cloudOrigin` of true.
  await refreshGallery(false)
  expect(show()?.sort()).toEqual(expected)
  await queueLeftResults()
  // The three undecided files join `sent` and `next`.
  expect(show()?.filter(([, uploaded]) => !uploaded)).toHaveLength(5)
})

test('an event without uploads books nothing', async () => {
  updatePreferences({ gdprDisableUploads: true })
  await write(pathOf('1-a.jpg'), 'a picture')
  expect(await refreshGallery(false)).toHaveLength(1)
  expect(readQueue()).toEqual([])
})

// Without files the number stays. `c-99` doesn't begin with a number and the 17 digits are too
// many, so 12 is the highest and 13 comes next; 12 itself is taken, while 40 is already beyond it.
test.each([
  { names: [], before: 3, after: 3 },
  { names: ['7-a.jpg', '12-b.jpg', 'c-99.jpg', '20240131101500250-d.jpg'], before: 3, after: 13 },
  { names: ['12-b.jpg'], before: 12, after: 13 },
  { names: ['12-b.jpg'], before: 40, after: 40 },
])('with $names the next session has number $after', async ({ names, before, after }) => {
  updatePreferences({ sessionID: before })
  for (const name of names) await write(pathOf(name), 'a picture')
  await refreshGallery(false)
  expect(readPreferences().sessionID).toBe(after)
})
