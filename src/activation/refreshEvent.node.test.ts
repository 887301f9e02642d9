/*
 * Runs `refreshEvent` against a cloud whose services are failed and mended by name, and checks
 * what the booth holds afterwards. Each test first loads an event, because a refresh takes the
 * event's ID and key from the preferences. The tests then change something on the booth or at the
 * backend, refresh, and compare the preferences, the queue or the list of own writes with what
 * should have survived.
 */
import { expect, test } from 'vitest'
import { readPreferences, updatePreferences } from '../core/preferences.ts'
import { MMKV_QUEUE } from '../core/storageKeys.ts'
import { storageGet, storageSet } from '../core/store.ts'
import { changeGoPro, readGoPro } from '../devices/gopro/goPro.ts'
import { fillCell, isFree, type MosaicCell, readCells } from '../event/mosaicCells.ts'
import { dataUploader } from '../event/sync/dataUploader.ts'
import { readOwnWrites } from '../event/sync/ownWrites.ts'
import { exists, externalFiles } from '../platform/files.ts'
import { cloud } from '../test/cloud.ts'
import { loadEventFromJSON } from './loadEvent.ts'
import { downloadZip } from './offline/offlineEvents.ts'
import { refreshEvent } from './refreshEvent.ts'

const party = { env: 'prod', eventID: 300102, accessKey: 'a1b2c3d4-0102-4000-8000-000000300102' }
const old = { env: '', eventID: 200201, accessKey: 'oldkey-200201', fromZip: true }

test.each([
  ['the current backend', party],
  ['the older backend', old],
])('an event of %s is loaded again with the settings of its owner', async (_, event) => {
  // The zip has to be there before an event can be loaded from it; `load` keeps the same order
  // when it refreshes one.
  if (event === old) await downloadZip({ ...old, androidID: 'device', deviceName: 'Booth' })
  expect(await loadEventFromJSON(event)).toBe(true)
  // The name as the backend gave it, kept to show later that the refresh puts it back over the
  // local change.
  const { eventName } = readPreferences()
  storageSet(MMKV_QUEUE, '["a photo"]')
  updatePreferences({ eventName: 'Changed here', sessionID: 12 })

  await cloud.fail('events', { status: 500 })
  expect(await refreshEvent()).toBe('failed')
  expect(readPreferences()).toMatchObject({ eventName: 'Changed here' })
  // An overlay is either a full path or a name inside the event's folder. After a failed refresh
  // its file must still be there, since the old event goes on being used.
  const [overlay = ''] = readPreferences().photoTemplateDesign.overlays
  const path = overlay.startsWith('/') ? overlay : `${externalFiles}/event/${readPreferences().folderName}/${overlay}`
  expect(await exists(path)).toBe(true)

  await cloud.mend('events')
  expect(await refreshEvent()).toBe('refreshed')
  // The name comes from the backend again, while the session number and the queue belong to the
  // booth and outlast the refresh.
  expect(readPreferences()).toMatchObject({ eventName, sessionID: 12 })
  expect(storageGet(MMKV_QUEUE)).toBe('["a photo"]')
})

test('an event that was closed meanwhile is told apart, and one without a key is left alone', async () => {
  await loadEventFromJSON(party)
  // Only the ID and the key are swapped, so the refresh asks for another event than the one that
  // was loaded.
  updatePreferences({ eventID: 300103, eventAccessKey: 'a1b2c3d4-0103-4000-8000-000000300103' })
  expect(await refreshEvent()).toBe('closed')
  // Without a key `load` returns before it asks any backend, and `refreshEvent` passes its
  // `undefined` on instead of calling it a failure.
  updatePreferences({ eventAccessKey: null })
  expect(await refreshEvent()).toBeUndefined()
})

test('the network of a GoPro is left first, and the way back to the internet awaited', async () => {
  await loadEventFromJSON(party)
  changeGoPro({ connectionMethod: 'wireless', idConnected: '1' })
  const outside = ['probe', 'events']
  for (const service of outside) await cloud.fail(service, { status: 500 })
  // Not awaited, because the refresh can't end before the services are mended below.
  const refreshed = refreshEvent()
  await expect.poll(readGoPro).toMatchObject({ connectionMethod: undefined })
  // Reversed, so that `events` is mended before `probe`. The other way round the wait could end
  // while the event itself still can't be loaded.
  for (const service of outside.reverse()) await cloud.mend(service)
  expect(await refreshed).toBe('refreshed')
})

test('what was changed while the backend was away stays changed, and reaches it with the next load', async () => {
  await loadEventFromJSON(party)
  // Only writing fails. The refresh can still read the event, whose copy at the backend lacks the
  // 7.
  await cloud.fail('events', { status: 503, only: 'POST' })
  await dataUploader([{ key: 'countdown_photos', val: 7 }])
  expect(await refreshEvent()).toBe('refreshed')
  // The 7 outlasts the older value from the backend, and its write is still waiting to be sent.
  expect([readPreferences().countdownPhotos, readOwnWrites().length]).toEqual([7, 1])
  await cloud.mend('events')
  expect(await refreshEvent()).toBe('refreshed')
  expect([readPreferences().countdownPhotos, readOwnWrites().length]).toEqual([7, 0])
})

test('what was changed a moment before stays changed, and a photo stays on the wall of the mosaic', async () => {
  const mosaic = { env: 'prod', eventID: 300109, accessKey: 'a1b2c3d4-0109-4000-8000-000000300109' }
  await loadEventFromJSON(mosaic)
  // The delay keeps the write of the first photo under way when the refresh begins.
  await cloud.fail('events', { delay: 200, only: 'POST' })
  const [free, next] = readCells(readPreferences()).filter(isFree) as [MosaicCell, MosaicCell]
  fillCell({ ...free, value: '1.jpg' })
  const refreshed = refreshEvent()
  // Filled after the refresh has begun but before it is awaited, so what the refresh brings must
  // not overwrite this cell either.
  fillCell({ ...next, value: '2.jpg' })
  expect(await refreshed).toBe('refreshed')
  // A cell without a value adds nothing to the list, so only the photos are compared.
  const photos = () => readCells(readPreferences()).flatMap(({ value }) => value ?? [])
  expect(photos()).toEqual(['1.jpg', '2.jpg'])
  expect(await refreshEvent()).toBe('refreshed')
  expect(photos()).toEqual(['1.jpg', '2.jpg'])
})
