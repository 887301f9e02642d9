/*
 * Plays through a start after a crash: leftover results get queued, mosaic cells get filled and
 * the cache folder gets emptied. The first two tests set preferences, note results as a session
 * would, change the stored state as if time had passed, and then call queueLeftResults. They
 * compare the stored queue or preferences afterwards, not return values. The third holds
 * clearCacheFolder at its promise to check the order of listing and removing.
 */
import { expect, test } from 'vitest'
import { KalvionSessionType, SharingAction } from '../core/enums.ts'
import { endGuest } from '../core/guest.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../core/preferences.ts'
import { exists, externalCache, externalFiles, write } from '../platform/files.ts'
import { addItemToQueue, clearCacheFolder, readQueue } from './records.ts'
import { forgetResult, noteResult, queueLeftResults } from './results.ts'

const recipient = {
  action: SharingAction.email,
  email: 'emma@example.com',
  finished: false,
  uploaded: false,
  cloudOrigin: false,
  error: null,
}

test('a start queues each result that a crash has left, once, for those who had asked for it', async () => {
  // Preferences have to be stored first, since addItemToQueue returns without queueing when there
  // are none.
  setPreferences({
    ...defaultPreferences,
    eventID: 1,
    qrToStartData: { email: 'noah@example.com' },
    passcode: 12345,
  })
  const [boomerang, still, photo, discarded, gone] = ['b.mp4', 's.jpg', 'p.jpg', 'd.jpg', 'g.jpg'].map(
    (name) => `${externalFiles}/gallery/${name}`,
  ) as [string, string, string, string, string]
  // The last path gets no file on purpose: queueLeftResults forgets a result whose file doesn't
  // exist, so g.jpg must not turn up in the queue.
  for (const path of [boomerang, still, photo, discarded]) await write(path, 'a picture')
  const sessionType = KalvionSessionType.photo
  const collectedEntries = [{ ...recipient, url: boomerang }]
  await noteResult({ mediaPath: boomerang, printableGifPath: still, sessionType, collectedEntries })
  await noteResult({
    mediaPath: photo,
    sessionType,
    collectedEntries: [{ ...recipient, url: photo }],
    earlySharingOptions: [{ type: 'sms', value: '+4420', id: 1 }],
  })
  await noteResult({ mediaPath: discarded, sessionType })
  await noteResult({ mediaPath: gone, sessionType })
  forgetResult(discarded)
  // The crash came while the result was being queued.
  await addItemToQueue(boomerang, collectedEntries)
  // Its guests had seen the code.
  await addItemToQueue(photo, [])

  await endGuest()
  await queueLeftResults()
  // The second run finds no results, because queueResult forgets each one it has queued; a
  // repeated entry below would show that this broke.
  await queueLeftResults()
  expect(readPreferences()).toMatchObject({ qrToStartData: null, passcode: 12345 })
  // The photo was queued without requests, so its upload comes first and addRequests appends email
  // and sms. The still comes last, as only queueLeftResults queues it, and the boomerang's email
  // isn't doubled.
  expect(readQueue()?.map(({ path, sharing }) => [path, ...sharing.map(({ action }) => action)])).toEqual([
    ['b.mp4', 'email', 'aws'],
    ['p.jpg', 'aws', 'email', 'sms'],
    ['s.jpg', 'aws'],
  ])
})

test("a start puts a left mosaic's photo onto the wall, but never in another one's place", async () => {
  const cells = [1, 2, 3].map((column) => ({ column, row: 1, value: null as string | null }))
  const [first, second] = cells as [(typeof cells)[0], (typeof cells)[0]]
  setPreferences({ ...defaultPreferences, eventID: 1, mosaicExportData: JSON.stringify(cells) })
  for (const cell of [first, second]) {
    const mediaPath = `${externalFiles}/gallery/photo-${cell.column}.jpg`
    await write(mediaPath, 'a picture')
    const mosaicPosition = { ...cell, value: `left-${cell.column}.jpg` }
    await noteResult({ mediaPath, sessionType: KalvionSessionType.photo, mosaicPosition })
  }
  // Meanwhile other booths have gone on.
  const filled = cells.map((cell) => ({ ...cell, value: cell === first ? null : 'other.jpg' }))
  // Column 1 is still free and takes its photo, while column 2 has been taken and must keep the
  // other one.
  updatePreferences({ mosaicExportData: JSON.stringify(filled) })
  await queueLeftResults()
  const values = JSON.parse(readPreferences().mosaicExportData ?? '').map(({ value }: (typeof cells)[0]) => value)
  expect(values).toEqual(['left-1.jpg', 'other.jpg', 'other.jpg'])
})

test('a start empties the cache once the results are safe, without what came meanwhile', async () => {
  const [left, guests, fresh] = ['event/a.json', 'guests/1/a.jpg', 'picked/b.jpg'].map(
    (name) => `${externalCache}/${name}`,
  )
  for (const path of [left, guests]) await write(path as string, 'a file')
  let settle = () => {}
  const safe = new Promise<void>((resolve) => {
    settle = resolve
  })
  // Not awaited here: the folder is listed at once, but removal waits for the promise. The fresh
  // file needs a folder of its own, since a listed folder goes with everything in it.
  const cleared = clearCacheFolder(safe)
  await write(fresh as string, 'a file')
  expect(await exists(left as string)).toBe(true)
  settle()
  await cleared
  // Polled because clearCacheFolder doesn't wait for its removals to finish.
  await expect.poll(() => exists(left as string)).toBe(false)
  expect([await exists(guests as string), await exists(fresh as string)]).toEqual([true, true])
})
