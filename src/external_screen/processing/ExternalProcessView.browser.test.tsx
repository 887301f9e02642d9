import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import layout from '../../../assets/art/wedding/strip.json'
import { forgetEvent } from '../../activation/closing/leaveEvent.ts'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import type { KalvionSessionType } from '../../core/enums.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { writeJson } from '../../core/store.ts'
import { assetPath, copy, copyAsset, exists, externalFiles, listNames, remove, write } from '../../platform/files.ts'
import { flows } from '../../processing/flows.ts'
import type { Job } from '../../processing/job.ts'
import type { ProcessParams } from '../../processing/params.ts'
import { startProcessing } from '../../processing/start.ts'
import { readQueue } from '../../queue/records.ts'
import { whenNoGuest } from '../../shell/guests.ts'
import { getRoute, push, reset } from '../../shell/navigation.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { connectTelevision } from '../../test/television.ts'
import { downloadTvAnimations } from '../animations/pack.ts'
import { beginMirroring } from '../beginMirroring.ts'

/** No result can be written until the test lets it. */
const result = vi.hoisted(() => ({ mayCome: Promise.resolve(), come: () => {} }))
vi.mock('../../platform/workers/encoder.ts', async (original) => {
  const encoder = await original<typeof import('../../platform/workers/encoder.ts')>()
  const encodePicture: typeof encoder.encodePicture = (...args) =>
    result.mayCome.then(() => encoder.encodePicture(...args))
  return { ...encoder, encodePicture }
})

const gallery = `${externalFiles}/gallery`
const allFlows = [...flows]
const button = (name: string) => page.getByRole('button', { name, exact: true })
const queued = () => readQueue()?.map(({ path }) => path)
const carousel = () => readPreferences().exScreenCarouselFiles.map(({ path }) => getNameFromPath(path))
const photos = async () => (await listNames(gallery)).filter((name) => name.endsWith('.jpg'))

let television: Document
const shown = (selector: string) => television.querySelector(selector)

beforeEach(async () => {
  setPreferences({ ...defaultPreferences, eventID: 1, sessionID: 12, tvFunctionsShowSession: true })
  await page.viewport(800, 1280)
  const connected = await connectTelevision({ width: 480, height: 270 })
  television = connected.television
  // Below the booth's buttons.
  connected.frame.style.top = 'auto'
  await downloadTvAnimations()
  await remove(gallery)
  writeJson('queue', [])
  setSpeed(0)
  result.mayCome = new Promise((resolve) => {
    result.come = resolve
  })
  reset('Main')
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main', 'Session') }} />)
  return () => flows.splice(0, flows.length, ...allFlows)
})

/** Guests have posed, and the television follows them. */
async function pose(settings: Partial<Preferences> = {}, params: Partial<ProcessParams> = {}) {
  const sessionType = params.sessionType ?? 'photo'
  push('Session', { sessionType })
  const now = { ...readPreferences(), ...settings }
  setPreferences({ ...now, ...beginMirroring(now, sessionType) })
  const path = `${getGuestFolder()}/couple.png`
  await copyAsset('art/guests/couple.png', path)
  startProcessing({
    sessionType,
    template: layout as TemplateLayout,
    fileArray: [path, path, path, path].map((path) => ({ path })),
    overlayURL: assetPath('art/wedding/strip.png'),
    ...params,
  })
  expect(getRoute()).toBe('ExternalProcess')
}

const STEP = 100

/** Time passes until it is so. */
const passUntil = (isSo: () => unknown) =>
  expect
    .poll(async () => {
      await pass(STEP)
      return isSo()
    })
    .toBeTruthy()

const seeResult = () => passUntil(() => shown('img[src*=gallery], video'))

test('guests follow their photo on the television, and leave with it online', async () => {
  await pose({ showSessionTvThankYouScreen: true })
  await expect.element(page.getByText('Look at the TV!')).toBeVisible()
  await expect.poll(() => shown('p')?.textContent).toBe('Processing file')
  result.come()
  await seeResult()
  await expect.element(page.getByText('Sharing...')).toBeVisible()
  expect(page.getByRole('button').elements()).toEqual([])
  const [photo] = await photos()
  expect(carousel()).toEqual([photo])
  await expect.poll(queued).toEqual([photo])
  await expect.poll(getRoute).toBe('ExternalProcess')
  await pass(7000)
  expect(getRoute()).toBe('Thanks')
  expect(readPreferences()).toMatchObject({ sessionID: 13, exScreenPhotoSessionInProgress: true })
  await pass(3000)
  expect(getRoute()).toBe('Main')
  expect(readPreferences()).toMatchObject({ sessionID: 13, exScreenPhotoSessionInProgress: false })
})

test('a photo that its guests didn’t wait for is finished while the next ones’ is made', async () => {
  await pose()
  const folder = getGuestFolder()
  const skip = button('Skip').element() as HTMLElement
  skip.click()
  skip.click()
  expect(getRoute()).toBe('Main')
  expect(readPreferences().sessionID).toBe(13)
  const restart = vi.fn()
  whenNoGuest(restart)
  await pass(60_000)

  await pose()
  expect(getGuestFolder()).not.toBe(folder)
  expect(await exists(`${folder}/couple.png`)).toBe(true)
  result.come()
  await expect.poll(carousel).toHaveLength(1)
  expect(carousel()).toEqual(queued())
  expect(carousel()[0]).toMatch(/^12-/)
  await expect.poll(() => exists(folder)).toBe(false)
  // Those who are there now see only their own.
  expect(getRoute()).toBe('ExternalProcess')
  expect(restart).not.toHaveBeenCalled()
  await button('Skip').click()
  await expect.poll(carousel).toHaveLength(2)
  expect(carousel()[0]).toMatch(/^13-/)
  await expect.poll(() => restart).toHaveBeenCalledOnce()
})

test.each([
  ['fails', () => write(gallery, 'in the way')],
  ['is of an event that is left', forgetEvent],
])('nobody hears of a photo that %s after its guests have gone on', async (_, act) => {
  await pose({ showSessionTvThankYouScreen: true })
  const folder = getGuestFolder()
  await button('Skip').click()
  expect(getRoute()).toBe('Thanks')
  await pass(3000)
  expect(getRoute()).toBe('Main')
  await act()
  result.come()
  await expect.poll(() => exists(folder)).toBe(false)
  expect(page.getByRole('dialog').elements()).toEqual([])
  expect([carousel(), queued(), await photos()]).toEqual([[], [], []])
})

test.each([
  ['while it is made', false],
  ['when it is there', true],
])('nothing stays of a photo that guests cancel %s', async (_, isThere) => {
  await pose()
  await expect.poll(() => shown('p')).toBeTruthy()
  if (isThere) result.come()
  if (isThere) await expect.poll(() => shown('p')).toBeNull()
  await button('Cancel').click()
  expect(getRoute()).toBe('Main')
  result.come()
  await expect.poll(photos).toEqual([])
  expect([carousel(), queued()]).toEqual([[], []])
  expect(readPreferences()).toMatchObject({ sessionID: 12, exScreenPhotoSessionInProgress: false })
})

/** A flow that only files something under the result's name. */
async function film(sessionType: KalvionSessionType, file: string, settings: Partial<Preferences>) {
  const flow = () => async (job: Job) => (await copyAsset(file, job.mediaPath)).ok
  flows.splice(0, flows.length, { name: 'own', of: [sessionType], flow })
  await pose(settings, { sessionType })
}

const clip = 'videos/default_attractscreen_wide.mp4'

test.each<[string, KalvionSessionType, string, number, Partial<Preferences>?]>([
  ['a photo', 'photo', 'art/guests/couple.png', 7000],
  ['a photo, briefly', 'photo', 'art/guests/couple.png', 5000, { showSessionTvShortReplay: true }],
  ['a film, briefly', 'video', clip, 5000, { showSessionTvShortReplay: true }],
])('the television shows %s', async (_, sessionType, file, time, settings = {}) => {
  await film(sessionType, file, settings)
  await seeResult()
  await pass(time - 2 * STEP)
  expect(getRoute()).toBe('ExternalProcess')
  await pass(2 * STEP)
  expect([getRoute(), readPreferences().sessionID]).toEqual(['Main', 13])
})

test('a film that takes long is finished without guests who see no question on the booth', async () => {
  const flow = () => async (job: Job) => {
    await result.mayCome
    return (await copyAsset(clip, job.mediaPath)).ok
  }
  flows.splice(0, flows.length, { name: 'own', of: ['video'], flow })
  await pose({}, { sessionType: 'video' })
  await pass(120_000)
  await expect.element(button('Keep waiting')).toBeVisible()
  await pass(60_000)
  expect([getRoute(), readPreferences().sessionID]).toEqual(['Main', 13])
  result.come()
  await expect.poll(carousel).toHaveLength(1)
  expect(carousel()).toEqual(queued())
})

test('a film that is shown whole ends its session once', async () => {
  await film('video', clip, {})
  expect(button('Skip').elements()).toEqual([])
  await seeResult()
  await expect.poll(() => (shown('video') as HTMLVideoElement | null)?.duration).toBeGreaterThan(1)
  const video = shown('video') as HTMLVideoElement
  video.currentTime = video.duration - 0.1
  await expect.poll(getRoute).toBe('Main')
  await pass(200_000)
  expect(readPreferences().sessionID).toBe(13)
})

test('a film of several clips is shown whole, however long it is', async () => {
  const film = `${externalFiles}/long.mp4`
  expect(await executeWithArguments(['-f', 'lavfi', '-i', 'color=s=160x90:r=1:d=180', '-y', film])).toBe(true)
  const flow = () => async (job: Job) => (await copy(film, job.mediaPath)).ok
  flows.splice(0, flows.length, { name: 'own', of: ['video'], flow })
  await pose({}, { sessionType: 'video' })
  await seeResult()
  await expect.poll(() => (shown('video') as HTMLVideoElement | null)?.readyState).toBeGreaterThan(2)
  await pass(175_000)
  expect(getRoute()).toBe('ExternalProcess')
})

test.each([
  ['that can’t be played', 'art/guests/couple.png', {}],
  ['that operators don’t want to see', clip, { showSessionTvSkipReplay: true }],
])('a film %s holds up nobody', async (_, file, settings) => {
  await film('video', file, settings)
  await passUntil(() => getRoute() === 'Main')
  await expect.poll(carousel).toEqual(queued())
  expect(carousel()).toHaveLength(1)
})
