import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { account } from '../../../cloud/events/event.ts'
import faces from '../../../cloud/events/examples/faces.ts'
import { collectScreens } from '../../app/collectScreens.ts'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../../core/preferences.ts'
import { copyAsset, externalFiles } from '../../platform/files.ts'
import { detectFaces } from '../../platform/workers/faces.ts'
import { getRoute, push, reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { followWindow } from '../../ui/layout.ts'
import type { SharingPageParams } from '../sharedResult.ts'
import { FaceBoxes } from './FaceBoxes.tsx'
import { useFaces } from './useFaces.ts'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const field = (name: string) => page.getByRole('textbox', { name, exact: true })
const face = page.getByRole('button', { name: /^Fendra/ })

/** The sharing screen, without what guests do there otherwise. */
const Photo = (result: SharingPageParams) => (
  <main style={{ position: 'relative', width: 800, height: 450 }}>
    <FaceBoxes result={result} faces={useFaces(result)} />
  </main>
)

beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
  await cloud.mend('events')
  await cloud.forget('events')
})

async function open(settings: Partial<Preferences> = {}) {
  const mediaPath = `${externalFiles}/gallery/${crypto.randomUUID()}.png`
  await copyAsset('art/guests/couple.png', mediaPath)
  const event = { eventID: faces.id, userToken: account.token, country: 'GB' }
  const wanted = { webgalleryFendraEnabled: true, acceptPhotoRecognition: true }
  setPreferences({ ...defaultPreferences, ...event, ...wanted, ...settings })
  reset('Main')
  push('SharingPage', { mediaPath, fromProcessPage: true })
  await render(
    <>
      <StackView screens={{ ...collectScreens(), ...emptyScreens('Main'), SharingPage: { screen: Photo } }} />
      <NoticeBanner />
    </>,
  )
  return mediaPath
}

/** Tells who the first face is, as far as the tap that sends it. */
async function fillIn(name: string) {
  await face.first().click()
  await field('Name').fill(name)
  await expect.element(button('Confirm')).toBeDisabled()
  await field('SMS').fill('07700-900.123')
  await button('Confirm').click()
}

test('a guest taps their face, and it is sent with their name and number, once', async () => {
  await open({ country: 'NL' })
  await expect.poll(() => face.elements().length).toBe(2)
  await face.first().click()
  await expect.element(page.getByRole('figure').getByRole('presentation')).toBeVisible()
  await field('Name').fill('Rosa & Ben')
  await page.getByRole('checkbox').click()
  await expect.element(button('Confirm')).toBeDisabled()
  await field('Email address').fill('rosa@example')
  await field('SMS').fill('1-2.3')
  await page.getByRole('checkbox').click()
  await expect.element(button('Confirm')).toBeDisabled()
  await page.getByRole('checkbox').click()
  // Nobody could tell her there.
  await button('Confirm').click()
  await expect.element(page.getByText(/email address you entered is not valid/)).toBeVisible()
  await button('OK').click()
  await field('Email address').fill('')
  await button('Confirm').click()
  await expect.element(page.getByText(/not recognized as a valid phone number/)).toBeVisible()
  await button('OK').click()
  await field('SMS').fill('06-1234.5678')
  await button('Confirm').click()
  await expect.element(page.getByText('Successfully updated info into the event list')).toBeVisible()
  expect(getRoute()).toBe('SharingPage')
  expect(await cloud.calls('events')).toMatchObject([
    {
      path: `/prod/photo_indexer/search/${faces.id}`,
      query: { name: 'Rosa & Ben', phone: '31612345678' },
      body: { file: { type: 'image/jpeg' } },
    },
  ])
  await expect.element(face.first()).toBeDisabled()
  await expect.element(face.last()).toBeEnabled()
})

test.each([
  ['finds nobody', 'Nobody', {}, 'An error has occurred, please try again.'],
  ['refuses', 'Rosa', { status: 500 }, 'An error has occurred, please try again.'],
  ['keeps silent', 'Rosa', { silent: true }, 'Make sure you have an active internet connection and try again.'],
])('a search that %s says so, and may be tried again', async (_, name, failure, reason) => {
  await open()
  await cloud.fail('events', failure)
  await fillIn(name)
  if ('silent' in failure) {
    setSpeed(0)
    await expect.element(button('Confirm')).toBeDisabled()
    await pass(20_000)
    setSpeed(1)
  }
  await expect.element(page.getByText(reason)).toBeVisible()
  expect(getRoute()).toBe('SharingPage')
  await expect.element(face.first()).toBeEnabled()
})

test('nobody needs to wait for a slow search', async () => {
  await open()
  await cloud.fail('events', { held: true })
  await fillIn('Rosa')
  await button('Close').click()
  await expect.poll(getRoute).toBe('SharingPage')
  await cloud.mend('events')
  await expect.element(face.first()).toBeDisabled()
})

test('where the event wants no face search, nothing looks for faces', async () => {
  const ask = vi.spyOn(Worker.prototype, 'postMessage')
  const path = await open({ acceptPhotoRecognition: false })
  // By then the page would have found them, too.
  expect(await detectFaces(path)).toHaveLength(2)
  expect(ask).toHaveBeenCalledOnce()
  expect(face.elements()).toHaveLength(0)
})
