/*
 * Plays guests who write on their frame, in the real screens with an example event and a test
 * cloud. Before each test the event is loaded and a photo session started, so a test begins on the
 * way to the caption page. Processing is replaced: what a session hands over is the result that
 * most tests look at, next to the calls that reached the captions service.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import event from '../../../../cloud/events/examples/captions.ts'
import { collectScreens } from '../../../app/collectScreens.ts'
import '../../../shell/guests.ts'
import { loadEventFromJSON } from '../../../activation/loadEvent.ts'
import { StackView } from '../../../app/StackView.tsx'
import { pass, setSpeed } from '../../../core/clock.ts'
import { getGuestFolder, guestFolders } from '../../../core/guest.ts'
import { VideoEffect } from '../../../core/media/videoEffects.ts'
import { readPreferences, updatePreferences } from '../../../core/preferences.ts'
import type { VideoEffectEntry } from '../../../core/records.ts'
import { list } from '../../../platform/files.ts'
import { request } from '../../../platform/internet/http.ts'
import { loadPicture } from '../../../platform/pictures.ts'
import { startProcessing } from '../../../processing/start.ts'
import { getRoute, goBack, push, reset } from '../../../shell/navigation.ts'
import { cloud } from '../../../test/cloud.ts'
import { getCurrent, handedOver } from '../../../test/sessions.ts'
import { watchFor } from '../../../test/watchFor.ts'
import { startSession } from '../../start.ts'
import { requestCustomOverlay } from './requestCustomOverlay.ts'

// The session ends by calling `startProcessing`, so a stub is enough to see its result without
// processing anything.
vi.mock('../../../processing/start.ts', () => ({
  startProcessing: vi.fn(),
  getProcessing: vi.fn(),
  canProcess: () => true,
  canReplaceBackground: () => true,
}))
// The real requests still go out, but a test can replace the answer to a single one.
vi.mock('../../../platform/internet/http.ts', { spy: true })

const greeting = page.getByRole('textbox', { name: 'your greeting' })
const done = page.getByRole('button', { name: 'Done' })
/**
 * A function, because the preferences have the frame only after the event is loaded.
 */
const ownFrame = () => `file://${readPreferences().photoTemplateDesign.overlays[0]}`

// Calls from an earlier test would spoil the counts of handovers, so they are cleared first. The
// session starts last, as it needs the event's preferences and the screens.
beforeEach(async () => {
  vi.mocked(startProcessing).mockClear()
  await cloud.mend('captions')
  await cloud.forget('captions')
  expect(await loadEventFromJSON({ env: 'prod', eventID: event.id, accessKey: event.accessKey })).toBe(true)
  setSpeed(10)
  await render(<StackView screens={collectScreens()} />)
  startSession('photo')
})

/** The rows in which two pictures of one size differ. */
async function compare(one: string, other: string) {
  const pixels = await Promise.all(
    [one, other].map(async (path) => {
      const picture = await loadPicture(path)
      // Without this, a picture that is missing would not be told apart from one that is blank.
      if (!picture) throw new Error(`there is no picture ${path}`)
      const { width, height } = picture
      const canvas = new OffscreenCanvas(width, height).getContext('2d')
      canvas?.drawImage(picture, 0, 0)
      // One number for each pixel, so a single comparison covers its four channels.
      return { width, data: new Uint32Array(canvas?.getImageData(0, 0, width, height).data.buffer ?? []) }
    }),
  )
  const [{ width, data }, changed] = pixels as [(typeof pixels)[0], (typeof pixels)[0]]
  expect(changed.data).toHaveLength(data.length)
  // The index runs row by row: in a picture 1000 pixels wide, index 2500 lies in row 2.
  return new Set([...data.keys()].filter((at) => data[at] !== changed.data[at]).map((at) => Math.floor(at / width)))
}

test('what guests type stands on their frame, and nothing else has changed there', async () => {
  await greeting.click()
  // This has 25 characters and the field takes 24, so the last letter is dropped.
  await userEvent.keyboard('Happy ever after, friends')
  await expect.element(greeting).toHaveValue('Happy ever after, friend')
  await expect.element(page.getByText('24/24')).toBeVisible()
  // Accents, quotes, an ampersand and a percent sign must reach the service unchanged, as
  // `cardData` shows below.
  await page.getByRole('textbox', { name: 'your names' }).fill("Zoë & 'Tom': 100%")
  await done.click()
  await expect.poll(handedOver).toHaveLength(1)

  const overlayURL = handedOver()[0]?.overlayURL ?? ''
  expect(overlayURL).toContain(`${getGuestFolder()}/custom_captions_overlay-`)
  const rows = await compare(ownFrame(), overlayURL)
  // Rows 1480 and 1630 must both have changed, and none outside 1381 to 1699: the rest of the
  // frame stays as it was.
  expect([1480, 1630].map((row) => rows.has(row))).toEqual([true, true])
  expect([Math.min(...rows) > 1380, Math.max(...rows) < 1700]).toEqual([true, true])

  const [call] = await cloud.calls('captions')
  const { image, cardData } = (call?.body ?? {}) as Record<string, string>
  const { env, photoTemplateDesign } = readPreferences()
  expect(image).toBe(`${env}/assets/${photoTemplateDesign.overlayFileIDs?.[0]}?access_token=…`)
  expect(JSON.parse(cardData ?? '')).toMatchObject([
    { type: 'text', options: { text: 'Happy ever after, friend', fontSize: 150 } },
    { type: 'text', options: { text: "Zoë & 'Tom': 100%" } },
  ])
})

test('the words stand on the frame that was there when the guests began to write', async () => {
  // The page picks its frame when it appears, so the design may change only after that.
  await expect.element(greeting).toBeVisible()
  const { photoTemplateDesign } = readPreferences()
  updatePreferences({ photoTemplateDesign: { ...photoTemplateDesign, overlayFileIDs: [99] } })
  // As when the camera comes back.
  getCurrent()?.set({ still: undefined })
  await done.click()
  await expect.poll(handedOver).toHaveLength(1)
  const [call] = await cloud.calls('captions')
  // `photoTemplateDesign` was read before the update and still has the old ID, not 99.
  expect(call?.body).toMatchObject({ image: expect.stringContaining(`/${photoTemplateDesign.overlayFileIDs?.[0]}?`) })
})

test('of a GIF the printed sheet gets the words, also when its guests take it again', async () => {
  // Leaves the photo session that was started before the test.
  await page.getByRole('button', { name: 'Close' }).click()
  const { photoTemplateDesign: sheet } = readPreferences()
  // Video and printed sheet share one design here, so a difference between the two frames can only
  // come from the words.
  updatePreferences({
    photoBurstPhotoTemplateDesign: sheet,
    photoBurstVideoTemplateDesign: sheet,
    selectedBurstFilters: [{ effect: VideoEffect.MUSIC, uri: ['waltz.mp3'] } as VideoEffectEntry],
  })
  startSession('animatedvideogif')
  await done.click()
  await expect.poll(handedOver).toHaveLength(1)
  expect(handedOver()[0]?.overlayURL).toBe(ownFrame())
  const { overlayURLPrintableGif, songJukebox } = handedOver()[0] ?? {}
  expect(overlayURLPrintableGif).toContain('/custom_captions_overlay-')
  expect(songJukebox).toBe('waltz.mp3')

  // As from the sharing screen.
  push('Search')
  // Going back must wait until the other screen is really there.
  await expect.element(page.getByRole('textbox')).toBeVisible()
  goBack()
  await expect.poll(handedOver).toHaveLength(2)
  // Nobody presses Done this time, so words and song must come from the choices of the first
  // session.
  expect(handedOver()[1]).toMatchObject({ overlayURLPrintableGif, songJukebox })
  // The file itself must have outlasted the first session, not just its address.
  expect(await loadPicture(overlayURLPrintableGif ?? '')).toBeDefined()
})

// The last column is the time to let pass: only a service that never answers needs any.
test.each([
  ['refuses', 'captions', { status: 500 }, 0],
  ['keeps silent', 'captions', { silent: true }, 15_000],
  ['finds no frame', 'events', { status: 404, only: 'GET /prod/assets' }, 0],
])('a service that %s leaves the event’s own frame', async (_, service, failure, patience) => {
  await cloud.fail(service, failure)
  // Watching begins before the button is pressed, so that a short wait is not missed.
  const sawWait = watchFor('Processing file')
  setSpeed(0)
  await done.click()
  await expect.poll(sawWait).toBe(true)
  await pass(patience)
  setSpeed(10)
  await expect.poll(handedOver).toHaveLength(1)
  // The request ends in `false`, and `getFrames` then keeps the event's frame.
  expect(handedOver()[0]?.overlayURL).toBe(ownFrame())
  // The setup before each test mends only `captions`, so a failure of `events` has to end here.
  await cloud.mend(service)
})

// The service reports success each time, so only a look at the data itself can turn these down.
test.each([
  ['a JPEG', 'data:image/png;base64,/9j/4AAQSkZJRg=='],
  ['half a PNG', 'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAE='],
  ['no Base64', 'data:image/png;base64,iVBORw0KGgo***'],
  ['a number', 7],
])('%s is no frame', async (_, data) => {
  const text = JSON.stringify({ success: true, data })
  vi.mocked(request).mockResolvedValueOnce({ ok: true, status: 200, headers: {}, text, json: () => JSON.parse(text) })
  expect(await requestCustomOverlay(1, [])).toBe(false)
})

test('guests who leave take their words with them, however late the service is', async () => {
  await greeting.fill('Nobody')
  await page.getByRole('button', { name: 'Close' }).click()
  expect(getRoute()).toBe('Main')
  // Closing the page sends nothing, even though something was typed.
  expect(await cloud.calls('captions')).toEqual([])

  startSession('photo')
  await expect.element(greeting).toHaveValue('')
  await cloud.fail('captions', { delay: 500 })
  // Not awaited yet: the guests must leave while the answer is still on its way.
  const frame = requestCustomOverlay(readPreferences().photoTemplateDesign.overlayFileIDs?.[0] ?? '', [])
  reset('Main')
  expect(await frame).toBe(false)
  // The late answer must not leave a guest folder behind, nor hand anything over.
  expect((await list(guestFolders)) ?? []).toEqual([])
  expect(handedOver()).toEqual([])
})
