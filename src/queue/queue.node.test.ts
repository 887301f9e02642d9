import { createCipheriv } from 'node:crypto'
import { beforeEach, expect, test } from 'vitest'
import closed from '../../cloud/events/examples/closed.ts'
import { readSettings } from '../../host/settings.ts'
import { sendQueue } from '../app/watchers/sendQueue.ts'
import { sendStatistics } from '../app/watchers/sendStatistics.ts'
import { setSpeed, sleep } from '../core/clock.ts'
import { SharingAction } from '../core/enums.ts'
import { on } from '../core/events.ts'
import { getFilePathAWS } from '../core/internet/addresses.ts'
import { executeWithArguments, getVideoResolution } from '../core/media/ffmpeg.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import { defaultPreferences, setPreferences, updatePreferences } from '../core/preferences.ts'
import type { SharingEntry } from '../core/records.ts'
import { MMKV_TIME_LAST_CHECKED_EVENT_STATUS, MMKV_UPLOAD_CREDS } from '../core/storageKeys.ts'
import { storageDel, storageSet } from '../core/store.ts'
import { externalCache, externalFiles, makeFolder, remove, write } from '../platform/files.ts'
import { addEventStats, getStatistics } from '../statistics/statistics.ts'
import { cloud } from '../test/cloud.ts'
import { onlineEvent } from '../test/onlineEvent.ts'
import { getAWSConfig } from './bucket.ts'
import { addItemToQueue, putFirst, type QueueItem, readQueue, reUploadFileToCloud, setQueue } from './records.ts'
import { SendOutQueue } from './SendOutQueue.ts'
import { uploadCreds } from './uploadCreds.ts'

const { aws, email, sms, whatsapp } = SharingAction
const all = [aws, email, sms, whatsapp]
const queue = SendOutQueue.shared

const picture = `${externalFiles}/gallery/1-20260912-201500.000-photo-6x4.jpg`
const thumbnail = picture.replace('gallery/', 'gallery/thumbnails/').replace('.jpg', '.png')

const ask = (action: SharingAction, more: Partial<SharingEntry>): SharingEntry => ({
  action,
  finished: false,
  uploaded: false,
  cloudOrigin: false,
  error: null,
  body: 'Here it is:',
  ...more,
})
const toEmma = ask(email, { email: 'emma@example.com' })

const requests = () => readQueue()?.flatMap(({ sharing }) => sharing) ?? []
const request = (action: SharingAction) => requests().find((request) => request.action === action)
const read = async <Message>(service: string) =>
  (await (await fetch(`${cloud.address}/${service}/messages`)).json()) as Message[]
const emails = () => read<{ to: string; text: string }>('email')

beforeEach(async () => {
  setSpeed(100)
  // A run of the test before may be about to follow.
  setQueue([])
  await sleep(2000)
  await expect.poll(() => queue.isProcessing).toBe(false)
  for (const service of ['storage', 'email', 'messages', 'links', 'probe', 'events']) await cloud.mend(service)
  setPreferences({ ...defaultPreferences, ...onlineEvent })
  await write(picture, 'a picture')
  await write(thumbnail, 'a small picture')
  await uploadCreds()
})

test('a guest finds the picture behind the link in the e-mail', async () => {
  await addItemToQueue(picture, [toEmma])
  queue.sendOutQueue(all)
  await expect.poll(emails).toHaveLength(1)
  const [message] = await emails()
  expect(message).toMatchObject({ to: 'emma@example.com', text: expect.stringMatching(/^Here it is: http/) })
  await expect.poll(() => requests().every(({ finished }) => finished)).toBe(true)

  const link = message?.text.split(' ').at(-1) as string
  const page = await (await fetch(link)).text()
  const source = /<img src="([^"]+218900[^"]+)"/.exec(page)?.[1] as string
  expect(await (await fetch(source)).text()).toBe('a picture')
})

test('messages go out too where the storage does not tell what it has', async () => {
  updatePreferences({
    eventToken: null,
    eventData: null,
    gallerySharingToken: 'fair',
    galleryAmazonPrefix: 'events/1/',
  })
  await addItemToQueue(picture, [toEmma])
  const before = (await emails()).length
  queue.sendOutQueue(all)
  await expect.poll(async () => (await emails()).length).toBe(before + 1)
})

test('an event without a gallery sends nothing', async () => {
  updatePreferences({ eventToken: null, gallerySharingToken: null, galleryAmazonPrefix: 'events/1/' })
  await addItemToQueue(picture, [toEmma])
  const stored = readQueue()
  await queue.sendOutQueue(all)
  expect(readQueue()).toBe(stored)
})

test('each run takes a file one step further, and only a run that did so is followed by another', async () => {
  await addItemToQueue(picture, [toEmma])
  const after = async (...actions: SharingAction[]) => {
    // Slow enough that no run follows by itself.
    setSpeed(0.001)
    await queue.sendOutQueue(actions)
    return requests().map(({ action, uploaded, finished }) => [action, uploaded, finished])
  }
  expect(await after(...all)).toEqual([
    [aws, true, false],
    [email, false, false],
  ])
  expect(await after(...all)).toEqual([
    [aws, true, true],
    [email, false, false],
  ])
  expect(await after(sms, whatsapp)).toContainEqual([email, false, false])
  expect(await after(email)).toContainEqual([email, true, true])
  const stored = readQueue()
  await after(...all)
  expect(readQueue()).toBe(stored)
})

test.each([
  { fault: 'no internet', service: 'probe', failure: { status: 500 }, error: null },
  { fault: 'a storage that refuses', service: 'storage', failure: { status: 500, only: 'PUT' }, error: 500 },
  { fault: 'a storage whose answer is lost', service: 'storage', failure: { torn: true, only: 'GET' }, error: null },
])('$fault: the message waits, and goes out later', async ({ service, failure, error }) => {
  const before = (await emails()).length
  await cloud.fail(service, failure)
  await addItemToQueue(picture, [toEmma])
  await queue.sendOutQueue(all)
  expect(request(aws)).toMatchObject({ finished: false, error })
  expect(await emails()).toHaveLength(before)

  await cloud.mend(service)
  // A run that has followed by itself may still meet the fault.
  const sendAgain = async () => {
    await queue.sendOutQueue(all)
    return request(email)?.finished
  }
  await expect.poll(sendAgain).toBe(true)
  expect(await emails()).toHaveLength(before + 1)
})

test('a missing file is named, and nobody gets a link to it', async () => {
  await addItemToQueue(picture, [toEmma])
  await remove(thumbnail)
  await queue.sendOutQueue(all)
  expect(request(aws)).toMatchObject({ uploaded: false, error: 404 })
  expect(request(email)).toEqual(toEmma)
})

test('a photo whose thumbnail was never made goes online with a new one', async () => {
  await executeWithArguments(['-y', '-f', 'lavfi', '-i', 'color=red:s=300x200', '-frames:v', '1', picture])
  await remove(thumbnail)
  await addItemToQueue(picture, [])
  await queue.sendOutQueue(all)
  expect(request(aws)).toMatchObject({ uploaded: true, error: null })
  expect(await getVideoResolution(thumbnail)).toEqual({ width: 100, height: 67 })
})

test('a photo whose thumbnail found no room for long goes online a minute after there is some', async () => {
  await executeWithArguments(['-y', '-f', 'lavfi', '-i', 'color=red:s=300x200', '-frames:v', '1', picture])
  await remove(thumbnail)
  await addItemToQueue(picture, [])
  for (let minute = 0; minute < 6; minute++) {
    // As on a full disk, FFmpeg can't write there.
    await makeFolder(`${externalCache}/${getNameFromPath(thumbnail)}`)
    await queue.catchUp()
    await sleep(61_000)
  }
  expect(request(aws)).toMatchObject({ uploaded: false, error: 404 })
  await remove(`${externalCache}/${getNameFromPath(thumbnail)}`)
  await queue.catchUp()
  expect(request(aws)).toMatchObject({ uploaded: true, error: null })
})

test('a run without upload credentials gets them first', async () => {
  await addItemToQueue(picture, [])
  storageDel(MMKV_UPLOAD_CREDS)
  await cloud.fail('events', { status: 500, only: 'info' })
  await queue.sendOutQueue(all)
  expect(request(aws)).toMatchObject({ uploaded: false, error: 500 })
  await cloud.mend('events')
  await queue.sendOutQueue(all)
  expect(request(aws)).toMatchObject({ uploaded: true, error: null })
})

test('once the storage has new keys, files go online with those', async () => {
  const { UPLOAD_CREDS_KEY, UPLOAD_CREDS_VECTOR } = readSettings()
  const vector = Buffer.from(UPLOAD_CREDS_VECTOR.padEnd(32, '0'), 'hex')
  const cipher = createCipheriv('aes-128-cbc', Buffer.from(UPLOAD_CREDS_KEY, 'hex'), vector)
  storageSet(MMKV_UPLOAD_CREDS, cipher.update('{"old":"keys"}', 'utf8', 'base64') + cipher.final('base64'))
  await addItemToQueue(picture, [])
  await queue.sendOutQueue(all)
  expect(request(aws)).toMatchObject({ uploaded: false, error: 500 })
  await queue.sendOutQueue(all)
  expect(request(aws)).toMatchObject({ uploaded: true, error: null })
})

test('a gateway that keeps silent holds up no photo and no other message', async () => {
  const next = picture.replace('/1-', '/2-')
  await write(next, 'another picture')
  await write(thumbnail.replace('/1-', '/2-'), 'a small picture')
  setQueue([online(toEmma, { ...toEmma, email: 'noah@example.com' }, ask(sms, { phoneNr: '+34600111222' }))])
  await cloud.fail('email', { held: true, times: 1, only: 'POST' })
  const before = (await emails()).length
  queue.sendOutQueue(all)
  await addItemToQueue(next, [])
  // As the sharing screen does whenever the queue changes.
  queue.catchUp()
  const others = () => requests().filter(({ action }) => action !== email)
  await expect.poll(() => others().every(({ finished }) => finished)).toBe(true)
  expect(await emails()).toHaveLength(before)
  await cloud.mend('email')
})

test('a file whose guests wait for it goes online before those that have waited longer', async () => {
  const names = [1, 2, 3, 4].map((number) => `${number}-20260912-201500.000-photo-6x4.jpg`)
  for (const name of names) {
    await write(`${externalFiles}/gallery/${name}`, 'a picture')
    await write(`${externalFiles}/gallery/thumbnails/${name.replace('.jpg', '.png')}`, 'a small picture')
  }
  const [first, second, third, awaited] = names.map((name) => `${externalFiles}/gallery/${name}`)
  for (const path of [first, second, third, awaited]) await addItemToQueue(path, [])
  await cloud.forget('storage')
  // While the first one is on its way.
  const stop = on('putAWSObjectProgress', () => {
    stop()
    putFirst(awaited as string)
  })
  queue.catchUp()
  const isOnline = () => requests().every(({ finished }) => finished)
  await expect.poll(isOnline).toBe(true)
  const uploads = (await cloud.calls('storage')).filter(({ method, path }) => method === 'PUT' && path.endsWith('.jpg'))
  expect(uploads.map(({ path }) => path.split('/').at(-1)?.[0]).join()).toBe('1,4,2,3')
})

test('after hours without internet, no message waits until all files are online', async () => {
  const before = (await emails()).length
  for (let guest = 1; guest <= 20; guest++) {
    const path = picture.replace('/1-', `/${guest}-`)
    await write(path, 'a picture')
    await write(thumbnail.replace('/1-', `/${guest}-`), 'a small picture')
    await addItemToQueue(path, [{ ...toEmma, email: `guest${guest}@example.com` }])
  }
  await cloud.fail('storage', { delay: 50, only: 'PUT' })
  queue.sendOutQueue(all)
  const recipients = async () => (await emails()).slice(before).map(({ to }) => to)
  await expect.poll(recipients).toContain('guest1@example.com')
  expect(requests().some(({ action, uploaded }) => action === aws && !uploaded)).toBe(true)
})

test('a file that is replaced during its upload goes online again', async () => {
  await addItemToQueue(picture, [])
  const stop = on('putAWSObjectProgress', async () => {
    stop()
    await write(picture, 'a new picture')
    reUploadFileToCloud(picture)
  })
  queue.catchUp()
  await expect.poll(() => requests().every(({ finished }) => finished)).toBe(true)
  const address = getFilePathAWS(`${getAWSConfig()?.prefix}${getNameFromPath(picture)}`) as string
  expect(await (await fetch(address)).text()).toBe('a new picture')
})

test('the last guests get their message too, though nobody comes after them', async () => {
  const before = (await emails()).length
  const stop = sendQueue()
  await cloud.fail('storage', { status: 503 })
  await addItemToQueue(picture, [toEmma])
  await queue.catchUp()
  expect(request(aws)).toMatchObject({ error: 500 })
  await cloud.mend('storage')
  await expect.poll(emails).toHaveLength(before + 1)
  stop()
})

test('a message that may have arrived is sent again ever more rarely', async () => {
  setQueue([online(toEmma)])
  await cloud.fail('email', { torn: true, afterwards: true, only: 'POST' })
  const before = (await emails()).length
  await queue.catchUp()
  // Guests come and go.
  await queue.catchUp()
  expect(await emails()).toHaveLength(before + 1)

  setSpeed(600)
  const stop = sendQueue()
  await sleep(15 * 60_000)
  stop()
  const again = (await emails()).length - before - 1
  expect(again).toBeGreaterThan(0)
  expect(again).toBeLessThanOrEqual(4)
})

test('a closed event marks everything that is unfinished, whatever the run is for', async () => {
  updatePreferences({ eventID: closed.id, eventAccessKey: closed.accessKey })
  // The booth asks for it again.
  storageSet(MMKV_TIME_LAST_CHECKED_EVENT_STATUS, '0')
  await addItemToQueue(picture, [toEmma, { ...toEmma, email: 'noah@example.com', finished: true }])
  await queue.sendOutQueue([sms])
  expect(requests().map(({ error }) => error)).toEqual(['Event closed', null, 'Event closed'])
})

test('what waits in a closed event goes out soon after it was opened again, whoever came meanwhile', async () => {
  updatePreferences({ eventID: closed.id, eventAccessKey: closed.accessKey })
  storageSet(MMKV_TIME_LAST_CHECKED_EVENT_STATUS, '0')
  for (let guest = 1; guest <= 12; guest++) {
    await addItemToQueue(picture.replace('/1-', `/${guest}-`), [])
    await queue.catchUp()
  }
  expect(request(aws)).toMatchObject({ error: 'Event closed' })
  updatePreferences({ eventID: onlineEvent.eventID })
  const stop = sendQueue()
  await expect.poll(() => request(aws)?.finished).toBe(true)
  stop()
})

test('an event without uploads counts its files and queues none', async () => {
  addEventStats([])
  updatePreferences({ gdprDisableUploads: true })
  await addItemToQueue(picture, [])
  expect(JSON.parse(getStatistics() ?? '')).toMatchObject([{ sharing: '', session_type: 'photo' }])
  expect(readQueue()).toEqual([])
})

/** Files that are online already, with messages that are due. */
const online = (...sharing: SharingEntry[]): QueueItem => ({
  path: picture.slice(picture.lastIndexOf('/') + 1),
  insertTime: 1,
  sharing: [...sharing, { ...ask(aws, {}), uploaded: true, finished: true }],
})

test("the event's owner learns of a file once it is online, and no guest waits for that", async () => {
  const before = (await emails()).length
  const reports = async () => (await cloud.calls('events')).filter(({ path }) => path.endsWith('/analytics'))
  addEventStats([])
  await addItemToQueue(picture, [])
  // Slow enough that no run follows by itself.
  setSpeed(0.001)
  await queue.sendOutQueue(all)
  await cloud.fail('events', { status: 200, held: true, only: 'POST' })
  setQueue([...(readQueue() ?? []), { ...online(toEmma), path: 'another.jpg' }])
  await queue.sendOutQueue(all)
  expect(await emails()).toHaveLength(before + 1)
  expect(await reports()).toEqual([])
  await cloud.mend('events')
  await expect.poll(reports).toMatchObject([{ body: { file: readQueue()?.[0]?.path, sharing: '' } }])
})

test.each([
  { name: 'to a guest elsewhere', phoneNr: '+34600111222', from: 'Kalvion' },
  { name: 'with two signs', phoneNr: '++34600111222', to: '+34600111222', from: '+12025550143' },
  { name: 'without a text', phoneNr: '+5511987654321', body: '', from: '+12025550143' },
  { name: 'from an event without a country', phoneNr: '+34600111222', from: 'Kalvion', country: '' },
  { name: 'to a number typed as at home', phoneNr: '+4407700900123', to: '+447700900123', from: 'Kalvion' },
  { name: 'to where the 0 belongs to the number', phoneNr: '+390612345678', from: 'Kalvion' },
])('an SMS $name', async ({ phoneNr, to = phoneNr, from, body = 'Here it is:', country = 'US' }) => {
  updatePreferences({ country })
  setQueue([online(ask(sms, { phoneNr, body }))])
  await queue.sendOutQueue([sms])
  expect(request(sms)).toMatchObject({ finished: true, error: null })
  const text = expect.stringMatching(body ? /^Here it is: http\S+$/ : /^http\S+$/)
  expect((await read('messages')).at(-1)).toMatchObject({ to, from, text })
})

test('the statistics of the last guests arrive, though the backend has refused them at first', async () => {
  addEventStats([])
  await addItemToQueue(picture, [])
  await cloud.fail('events', { status: 503, only: '/analytics' })
  const stop = sendStatistics()
  queue.sendOutQueue(all)
  const sent = async () => (await cloud.calls('events')).filter(({ path }) => path.endsWith('/analytics')).length
  await expect.poll(sent).toBeGreaterThan(0)
  await expect.poll(() => queue.isBusy).toBe(false)
  await cloud.mend('events')
  await cloud.forget('events')
  await expect.poll(sent).toBeGreaterThan(0)
  stop()
})

test('a WhatsApp message is the template with the link, not the text', async () => {
  updatePreferences({ language: 'pt-BR', useDynamiclinksService: false })
  setQueue([online(ask(whatsapp, { phoneNr: '+55011987654321' }))])
  await queue.sendOutQueue(all)
  expect((await read('messages')).at(-1)).toMatchObject({
    to: 'whatsapp:+5511987654321',
    from: 'whatsapp:+12025550143',
    text: expect.stringMatching(/^Obrigado .*: http\S+file=1-20260912-201500.000-photo-6x4.jpg$/),
  })
})

test('a refused message keeps its reason and is tried again', async () => {
  setQueue([online(ask(sms, { phoneNr: '+34600111222' }), toEmma, ask(whatsapp, { phoneNr: '+34600111222' }))])
  await cloud.fail('messages', { status: 503 })
  await cloud.fail('email', { status: 202 })
  updatePreferences({ sharingMethodWhatsapp: false })
  await queue.sendOutQueue(all)
  expect([request(sms), request(email), request(whatsapp)]).toMatchObject([
    { finished: false, uploaded: true, error: 'Error uploading' },
    { finished: false, uploaded: true, error: 202 },
    { finished: false, uploaded: true, error: 'Error uploading' },
  ])
  await cloud.mend('messages')
  await queue.sendOutQueue(all)
  expect(request(sms)).toMatchObject({ finished: true, error: null })
})

/** Starts a run, and waits until its first message is on its way. The service holds it until it is mended. */
async function startSending() {
  const links = async () => (await cloud.calls('links')).length
  const before = await links()
  await cloud.fail('email', { held: true, only: 'POST', times: 1 })
  const run = queue.sendOutQueue(all)
  await expect.poll(links).toBeGreaterThan(before)
  return { run }
}

test('a run that is stopped and started again sends nothing twice', async () => {
  const before = (await emails()).length
  setQueue([online(toEmma, { ...toEmma, email: 'noah@example.com' })])
  const { run } = await startSending()
  queue.resetQueueProcessing()
  expect(queue.isProcessing).toBe(false)
  const runs = [run, queue.sendOutQueue(all), queue.sendOutQueue(all)]
  await cloud.mend('email')
  await Promise.all(runs)
  expect((await emails()).slice(before).map(({ to }) => to)).toEqual(['emma@example.com', 'noah@example.com'])
  expect(requests().every(({ finished }) => finished)).toBe(true)
})

test('no run follows the one before a stop', async () => {
  setSpeed(0.001)
  await addItemToQueue(picture, [])
  await queue.sendOutQueue(all)
  expect([queue.isProcessing, queue.isBusy]).toEqual([false, true])
  await queue.stop()
  expect(queue.isBusy).toBe(false)
  setSpeed(100)
  await sleep(5000)
  expect(request(aws)).toMatchObject({ uploaded: true, finished: false })
})

test('what an operator has stopped goes on only when somebody asks for it', async () => {
  await addItemToQueue(picture, [])
  const stop = sendQueue()
  queue.halt()
  await sleep(2 * 60_000)
  expect(request(aws)).toMatchObject({ uploaded: false })
  queue.catchUp()
  await expect.poll(() => request(aws)?.finished).toBe(true)
  stop()
})

test('what others change during a run stays changed', async () => {
  const noah = { ...toEmma, email: 'noah@example.com' }
  setQueue([online(toEmma, noah), { ...online(toEmma), path: 'deleted.jpg' }])
  const { run } = await startSending()
  // The operator removes one message and one file; a guest's next photo comes in.
  setQueue([online(toEmma)])
  await addItemToQueue(picture.replace('/1-', '/2-'), [])
  await cloud.mend('email')
  await run
  expect(requests().map(({ action, email, finished }) => [action, email, finished])).toEqual([
    [aws, undefined, true],
    [email, 'emma@example.com', true],
    [aws, undefined, false],
  ])
})

test('nothing of an event gets into the next one', async () => {
  setQueue([online(toEmma, { ...toEmma, email: 'noah@example.com' })])
  const before = (await emails()).length
  const { run } = await startSending()
  updatePreferences({ eventID: 218901 })
  setQueue([])
  await cloud.mend('email')
  await run
  expect(readQueue()).toEqual([])
  expect(await emails()).toHaveLength(before + 1)
})
