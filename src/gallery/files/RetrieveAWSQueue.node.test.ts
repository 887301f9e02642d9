/*
 * Drives the one shared queue against the test cloud's storage and judges it mostly by what then
 * lies in the gallery folder. `upload` plays another booth, a sync turns the storage's list into
 * `pendingFiles`, and a retrieval empties that and downloads. The queue carries over from test to
 * test, so the setup clears the folder and opens an event with a new ID.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { forgetEvent } from '../../activation/closing/leaveEvent.ts'
import { on } from '../../core/events.ts'
import { thumbnailName } from '../../core/media/fileTypes.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { externalCache, externalFiles, list, read, remove, write } from '../../platform/files.ts'
import { getAWSConfig } from '../../queue/bucket.ts'
import { putAWSObject } from '../../queue/putAWSObject.ts'
import { uploadCreds } from '../../queue/uploadCreds.ts'
import { cloud } from '../../test/cloud.ts'
import { onlineEvent } from '../../test/onlineEvent.ts'
import { RetrieveAWSQueue } from './RetrieveAWSQueue.ts'

const queue = RetrieveAWSQueue.shared
const gallery = `${externalFiles}/gallery`
const elsewhere = `${externalFiles}/originals`

/**
 * Counted up before use: the first event opened gets `onlineEvent.eventID + 1`, and no two share
 * one.
 */
let lastEvent = onlineEvent.eventID

/** An event that nobody has put anything online for. */
const openEvent = () => setPreferences({ ...defaultPreferences, ...onlineEvent, eventID: ++lastEvent })

/** What another booth has uploaded. */
async function upload(...names: string[]) {
  const bucket = getAWSConfig()
  if (!bucket) throw new Error('no bucket')
  const { prefix } = bucket
  for (const name of names) {
    const small = thumbnailName(name)
    // A file holds its own name, which later tells whose copy is read. With "empty" in the name it
    // has zero bytes, and a sync passes over it.
    await write(`${elsewhere}/${name}`, name.includes('empty') ? '' : name)
    await write(`${elsewhere}/${small}`, small)
    const [file, thumbnail] = [
      { key: prefix + name, path: `${elsewhere}/${name}` },
      { key: `${prefix}thumbs/${small}`, path: `${elsewhere}/${small}` },
    ]
    expect(await putAWSObject(file, thumbnail, bucket)).toBe(200)
  }
}

const photos = (count: number) => Array.from({ length: count }, (_, index) => `${index + 1}-photo.jpg`)

async function listFiles(folder = gallery) {
  const files = (await list(folder)) ?? []
  return files.filter(({ isFolder }) => !isFolder).map(({ name }) => name)
}

/** The files that the storage was asked for, without thumbnails and lists. */
const asked = async () =>
  (await cloud.calls('storage')).filter(({ method, path }) => method === 'GET' && path.endsWith('.jpg'))

beforeEach(async () => {
  await cloud.mend('storage')
  await remove(gallery)
  openEvent()
  await uploadCreds()
  await cloud.forget('storage')
})

test("what the event's other booths have put online comes into the gallery, with its thumbnails", async () => {
  const [own, film, boomerang, photo] = [
    '1-photo.jpg',
    '2-photoburst.mp4',
    '3-boomeranggif.mp4',
    '4-photo.jpg',
  ] as const
  await upload(own, film, boomerang, photo, '5-empty.jpg', 'Show-Reel-6.mp4')
  await write(`${gallery}/${own}`, 'our own')
  const left: number[] = []
  const stop = on('galleryPendingFiles', (count) => left.push(count))

  await queue.syncOnlineFilesToInAppGallery()
  // Of six uploads, the booth's own, the empty one and the reel fall away.
  expect(queue.pendingFiles).toHaveLength(3)
  // The first call sets `isProcessing` before it waits for anything, so the second returns at once
  // and each count is told just once.
  await Promise.all([queue.retrieveAWSQueueAll(), queue.retrieveAWSQueueAll()])
  stop()
  expect(left).toEqual([2, 1, 0])
  expect(await listFiles()).toEqual([own, '2-gif_animated.mp4', '3-boomerang.mp4', photo])
  expect(await listFiles(`${gallery}/thumbnails`)).toEqual(['2-gif_animated.png', '3-boomerang.png', '4-photo.png'])
  expect([await read(`${gallery}/${own}`), await read(`${gallery}/${photo}`)]).toEqual(['our own', photo])

  // `2-photoburst.mp4` lies here as `2-gif_animated.mp4`: unless a sync looks for both names, it
  // finds the film missing each time.
  await queue.syncOnlineFilesToInAppGallery()
  expect(queue.pendingFiles).toEqual([])
  expect(queue.isProcessing).toBe(false)
})

test('a booth whose date is wrong brings files online and finds them there, also once it is right', async () => {
  // Only `Date` is faked, a day back; timers stay real.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - 86_400_000 })
  await upload('1-photo.jpg')
  vi.useRealTimers()
  await upload('2-photo.jpg')
  await queue.syncOnlineFilesToInAppGallery()
  expect(queue.pendingFiles).toHaveLength(2)
})

test('a storage that breaks off leaves no torn file, and what is missing comes later', async () => {
  await upload(...photos(2))
  await queue.syncOnlineFilesToInAppGallery()
  await cloud.fail('storage', { torn: true })
  await queue.retrieveAWSQueueAll()
  expect(await listFiles()).toEqual([])
  await cloud.fail('storage', { status: 404, only: 'thumbs' })
  // The failed run had already emptied `pendingFiles`, so it takes a new sync to bring the two
  // keys back.
  await queue.syncOnlineFilesToInAppGallery()
  await queue.retrieveAWSQueueAll()
  // A file without a thumbnail is better than none.
  expect(await listFiles()).toEqual(photos(2))
  expect(await listFiles(`${gallery}/thumbnails`)).toEqual([])
})

test('a run that is told to stop files what is under way, and begins nothing more', async () => {
  await upload(...photos(15))
  await queue.syncOnlineFilesToInAppGallery()
  const run = queue.retrieveAWSQueueAll()
  // Must follow the call, which resets the flag. By then ten workers have each taken a key, so 10
  // of the 15 arrive and five are dropped.
  queue.requestStop = true
  await run
  expect(await listFiles()).toHaveLength(10)
  expect(await asked()).toHaveLength(10)
  expect(queue).toMatchObject({ isProcessing: false, pendingFiles: [] })
})

test('nothing of an event that was left reaches the next one, whose own files come at once', async () => {
  await upload(...photos(15))
  await queue.syncOnlineFilesToInAppGallery()
  // Slows only the old event's requests, so that its downloads are still under way when the next
  // event begins.
  await cloud.fail('storage', { delay: 1000, only: `/${readPreferences().eventID}/` })
  const run = queue.retrieveAWSQueueAll()
  await forgetEvent()
  expect(queue).toMatchObject({ isProcessing: false, pendingFiles: [], galleryFiles: [] })

  openEvent()
  await uploadCreds()
  await upload('99-photo.jpg')
  await queue.syncOnlineFilesToInAppGallery()
  await queue.retrieveAWSQueueAll()
  await run
  expect(await listFiles()).toEqual(['99-photo.jpg'])
  expect(await listFiles(`${gallery}/thumbnails`)).toEqual(['99-photo.png'])
  // Ten from the old event, whose other five never began, and one from the new.
  expect(await asked()).toHaveLength(11)
  // `writeToGallery` doesn't wait until its cache folder is removed, hence the polling.
  await expect.poll(() => list(externalCache)).toEqual([])
})

test('an event that is left while its files come in has none afterwards', async () => {
  await upload(...photos(15))
  await queue.syncOnlineFilesToInAppGallery()
  const first = new Promise((resolve) => on('galleryPendingFiles', resolve))
  const run = queue.retrieveAWSQueueAll()
  // The first count comes once a file has been dealt with, so the event is left with something in
  // the gallery and more on its way.
  await first
  await forgetEvent()
  await run
  expect(await listFiles()).toEqual([])
})
