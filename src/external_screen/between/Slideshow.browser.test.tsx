/*
 * Runs the slideshow on a test television with a stopped clock and, in most tests, a fixed random
 * number, so that both the order and the moment of each change are known. Photos end by the clock
 * that pass() moves, whereas films end by really playing, which is why the tests poll for what
 * follows them. The gallery is filled before the screen opens, except where a late photo is the
 * point.
 */
import { afterEach, expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, type Preferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { setRandom } from '../../core/values/random.ts'
import { assetPath, copyAsset, externalFiles, remove, write } from '../../platform/files.ts'
import { connectTelevision } from '../../test/television.ts'
import { ExternalScreen } from '../ExternalScreen.tsx'

const gallery = `${externalFiles}/gallery`
/**
 * The session comes first, so nameOf(2, 'mp4') is 2-20261224-180002.000-photo.mp4, and the reader
 * in open() cuts it down to 2.
 */
const nameOf = (session: number, end = 'jpg') => `${session}-20261224-18000${session}.000-photo.${end}`
const addPhoto = (session: number) => copyAsset('art/guests/kids.png', `${gallery}/${nameOf(session)}`)

afterEach(() => {
  setSpeed(1)
  setRandom()
})

async function open(settings: Partial<Preferences> = {}) {
  setPreferences({ ...defaultPreferences, tvFunctionsSlideshow: true, ...settings })
  const { television } = await connectTelevision()
  setSpeed(0)
  await render(<ExternalScreen />)
  /** The session of the slide that shows, or the file's name. */
  return () => {
    // If two slides were marked as shown at once, the result would be a pair such as 1,2 and fail
    // the comparison; with none it is empty. The advertisement's name has no date to cut off and
    // stays whole.
    const shown = [...television.querySelectorAll<HTMLImageElement>('[data-shown=true]')]
    return shown.map(({ src }) => (src.split('/').at(-1) ?? '').replace(/-2026.*/, '')).join()
  }
}

test('photos follow each other in the given time, and one that is deleted goes at once', async () => {
  await Promise.all([1, 2, 3].map(addPhoto))
  // 0.99 draws the last candidate. The newest, 3, may be followed by any of 3, 2, 1, which gives
  // 1; after that 1 itself is left out, and the last of 3, 2 is 2.
  setRandom(() => 0.99)
  // The time is given as text here, and the slide must still stand for exactly 4000 milliseconds.
  const shown = await open({ showSlideshowTvSlideshowTime: '4' as never })
  await expect.poll(shown).toBe('3')
  await pass(3900)
  expect(shown()).toBe('3')
  await pass(100)
  await expect.poll(shown).toBe('1')
  await pass(4000)
  await expect.poll(shown).toBe('2')
  await remove(`${gallery}/${nameOf(2)}`)
  await expect.poll(shown).toBe('1')
  // Removing the folder counts for each file in it, because useOnRemoval compares the beginnings
  // of paths.
  await remove(gallery)
  await expect.poll(shown).toBe('')
})

test('a film plays to its end, also the advertisement', async () => {
  await addPhoto(1)
  await copyAsset('art/party/closing.mp4', `${gallery}/${nameOf(2, 'mp4')}`)
  setRandom(() => 0.99)
  const shown = await open({
    showSlideshowTvSlideshowTime: 1,
    showSlideshowAdvertisementFile: assetPath('art/party/opening.mp4'),
    showSlideshowAdvertisementAfterSlides: 1,
  })
  await expect.poll(shown).toBe('2')
  // Twice a photo's time passes, yet the film stays: its end comes from the player, and the clock
  // would only step in five seconds after its length.
  await pass(2000)
  expect(shown()).toBe('2')
  await expect.poll(shown).toBe('1')
  await pass(1000)
  await expect.poll(shown).toBe('opening.mp4')
  await expect.poll(shown).toBe('1')
})

test('an advertisement that is taken away in the middle is gone at once', async () => {
  await Promise.all([1, 2].map(addPhoto))
  setRandom(() => 0.99)
  const shown = await open({
    showSlideshowTvSlideshowTime: 1,
    showSlideshowAdvertisementFile: assetPath('art/party/opening.mp4'),
    showSlideshowAdvertisementAfterSlides: 1,
  })
  await expect.poll(shown).toBe('2')
  await pass(1000)
  await expect.poll(shown).toBe('1')
  await pass(1000)
  await expect.poll(shown).toBe('opening.mp4')
  // The film is not waited for: useSlides sees that the advertisement has gone and draws the next
  // slide itself.
  updatePreferences({ showSlideshowAdvertisementFile: null as never })
  await expect.poll(shown).toBe('1')
})

// useSlides reads the gallery only once, when it is mounted, so a photo added later can show only
// when the slideshow is mounted anew.
test('a new photo shows as soon as its guests have decided, also when nobody goes home in between', async () => {
  const shown = await open()
  await addPhoto(1)
  updatePreferences({ exScreenCarouselFiles: [{ path: `${gallery}/${nameOf(1)}`, uploaded: false }] })
  await expect.poll(shown).toBe('1')
})

test('what can’t be played is passed over, but not in haste', async () => {
  await addPhoto(1)
  await write(`${gallery}/${nameOf(2, 'mp4')}`, 'no film')
  setRandom(() => 0.99)
  const shown = await open({ showSlideshowTvSlideshowTime: 0 })
  // Real time, for the player to report the error. Only then does the wait for a broken slide
  // begin, and passing the clock earlier would not count towards it.
  await new Promise((resolve) => setTimeout(resolve, 500))
  // With a slide time of 0 a broken slide still waits max(1000, 0) milliseconds, so nothing may
  // show at 900 and the photo follows at 1000.
  await pass(900)
  expect(shown()).toBe('')
  await pass(100)
  await expect.poll(shown).toBe('1')
})
