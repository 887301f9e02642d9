/*
 * Plays whole waits through the app’s stack of screens, from startProcessing to a result, a
 * timeout, a failure or guests who leave. The table of flows is swapped for one flow that hangs
 * until the test calls finish, so a test decides when a result comes and whether it does. start
 * fills run and the flow fills job, and the helpers and later steps rely on both. Time moves
 * through pass; the stack, the run’s stage, the files and the statistics tell what came of it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, type Preferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import type { ExperienceSessionData, TemplateLayout } from '../../core/records.ts'
import { writeJson } from '../../core/store.ts'
import { deleteLastMedia } from '../../devices/gopro/shots.ts'
import { exists, write } from '../../platform/files.ts'
import { readQueue } from '../../queue/records.ts'
import { readResult } from '../../queue/results.ts'
import { getEntries, getRoute, goBack, push, reset } from '../../shell/navigation.ts'
import { addEventStats, getStatistics } from '../../statistics/statistics.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { flows } from '../flows.ts'
import type { Job } from '../job.ts'
import type { ProcessingRun } from '../ProcessingRun.ts'
import type { ProcessParams } from '../params.ts'
import { getProcessing, startProcessing } from '../start.ts'
import { waysOut } from '../waysOut.ts'
import { ProcessingAlerts } from './ProcessingAlerts.tsx'

// With spy the real functions stay in place and their calls are recorded. Only the GoPro test
// gives one of them another answer.
vi.mock('../../devices/gopro/shots.ts', { spy: true })

/**
 * Without exact, “OK” would also match a longer name that contains it.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
const template = { width: 1, height: 1, photos: [] } as unknown as TemplateLayout
/**
 * Copies, since the tests change the exported arrays in place: the code that imported them must
 * see the change, and the old rows must come back afterwards.
 */
const tables = { flows: [...flows], waysOut: [...waysOut] }
let run: ProcessingRun
let job: Job
/** Ends the flow. */
let finish: (made: boolean) => void

/** A screen over the waiting, as early sharing has one. */
const EarlySharing = () => <ProcessingAlerts processing={run} />

/** Processing that lasts until the test ends it. Its result is a file. */
async function start(params: Partial<ProcessParams> = {}, settings: Partial<Preferences> = {}) {
  updatePreferences(settings)
  startProcessing({ sessionType: 'video', template, originalVideo: { path: '/' }, ...params })
  // The run’s number is read from the screen that was opened for it. The last such entry counts,
  // as one test starts two runs.
  const { params: opened } = getEntries().findLast(({ name }) => name === 'Process') ?? {}
  run = getProcessing((opened as { run: number }).run) as ProcessingRun
  // The flow writes nothing itself. Without this file, a later check that it is gone would prove
  // nothing.
  await write(run.mediaPath, 'a video')
  // job may still be the one of an earlier test. Only an equal path shows that the flow has begun
  // for this run.
  await expect.poll(() => job?.mediaPath).toBe(run.mediaPath)
}

/**
 * Goes to the front because chooseWayOut takes the first row that applies.
 */
const withEarlySharing = () => waysOut.unshift({ name: 'own', when: () => true, open: () => push('Search') })
const stage = () => run.getState().stage
/**
 * Entries on their way out are still listed, so they are left out here.
 */
const stack = () => getEntries().flatMap(({ name, phase }) => (phase === 'leaving' ? [] : [name]))
const countCancelled = () => JSON.parse(getStatistics() ?? '').session_data.totals.cancelled_sessions

beforeEach(async () => {
  flows.splice(0, flows.length, {
    name: 'slow',
    of: ['video', 'photo'],
    // The promise stays open until finish is called: true stands for a result, false for a
    // failure.
    flow: () => (begun) => {
      job = begun
      return new Promise((resolve) => {
        finish = resolve
      })
    },
  })
  waysOut.splice(0, waysOut.length, ...tables.waysOut)
  setPreferences({ ...defaultPreferences, eventID: 1, sessionID: 12 })
  addEventStats({ session_data: { totals: { cancelled_sessions: 0 }, data: [] } })
  writeJson('queue', [])
  setSpeed(0)
  // Before the waiting begins there must be screens beneath it, which the stacks expected below
  // include.
  push('Session', { sessionType: 'video' })
  await render(
    <StackView
      screens={{ ...collectScreens(), ...emptyScreens('Main', 'Session'), Search: { screen: EarlySharing } }}
    />,
  )
  // Vitest runs the returned function after each test. It refills the same arrays, which also
  // removes the row of withEarlySharing.
  return () => {
    flows.splice(0, flows.length, ...tables.flows)
    waysOut.splice(0, waysOut.length, ...tables.waysOut)
  }
})

test('a screen over the waiting asks guests whether to wait longer, and leads on when they are ready', async () => {
  withEarlySharing()
  await start()
  expect(getRoute()).toBe('Search')
  await pass(120_000)
  await button('Keep waiting').click()
  // The answer starts a new wait of 120 seconds: 239 seconds after the start the run is still
  // working.
  await pass(119_000)
  expect(stage()).toBe('working')
  // This comes too early and is not kept for later: once the result is there, Search stays open
  // until share is called again.
  run.share()
  expect(getRoute()).toBe('Search')
  finish(true)
  await expect.poll(stage).toBe('finished')
  expect(getRoute()).toBe('Search')
  run.share()
  expect(stack()).toEqual(['Main', 'Session', 'Process', 'SharingPage'])
  // Late taps reach nobody.
  reset('Main')
  run.share()
  run.stopProcessing()
  run.giveUp()
  expect(stack()).toEqual(['Main'])
  expect(countCancelled()).toBe(0)
})

test('guests who stop waiting for an attempt get their result without it, however often they tap', async () => {
  await start()
  await pass(1000)
  // This attempt never settles by itself, so only the guests’ tap can bring the answer, which is
  // undefined. The job itself goes on.
  const answer = job.attempt(() => new Promise(() => {}))
  await button('Stop processing & keep the photo').click()
  expect(await answer).toBeUndefined()
  const stop = button('Stop processing & restart')
  // No time has passed since the attempt was given up, so this tap changes nothing. The same tap
  // 3001 ms later ends the run.
  await stop.click()
  expect(stage()).toBe('working')
  await pass(3001)
  await stop.click()
  expect([stage(), stack()]).toEqual(['stopped', ['Main']])
})

test('nothing stays of a finished result that guests drop, and it counts once', async () => {
  withEarlySharing()
  await start()
  const { mediaPath } = run
  finish(true)
  await expect.poll(stage).toBe('finished')
  expect(readResult(mediaPath)).toBeDefined()
  run.stopProcessing()
  // The second stop must not count again, and share must not bring back what was dropped.
  run.stopProcessing()
  run.share()
  expect(stack()).toEqual(['Main'])
  expect(readResult(mediaPath)).toBeUndefined()
  expect(countCancelled()).toBe(1)
  // The record is gone at once, but the file is removed in the background, hence the poll.
  await expect.poll(() => exists(mediaPath)).toBe(false)
  expect(readQueue()).toEqual([])
})

test('without the screen over the waiting a result is shown all the same, and without guests it goes online', async () => {
  withEarlySharing()
  await start()
  // Back on the waiting itself, nobody has to call share: the result opens the sharing screen.
  goBack()
  finish(true)
  await expect.poll(getRoute).toBe('SharingPage')

  reset('Main')
  await start()
  finish(true)
  await expect.poll(stage).toBe('finished')
  // Here the result came while Search was on top and nobody called share. Leaving the stack puts
  // it in the queue, whereas stopProcessing would have dropped it.
  reset('Main')
  await expect.poll(readQueue).toHaveLength(1)
})

// “Keep waiting” belongs to the question of a late run, “OK” to the message of a failed one. A
// video is late after 120 seconds; a photo that never comes has failed after 30.
test.each<[string, Partial<ProcessParams>, () => unknown, string]>([
  ['that takes too long', {}, () => pass(120_000), 'Keep waiting'],
  ['with a photo whose step takes too long', { sessionType: 'photo' }, waitForStep, 'Keep waiting'],
  ['with a photo that never comes', { sessionType: 'photo' }, () => pass(30_000), 'OK'],
  ['that fails', {}, () => finish(false), 'OK'],
])('a booth %s asks, and is free again a minute after its guests have left', async (_, params, wait, answer) => {
  await start(params, { mirrorBoothEnabled: true })
  await wait()
  await expect.element(button(answer)).toBeVisible()
  // The alert’s idle time is one minute, so nothing may happen at 59 seconds and everything must
  // at 60.
  await pass(59_000)
  expect(getRoute()).toBe('Process')
  await pass(1000)
  expect(stack()).toEqual(['Main'])
  expect(job.signal.aborted).toBe(true)
  // The next guest never sees what comes now.
  finish(true)
  // Where the flow had failed, its promise was settled before and the last call did nothing. The
  // file must go in that case too.
  await expect.poll(() => exists(run.mediaPath)).toBe(false)
  expect(stack()).toEqual(['Main'])
})

test('a result that was promised to somebody is waited for without its guests, but not for ever', async () => {
  await start()
  await run.nameRecipients([{ type: 'email', value: 'emma@example.com', id: 1 }])
  // 120 seconds until the question and 60 without an answer: a run without recipients would have
  // been left by now.
  await pass(180_000)
  expect(stage()).toBe('working')
  await pass(15 * 60_000)
  expect(stack()).toEqual(['Main'])
  finish(false)
})

async function waitForStep() {
  // The allowance replaces the photo’s 30 seconds: it still works at 359 seconds, and at 360 the
  // guests are asked instead of being told of a failure.
  job.allow(360_000)
  await pass(359_000)
  expect(stage()).toBe('working')
  await pass(1000)
}

test('a preview that is stopped ends its work, and leads back to the video effects', async () => {
  await start({ previewEffect: true })
  await button('Stop processing & restart').click()
  expect(run.signal.aborted).toBe(true)
  expect(getEntries().at(-1)).toMatchObject({ name: 'SettingsPage', params: { activePage: 'menu_video_effects' } })
})

// The camera is a GoPro unless the row’s settings say otherwise, as “front” does. A film recorded
// from the settings frees it, a mere preview of an effect does not.
test.each<[goesTo: string, isFreed: boolean, Partial<ProcessParams>, Partial<Preferences>?]>([
  ['SharingPage', true, {}],
  ['SharingPage', false, {}, { goProDeleteLastMedia: false }],
  ['SharingPage', false, {}, { camera: 'front' }],
  ['VideoModal', true, { recordFromSettings: true }],
  ['VideoModal', false, { previewEffect: true }],
])(
  'on to %s, and the GoPro is freed of its newest film: %s, with %j and %j',
  async (route, isFreed, params, settings) => {
    // Forgets the calls of the row before, and answers without a device.
    vi.mocked(deleteLastMedia).mockClear().mockResolvedValue()
    await start(params, { camera: 'gopro', ...settings })
    finish(true)
    await expect.poll(getRoute).toBe(route)
    expect(vi.mocked(deleteLastMedia).mock.calls).toHaveLength(isFreed ? 1 : 0)
  },
)

test('the music of an experience needs the whole stack', async () => {
  const experienceSessionData = { key: 'disco', backgroundMusic: true } as ExperienceSessionData
  await start({}, { experienceBoothEnabled: true, experienceSessionData })
  finish(true)
  // Elsewhere the sharing page lies on top of Main, Session and Process. Here it must be the only
  // entry left.
  await expect.poll(stack).toEqual(['SharingPage'])
})
