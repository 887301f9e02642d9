import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../../core/preferences.ts'
import type { ExperienceSessionData } from '../../core/records.ts'
import { EXP_BOOTH_VOLUME } from '../../core/storageKeys.ts'
import { storageSet } from '../../core/store.ts'
import { formatToMinutesSeconds } from '../../core/values/numbers.ts'
import { copyAsset, externalFiles, makeFolder, put } from '../../platform/files.ts'
import { getEntries, getRoute, push, reset } from '../../shell/navigation.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { moveFingers, touch } from '../../test/finger.ts'
import { followWindow } from '../../ui/layout.ts'
import { dropHastyTaps } from '../../ui/touch/hastyTaps.ts'
import type { SharingPageParams } from '../sharedResult.ts'

const gallery = `file://${externalFiles}/gallery`
let session = 0
/** No result has the name of another. */
const nameFile = (ending: string) => `${gallery}/${session}-20260912-200000.000-${ending}`

const button = (name: string) => page.getByRole('button', { name, exact: true })
const getVideo = () => document.querySelector('video') as HTMLVideoElement
const getPicture = () => document.querySelector('[data-phase="there"] img[src*="/gallery/"]') as HTMLImageElement | null
const shownName = () => getPicture()?.src.split('/').at(-1)?.split('?')[0]

beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
  await makeFolder(gallery)
  session++
})

const make = async (path: string, seconds = 0, size = '320x240') => {
  const source = ['-f', 'lavfi', '-i', `testsrc=s=${size}${seconds ? `:d=${seconds}` : ''}`]
  const form = seconds ? ['-f', 'lavfi', '-i', `sine=d=${seconds}`, '-pix_fmt', 'yuv420p'] : ['-frames:v', '1']
  expect(await executeWithArguments([...source, ...form, '-y', path])).toBe(true)
}

async function open(result: SharingPageParams, settings: Partial<Preferences> = {}) {
  setPreferences({ ...defaultPreferences, eventID: 7, sharingMethodQr: true, timeoutSharing: 600, ...settings })
  reset('Main')
  push('SharingPage', result)
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Landingscreen', 'Main') }} />)
}

test('guests see and hear their film, pause it, look for a moment, and watch it to its end', async () => {
  const film = nameFile('video.mp4')
  // On a busy machine the taps before its end take some seconds.
  await make(film, 10)
  await open({ mediaPath: film, fromProcessPage: true })
  await expect.poll(() => getVideo().currentTime).toBeGreaterThan(0)
  expect(getVideo().muted).toBe(false)

  await button('Sound off').click()
  expect(getVideo().muted).toBe(true)
  await button('Sound on').click()
  expect(getVideo().muted).toBe(false)

  await touch(button('Pause'))
  await expect.element(button('Play')).toBeVisible()
  expect(getVideo().paused).toBe(true)
  const slider = page.getByRole('slider')
  await moveFingers(slider, [[0, 0]], [[900, 0]], [[-900, 0]]).then((lift) => lift())
  // On a busy machine the last movement comes a moment after the finger has left.
  await expect.poll(() => getVideo().currentTime).toBe(0)
  expect(getEntries()).toHaveLength(2)
  await moveFingers(slider, [[0, 0]], [[250, 0]]).then((lift) => lift())
  await expect.poll(() => getVideo().currentTime).toBeGreaterThan(1)
  const { currentTime } = getVideo()
  expect(currentTime).toBeCloseTo(Number(currentTime.toFixed(1)), 5)
  await expect.element(page.getByText(formatToMinutesSeconds(currentTime), { exact: true })).toBeVisible()

  await button('Play').click()
  await expect.element(button('Play')).toBeVisible()
  await expect.poll(() => getVideo().currentTime).toBe(0)
  await expect.element(page.getByText('0:00')).toBeVisible()
})

test('what guests see of their burst is what they share', async () => {
  const [burst, still] = [nameFile('gif.mp4'), nameFile('gif.jpg')]
  // A film that has ended rests.
  await Promise.all([make(burst, 10), make(still)])
  await open({ mediaPath: burst, printableGifPath: still, fromProcessPage: true })
  await expect.element(button('Sound off')).toBeVisible()
  expect(shownName()).toBeUndefined()
  await button('GIF Photo Video').click()
  await expect.poll(shownName).toBe(getNameFromPath(still))
  expect(button('Sound off').element().closest('[inert]')).not.toBeNull()
  expect(getVideo().paused).toBe(true)
  await button('QR').click()
  await expect.element(page.getByRole('img', { name: /gif\.jpg/ })).toBeVisible()
  await button('Close').click()
  await button('GIF Photo Video').click()
  await expect.poll(() => getVideo().paused).toBe(false)
  await button('QR').click()
  await expect.element(page.getByRole('img', { name: /gif\.mp4/ })).toBeVisible()
  expect(getVideo().paused).toBe(true)
})

test('a photo shows in its mosaic first', async () => {
  const [photo, mosaicPath] = [nameFile('photo-2x6.jpg'), nameFile('photo-mosaic.jpg')]
  await Promise.all([make(photo), make(mosaicPath)])
  await open({ mediaPath: photo, mosaicPath, fromProcessPage: true })
  await expect.poll(shownName).toBe(getNameFromPath(mosaicPath))
  await button('Photo Photo Mosaic').click()
  await expect.poll(shownName).toBe(getNameFromPath(photo))
})

/** Two fingers on the picture make it so many times larger. Answers the function that lifts them. */
async function zoom(times: number) {
  const picture = page.elementLocator(getPicture() as Element)
  const fingers = (distance: number) => [[-distance, 0] as const, [distance, 0] as const]
  return moveFingers(picture, fingers(50), fingers(55), fingers(50 * times))
}

test('the time to share waits while fingers zoom, and begins anew when they have left', async () => {
  const photo = nameFile('photo.jpg')
  await make(photo)
  setSpeed(0)
  await open({ mediaPath: photo, fromProcessPage: true }, { timeoutSharing: 20, timeoutThanks: 0 })
  await pass(1000)
  const width = () => getPicture()?.getBoundingClientRect().width ?? 0
  // Small pictures grow to the size of their place.
  await expect.poll(width).toBe(800 - 32)
  const lift = await zoom(2)
  await expect.poll(width).toBeCloseTo(2 * (800 - 32), -1)
  await pass(30_000)
  expect(getRoute()).toBe('SharingPage')
  await lift()
  await pass(19_000)
  expect(getRoute()).toBe('SharingPage')
  await pass(1100)
  await expect.poll(getRoute).toBe('Main')
})

/** However long it takes. Nobody touches anything. */
async function watchFilm() {
  for (let times = 0; times < 3; times++) {
    await new Promise((resolve) => getVideo().addEventListener('timeupdate', resolve, { once: true }))
    await pass(19_000)
  }
  expect(getVideo().paused).toBe(false)
  await expect.element(button('Play')).toBeVisible()
}

test.each([
  ['their film has ended', undefined],
  ['they have touched the screen', () => touch(page.getByText('Share', { exact: true }))],
  ['the film that they have started again has ended', () => touch(button('Play')).then(watchFilm)],
])('the time of guests is over 20 seconds after %s', async (_, stay) => {
  const film = nameFile('video.mp4')
  await make(film, 3)
  setSpeed(0)
  await open({ mediaPath: film, fromProcessPage: true }, { timeoutSharing: 20, timeoutThanks: 0 })
  await watchFilm()
  await pass(19_000)
  if (stay) {
    await stay()
    await pass(19_000)
  }
  expect(getRoute()).toBe('SharingPage')
  await pass(1100)
  await expect.poll(getRoute).toBe('Main')
})

test('a photo that could not be had shows as soon as it can', async () => {
  const photo = nameFile('photo.jpg')
  await open({ mediaPath: photo })
  await expect.element(page.getByText("can't be shown")).toBeVisible()
  await make(photo)
  for (const picture of document.images) picture.src += '#again'
  await expect.poll(() => getPicture()?.getBoundingClientRect().width).toBeGreaterThan(300)
  await expect.element(page.getByText("can't be shown")).not.toBeInTheDocument()
})

test('a film that could not be had plays as soon as it can', async () => {
  const film = nameFile('video.mp4')
  await open({ mediaPath: film })
  await expect.element(page.getByText("can't be shown")).toBeVisible()
  await make(film, 10)
  getVideo().load()
  await expect.poll(() => getVideo().currentTime).toBeGreaterThan(0)
  await expect.element(button('Pause')).toBeVisible()
  await expect.element(page.getByText("can't be shown")).not.toBeInTheDocument()
})

test('a face in a zoomed photo can be touched', async () => {
  const mediaPath = nameFile('photo.png')
  await copyAsset('art/guests/couple.png', mediaPath)
  await open({ mediaPath, fromProcessPage: true }, { webgalleryFendraEnabled: true, acceptPhotoRecognition: true })
  const face = page.getByRole('button', { name: /^Fendra/ })
  await expect.poll(() => face.elements().length).toBe(2)
  const width = () => face.first().element().getBoundingClientRect().width
  const before = width()
  await (await zoom(1.2))()
  await expect.poll(width).toBeCloseTo(1.2 * before, -1)
  await touch(face.first())
  await expect.poll(getRoute).toBe('ShareFace')
})

test('arrows and swipes lead through the selected files, and past their ends', async () => {
  const names = ['1-photo.jpg', '2-photo.jpg', '3-photo.jpg']
  const listFiles = names.map((name) => ({ path: `${gallery}/${name}` }))
  await Promise.all(listFiles.map(({ path }) => make(path)))
  await open({ mediaPath: listFiles[0]?.path, listFiles, multiShare: true })
  const shows = async (name: string, counter: string) => {
    await expect.poll(shownName).toBe(name)
    await expect.element(page.getByText(counter)).toBeVisible()
    expect(getEntries().filter(({ phase }) => phase !== 'leaving')).toHaveLength(2)
  }
  const swipe = async (x: number) => {
    const picture = page.elementLocator(getPicture() as Element)
    const lift = await moveFingers(picture, [[0, 0]], [[x / 2, 5]], [[x, 10]])
    await lift()
  }
  await shows('1-photo.jpg', '1/3')
  await swipe(150)
  await shows('3-photo.jpg', '3/3')
  await swipe(-150)
  await shows('1-photo.jpg', '1/3')
  await button('Next').click()
  await shows('2-photo.jpg', '2/3')
  await button('Previous').click()
  await shows('1-photo.jpg', '1/3')
})

test('an older file that was replaced shows as it is now', async () => {
  const photo = nameFile('photo.jpg')
  await make(photo)
  await open({ mediaPath: photo })
  await expect.poll(() => getPicture()?.naturalWidth).toBe(320)
  reset('Main')
  await make(photo, 0, '200x100')
  push('SharingPage', { mediaPath: photo })
  await expect.poll(() => getPicture()?.naturalWidth).toBe(200)
})

test.each(['video.mp4', 'photo.jpg'])('%s is damaged: guests read so, and go on', async (ending) => {
  const mediaPath = nameFile(ending)
  await put(mediaPath.replace('file://', ''), new Blob(['nothing']))
  await open({ mediaPath, fromProcessPage: true }, { timeoutThanks: 0 })
  await expect.element(page.getByText("This photo or video can't be shown.")).toBeVisible()
  await button('Confirm').click()
  await expect.poll(getRoute).toBe('Main')
})

test('where a browser forbids sound, the film plays without and says so', async () => {
  const film = nameFile('video.mp4')
  await make(film, 3)
  const { play } = HTMLMediaElement.prototype
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(function (this: HTMLMediaElement) {
    return this.muted ? play.call(this) : Promise.reject(new DOMException('', 'NotAllowedError'))
  })
  await open({ mediaPath: film })
  await expect.element(button('Sound on')).toBeVisible()
  await expect.poll(() => getVideo().currentTime).toBeGreaterThan(0)
})

test('an experience without sound has silent films', async () => {
  const film = nameFile('video.mp4')
  await make(film, 3)
  storageSet(EXP_BOOTH_VOLUME, '0')
  const experienceSessionData = { key: 'disco' } as ExperienceSessionData
  await open({ mediaPath: film, fromProcessPage: true }, { experienceBoothEnabled: true, experienceSessionData })
  await expect.element(button('Sound on')).toBeVisible()
  expect(getVideo().muted).toBe(true)
})

test('an arrow leads on however quickly it is tapped', async () => {
  dropHastyTaps()
  const listFiles = ['1', '2', '3'].map((name) => ({ path: `${gallery}/${name}-photo.jpg` }))
  await open({ mediaPath: listFiles[0]?.path, listFiles, multiShare: true })
  for (const counter of ['2/3', '3/3', '1/3']) {
    await touch(button('Next'))
    await expect.element(page.getByText(counter)).toBeVisible()
  }
})
