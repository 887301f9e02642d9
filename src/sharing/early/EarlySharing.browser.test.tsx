import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import layout from '../../../assets/art/wedding/strip.json'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { FINISHED_RESULTS } from '../../core/storageKeys.ts'
import { readJson, writeJson } from '../../core/store.ts'
import { assetPath, copyAsset } from '../../platform/files.ts'
import { startProcessing } from '../../processing/start.ts'
import type { FinishedResult } from '../../queue/results.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import '../../shell/guests.ts'
import { getEntries, getRoute, pressBackKey, push, reset } from '../../shell/navigation.ts'
import { followWindow } from '../../ui/layout.ts'

/** The result can't be written until the test lets it. */
const result = vi.hoisted(() => ({ mayCome: Promise.resolve(), come: () => {} }))
vi.mock('../../platform/workers/encoder.ts', async (original) => {
  const encoder = await original<typeof import('../../platform/workers/encoder.ts')>()
  const encodePicture: typeof encoder.encodePicture = (...args) =>
    result.mayCome.then(() => encoder.encodePicture(...args))
  return { ...encoder, encodePicture }
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const question = page.getByText(/relevant terms and conditions/)

/** To whom the next start would send the result after a crash. */
const noted = () =>
  readJson<FinishedResult[]>(FINISHED_RESULTS)?.flatMap(({ earlySharingOptions = [] }) =>
    earlySharingOptions.map(({ type, value }) => `${type} ${value}`),
  )

/** Guests wait for their photos. */
async function start(settings: Partial<Preferences> = {}) {
  setPreferences({
    ...defaultPreferences,
    eventID: 1,
    sessionID: 12,
    earlySharing: true,
    sharingMethodEmail: true,
    smsSender: '+12025550143',
    ...settings,
  })
  reset('Main')
  push('Session', { sessionType: 'photo' })
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main', 'Session') }} />)
  await takePhotos()
}

async function takePhotos() {
  const path = `${getGuestFolder()}/couple.png`
  await copyAsset('art/guests/couple.png', path)
  startProcessing({
    sessionType: 'photo',
    template: layout as TemplateLayout,
    fileArray: [path, path, path, path].map((path) => ({ path })),
    overlayURL: assetPath('art/wedding/strip.png'),
  })
  expect(getRoute()).toBe('EarlySharing')
}

async function finish() {
  result.come()
  await expect.element(page.getByText('Processing done!')).toBeVisible()
}

const typeAddress = (address: string) => page.getByRole('textbox', { name: 'Email address' }).fill(address)

async function addAddress(address: string) {
  await typeAddress(address)
  await button('Add').click()
}

beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
  writeJson(FINISHED_RESULTS, [])
  setSpeed(0)
  result.mayCome = new Promise((resolve) => {
    result.come = resolve
  })
})

test('whoever is named while a strip is made outlives a crash, and its guests go on when they are ready', async () => {
  await start()
  await addAddress('rosa@example.com')
  await addAddress('ben@example.com')
  await page.getByRole('listitem').filter({ hasText: 'ben' }).getByRole('button').click()
  await expect.poll(noted).toEqual(['email rosa@example.com'])
  await expect.element(button('Confirm')).toBeDisabled()
  pressBackKey()
  expect(getRoute()).toBe('EarlySharing')

  await finish()
  // Who is in a hurry doesn't add the last one.
  await typeAddress('kim@example.com')
  await button('Confirm').click()
  const stack = getEntries().flatMap(({ name, phase }) => (phase === 'leaving' ? [] : [name]))
  expect(stack).toEqual(['Main', 'Session', 'Process', 'SharingPage'])
  expect(noted()).toEqual(['email rosa@example.com', 'email kim@example.com'])
})

test('guests read all of an address that they have added on a small display', async () => {
  await page.viewport(1024, 600)
  followWindow()
  await start()
  await addAddress('rosa@example.com')
  const { scrollWidth, clientWidth } = page.getByText('(Email) rosa@example.com').element()
  expect(scrollWidth).toBe(clientWidth)
})

test('only who has agreed gets a message', async () => {
  await start({ disclaimerAllFunctions: true })
  await typeAddress('rosa@example.com')
  await finish()
  await button('Confirm').click()
  await expect.element(question).toBeVisible()
  expect(noted()).toEqual([])
  await button('OK').click()
  const consent = page.getByRole('checkbox')
  await consent.click()
  await expect.poll(noted).toEqual(['email rosa@example.com'])
  await consent.click()
  await expect.poll(noted).toEqual([])
  await consent.click()
  await button('Confirm').click()
  expect(getRoute()).toBe('SharingPage')
  expect(noted()).toEqual(['email rosa@example.com'])
})

test('whom guests have named gets their photos also when they take them again, and nothing of the next guests', async () => {
  await start({ disclaimerAllFunctions: true, retakePhotoVideo: true, timeoutRetake: 60 })
  await addAddress('rosa@example.com')
  await page.getByRole('checkbox').click()
  await finish()
  await button('Confirm').click()
  await button('Retake').click()
  await button('Yes, Restart Session').click()
  expect([getRoute(), noted()]).toEqual(['Session', []])

  await takePhotos()
  await expect.element(page.getByRole('listitem').filter({ hasText: 'rosa' })).toBeVisible()
  await finish()
  await button('Confirm').click()
  expect([getRoute(), noted()]).toEqual(['SharingPage', ['email rosa@example.com']])

  reset('Main')
  push('Session', { sessionType: 'photo' })
  writeJson(FINISHED_RESULTS, [])
  await takePhotos()
  await finish()
  expect(noted()).toEqual([])
})

test('guests who wait at rest see their result as soon as it is there', async () => {
  await start({ timeoutEarlySharing: 10, sharingMethodSms: true, country: 'US' })
  await button('Phone Number').click()
  for (const key of '2025550143') await button(key).click()
  await button('Done').click()
  await pass(12_000)
  expect(getRoute()).toBe('EarlySharing')
  await finish()
  await pass(1000)
  expect(getRoute()).toBe('SharingPage')
  expect(noted()).toEqual(['sms +12025550143'])
})

test('each touch gives guests their time anew', async () => {
  await start({ timeoutEarlySharing: 0 })
  await finish()
  await pass(29_000)
  await button('Email').click()
  await pass(29_000)
  expect(getRoute()).toBe('EarlySharing')
  await pass(2000)
  expect(getRoute()).toBe('SharingPage')
})

test.each([
  ['question', () => button('Confirm')],
  ['keypad', () => button('Phone Number')],
  ['list of countries', () => button('🇫🇷 +33')],
])('guests who walk away from an open %s hold up nobody', async (_, opener) => {
  await start({ sharingMethodSms: true, country: 'FR' })
  await button('Phone Number').click()
  for (const key of '612345678') await button(key).click()
  await page.getByRole('dialog').getByRole('button', { name: 'Add' }).click()
  await button('Email').click()
  await addAddress('rosa@example.com')
  await button('SMS').click()
  await expect.element(page.getByRole('listitem').filter({ hasText: '(SMS) +33612345678' })).toBeVisible()
  await finish()
  await opener().click()
  await pass(59_000)
  expect(getRoute()).toBe('EarlySharing')
  await pass(2000)
  expect(getRoute()).toBe('SharingPage')
  // In France nobody gets an SMS who hasn't agreed.
  expect(noted()).toEqual(['email rosa@example.com'])
})
