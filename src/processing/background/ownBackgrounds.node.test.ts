/*
 * Checks that deleting, choosing and giving up backgrounds leaves the device and the backend
 * agreeing. Each test starts from default preferences and a freshly loaded event that brings two
 * backgrounds of the operator's own, whose paths land in `own` and `other`. From there it compares
 * the preferences, the files on the device and the record at the backend. Loading the event again
 * is the real proof, because it shows what the backend would bring back.
 */
import { beforeEach, expect, test } from 'vitest'
import files from '../../../cloud/events/examples/files.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { readJsonEvent } from '../../core/internet/backend.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { OPERATOR_ERRORS } from '../../core/storageKeys.ts'
import { readJson } from '../../core/store.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { readPaths } from '../../event/files/assets.ts'
import { parseFileList } from '../../event/files/fileLists.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { exists } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { type Gallery, withGallery } from './chosenBackgrounds.ts'
import { deleteBackground } from './ownBackgrounds.ts'
import { saveBackgroundOptions } from './settings/choices.ts'

const event = { env: 'prod', eventID: files.id, accessKey: files.accessKey }
const key = 'bg_background_files_user'
const listOwn = () => readPaths(readPreferences(), key)
const gallery = () => readPreferences().selectedPhotoFilters.backgroundGallery
const choose = (change: Partial<Gallery>) => updatePreferences((now) => withGallery(now, change))
/**
 * Passes the present preferences as `current`, so that choices of this booth can be weighed
 * against the event's. The load in `beforeEach` passes none.
 */
const loadAgain = () => loadEventFromJSON({ ...event, keepStatistics: true, current: readPreferences() })

/**
 * Reads the record itself and not the preferences, so a deletion that took place only on the
 * device would show. An answer that is no object counts as 0 files.
 */
async function countAtBackend() {
  const record = await readJsonEvent(event)
  const nodes = typeof record === 'object' ? listNodes(record.event.data ?? []) : []
  return parseFileList(nodes.find((node) => node.key === key)?.value).length
}

let own = ''
let other = ''
beforeEach(async () => {
  // Has to come first: a failure left over from the test before could break the load below.
  await cloud.mend('events')
  setPreferences(defaultPreferences)
  expect(await loadEventFromJSON(event)).toBe(true)
  ;[own = '', other = ''] = listOwn()
})

test.each([403, 422])('a background that the backend keeps comes back with its file: %i', async (status) => {
  // Only writing fails, so reading the event still works.
  await cloud.fail('events', { status, only: 'POST' })
  expect(await deleteBackground(own)).toBe(false)
  expect(listOwn()).toEqual([own, other])
  expect(await Promise.all([exists(own), exists(other)])).toEqual([true, true])
  // The page says so.
  expect(readJson(OPERATOR_ERRORS)).toBe(undefined)
})

test('an own background stays chosen when the event is loaded again, until it is deleted everywhere', async () => {
  // Puts the path into each field that `deleteBackground` filters, with `other` beside it in the
  // strip to show that the rest stays.
  choose({ selectedPath: own, selectedPaths: [own], randomFixedPath: own, stripBackgrounds: [other, own] })
  expect(await loadAgain()).toBe(true)
  expect(gallery()).toMatchObject({ selectedPath: own, stripBackgrounds: [other, own] })

  expect(await deleteBackground(own)).toBe(true)
  // `deleteBackground` doesn't set `selectedPath` by name; it has to become empty through its
  // other changes.
  expect(gallery()).toMatchObject({ selectedPath: '', stripBackgrounds: [other] })
  expect([listOwn(), await countAtBackend()]).toEqual([[other], 1])
  expect(await Promise.all([exists(own), exists(other)])).toEqual([false, true])

  // The backend must not bring the deleted one back.
  expect(await loadAgain()).toBe(true)
  expect([listOwn(), gallery().stripBackgrounds]).toEqual([[other], [other]])
  expect(await deleteBackground(other)).toBe(true)
  expect([listOwn(), await countAtBackend(), await exists(other)]).toEqual([[], 0, false])
})

/** As its owner does, elsewhere. */
async function changeEvent(settings: Record<string, string>) {
  const body = new FormData()
  for (const [key, value] of Object.entries({ id_event: String(files.id), ...settings })) body.set(key, value)
  // The token comes with the loaded event, so this works only after `beforeEach`.
  const { env, eventToken } = readPreferences()
  const headers = { authorization: `Bearer ${eventToken}` }
  expect((await fetch(`${env}/events`, { method: 'POST', headers, body })).status).toBe(200)
  expect(await loadAgain()).toBe(true)
}

test('what the event has chosen since wins over the choice of this booth', async () => {
  choose({ selectedPath: own })
  await changeEvent({ bg_background_files_selected: JSON.stringify([{ id: 9003, filename: 'Beach' }]) })
  // `own` was chosen before, so the path of the gallery's picture proves that the event's choice
  // replaced it.
  expect(gallery().selectedPath).toContain('/background-gallery/Beach.png')
})

test('a strip of the event that is given up here leaves no background behind', async () => {
  const pictures = [9003, 9004].map((id) => ({ id, filename: `Picture ${id}` }))
  await changeEvent({ bg_background_files_selected: JSON.stringify(pictures), bg_define_strip_bg: 'true' })
  expect(gallery().stripBackgrounds).toHaveLength(2)
  // With no option ticked the strip is given up. That has to reach the backend, or the load below
  // would bring both pictures back.
  await dataUploader(saveBackgroundOptions([], gallery()))
  expect(await loadAgain()).toBe(true)
  expect(gallery()).toMatchObject({ selectedPath: '', stripBackgrounds: [] })
})
