/*
 * Drives the landing screen in a browser against the test cloud, and checks the route, the
 * preferences and the texts that a tap leads to. The screen is rendered without the screens it
 * leads to, so a change of screen is read from the navigation state.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { defaultPreferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { MMKV_ONBOARDING_SEEN, MMKV_PREF_LANGUAGE } from '../../core/storageKeys.ts'
import { storageSet } from '../../core/store.ts'
import { i18nInstance } from '../../i18n/i18n.ts'
import { getEntries, getRoute, reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { watchFor } from '../../test/watchFor.ts'
import { LandingScreen } from './LandingScreen.tsx'

const button = (name: string) => page.getByRole('button', { name, exact: true })

beforeEach(async () => {
  // A test below makes these services fail; without mending them first, the next test would start
  // without a backend.
  for (const service of ['events', 'probe']) await cloud.mend(service)
  setPreferences(defaultPreferences)
  reset('Landingscreen')
  await render(
    <div style={{ position: 'fixed', inset: 0 }}>
      <LandingScreen />
      <NoticeBanner />
    </div>,
  )
})

test('a tap on a demo event loads it and leads to the first tour', async () => {
  // The watch begins before the tap, because the sheet may have come and gone before a poll looks
  // for it.
  const waits = watchFor('Setting up the event..')
  await button('Vediz Izuru').click()
  await expect.poll(waits).toBe(true)
  await expect.poll(getRoute).toBe('Onboarding')
  expect(readPreferences()).toMatchObject({ eventID: 218900, isDemoEvent: true, isTestingEvent: true })
})

test.each([
  { missing: 'its backend', services: ['events'], says: 'Event download failed' },
  {
    missing: 'internet',
    services: ['events', 'probe'],
    says: 'Please make sure you have an active internet connection',
  },
])('without $missing a demo event leaves everything as it was, and says so', async ({ services, says }) => {
  // With only the backend down, the probe still tells that there is internet, and the failure
  // comes as a banner. With both down, the offline sheet opens instead.
  for (const service of services) await cloud.fail(service, { status: 500 })
  const waits = watchFor('Setting up the event..')
  await button('360 Spinner').click()
  await expect.poll(waits).toBe(true)
  await expect.element(page.getByText('Setting up the event..')).not.toBeInTheDocument()
  await expect.element(page.getByText(says)).toBeVisible()
  expect([getRoute(), readPreferences().eventID]).toEqual(['Landingscreen', null])
})

test('an offline station is set up with the scanner, above this screen', async () => {
  await button('Activate event').click()
  await button('Sharing station').click()
  await button('Drovana').click()
  await button('Understood').click()
  await expect.poll(getRoute).toBe('ScanQREvent')
  // The landing screen has to stay right below the scanner, which shows that the scanner was put
  // on top and not in its place.
  expect(getEntries().slice(-2)).toMatchObject([
    { name: 'Landingscreen' },
    { params: { isTestingEvent: false, onlineSync: false, drovanaStation: true } },
  ])
})

test('the arrow leads to the tutorials, whose pages open only after a question', async () => {
  await button('Check Our tutorials').click()
  await button('Preparation').click()
  await expect.element(page.getByText("You're about to leave the app. Do you want to continue?")).toBeVisible()
  await button('Cancel').click()
  await button('See how Kalvion works').click()
  await expect.element(button('Vediz Izuru')).toBeInViewport()
})

test('a booth that starts with an event speaks as before, from its main screen on', async () => {
  storageSet(MMKV_PREF_LANGUAGE, 'es-ES')
  storageSet(MMKV_ONBOARDING_SEEN, 'true')
  setPreferences({ ...defaultPreferences, eventID: 7 })
  // The stored values come before the event, since the screen from `beforeEach` is still mounted
  // and reads the onboarding mark as soon as an event appears. The second screen is needed for the
  // language, which is read from storage only on mounting.
  await render(<LandingScreen />)
  expect([getRoute(), i18nInstance.language]).toEqual(['Main', 'es'])
})
