import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { refreshEvent } from '../../activation/refreshEvent.ts'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { getAllThemes } from '../../branding/themes/pack.ts'
import { pass, setSpeed } from '../../core/clock.ts'
import { emit } from '../../core/events.ts'
import { defaultPreferences, type Preferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { MMKV_MIRTELO_USED } from '../../core/storageKeys.ts'
import { storageSet } from '../../core/store.ts'
import { SendOutQueue } from '../../queue/SendOutQueue.ts'
import { startSession } from '../../session/start.ts'
import { getEntries, getRoute, goBack, navigate, rebuild, reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { watchFor } from '../../test/watchFor.ts'

// Spying keeps the real functions and records their calls; single tests replace an answer where
// they need to.
vi.mock('../../session/start.ts', { spy: true })
vi.mock('../../activation/refreshEvent.ts', { spy: true })

const event: Preferences = { ...defaultPreferences, eventID: 7, eventName: 'Emma & Noah' }
const button = (name: string) => page.getByRole('button', { name, exact: true })
const press = (name: string) => (button(name).element() as HTMLElement).click()

/**
 * Settings given here lie over those of the sample event. It returns only once a button of the
 * home is visible, so a test may press at once.
 */
async function open(settings: Partial<Preferences> = {}) {
  setPreferences({ ...event, ...settings })
  reset('Main')
  rebuild()
  await render(<StackView screens={collectScreens()} />)
  await expect.element(button('Settings')).toBeVisible()
}

// Calls counted in one test, or a line left broken by it, must not reach the next.
beforeEach(async () => {
  vi.mocked(startSession).mockClear()
  await cloud.mend('probe')
})

test('the buttons are those of the event, and follow it', async () => {
  await open({ showPhotoAi: true, showSlomo: false, showVideo: false })
  // A function and not a list, so that polling reads the buttons afresh each time.
  const names = () =>
    page
      .getByRole('navigation')
      .getByRole('button')
      .all()
      .map((found) => found.element().textContent)
  expect(names()).toEqual(['AI Photo', 'Photo', 'GIF', 'Boomerang'])
  // Two of the four buttons go without the screen being opened again; Photo and GIF remain in
  // their order.
  updatePreferences({ showBoomerang: false, showPhotoAi: false })
  await expect.poll(names).toEqual(['Photo', 'GIF'])
})

test('a photo session starts once, however often its button is tapped', async () => {
  await open()
  // The element itself is kept, as it must still be clicked after the screen has changed, when a
  // search by name might find nothing.
  const photo = button('Photo').element() as HTMLElement
  photo.click()
  photo.click()
  press('Boomerang')
  await expect.poll(getRoute).toBe('Session')
  photo.click()
  // One call in all: the second tap, the other button and the late tap have started nothing.
  expect(vi.mocked(startSession).mock.calls).toEqual([['photo']])
})

test('without leave for the camera no session starts, and a notice leads to the permissions', async () => {
  // Must be in place before the home opens, since the first notice appears without any press.
  vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'denied' } as PermissionStatus)
  await open()
  await button('View Application Permissions').click()
  await expect.poll(getRoute).toBe('Onboarding')
  goBack()
  await expect.element(button('Photo')).toBeVisible()
  press('Photo')
  await expect.element(button('View Application Permissions')).toBeVisible()
  expect(startSession).not.toHaveBeenCalled()
  vi.restoreAllMocks()
})

test('the queue runs whenever guests are through and whenever internet is back', async () => {
  // The run is replaced by an empty one, so that runs are counted and nothing is sent.
  const run = vi.spyOn(SendOutQueue.shared, 'catchUp').mockResolvedValue()
  await open()
  navigate('Gallery')
  await expect.element(button('Settings')).not.toBeInTheDocument()
  goBack()
  // One run for the opening of the home and one for the return from the gallery.
  await expect.poll(() => run.mock.calls.length).toBe(2)

  // When only the line behind the router was away, nothing tells that it is back.
  const returns = [() => dispatchEvent(new Event('online')), () => setSpeed(20)]
  // The first round announces the return with an event, the second only lets the clock run 20
  // times faster until the app finds out by itself. Runs go from 2 to 3 in the first and from 3 to
  // 4 in the second.
  for (const [times, comeBack] of returns.entries()) {
    // The probe has to fail before the event, so that a check of the line agrees with being
    // offline.
    await cloud.fail('probe', { status: 503 })
    dispatchEvent(new Event('offline'))
    await expect.poll(() => document.querySelector('[data-online=false]')).toBeTruthy()
    // Going offline must not add a run of its own.
    expect(run).toHaveBeenCalledTimes(2 + times)
    await cloud.mend('probe')
    comeBack()
    await expect.poll(() => run.mock.calls.length).toBe(3 + times)
  }
  setSpeed(1)
  run.mockRestore()
})

test('the live picture gives the camera back while the menu lies over it', async () => {
  await open({ liveviewBg: true })
  setSpeed(10)
  // Set on the prototype, so that it catches the track whichever object the live view holds.
  const stop = vi.spyOn(MediaStreamTrack.prototype, 'stop')
  // A video has a width only once the camera's picture has arrived, so this waits for more than
  // the element.
  await expect.poll(() => document.querySelector('video')?.videoWidth).toBe(1920)
  navigate('Menu')
  await expect.poll(() => stop.mock.calls.length).toBe(1)
  goBack()
  // After the return there must be a picture again, which shows that the camera is taken anew.
  await expect.poll(() => document.querySelector('video')?.videoWidth).toBe(1920)
  stop.mockRestore()
  setSpeed(1)
})

test('a fling to the right opens the menu, also on a station, or asks for the code that opens it', async () => {
  const fling = () => {
    const name = page.getByText('Emma & Noah').first().element()
    // The finger goes 150 pixels to the right, from 100 to 250, and stays at the same height.
    for (const [type, clientX] of [
      ['pointerdown', 100],
      ['pointerup', 250],
    ] as const) {
      // It has to bubble, because the handlers of the fling sit on an element around the name.
      name.dispatchEvent(new PointerEvent(type, { clientX, clientY: 300, isPrimary: true, bubbles: true }))
    }
  }
  await open({ drovanaStationMode: true })
  fling()
  await expect.poll(getRoute).toBe('Menu')
  goBack()
  // The same gesture now has to end at the scanner, since the event asks for a code.
  updatePreferences({ qrRequired: true })
  fling()
  await expect.poll(getRoute).toBe('ScanQREvent')
  expect(getEntries().at(-1)?.params).toEqual({ isTestingEvent: false, securityCheck: true })
})

const dialog = (name: string) => page.getByRole('dialog', { name })

test('what another screen asks of the main screen is done once, also when screens are built anew', async () => {
  await open({ isDemoEvent: true })
  // A demo event greets with a notice of its own, which has to go before the others are looked
  // for.
  await button('Understood').click()
  for (const [request, title] of [
    [{ refreshAlert: true }, 'Refresh Event'],
    [{ closeAlert: true }, 'Before you close....'],
    [{ closeAlert: true }, 'Close the Event'],
  ] as const) {
    // Who has ordered a show reel needs no reminder.
    if (title === 'Close the Event') storageSet(MMKV_MIRTELO_USED, 'true')
    // Leaves first, so that the request arrives the way another screen would send it, with the way
    // back home.
    navigate('Menu')
    navigate('Main', request)
    await expect.element(dialog(title)).toBeVisible()
    // The new screen gets the parameters of the old one. Had the request stayed in them, its
    // notice would rise again.
    rebuild()
    await expect.element(button('Photo')).toBeVisible()
    await expect.element(dialog(title)).not.toBeInTheDocument()
  }
  navigate('Main', { openSettingsPage: true })
  await expect.poll(getRoute).toBe('Menu')
  goBack()
  rebuild()
  await expect.element(button('Photo')).toBeVisible()
  // The request to open the settings is used up as well: after the rebuild the home stays the
  // home.
  expect(getRoute()).toBe('Main')
})

test.each([
  ['refreshed', undefined],
  ['failed', 'Event download failed'],
  ['closed', 'Warning'],
] as const)('an event that is refreshed keeps everybody waiting, and is %s', async (outcome, title) => {
  // Takes the promise's resolve function, so that the test decides when the refresh ends and can
  // see the waiting notice before.
  let finish = (_outcome: typeof outcome) => {}
  vi.mocked(refreshEvent).mockReturnValue(
    new Promise((resolve) => {
      finish = resolve
    }),
  )
  await open()
  navigate('Main', { refreshAlert: true })
  await button('Confirm to Refresh the Event').click()
  await expect.element(dialog('Refreshing the event')).toBeVisible()
  setSpeed(10)
  finish(outcome)
  // A refresh that worked has no title here: it ends without a further notice.
  if (title) await expect.element(dialog(title)).toBeVisible()
  // An event closed elsewhere leaves one way on, to the screen that closes it, with the way back
  // blocked.
  if (outcome === 'closed') {
    press('OK')
    await expect
      .poll(() => getEntries().at(-1))
      .toMatchObject({
        name: 'CloseEvent',
        params: { eventAlreadyClosed: true, blockBack: true },
      })
    goBack()
  }
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await expect.element(button('Photo')).toBeVisible()
  setSpeed(1)
})

test('the themes of an event are fetched while a notice says so, and only once when that fails', async () => {
  // The answer is held back, or the notice might be gone before it could be seen.
  await cloud.fail('assets', { status: 404, held: true })
  await cloud.forget('assets')
  setSpeed(10)
  await open({ appBrandingAppThemesLanding: 'wedding_2' })
  await expect.element(dialog('Downloading files...')).toBeVisible()
  // Lets the held request go with a 404, which ends the notice.
  await cloud.fail('assets', { status: 404 })
  await expect.element(dialog('Downloading files...')).not.toBeInTheDocument()
  // A rebuild alone must not ask again after the 404; the count of calls below proves it.
  rebuild()
  await expect.element(button('Photo')).toBeVisible()
  await cloud.fail('assets', { held: true })
  // Coming online is what allows a second attempt.
  dispatchEvent(new Event('online'))
  rebuild()
  await expect.element(dialog('Downloading files...')).toBeVisible()
  await cloud.mend('assets')
  await expect.poll(async () => (await getAllThemes()).length).toBeGreaterThan(3)
  // Exactly two requests: the one that failed and the one after coming online.
  expect((await cloud.calls('assets')).map(({ status }) => status)).toEqual([404, 200])
  // Their arrival closes notices and builds the screens anew, also those of the next test.
  await expect.element(dialog('Downloading files...')).not.toBeInTheDocument()
  setSpeed(1)
})

test('themes that could not be fetched come later, and nobody waits for them again', async () => {
  await cloud.fail('assets', { status: 503 })
  await cloud.forget('assets')
  await open({ appBrandingAppThemesLanding: 'wedding_2' })
  await expect.poll(async () => (await cloud.calls('assets')).length).toBe(1)
  await expect.element(dialog('Downloading files...')).not.toBeInTheDocument()
  await cloud.mend('assets')
  // Stops the clock, so that pass alone moves it: five minutes, or 300,000 milliseconds, go by at
  // once.
  setSpeed(0)
  await pass(5 * 60_000)
  setSpeed(1)
  // Begins to watch before the rebuild, so that even a notice that shows only briefly is noticed.
  const waits = watchFor('Downloading files')
  const before = getEntries()[0]
  rebuild()
  const built = getEntries()[0]
  // Entries are compared by identity: a rebuild puts a new object in place of the old one. A
  // second change, further down, shows that the arrival of the themes has rebuilt the home.
  expect(built).not.toBe(before)
  await expect.poll(async () => (await getAllThemes()).length).toBeGreaterThan(3)
  // The home shows them.
  await expect.poll(() => getEntries()[0]).not.toBe(built)
  expect(waits()).toBe(false)
})

// Both the full 100 and null count as the end, and either must take the notice away.
test.each([100, null] as const)('a download of backgrounds is followed to its end: %s', async (end) => {
  await open()
  emit('downloadFilesProgress', '0')
  emit('downloadFilesProgress', '7')
  await expect.element(dialog('Downloading files...(7%)')).toBeVisible()
  emit('downloadFilesProgress', end)
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})
