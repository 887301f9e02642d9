/*
 * Runs whole sessions in a browser with a television connected, and looks at both screens: the
 * booth through page, the television through its own document, which page's queries don't cover.
 * Processing is replaced, so that a session is over once it has handed on its shots. Tests either
 * follow the stages to that end or halt at one with stopAt, look around, and set the speed again
 * to go on.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { setSpeed } from '../../core/clock.ts'
import type { KalvionSessionType } from '../../core/enums.ts'
import { type Preferences, readPreferences, updatePreferences } from '../../core/preferences.ts'
import { externalFiles, write } from '../../platform/files.ts'
import { startProcessing } from '../../processing/start.ts'
import { repeatSession, startSession } from '../../session/start.ts'
import { getRoute, reset } from '../../shell/navigation.ts'
import '../../shell/guests.ts'
import { getCurrent, getStage, handedOver, makeLayout, serveTemplates, stopAt } from '../../test/sessions.ts'
import { connectTelevision } from '../../test/television.ts'
import { downloadTvAnimations } from '../animations/pack.ts'
import { isMirrored } from '../modes.ts'

vi.mock('../../processing/start.ts', () => ({
  startProcessing: vi.fn(),
  getProcessing: vi.fn(),
  canProcess: () => true,
  canReplaceBackground: () => true,
}))

beforeEach(async () => {
  // A test may end with the clock still stopped, so each one sets its speed anew.
  setSpeed(8)
  // The mock is shared by the whole file: calls from an earlier test would count as sessions
  // handed over in this one.
  vi.mocked(startProcessing).mockClear()
  reset('Main')
  await downloadTvAnimations()
  await render(<StackView screens={collectScreens()} />)
})

/** Starts a session, and answers the list that its stages come into. */
function follow(type: KalvionSessionType) {
  startSession(type)
  const session = getCurrent()
  const stages: string[] = []
  // Listening begins after the start, so a stage that was already passed by then is not in the
  // list.
  session?.onChange(() => {
    const { stage } = session.getState()
    // The state also changes within a stage, for instance with a new shot, so a stage is noted
    // only if it differs from the last one. Comparing with the last alone keeps those that come
    // back: two photos give two countdowns.
    if (stage !== stages.at(-1) && stage !== 'preparing') stages.push(stage)
  })
  return stages
}

/**
 * Without animations no praise comes between the photos or after them.
 */
const session = { tvFunctionsShowSession: true }
/**
 * With animations there is an interlude between two photos and a televisionEnd after the last
 * shot.
 */
const praised = { tvFunctionsShowBoth: true, showBothTvAnimations: true }
const shot = ['countdown', 'capture']
const clip = ['countdown', 'recording', 'capture']

// The third row shows that a GIF takes its number of shots from totalGifPhotos, 2 here, though its
// template has one photo; nextPhoto stands between them where praise is off.
test.each<[KalvionSessionType, photos: number, Partial<Preferences>, stages: string[]]>([
  ['photo', 1, session, ['televisionStart', ...shot]],
  ['photo', 2, praised, ['televisionStart', ...shot, 'interlude', ...shot, 'televisionEnd']],
  ['animatedvideogif', 1, { ...session, totalGifPhotos: 2 }, ['televisionStart', ...shot, 'nextPhoto', ...shot]],
  ['boomerang', 1, { ...praised, boomerangBounceDuration: 8 }, ['televisionStart', ...clip, 'televisionEnd']],
])('the television leads a %s of %i through its stages: %o', async (type, photos, settings, stages) => {
  await serveTemplates(makeLayout(photos))
  updatePreferences({ ...settings, countdownPhotos: 3, countdownVideo: 1 })
  await connectTelevision()
  const seen = follow(type)
  // The list is complete only after the handover, so it is compared no earlier.
  await expect.poll(handedOver).toHaveLength(1)
  expect(seen).toEqual([...stages, 'ended'])
})

test('before each photo everybody reads how many are left, and sees the one just taken after it', async () => {
  await serveTemplates(makeLayout(3))
  updatePreferences({ ...session, countdownPhotos: 3 })
  const { television } = await connectTelevision()
  startSession('photo')
  await expect.element(page.getByText('Look at the TV!')).toBeVisible()
  const read = () => television.querySelector('p')?.textContent
  // Text and picture are awaited in turn, so each round covers one photo. After two rounds, 3 - 2
  // leaves one, in the singular.
  for (const text of ['1/3', '2 Photos Left']) {
    await expect.poll(read).toBe(text)
    await expect.poll(() => television.querySelector('img[src*=guests]')).not.toBeNull()
  }
  await expect.poll(read).toBe('1 Photo Left')
})

test('a mirror booth praises its guests while the television shows their photo, and has them back', async () => {
  const praise = `${externalFiles}/resources/praise.json`
  // A Lottie film without layers: 100 frames at 10 a second, so it lasts ten seconds and draws
  // nothing.
  await write(praise, JSON.stringify({ fr: 10, ip: 0, op: 100, w: 100, h: 100, layers: [] }))
  await serveTemplates(makeLayout(1))
  updatePreferences({ ...praised, mirrorBoothEnabled: true, greatJobScreenMirrorboothFile: praise })
  const { television } = await connectTelevision()
  const stages = follow('photo')
  // Halting here keeps the praise on the booth while the television is looked at.
  await stopAt('greatJob')
  await expect.poll(() => television.querySelector('img[src*=guests]')).not.toBeNull()
  setSpeed(8)
  await expect.poll(handedOver).toHaveLength(1)
  // The booth must have stopped sending guests to the television by the end.
  await expect.element(page.getByText('Look at the TV!')).not.toBeInTheDocument()
  expect(stages).toEqual(['areYouReady', 'strikeAPose', 'televisionStart', ...shot, 'greatJob', 'ended'])
})

test('guests see themselves from the first countdown on, not a camera that is still black', async () => {
  await serveTemplates(makeLayout(1))
  updatePreferences({ ...session, showSessionTvLiveview: true, countdownPhotos: 3 })
  const { television } = await connectTelevision()
  startSession('photo')
  // With opacityProperty a video that is there but fully transparent counts as not visible.
  const isSeen = () => television.querySelector('video')?.checkVisibility({ opacityProperty: true })
  const seen = new Map<string | undefined, boolean | undefined>()
  // The stage changes before React has drawn it, so the look waits for the next frame. Later
  // changes in the same stage overwrite the entry, which leaves the last look at each.
  getCurrent()?.onChange(() => requestAnimationFrame(() => seen.set(getStage(), isSeen())))
  await expect.poll(() => Object.fromEntries(seen)).toMatchObject({ televisionStart: false, countdown: true })
  // Undefined is as good as false here: the stage may have gone unnoticed, or had no video yet.
  expect(seen.get('preparing')).not.toBe(true)
})

test('guests see themselves whole, above the codes of others', async () => {
  await serveTemplates(makeLayout(2))
  updatePreferences({
    ...session,
    showSessionTvLiveview: true,
    showSessionTvPhotoCarousel: true,
    exScreenCarouselFiles: [{ path: `${externalFiles}/gallery/1.jpg`, uploaded: false }],
    countdownPhotos: 3,
  })
  const { television } = await connectTelevision()
  startSession('photo')
  await stopAt('countdown')
  const measure = (view: string) => television.querySelector(view)?.getBoundingClientRect()
  // Waits until the video has its full size, as its edges mean nothing before.
  await expect.poll(() => measure('video')?.height).toBeGreaterThan(400)
  // The lower edge of the video meets the upper edge of the carousel's list. Without a list the 0
  // makes this fail, as the video is over 400 high.
  expect(measure('video')?.bottom).toBeCloseTo(measure('ul')?.top ?? 0)
})

test('the television flashes with each photo, before the camera has given it away', async () => {
  await serveTemplates(makeLayout(2))
  // The light comes a moment before the shot: the clock is stopped there.
  updatePreferences({ ...praised, countdownPhotos: 1, screenFlash: true })
  const { television } = await connectTelevision()
  let flashes = 0
  // The event bubbles up to the document, so each CSS animation that starts there is counted,
  // whichever element it is on.
  television.addEventListener('animationstart', () => flashes++)
  startSession('photo')
  for (const photo of [1, 2]) {
    await stopAt('capture')
    await expect.poll(() => flashes).toBe(photo)
    // At the first flash there are 0 shots, at the second 1: the light comes before its photo is
    // in the state.
    expect(getCurrent()?.getState().shots).toHaveLength(photo - 1)
    setSpeed(8)
    // The stage must be left before the next round, or stopAt would find the same capture again.
    await expect.poll(getStage).not.toBe('capture')
  }
  await expect.poll(handedOver).toHaveLength(1)
  // Counted once more at the end, so that a late third flash would show.
  expect(flashes).toBe(2)
})

test('whoever takes a selfie looks at the booth until they are ready', async () => {
  await serveTemplates(makeLayout(1))
  updatePreferences({ ...session, peAiBasicEnabled: false, countdownPhotos: 3 })
  await connectTelevision()
  const stages = follow('photo_ai')
  // A set of all values seen: one moment of mirroring before the selfie would add true to it.
  const mirrored = new Set<boolean | undefined>()
  getCurrent()?.onChange(() => mirrored.add(getCurrent()?.getState().isMirrored))
  await expect.poll(getStage).toBe('aiProSelector')
  const styleChoice = { id: 12, name: 'comic', title: 'Comic', category: 'cartoon', preview: '', visible: true }
  // The session waits at this stage for a style, so the test answers in place of the guests.
  getCurrent()?.answer('aiProSelector', { options: { styleChoice, customStyleChoice: null } })
  const shutter = page.getByRole('button', { name: 'Take a selfie' })
  await expect.element(shutter).toBeVisible()
  // Exactly one false also proves that at least one change was heard.
  expect([...mirrored]).toEqual([false])
  await shutter.click()
  await expect.element(page.getByText('Look at the TV!')).toBeVisible()
  await expect.poll(handedOver).toHaveLength(1)
  // The television's start comes after the shutter, not at the beginning as in a plain photo
  // session.
  expect(stages).toEqual(['aiProSelector', 'shutter', 'televisionStart', ...shot, 'ended'])
})

test('guests who film themselves again are still on the television', async () => {
  await serveTemplates(makeLayout(1))
  updatePreferences({ ...praised, boomerangBounceDuration: 8 })
  await connectTelevision()
  startSession('boomerang')
  // Kept before the session ends, as repeatSession needs the one that is to be repeated.
  const first = getCurrent()
  await expect.poll(handedOver).toHaveLength(1)
  if (first) repeatSession(first)
  await expect.element(page.getByText('Look at the TV!')).toBeVisible()
  // Two handovers: the repeated session has run to its end as well.
  await expect.poll(handedOver).toHaveLength(2)
})

// Two photos with praise make a session pass through all four of these stages.
test.each(['televisionStart', 'countdown', 'interlude', 'televisionEnd'] as const)(
  'guests who cancel at the stage %s leave nothing to the next ones',
  async (stage) => {
    await serveTemplates(makeLayout(2))
    updatePreferences({ ...praised, countdownPhotos: 3 })
    await connectTelevision()
    startSession('photo')
    await stopAt(stage)
    // Shows that mirroring was on, without which the false after cancelling would prove nothing.
    expect(isMirrored(readPreferences())).toBe(true)
    await page.getByRole('button', { name: 'Cancel' }).click()
    expect(getRoute()).toBe('Main')
    expect(isMirrored(readPreferences())).toBe(false)
    expect(handedOver()).toEqual([])
  },
)

test('without a television guests stay at the booth; one that is pulled out goes on to the result', async () => {
  await serveTemplates(makeLayout(1))
  updatePreferences({ ...session, countdownPhotos: 3 })
  const { unplug } = await connectTelevision()
  startSession('photo')
  await stopAt('countdown')
  // The cable is pulled while the clock stands still in the middle of a countdown; the session
  // then has to reach its handover without a television.
  unplug()
  setSpeed(8)
  await expect.poll(handedOver).toHaveLength(1)
  reset('Main')
  const stages = follow('photo')
  await expect.poll(handedOver).toHaveLength(2)
  // The second session begins with no television, so televisionStart is left out and the countdown
  // comes first.
  expect(stages).toEqual([...shot, 'ended'])
})
