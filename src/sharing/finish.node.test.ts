import { expect, test } from 'vitest'
import { KalvionSessionType } from '../core/enums.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../core/preferences.ts'
import type { EarlySharingOption, SharingEntry } from '../core/records.ts'
import { readRecipients } from '../queue/messages/recipients.ts'
import { newRequest, readQueue, setQueue } from '../queue/records.ts'
import { itemsToQueue, noteResult, queueResult } from '../queue/results.ts'
import type { StatEntry } from '../statistics/entries.ts'
import { addEventStats, getStatistics } from '../statistics/statistics.ts'
import { afterSession, screenAfter } from './finish.ts'
import { addToItems, collect, noteLink } from './requests.ts'
import { getScreenSessionType } from './sharedResult.ts'

const email = (address: string, url?: string): SharingEntry => newRequest({ action: 'email', email: address, url })
const [media, still, mosaic] = ['/g/result', '/g/still', '/g/mosaic']

test.each([
  { asked: [], files: {}, queued: [media] },
  { asked: [], files: { printableGifPath: still, mosaicPath: mosaic }, queued: [media, still, mosaic] },
  { asked: [media], files: { mosaicPath: mosaic }, queued: [`${media} 1`] },
  { asked: [media, media], files: { printableGifPath: still }, queued: [`${media} 2`, still] },
  { asked: [still], files: { printableGifPath: still }, queued: [`${still} 1`, media] },
  { asked: [still, media, still], files: { printableGifPath: still }, queued: [`${still} 2`, `${media} 1`] },
  // The guests' own photo must reach the gallery too.
  { asked: [mosaic], files: { mosaicPath: mosaic }, queued: [`${mosaic} 1`, media] },
  { asked: [media], files: { mosaicPath: mosaic, linkedPath: mosaic }, queued: [`${media} 1`, mosaic] },
])('requests for $asked queue $queued', ({ asked, files, queued }) => {
  const collectedEntries = asked.map((url, number) => email(`${number}@example.com`, url))
  const items = itemsToQueue({ mediaPath: media, sessionType: KalvionSessionType.photo, ...files, collectedEntries })
  expect(items.map(({ path, entries }) => (entries.length ? `${path} ${entries.length}` : path))).toEqual(queued)
})

test('recipients from the waiting time join in and count once, with the texts of their event', async () => {
  const texts = { emailBodyPhotoBurst: 'Your burst', smsPhotoBurstTextMessage: 'Burst', sharingMethodSmsText: 'Hello' }
  setPreferences({ ...defaultPreferences, ...texts })
  const collected = newRequest({ action: 'email', email: 'emma@example.com', body: 'Your burst', url: media })
  const options = [
    { type: 'email', value: 'emma@example.com' },
    { type: 'email', value: 'noah@example.com' },
    { type: 'sms', value: '   ' },
    { type: 'sms', value: '+120255501' },
    ...readRecipients({ sms: '120255502' }),
  ].map((option, id) => ({ ...option, id })) as EarlySharingOption[]
  const sessionType = KalvionSessionType.animatedVideoGif
  const result = { mediaPath: media, sessionType, collectedEntries: [collected], earlySharingOptions: options }
  expect(itemsToQueue(result)[0]?.entries).toMatchObject([
    collected,
    { action: 'email', email: 'noah@example.com', body: 'Your burst', url: media },
    { action: 'sms', phoneNr: '+120255501', body: 'Burst', url: media },
    { action: 'sms', phoneNr: '+120255502', body: 'Hello', url: media },
  ])

  addEventStats([])
  await queueResult(result)
  const shares = JSON.parse(getStatistics() ?? '').map(({ sharing, recipients }: StatEntry) => sharing + recipients)
  expect(shares).toEqual(['email["noah@example.com"]', 'sms["+120255501"]', 'sms["+120255502"]', '[]'])
})

test.each<[Partial<Preferences>, string]>([
  [{ timeoutThanks: 5, motionTrigger: true }, 'Thanks'],
  [{ timeoutThanks: 0, qrToStartData: {} }, 'Thanks'],
  [{ timeoutThanks: 0, motionTrigger: true }, 'Session'],
  [{ timeoutThanks: 0, motionTrigger: true, experienceBoothEnabled: true }, 'Main'],
  [{ timeoutThanks: 0, motionTrigger: true, inSessionConsent: true, disclaimerAllFunctions: true }, 'Main'],
  [{ timeoutThanks: 0 }, 'Main'],
])('with %j guests go on to %s', (settings, screen) => {
  expect(screenAfter({ ...defaultPreferences, ...settings })).toBe(screen)
})

test('the next session has the next number, and the second screen the three newest files', () => {
  const carousel = ['3', '2', '1'].map((path) => ({ path, uploaded: true }))
  const after = (settings: Partial<Preferences>) => afterSession({ ...defaultPreferences, ...settings }, '4')
  expect(after({ sessionID: 5, externalScreen: true, exScreenCarouselFiles: carousel })).toMatchObject({
    sessionID: 6,
    exScreenCarouselFiles: [{ path: '4', uploaded: false }, { path: '3' }, { path: '2' }],
  })
  expect(after({ sessionID: 0, exScreenCarouselFiles: carousel })).toEqual({ sessionID: 2 })
})

test('who asks while the result is on its way into the queue gets the message too', async () => {
  setPreferences({ ...defaultPreferences, eventID: 1 })
  setQueue([])
  const result = { mediaPath: media, sessionType: KalvionSessionType.photo }
  const ask = (address: string) => collect({ mediaPath: media, fromProcessPage: true }, [email(address, media)])
  await noteResult(result)
  expect(await ask('early@example.com')).toBe(true)
  // It is handed over as it was before.
  await queueResult(result)
  expect(await ask('late@example.com')).toBe(true)
  const [item] = readQueue() ?? []
  expect(item?.sharing.map(({ action, email }) => email ?? action)).toEqual([
    'early@example.com',
    'aws',
    'late@example.com',
  ])
  setQueue([])
  expect(await ask('too-late@example.com')).toBe(false)
})

test('a file goes online as soon as its guests see the code, and their messages follow when they are done', async () => {
  setPreferences({ ...defaultPreferences, eventID: 1 })
  const upload = newRequest({ action: 'aws' })
  setQueue([{ path: 'older', insertTime: 1, sharing: [upload] }])
  addEventStats([])
  const result = { mediaPath: media, sessionType: KalvionSessionType.photo, mosaicPath: mosaic, fromProcessPage: true }
  const items = () => readQueue()?.map(({ path, sharing }) => [path, ...sharing.map(({ action }) => action)])
  await noteResult(result)
  for (const path of [media, media, mosaic]) noteLink(result, path)
  await collect(result, [email('emma@example.com', media)])
  expect(items()).toEqual([
    ['mosaic', 'aws'],
    ['result', 'aws'],
    ['older', 'aws'],
  ])
  await queueResult(result)
  expect(items()).toEqual([
    ['mosaic', 'aws'],
    ['result', 'aws', 'email'],
    ['older', 'aws'],
  ])
  expect(JSON.parse(getStatistics() ?? '').map(({ file }: StatEntry) => file)).toEqual(['result', 'mosaic'])
})

test('requests for older files join those in the queue', () => {
  const item = (path: string, ...sharing: SharingEntry[]) => ({ path, insertTime: 1, sharing })
  const old = email('old@example.com')
  const queue = [item('a.jpg', old), item('b.jpg', old), item('a.jpg', email('other@example.com'))]
  const asked = email('new@example.com')
  const next = addToItems(queue, ['/g/a.jpg', '/g/unknown.jpg'], [asked], 9)
  expect(
    next.map(({ path, insertTime, sharing }) => [path, insertTime, ...sharing.map((entry) => entry.email)]),
  ).toEqual([
    ['b.jpg', 1, 'old@example.com'],
    ['a.jpg', 9, 'old@example.com', 'other@example.com', 'new@example.com'],
  ])
  expect(addToItems(next, ['/g/a.jpg'], [asked], 10), 'the same again').toBe(next)
})

test.each([
  ['/home/videobooth/gallery/1-20260101-120000.000-photo_ai-4x6.jpg', 'photo'],
  ['/photobooth/gallery/1-20260101-120000.000-gif_animated.mp4', 'animatedvideogif'],
  ['/gallery/1-20260101-120000.000-mosaic.jpg', 'photo'],
])('%s is shared as %s', (path, type) => {
  expect(getScreenSessionType(path)).toBe(type)
})
