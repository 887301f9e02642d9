/*
 * Runs the whole gallery in a browser, inside the real stack of screens, with copied pictures as
 * its files. `open` sets the preferences, lays out the files with their thumbnails and enters the
 * gallery from the main screen, so going back has somewhere to lead. The tests then cover
 * browsing, sharing, removing, the passcode and the overview of what is pending.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { NoticeBanner } from '../../app/NoticeBanner.tsx'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { deleteFile } from '../../core/log/debugLog.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { copyAsset, externalFiles, list, remove } from '../../platform/files.ts'
import { readQueue } from '../../queue/records.ts'
import { getRoute, goBack, push, reset } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { followWindow } from '../../ui/layout.ts'

// With `spy` the real function still runs, until a test puts another in its place.
vi.mock('../../core/log/debugLog.ts', { spy: true })

const gallery = `${externalFiles}/gallery`
/**
 * Each tenth session is a video: of 40 sessions, 10, 20, 30 and 40 are, which leaves 36 photos.
 * Session 3 gives `3-20260912-201503.000-photo-4x6.jpg`.
 */
const nameOf = (session: number) =>
  `${session}-20260912-2015${String(session).padStart(2, '0')}.000-${session % 10 ? 'photo-4x6.jpg' : 'video.mp4'}`
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const tile = (session: number) => button(nameOf(session))

async function open(count: number, settings: Partial<Preferences> = {}, params: Routes['Gallery'] = {}) {
  setPreferences({ ...defaultPreferences, eventID: 7, ...settings })
  for (let session = 1; session <= count; session++) {
    await copyAsset('art/guests/couple.png', `${gallery}/${nameOf(session)}`)
    await copyAsset('art/guests/couple.png', `${gallery}/thumbnails/${nameOf(session).replace(/\.\w+$/, '.png')}`)
  }
  await page.viewport(800, 1280)
  followWindow()
  reset('Main', {})
  push('Gallery', params)
  await render(
    <>
      <StackView screens={{ ...collectScreens(), ...emptyScreens('Main', 'ScanQREvent') }} />
      <NoticeBanner />
    </>,
  )
}

test('an operator looks through the kinds of session, and comes back from a photo to where it was', async () => {
  await open(40, { gallerySortOrder: 'group' })
  await button('Photo (36)').click()
  await expect.element(tile(39)).not.toBeInTheDocument()
  await button('Video (4)').click()
  await button('Photo (36)').click()

  // The second click on the photos has brought back the tiles that the first one hid.
  await expect.element(tile(39)).toBeVisible()
  const scroller = tile(39).element().closest('[class*=list]') as HTMLElement
  // The list grows as it measures its rows.
  await expect.poll(() => Object.assign(scroller, { scrollTop: 1500 }).scrollTop).toBe(1500)
  await tile(12).click()
  await expect.poll(getRoute).toBe('SharingPage')
  const { scrollTop } = scroller
  // The click may have moved it, to see all of the tile.
  expect(scrollTop).toBeGreaterThan(500)
  goBack()
  await expect.element(tile(12)).toBeVisible()
  // It is still the same element. Had the gallery been taken out of the page meanwhile, its
  // position would be 0.
  expect(scroller.scrollTop).toBe(scrollTop)
})

test('several files are shared in the order in which they were chosen', async () => {
  setSpeed(10)
  await open(4)
  await button('Share').click()
  await expect.element(button('Share (0)')).toBeDisabled()
  for (const session of [3, 1, 4]) await tile(session).click()
  // A tile shows its place in the selection. Chosen as 3, 1, 4, the last is third, and it moves up
  // to second once 3 is dropped.
  await expect.element(tile(4)).toHaveTextContent(/^3/)
  await tile(3).click()
  await expect.element(tile(4)).toHaveTextContent(/^2/)
  await button('Select all').click()
  // Selecting all and then none empties the selection, so only the two chosen next are counted.
  await button('Deselect all').click()
  for (const session of [2, 4]) await tile(session).click()
  await button('Share (2)').click()
  await expect.element(page.getByText('1/2')).toBeVisible()

  goBack()
  await expect.element(page.getByText('Total Gallery (4)')).toBeVisible()
  // Tiles have this attribute only while selecting, so its absence shows that coming back has
  // ended the selection.
  await expect.element(tile(2)).not.toHaveAttribute('aria-pressed')
})

test('removed files leave nothing behind, and one that stays keeps its place in the queue', async () => {
  setSpeed(10)
  await open(3, { externalScreen: true, tvFunctionsShowSession: true, showSessionTvPhotoCarousel: true })
  // All three must be in the carousel first, or the check at the end would not show that removed
  // files leave it.
  await expect.poll(() => readPreferences().exScreenCarouselFiles).toHaveLength(3)
  const kept = nameOf(2)
  // The answer is the reason of a failure, or undefined once the file is gone. One file fails
  // here, and the other two are really removed.
  vi.mocked(deleteFile).mockImplementation(async (path) => {
    if (path.endsWith(kept)) return 'EBUSY'
    await remove(path)
  })
  await button('Gallery options').click()
  await button('Remove Media').click()
  for (const session of [1, 2, 3]) await tile(session).click()
  await button('Remove Selected Files (3)').click()
  await button('Cancel').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  expect(deleteFile).not.toHaveBeenCalled()
  // Cancelling has kept the selection, so the button still counts three.
  await button('Remove Selected Files (3)').click()
  await button('Confirm').click()

  await expect.element(page.getByText('Some files could not be removed. Please try again.')).toBeVisible()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await expect.element(page.getByText('Total Gallery (1)')).toBeVisible()
  // The file that could not be removed must survive everywhere: in the queue, in the carousel and
  // with its thumbnail.
  expect(readQueue()?.map(({ path }) => path)).toEqual([kept])
  expect(readPreferences().exScreenCarouselFiles).toMatchObject([{ path: `file://${gallery}/${kept}` }])
  expect((await list(`${gallery}/thumbnails`))?.map(({ name }) => name)).toEqual([kept.replace('.jpg', '.png')])
})

const locked = { passwordRequired: true, passcode: '01234' }
const dialog = (name: string) => page.getByRole('dialog', { name })
const passcode = dialog('Passcode for a full event access')

async function typePasscode() {
  for (const digit of locked.passcode) await button(digit).click()
}

test('who manages a restricted gallery needs the passcode, or the code of the event', async () => {
  await open(1, { ...locked, restrictManageGallery: true })
  await button('Gallery options').click()
  await typePasscode()
  await expect.element(dialog('Manage Gallery')).toBeVisible()

  setSpeed(0)
  // A minute without a touch counts as abandoned: the sheet closes and the visit ends, so the next
  // request is checked anew.
  await pass(60_000)
  setSpeed(10)
  await expect.element(dialog('Manage Gallery')).not.toBeInTheDocument()
  // With the passcode off and the QR code required, the same button leads to the scanner instead.
  setPreferences({ ...readPreferences(), passwordRequired: false, qrRequired: true })
  await button('Gallery options').click()
  await expect.poll(getRoute).toBe('ScanQREvent')
})

test('what is as good as the menu asks like the menu, once a visit, and goes on with what was wanted', async () => {
  setSpeed(10)
  await open(2, locked)
  await button('Gallery options').click()
  await button('Remove Media').click()
  // Closing the passcode drops the request, so no selection starts.
  await passcode.getByRole('button', { name: 'Close' }).click()
  await expect.element(tile(1)).not.toHaveAttribute('aria-pressed')
  await button('Gallery options').click()
  await button('Remove Media').click()
  await typePasscode()
  await expect.element(tile(1)).toHaveAttribute('aria-pressed', 'false')
  await button('Close').click()
  await button('Gallery options').click()
  await button('Remove Media').click()
  // The passcode typed before still counts in this visit, so selecting starts at once.
  await expect.element(tile(1)).toHaveAttribute('aria-pressed', 'false')
})

test("downloads that a passcode protects leave guests in the gallery, others' don't", async () => {
  setSpeed(10)
  await open(1, locked)
  await button('Gallery options').click()
  await button('Enable Download from Cloud').click()
  await typePasscode()
  // With the downloads on, the passcode also guards the way out, so there is no button back.
  await expect.element(button('Back')).not.toBeInTheDocument()
  await button('Pending overview').click()
  await button('Manage Uploads').click()
  // Switching the downloads on has ended the visit, so managing the uploads asks again, although
  // the passcode was typed a moment ago.
  await passcode.getByRole('button', { name: 'Close' }).click()
  await button('Gallery options').click()
  await button('Disable Download from Cloud').click()
  await passcode.getByRole('button', { name: 'Close' }).click()
  // The downloads are still on, as the passcode was not given to stop them. Without protection
  // they no longer hold anybody here.
  setPreferences({ ...readPreferences(), passwordRequired: false })
  await button('Back').click()
  await expect.poll(getRoute).toBe('Main')
})

test('whoever was let in sees at once what is pending, and only once', async () => {
  await open(2, {}, { allowAccessPending: true })
  const overview = page.getByRole('dialog', { name: 'Pending overview' })
  await expect.element(overview).toHaveTextContent(/Pending Download\(s\)0/)
  await page.getByRole('tab', { name: 'Upload' }).click()
  await expect.element(overview).toHaveTextContent(/Successful Upload\(s\)2Pending Upload\(s\)0Failed Upload\(s\)0/)
  await button('Manage Uploads').click()
  await expect.poll(getRoute).toBe('Queue')
  goBack()
  await expect.element(page.getByText('Total Gallery (2)')).toBeVisible()
  // The gallery resets the parameters that opened the overview as soon as it has used them, so
  // coming back does not open it again.
  await expect.element(overview).not.toBeInTheDocument()
})
