import { afterEach, beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { setSpeed, sleep } from '../../core/clock.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { UpdatingEventData } from '../../event/sync/UpdatingEventData.ts'
import { externalFiles, put, remove } from '../../platform/files.ts'
import { getBanner, hideBanner } from '../../shell/banner.ts'
import { cloud } from '../../test/cloud.ts'
import { signInToGoogle } from '../../test/google.ts'
import { isUnderWay } from '../../ui/touch/underWay.ts'
import { GoogledriveDropbox } from './GoogledriveDropbox.tsx'

const gallery = `${externalFiles}/gallery`
const photos = [1, 2, 3].map((session) => `${session}-20261224-201500.000-photo-6x4.jpg`)

const drive = page.getByRole('switch', { name: 'Google Drive' })
const dropbox = page.getByRole('switch', { name: 'Dropbox' })
const button = (name: string | RegExp) => page.getByRole('button', { name })
const warning = page.getByRole('dialog', { name: 'Warning' })
const signIn = page.getByRole('dialog', { name: 'Connect with Google Drive' })
const dropboxView = page.getByRole('heading', { name: 'Dropbox', exact: true, level: 1 })
const banner = page.getByRole('status')

const reports = async () =>
  (await cloud.calls('analytics')).flatMap(({ path, body }) =>
    path === '/events' ? (body as { name: string }).name : [],
  )

async function open(fields: Partial<Preferences> = {}) {
  // Another event each time: Drive keeps what an earlier one has sent.
  setPreferences({ ...defaultPreferences, eventID: crypto.randomUUID(), ...fields })
  return render(
    <>
      <GoogledriveDropbox pageKey="menu_google_drive_dropbox" pageTitle="Google Drive and Dropbox" />
      <NoticeBanner />
    </>,
  )
}

const answerCode = async (decision: 'allow' | 'refuse') => {
  const code = await page.getByText(/^[A-Z]{4}-[A-Z]{4}$/).findElement()
  await cloud.answerGoogle(code.textContent ?? '', decision)
}

beforeEach(async () => {
  await page.viewport(800, 1280)
  hideBanner()
  await cloud.forget('analytics')
  await remove(gallery)
  for (const name of photos) await put(`${gallery}/${name}`, new Blob([name]))
})
afterEach(async () => {
  setSpeed(1)
  await cloud.mend('google')
})

test('the operator signs in to Google Drive and sends the photos there', async () => {
  await open()
  await drive.click()
  await expect.element(warning).toBeVisible()
  await button('Connect with Google Drive').click()
  await answerCode('allow')
  await expect.element(signIn).not.toBeInTheDocument()
  expect(readPreferences()).toMatchObject({ connectGoogleDrive: true, driveIsConnected: true })
  expect((await reports()).filter((name) => name === 'google_drive_enabled')).toHaveLength(1)

  await cloud.fail('google', { delay: 500, only: 'POST /upload' })
  await button(/^Upload rendered files/).click()
  await expect.element(page.getByRole('dialog', { name: 'Uploading.. 1/3' })).toBeVisible()
  expect(isUnderWay()).toBe(true)
  await expect.element(banner).toHaveTextContent('Succesfully Uploaded All Files')
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()

  await button(/^Upload original files/).click()
  await expect.element(banner).toHaveTextContent('WarningThere are no files to upload.')
})

test('who does not sign in has the drive off again, and learns why', async () => {
  await open({ connectGoogleDrive: true })
  await warning.getByRole('button', { name: 'Close' }).click()
  await expect.element(drive).not.toBeChecked()

  await drive.click()
  await button('Connect with Google Drive').click()
  await answerCode('refuse')
  await expect
    .element(page.getByRole('dialog', { name: 'Google Drive Error' }))
    .toHaveTextContent('Error: Login cancelled')
  await expect.element(drive).not.toBeChecked()
  await button('OK').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

test('a drive that the backend switches on waits until the operator has signed in to the other', async () => {
  await open()
  await drive.click()
  await expect.element(warning).toBeVisible()
  UpdatingEventData.shared.updateEventData([{ key: 'connect_dropbox', val: true }])
  await expect.element(dropbox).toBeChecked()
  await expect.element(dropboxView).not.toBeInTheDocument()
  await warning.getByRole('button', { name: 'Close' }).click()
  await expect.element(dropboxView).toBeVisible()
  // The warning is still on its way out.
  await button('Close').first().click()
  await expect.element(dropboxView).not.toBeInTheDocument()
  expect(readPreferences()).toMatchObject({ connectGoogleDrive: false, connectDropbox: false })
})

test('an upload ends with its page, and says nothing elsewhere', async () => {
  await signInToGoogle()
  const { unmount } = await open({ connectGoogleDrive: true, driveIsConnected: true })
  await cloud.forget('google')
  await cloud.fail('google', { delay: 500, only: 'POST /upload' })
  await button(/^Upload rendered files/).click()
  await expect.element(page.getByRole('dialog', { name: 'Uploading.. 1/3' })).toBeVisible()
  await unmount()
  expect(isUnderWay()).toBe(false)
  await sleep(1500)
  expect((await cloud.calls('google')).filter(({ path }) => path.startsWith('/upload'))).toHaveLength(2)
  expect(getBanner().visible).toBe(false)
})

test('the row tells how many files are there, until all are', async () => {
  await signInToGoogle()
  const signedIn = { eventID: 7, connectGoogleDrive: true, driveIsConnected: true }
  const { unmount } = await open(signedIn)
  const row = button(/^Upload rendered files/)
  await cloud.fail('google', { delay: 500, only: 'POST /upload' })
  await row.click()
  await expect.element(page.getByRole('dialog', { name: 'Uploading.. 1/3' })).toBeVisible()
  await unmount()
  await open(signedIn)
  await expect.element(row).toHaveTextContent('Uploaded 2/3')
  await expect.element(button(/^Upload original files/)).not.toHaveTextContent('Uploaded')

  await cloud.fail('google', { status: 503 })
  await row.click()
  await expect.element(banner).toHaveTextContent('some files could not be uploaded')
  await expect.element(row).toHaveTextContent('Uploaded 0/3')
  await cloud.mend('google')
  // A tap right after another one does nothing.
  await sleep(1000)
  await row.click()
  await expect.element(banner).toHaveTextContent('Succesfully Uploaded All Files')
  await expect.element(row).not.toHaveTextContent('Uploaded')
})
