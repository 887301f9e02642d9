/*
 * Plays an operator's visit to the reel gallery in a browser, with films that ffmpeg draws into
 * the gallery folder. `open` sets the event's preferences, puts the settings page on the
 * navigation stack and then mounts the whole stack view. The tests differ in when the films
 * appear: before the page opens, or while it already shows its empty notice.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { MMKV_PENDING_MIRTELO } from '../../core/storageKeys.ts'
import { storageDel, writeJson } from '../../core/store.ts'
import { externalFiles, makeFolder, write } from '../../platform/files.ts'
import { getRoute, push, reset } from '../../shell/navigation.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { touch } from '../../test/finger.ts'
import { onlineEvent } from '../../test/onlineEvent.ts'
import { followWindow } from '../../ui/layout.ts'

const folder = `${externalFiles}/mirtelo/gallery`
const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * An empty string while no video element is on the page. Decoded, so that tests can compare with
 * plain names although the address has %20 for a space.
 */
const shownFilm = () => decodeURIComponent(document.querySelector('video')?.src ?? '')

async function open() {
  setPreferences({ ...defaultPreferences, ...onlineEvent, sharingMethodGeneral: false, timeoutSharing: 1 })
  await page.viewport(800, 1280)
  followWindow()
  reset('Main')
  push('SettingsPage', { activePage: 'mirtelo_manage_gallery', enableBack: true })
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Landingscreen', 'Main') }} />)
}

async function makeReel(name: string, size: string) {
  await makeFolder(folder)
  const source = ['-f', 'lavfi', '-i', `testsrc=s=${size}:d=2`, '-pix_fmt', 'yuv420p']
  expect(await executeWithArguments([...source, '-y', `${folder}/${name}`])).toBe(true)
}

test('an operator opens a reel, goes on to the others, and shares it', async () => {
  // Made in the opposite order to the one expected: the last words "10.mp4" and "2.mp4" count as
  // 10 and 2, and "notes.txt" has no number, so it comes last.
  await makeReel('Party Square 10.mp4', '200x200')
  await makeReel('Party Portrait 2.mp4', '90x160')
  await write(`${folder}/notes.txt`, 'no film')
  await open()
  const tiles = page.getByRole('button', { name: /^(Party|notes)/ })
  await expect.element(tiles.first()).toBeVisible()
  expect(tiles.elements().map((tile) => tile.getAttribute('aria-label'))).toEqual([
    'Party Portrait 2.mp4',
    'Party Square 10.mp4',
    'notes.txt',
  ])
  await expect.element(button('notes.txt')).toBeDisabled()
  await expect.poll(() => document.querySelectorAll('button img')).toHaveLength(2)

  await touch(button('Party Square 10.mp4'))
  await expect.poll(shownFilm).toContain('/mirtelo/gallery/Party Square 10.mp4')
  // From the second of three files this leads to notes.txt, which gets no video element. The next
  // press goes round to the first file again.
  await button('Next').click()
  await expect.poll(shownFilm).toBe('')
  await button('Next').click()
  await expect.poll(shownFilm).toContain('Party Portrait 2.mp4')
  await expect.element(button('Send to...')).toBeVisible()
  await button('General').click()
  await expect.element(page.getByRole('img', { name: /\/mirtelo\/Party%20Portrait%202\.mp4$/ })).toBeVisible()
})

test('an event without reels says so, until one that was ordered is finished', async () => {
  // Stored before the page opens, so that its removal below is a change that the page notices.
  writeJson(MMKV_PENDING_MIRTELO, [7])
  await open()
  await expect.element(page.getByText("You don't have any reels created yet for this event.")).toBeVisible()
  expect(getRoute()).toBe('SettingsPage')
  await makeReel('Party Square 1.mp4', '200x200')
  // Comes after the film is written: the removal makes the page read the folder again, and the
  // film must be there by then.
  storageDel(MMKV_PENDING_MIRTELO)
  await expect.element(button('Party Square 1.mp4')).toBeVisible()
})
