/*
 * Follows guests through the sharing pages in a real browser: typing an address, walking away,
 * discarding, retaking and saying goodbye. `openSharing` prepares a result and its preferences,
 * and the tests then read the route, the stored result, the queue and the files. Many of them stop
 * the clock with `setSpeed(0)` and move it by `pass`, so that timeouts are reached exactly.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { pass, setSpeed } from '../core/clock.ts'
import { readPreferences } from '../core/preferences.ts'
import type { ExperienceSessionData } from '../core/records.ts'
import { exists } from '../platform/files.ts'
import { readResult } from '../queue/results.ts'
import { getEntries, getRoute, reset } from '../shell/navigation.ts'
import { getCurrent, makeLayout } from '../test/sessions.ts'
import { mediaPath, name, openSharing, queued, sessionType } from '../test/sharing.tsx'
import { followWindow } from '../ui/layout.ts'

/**
 * Without `exact`, "Send" would also match "Send to...", and a single letter the name of many
 * keys.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
const address = page.getByRole('textbox', { name: 'Email address' })

// Some tests change the size of the window, so each starts again from an upright one.
beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
})

/** With a finger, key by key. The clock stands still: on a busy machine the finger would stay for a second letter. */
async function type(keys: Iterable<string>) {
  setSpeed(0)
  for (const key of keys) await button(key).click()
  setSpeed(1)
}

test('a guest types an address, and the message waits in the queue before the booth says goodbye', async () => {
  await openSharing({ disclaimerAllFunctions: true, timeoutSharing: 60, timeoutThanks: 1 })
  await button('Email').click()
  await expect.element(address).toHaveFocus()
  await type('ro@example')
  await page.getByRole('checkbox').click()
  // The tick alone isn't enough: the address still lacks its ending. Further down the address is
  // whole and the tick is missing.
  await expect.element(button('Send')).toBeDisabled()
  await type('.com')
  await expect.element(button('Send')).toBeEnabled()
  await page.getByRole('checkbox').click()
  await expect.element(button('Send')).toBeDisabled()
  await page.getByRole('checkbox').click()

  // Someone corrects the name in the middle of the address.
  await type([...Array(12).fill('Cursor left'), 's', 'a', 'Shift', 'X', 'Delete'])
  await expect.element(address).toHaveValue('rosa@example.com')
  // A real keyboard writes at the same place as the drawn keys, in the middle of the address.
  await userEvent.keyboard('n')
  await expect.element(address).toHaveValue('rosan@example.com')

  setSpeed(0)
  await button('Send').click()
  const shared = page.getByText('Succesfully shared!')
  await expect.element(shared).toBeVisible()
  // "Send" only notes the address with the result. The queue stays empty until the guests confirm
  // that they are done.
  expect(readResult(mediaPath)?.collectedEntries).toMatchObject([{ email: 'rosan@example.com', url: mediaPath }])
  // The message stays for three seconds: still there after 2,900 milliseconds, gone after 100
  // more.
  await pass(2900)
  expect(getRoute()).toBe('SharingPage')
  await expect.element(shared).toBeVisible()
  await pass(100)
  await expect.element(shared).not.toBeVisible()
  setSpeed(1)
  expect(queued()).toEqual([])

  await button('Email').click()
  await expect.element(address).toHaveValue('')
  await button('Close').click()
  await expect.poll(getRoute).toBe('SharingPage')
  // The goodbye lasts only a second here, so the clock stands still while it is looked at.
  setSpeed(0)
  await button('Confirm').click()
  await expect.poll(getRoute).toBe('Thanks')
  // One entry for the file, with both the message and the upload.
  expect(queued()).toEqual([[name, 'rosan@example.com', 'aws']])
  expect(readResult(mediaPath)).toBeUndefined()
  expect(readPreferences().sessionID).toBe(8)
  await expect.element(page.getByText('See you on the next one!')).toBeVisible()
  setSpeed(1)
  await expect.poll(getRoute).toBe('Main')
})

test.each([
  ['upright', 800, 1280, '0 0 834 1194'],
  ['lying', 1280, 800, '0 0 1422 800'],
])('guests are thanked by a scene that fits %s screens', async (_, width, height, drawnFor) => {
  await page.viewport(width, height)
  await openSharing()
  reset('Thanks', { sessionType })
  // The `viewBox` tells which of the two drawings was chosen.
  await expect.poll(() => document.querySelector('[data-route="Thanks"] svg')?.getAttribute('viewBox')).toBe(drawnFor)
})

test('guests see every key and what they agree to on a small display', async () => {
  await page.viewport(1024, 600)
  await openSharing({ disclaimerAllFunctions: true })
  await button('Email').click()
  // A piece counts as seen when at least 95 percent of it is inside the window.
  for (const piece of [button('_'), page.getByRole('checkbox'), button('Terms of service')])
    await expect.element(piece).toBeInViewport({ ratio: 0.95 })
})

test('a held key repeats until the finger leaves it', async () => {
  await openSharing({ timeoutSharing: 60 })
  await button('Email').click()
  await type('abc')
  const key = button('Delete').element()
  // A click would let go at once. Sent alone, this event leaves the key held until `pointerup`
  // follows.
  key.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  await expect.element(address).toHaveValue('')
  key.dispatchEvent(new PointerEvent('pointerup', { bubbles: true }))
  // A key that still repeated would delete this letter as well.
  await type('d')
  await expect.element(address).toHaveValue('d')
})

test('a photo goes online when its guests walk away, also from an open page', async () => {
  setSpeed(0)
  await openSharing({
    timeoutSharing: 20,
    timeoutThanks: 0,
    sharingMethodQr: true,
    eventToken: 'token',
    userToken: 'user',
  })
  // One second short of the 20 after which the guests count as gone.
  await pass(19_000)
  expect(getRoute()).toBe('SharingPage')
  await button('QR').click()
  const link = page.getByRole('img', { name: /user\?next=7&file=7-20260912-200000.000-photo-2x6.jpg/ })
  await expect.element(link).toBeVisible()
  // The open QR page outlasts those 20 seconds. It is left between 59 and 61 seconds after the
  // last touch.
  await pass(59_000)
  expect(getRoute()).toBe('ShareQR')
  await pass(2000)
  await expect.poll(getRoute).toBe('Main')
  // Nobody named a recipient, so the upload is all that is queued.
  expect(queued()).toEqual([[name, 'aws']])
})

test('of a result that nobody wants nothing stays', async () => {
  await openSharing({ timeoutSharing: 60 })
  await button('Close').click()
  // Cancelling has to leave the guests where they were, so the question can be asked a second
  // time.
  await button('Cancel').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await button('Close').click()
  // Looked up inside the dialog, as the page may have a button of the same name.
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click()
  await expect.poll(getRoute).toBe('Main')
  await expect.poll(() => exists(mediaPath)).toBe(false)
  expect(readResult(mediaPath)).toBeUndefined()
  expect(queued()).toEqual([])
})

test('guests may take their photos again', async () => {
  await openSharing({ timeoutSharing: 60, retakePhotoVideo: true, timeoutRetake: 30 })
  await button('Retake').click()
  await button('Yes, Restart Session').click()
  await expect.poll(getRoute).toBe('Session')
  // Pages on their way out are still listed and would spoil the count. Two remaining entries show
  // that the new session wasn't piled on top of the sharing page.
  expect(getEntries().filter(({ phase }) => phase !== 'leaving')).toHaveLength(2)
  await expect.poll(() => exists(mediaPath)).toBe(false)
})

test('guests may go through their experience again, whose music has ended their session', async () => {
  const experienceSessionData = { key: 'disco', template: makeLayout(1) } as ExperienceSessionData
  const settings = { retakePhotoVideo: true, timeoutRetake: 30, experienceBoothEnabled: true, experienceSessionData }
  await openSharing({ timeoutSharing: 60, ...settings })
  reset('SharingPage', { mediaPath, sessionType, fromProcessPage: true })
  await button('Retake').click()
  await button('Yes, Restart Session').click()
  await expect.poll(getRoute).toBe('Session')
  // The chosen experience has to outlive the retake, or the new session wouldn't know what to
  // play.
  expect(readPreferences().experienceSessionData).toEqual(experienceSessionData)
  // Ends the session that the retake has started, so that it doesn't run on into the next test.
  getCurrent()?.cancel()
})

test('who has begun to share a photo keeps it', async () => {
  await openSharing({ timeoutSharing: 60, sharingMethodAirdrop: true, retakePhotoVideo: true, timeoutRetake: 30 })
  await expect.element(button('Retake')).toBeVisible()
  // Opening the e-mail page is enough, even without an address: from then on the guests can only
  // confirm.
  await button('Email').click()
  await button('Close').click()
  await expect.element(button('Confirm')).toBeVisible()
  await expect.element(button('Retake')).not.toBeInTheDocument()
  await expect.element(button('Close')).not.toBeInTheDocument()
  // To hand over the file itself takes nothing of that back.
  await button('Send to...').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click()
  await expect.element(button('Confirm')).toBeVisible()
  // `query` looks once without waiting, which will do since the line above has waited for the
  // page.
  expect(button('Close').query()).toBeNull()
})
