/*
 * Plays an operator's work on the queue screen in a real browser, against a test cloud that can be
 * told to fail, hold and recover. The first test follows a message and an upload through failure,
 * sending and repeating; the second deletes failed messages singly and by selection. Both go
 * through open, and each step relies on the tab and queue that the step before left behind.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { setSpeed } from '../../core/clock.ts'
import { SharingAction } from '../../core/enums.ts'
import { defaultPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { externalFiles, write } from '../../platform/files.ts'
import { getRoute, push, reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { onlineEvent } from '../../test/onlineEvent.ts'
import { followWindow } from '../../ui/layout.ts'
import { addItemToQueue, newRequest, readQueue, setQueue } from '../records.ts'
import { SendOutQueue } from '../SendOutQueue.ts'
import { uploadCreds } from '../uploadCreds.ts'

const { email, sms } = SharingAction
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })

/** Tabs take no second tap at once. */
function openTab(name: string) {
  // The poll below taps again until the tab reports itself as selected. The exact name checks the
  // count as well: "Failed (1)" is found just when one row has failed.
  const tab = page.getByRole('tab', { name, exact: true })
  return expect.poll(() => tab.click().then(() => tab.element().ariaSelected)).toBe('true')
}

/**
 * Puts the event screen below the queue, so that closing with navBackOnClose has a screen to
 * return to.
 */
async function open() {
  await page.viewport(800, 1280)
  followWindow()
  reset('CloseEvent')
  push('Queue', { navBackOnClose: true })
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('CloseEvent') }} />)
}

/**
 * Needs the pending tab to be open, as the footer has this button there and nowhere else.
 */
async function sendOut(channel: string) {
  await button('Send out...').click()
  await expect.element(page.getByRole('dialog', { name: 'Choose Format to Send Out' })).toBeVisible()
  await button(channel).click()
}

/** What the service has accepted. */
const sent = async () => (await cloud.calls('email')).filter(({ status }) => status === 200).map(({ body }) => body)

test('an operator reads why a message has failed, sends it out, and sends all again', async () => {
  setPreferences({ ...defaultPreferences, ...onlineEvent })
  const picture = `${externalFiles}/gallery/1-20260912-201500.000-photo-6x4.jpg`
  await write(picture, 'a picture')
  await write(picture.replace('gallery/', 'gallery/thumbnails/').replace('.jpg', '.png'), 'a small picture')
  await uploadCreds()
  await addItemToQueue(picture, [newRequest({ action: email, body: 'Here it is:', email: 'emma@example.com' })])
  await cloud.forget('email')
  // Only the sending of mail fails. The row's error button is then named by its label and the
  // reason together: "Error Error uploading".
  await cloud.fail('email', { status: 503, only: 'POST' })
  setSpeed(4)
  await open()

  await openTab('Failed (1)')
  const failed = page.getByText('emma@example.com')
  await expect.element(failed).toBeVisible()
  await expect.element(button('Error Error uploading')).toBeVisible()
  // A failed request is listed under its own tab but still counts as left to send, which is why
  // sending out is possible from here.
  await openTab('Pending')
  await cloud.mend('email')
  await sendOut('Email')
  await expect.poll(sent).toMatchObject([{ recipients: [{ address: 'emma@example.com' }] }])

  await openTab('Successful')
  await expect.element(page.getByText('Uploaded Items: 1')).toBeVisible()
  // In the successful tab a message row is one big button that asks whether to send again. The
  // upload of the same picture can't be tapped.
  await button(/emma@example.com/).click()
  await button('Confirm').click()
  await expect.poll(sent).toHaveLength(2)
  // Until then the next button may be disabled under the finger.
  await expect.poll(() => SendOutQueue.shared.isBusy).toBe(false)

  // With the upload held, the run is sure to be still going when the stop button is tapped.
  await cloud.fail('storage', { status: 503, held: true, only: 'PUT' })
  // Confirming the resend has switched to the pending tab, where there is no reupload button.
  await openTab('Successful')
  await button('Reupload all Files').click()
  await button('Confirm').click()
  await cloud.untilHeld('storage')
  await button('Stop reuploading all files').click()
  await cloud.mend('storage')
  // The stopped upload was left unsent, so it goes out now by way of the gallery channel.
  await sendOut('Gallery')
  await openTab('Successful')
  await expect.element(page.getByText('Uploaded Items: 1')).toBeVisible()

  await button('Overview').click()
  // Titles and numbers run together in the text: one file online, one in the app, none pending.
  await expect.element(page.getByRole('dialog')).toHaveTextContent('Webgallery1In-app Gallery1In-app Gallery Pending0')
})

test('an operator deletes what nobody needs any more', async () => {
  // The preference brings up the notice on opening and keeps the reupload button disabled, even
  // with four failed rows in the list.
  updatePreferences({ gdprDisableUploads: true })
  const failed = (phoneNr: string) => ({ ...newRequest({ action: sms, phoneNr }), error: 'Event closed' })
  const sharing = ['+1', '+2', '+3', '+4'].map(failed)
  setQueue([{ path: '1-a.jpg', insertTime: 1, sharing }])
  const left = () => readQueue()?.flatMap(({ sharing }) => sharing.map(({ phoneNr }) => phoneNr))
  await open()
  await expect.element(page.getByRole('dialog')).toHaveTextContent('Your uploads are currently disabled')
  await button('OK').click()

  await openTab('Failed (4)')
  await expect.element(button('Reupload all Files')).toBeDisabled()
  await button('Error Event closed').first().click()
  await button('Confirm').click()
  await expect.poll(left).toEqual(['+2', '+3', '+4'])

  // From three rows: +2 is chosen, then all are, then +3 is taken out again. That leaves +2 and +4
  // to delete, hence the 2 on the button.
  await button('Delete').click()
  await button(/SMS \+2/).click()
  await button('Select all').click()
  await button(/SMS \+3/).click()
  await button('Delete selection (2)').click()
  await expect.poll(left).toEqual(['+3'])

  // While rows are being chosen, the first close just ends that and brings back the normal title.
  // The next one leaves the screen.
  await button('Delete').click()
  await button('Close').click()
  await expect.element(page.getByRole('heading', { name: 'Manage Uploads' })).toBeVisible()
  await expect.poll(() => button('Close').click().then(getRoute)).toBe('CloseEvent')
})
