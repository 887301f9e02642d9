/*
 * Renders the external screen onto a test television in a real browser and reads the carousel back
 * from that television's document. Files and preferences are laid out first, since the carousel
 * takes its list from the preferences. The first test stops the clock and moves it by hand, to
 * follow a photo from waiting through online to deleted; the second measures how many entries fit
 * on televisions of different shapes.
 */
import { afterEach, expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { SharingAction } from '../../core/enums.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { copyAsset, externalFiles, remove } from '../../platform/files.ts'
import { newRequest, setQueue } from '../../queue/records.ts'
import { connectTelevision } from '../../test/television.ts'
import { ExternalScreen } from '../ExternalScreen.tsx'

const gallery = `${externalFiles}/gallery`
const names = ['3.jpg', '2.jpg', '1.jpg']

// The speed outlives a test: left at 0, it would hold up the timers of the tests that follow.
afterEach(() => setSpeed(1))

test('each photo gets its code once it is online, and is gone once it is deleted', async () => {
  await Promise.all(names.map((name) => copyAsset('art/guests/kids.png', `${gallery}/${name}`)))
  const exScreenCarouselFiles = names.map((name) => ({ path: `file://${gallery}/${name}`, uploaded: false }))
  setPreferences({
    ...defaultPreferences,
    eventToken: 'token',
    tvFunctionsShowSession: true,
    showSessionTvPhotoCarousel: true,
    exScreenCarouselFiles,
  })
  const { television } = await connectTelevision()
  setSpeed(0)
  await render(<ExternalScreen />)
  // Takes what follows the last equals sign in the code's label, which is the file's name. An
  // entry that has no code yet gives undefined.
  const codes = () =>
    [...television.querySelectorAll('li')].map((entry) =>
      entry.querySelector('[role=img]')?.getAttribute('aria-label')?.replace(/.*=/, ''),
    )
  await expect.poll(codes).toEqual([undefined, undefined, undefined])

  // Photo 3 has an unfinished email beside its finished upload and still counts as online. Photo 1
  // is uploaded but not finished, so it must stay without a code.
  const upload = newRequest({ action: SharingAction.aws })
  const message = newRequest({ action: SharingAction.email, email: 'guest@example.com' })
  const online = { ...upload, uploaded: true, finished: true }
  setQueue([
    { path: '3.jpg', insertTime: 3, sharing: [message, online] },
    { path: '2.jpg', insertTime: 2, sharing: [online] },
    { path: '1.jpg', insertTime: 1, sharing: [{ ...upload, uploaded: true }] },
  ])
  // The carousel looked once when it was mounted, before this queue was set. The next look comes
  // after LOOK_AGAIN, 5000 milliseconds.
  await pass(5000)
  await expect.poll(codes).toEqual(['3.jpg', '2.jpg', undefined])
  expect(readPreferences().exScreenCarouselFiles.map(({ uploaded }) => uploaded)).toEqual([true, true, false])

  // Counts pictures, not entries: a deleted photo leaves its entry in the list with an empty
  // square in place of the picture.
  const pictures = () => television.querySelectorAll('li img').length
  await expect.poll(pictures).toBe(3)
  await remove(`${gallery}/3.jpg`)
  await expect.poll(pictures).toBe(2)
})

test.each([
  [960, 540, 4],
  [864, 540, 3],
  [540, 960, 3],
])('on a television of %i x %i as many lying photos show as fit: %i', async (width, height, fitting) => {
  const exScreenCarouselFiles = [4, 3, 2, 1].map((photo) => ({ path: `${gallery}/${photo}.jpg`, uploaded: true }))
  await Promise.all(exScreenCarouselFiles.map(({ path }) => copyAsset('art/guests/kids.png', path)))
  const settings = { tvFunctionsShowSession: true, showSessionTvPhotoCarousel: true, exScreenCarouselFiles }
  setPreferences({ ...defaultPreferences, eventToken: 'token', ...settings })
  const { television } = await connectTelevision({ width, height })
  await render(<ExternalScreen />)
  const photos = () => [...television.querySelectorAll<HTMLImageElement>('li img')]
  // An empty list passes every(), so its length is asked first: 0 is not true, and the poll goes
  // on. Places are measured only after all pictures have their size.
  await expect.poll(() => photos().length && photos().every((photo) => photo.naturalWidth)).toBe(true)
  const places = [...television.querySelectorAll('li')].map((entry) => entry.getBoundingClientRect())
  // At 864 x 540 the carousel still renders four entries, as the television is not upright. The
  // fourth has to lie wholly below the lower edge, which leaves three.
  const shown = places.filter(({ top }) => top < height)
  expect(shown).toHaveLength(fitting)
  expect(shown.filter(({ left, right }) => left < 0 || right > width)).toEqual([])
})
