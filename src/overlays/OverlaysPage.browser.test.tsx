/*
 * Drives both overlay pages in a real browser against the demo event, from the tabs through the
 * adding sheets to the banner and the stored preferences. A successful upload must raise the count
 * and show the new picture, while a refused one must leave preferences and folders as they were.
 * The last test covers where the shown position is stored. Each test loads the event anew, since
 * they all change the same preferences.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { loadEventFromJSON } from '../activation/loadEvent.ts'
import { setSpeed } from '../core/clock.ts'
import { ONLINE_DEMO_360_EVENT_ID, ONLINE_DEMO_360_KEY } from '../core/constants.ts'
import { readPreferences, updatePreferences } from '../core/preferences.ts'
import type { EventDataNode } from '../core/records.ts'
import { externalCache, externalFiles, list } from '../platform/files.ts'
import { getBanner, showBanner } from '../shell/banner.ts'
import { chooseFile } from '../test/chooseFile.ts'
import { cloud } from '../test/cloud.ts'
import { watchFor } from '../test/watchFor.ts'
import { PhotoOverlaysSettings, VideoOverlaysSettings } from './OverlaysPage.tsx'

beforeEach(async () => {
  setSpeed(20)
  // The tests poll the last banner, so one left by an earlier test could be taken for the answer
  // to this one.
  showBanner({ text: '' })
  // One case below makes posts to the events fail, which must not reach the next test.
  await cloud.mend('events')
  const party = { env: 'prod', eventID: ONLINE_DEMO_360_EVENT_ID, accessKey: ONLINE_DEMO_360_KEY }
  expect(await loadEventFromJSON(party)).toBe(true)
})

const tap = (name: string | RegExp) => page.getByRole('button', { name }).click()

/**
 * The file is set up before the first tap, because the picker is opened by one of the taps in the
 * loop. The size is matched by the start of the button's name, as the dimensions follow the title
 * there.
 */
async function add(size: string, file: File) {
  chooseFile(file)
  for (const name of ['Add Custom Overlay', 'Gallery', new RegExp(`^${size}`), 'Select file', 'Confirm'])
    await tap(name)
}

/**
 * Only a strip 10 pixels high is filled, and the rest stays transparent. The name tries to climb
 * out of its folder, so an upload has to cope with such a path as well.
 */
async function draw(width: number, height: number) {
  const canvas = new OffscreenCanvas(width, height)
  canvas.getContext('2d')?.fillRect(0, 0, width, 10)
  return new File([await canvas.convertToBlob()], '../../frame.png')
}

/** What the last banner said, which may be gone by now. */
const told = () => [getBanner().kind, getBanner().message]

test('an own overlay joins the event’s, with the layout of its size', async () => {
  // The watch begins before the page is rendered, so that it also notices a count of zero that
  // shows only until the lists are known.
  const showsNone = watchFor('(0)')
  await render(<VideoOverlaysSettings pageKey="menu_video_overlays" />)
  await page.getByRole('tab', { name: 'GIF (2)' }).click()
  expect(showsNone()).toBe(false)
  await add('Landscape 1', await draw(1440, 1072))
  await expect.element(page.getByRole('tab', { name: 'GIF (3)' })).toBeVisible()
  await expect.poll(told).toEqual(['success', 'SETTINGS_PHOTO_OVERLAYS_ADDED'])
  // The page starts at the first of three overlays, so two taps lead to the added one.
  for (const name of ['Next', 'Next']) await tap(name)
  const picture = page.getByRole('img', { name: '3 / 3' })
  // The canvas takes its width from the picture once that is drawn, so this waits for the uploaded
  // file itself and not just for its place in the list.
  await expect.poll(() => (picture.element() as HTMLCanvasElement).width).toBe(1440)
  expect(page.getByRole('button', { name: 'Next' }).element()).toBeDisabled()
})

/** The event, with a limit for the size of its photos' overlays. */
const limit = (size: string): EventDataNode[] => [{ key: 'photo', detail: [{ key: 'size', default: size }] }]

// The message is either a translation key or an object with a finished text, hence its loose type.
// Only the last case needs the backend to fail; the others are refused with the backend working.
test.each<[what: string, file: () => File | Promise<File>, message: unknown, fails?: boolean]>([
  ['a text named like a picture', () => new File(['no picture'], 'frame.png'), 'UPLOADING_FILE_ERROR'],
  [
    'a file that is too large',
    () => new File([new Uint8Array(1_000_001)], 'frame.png'),
    { text: 'Error. File size exceeded. Select a file less than 1 MB' },
  ],
  ['what the backend refuses', () => draw(1240, 1844), 'UPLOADING_FILE_ERROR', true],
])('%s changes nothing', async (_, file, message, fails) => {
  // With the limit at 1 MB, the file of 1,000,001 bytes is one byte too large.
  updatePreferences({ eventData: limit('1') })
  if (fails) await cloud.fail('events', { status: 500, only: 'POST' })
  const folders = [`${externalFiles}/overlays`, `${externalCache}/picked`]
  const listFiles = async () =>
    (await Promise.all(folders.map((folder) => list(folder)))).flatMap((files) => files ?? [])
  await render(<PhotoOverlaysSettings pageKey="menu_photo_overlays" />)
  await expect.element(page.getByRole('tab', { name: 'Photo (2)' })).toBeVisible()
  // Taken once the tab shows its count, so that what loading the page writes is not mistaken for a
  // change by the upload.
  const before = [readPreferences(), await listFiles()]
  await add('Square', await file())
  await expect.poll(told).toEqual(['error', message])
  await expect.poll(async () => [readPreferences(), await listFiles()]).toEqual(before)
})

test('where the main screen wears an overlay, the page shows that one and chooses it', async () => {
  // The event has lost some of its overlays.
  updatePreferences({ useOverlayFromFunction: 'slomo', useOverlayFromFunctionIndex: 5 })
  await render(<VideoOverlaysSettings pageKey="menu_video_overlays" />)
  // Position 5 does not exist among two overlays, so the page falls back to the last, which is
  // position 1 and reads as 2 / 2.
  await expect.element(page.getByRole('img', { name: '2 / 2' })).toBeVisible()
  await tap('Previous')
  await expect.element(page.getByRole('img', { name: '1 / 2' })).toBeVisible()
  expect(readPreferences().useOverlayFromFunctionIndex).toBe(0)

  // The main screen wears no overlay of this type, so paging here moves only the page's own
  // position and the preference stays at 0.
  await page.getByRole('tab', { name: /^Video/ }).click()
  await tap('Next')
  await expect.element(page.getByRole('img', { name: '2 / 2' })).toBeVisible()
  expect(readPreferences().useOverlayFromFunctionIndex).toBe(0)
})
