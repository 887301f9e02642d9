/*
 * Drives the television's settings page in a browser, through the app's own stack of screens, and
 * compares what the operator sees with what reaches the preferences, the uploader, the log and the
 * files. Each test calls open() before it touches the page: that sets the preferences, renders and
 * navigates. Navigation and recorded calls are put back before each test, the preferences only by
 * open().
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { setSpeed } from '../../core/clock.ts'
import { holdFolder } from '../../core/guest.ts'
import { sendLogEvent } from '../../core/internet/analytics.ts'
import {
  defaultPreferences,
  type Preferences,
  readPreferences,
  setPreferences,
  updatePreferences,
} from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { restartBooth } from '../../platform/device.ts'
import { exists, externalFiles, put, remove } from '../../platform/files.ts'
import type { SettingsPageParams } from '../../settings/routes.ts'
import { getRoute, push, reset } from '../../shell/navigation.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { animationFolder } from '../animations/slots.ts'
import { readTelevision } from '../modes.ts'

// Spied modules still run their real code and only have their calls recorded. A test that presses
// the restart button has to replace restartBooth itself.
vi.mock('../../core/internet/analytics.ts', { spy: true })
vi.mock('../../event/sync/dataUploader.ts', { spy: true })
vi.mock('../../platform/device.ts', { spy: true })

const resources = `${externalFiles}/resources`
const tab = (name: string) => page.getByRole('tab', { name })
const row = (name: RegExp) => page.getByRole('button', { name })
const button = (name: string) => page.getByRole('button', { name, exact: true })
const toggle = (name: string) => page.getByRole('switch', { name })
const sheet = page.getByRole('dialog')

/**
 * The order of the spread matters: the mode comes after tvFunctionsNoTv, so
 * open('tvFunctionsNoTv') ends with it true, and the fields come last and win over both.
 */
async function open(mode: keyof Preferences, fields: Partial<Preferences> = {}, search?: SettingsPageParams['search']) {
  setPreferences({ ...defaultPreferences, eventID: 1, tvFunctionsNoTv: false, [mode]: true, ...fields })
  // The empty Main is spread last, so it wins over a collected one.
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main') }} />)
  push('SettingsPage', { activePage: 'menu_tv_functions', pageTitle: 'TV Functions', search })
}

beforeEach(async () => {
  await page.viewport(375, 812)
  setSpeed(20)
  reset('Main')
  // The counts in toHaveBeenCalledOnce start from here. This forgets calls but keeps replaced
  // implementations, so the restartBooth of the last test would stay replaced for one added after
  // it.
  vi.clearAllMocks()
})

test('an event without a settings tree gets a mode, and none again', async () => {
  await open('tvFunctionsNoTv')
  await expect.element(row(/^Connect to/)).toBeDisabled()
  await expect.element(page.getByText('Choose above what the TV shows.')).toBeVisible()

  await tab('Show Both').click()
  await expect.element(tab('Show Both')).toHaveAttribute('aria-selected', 'true')
  await expect.element(row(/^Slideshow time/)).toHaveTextContent('5 secs')
  expect(readPreferences()).toMatchObject({ externalScreen: true, tvFunctionsShowBoth: true, tvFunctionsNoTv: false })
  // One tap sends the whole set of modes in a single upload, one true and five false, so an
  // earlier mode can't stay on beside the new one.
  expect(vi.mocked(dataUploader).mock.calls).toEqual([
    [
      [
        { key: 'tv_functions_no_tv', val: false },
        { key: 'tv_functions_standby', val: false },
        { key: 'tv_functions_show_session', val: false },
        { key: 'tv_functions_slideshow', val: false },
        { key: 'tv_functions_show_both', val: true },
        { key: 'tv_functions_mosaic', val: false },
      ],
    ],
  ])

  // A tap on the tab that is already open is logged again but stores nothing: two log events,
  // still one upload. The log is polled first, so the upload is counted after the second tap has
  // been handled.
  await tab('Show Both').click()
  await expect.poll(() => vi.mocked(sendLogEvent).mock.calls).toEqual(Array(2).fill(['tv_functions_tab_both']))
  expect(dataUploader).toHaveBeenCalledOnce()

  await tab('No TV').click()
  await expect.element(row(/^Connect to/)).toBeDisabled()
  await expect.element(row(/^Slideshow time/)).not.toBeInTheDocument()
  expect(readPreferences().externalScreen).toBe(false)
})

test('the mode is in view on a phone, and a search ends without a television', async () => {
  await open('tvFunctionsShowBoth', {}, { key: 'show_both_tv_liveview', title: 'Liveview' })
  await expect.element(toggle('Liveview')).toBeVisible()
  // The key names a row, not a tab, so the search narrows the page to that row and leaves out
  // others of the same tab.
  await expect.element(toggle('Short Replay')).not.toBeInTheDocument()
  await expect.element(tab('Show Both')).toBeInViewport({ ratio: 0.9 })
  await page.viewport(812, 375)
  await expect.element(tab('No TV')).toBeInViewport()
  // Turned to landscape and back, the phone must have the chosen tab in view again without a tap.
  await page.viewport(375, 812)
  await expect.element(tab('Show Both')).toBeInViewport({ ratio: 0.9 })
  await expect.element(tab('Photo Mosaic')).toBeInViewport()
  await tab('Show Session').click()
  await expect.element(toggle('Liveview')).toBeVisible()
  await expect.element(toggle('Short Replay')).not.toBeInTheDocument()
  await tab('No TV').click()
  // Returning to the tab that the search began on doesn't bring the search back, so Short Replay,
  // left out at first, is there now.
  await tab('Show Both').click()
  await expect.element(toggle('Short Replay')).toBeVisible()
})

// Each case names a mode, the preference that turns its television to the right, and whether that
// one stays on once left is chosen. Four modes clear it; the mosaic is expected to keep it.
test.each<[mode: keyof Preferences, right: keyof Preferences, keepsRight: boolean]>([
  ['tvFunctionsStandby', 'standbyTvOrientationVerticalRight', false],
  ['tvFunctionsShowSession', 'showSessionTvOrientationVerticalRight', false],
  ['tvFunctionsSlideshow', 'showSlideshowVerticalOrientationRight', false],
  ['tvFunctionsShowBoth', 'showBothVerticalOrientationRight', false],
  ['tvFunctionsMosaic', 'mosaicVerticalRight', true],
])('%s: the television is turned to the other side', async (mode, right, keepsRight) => {
  await open(mode, { [right]: true })
  await toggle('Vertical TV Left').click()
  await expect.element(toggle('Vertical TV Left')).toBeChecked()
  // The preferences have another name in each mode. readTelevision gives them common ones, so a
  // single check serves all five cases.
  expect(readTelevision(readPreferences())).toMatchObject({ verticalLeft: true, verticalRight: keepsRight })
  expect(dataUploader).toHaveBeenCalledOnce()
})

test('a background of its own comes and goes with its file', async () => {
  await open('tvFunctionsStandby')
  const canvas = new OffscreenCanvas(16, 9)
  // Nothing is drawn, but some browsers refuse to convert a canvas that never had a context.
  canvas.getContext('2d')
  chooseFile(new File([await canvas.convertToBlob()], 'party.png', { type: 'image/png' }))
  await row(/^Custom Background/).click()
  await button('Select file').click()
  await button('Confirm').click()
  await expect.element(row(/^Custom Background/)).toHaveTextContent('Uploaded')
  // The mode's prefix goes before the chosen name: party.png is stored as standbyparty.png.
  expect(readPreferences().standbyTvCustomBackgroundFile).toBe(`${resources}/standbyparty.png`)

  await row(/^Custom Background/).click()
  await button('Remove: standbyparty.png').click()
  await page.getByRole('dialog', { name: 'Confirmation' }).getByRole('button', { name: 'Confirm' }).click()
  await expect.element(row(/^Custom Background/)).toHaveTextContent('None')
  // The row's text doesn't tell whether the file is gone yet, so that is polled separately.
  await expect.poll(() => exists(`${resources}/standbyparty.png`)).toBe(false)
})

test('an advertisement waits for a possible number of slides', async () => {
  const stored = () => {
    const { advertisement, advertisementAfterSlides } = readTelevision(readPreferences())
    return [advertisement, advertisementAfterSlides]
  }
  await open('tvFunctionsSlideshow')
  chooseFile(
    new File([await (await fetch('/assets/art/party/closing.mp4')).blob()], 'promo.mp4', { type: 'video/mp4' }),
  )
  await row(/^Show Advertisement/).click()
  await button('Select file').click()
  const slides = page.getByRole('textbox', { name: 'Show ad after every' })
  await slides.fill('6')
  await button('Confirm').click()
  await expect.element(page.getByText('Error: minimum 1 slide, maximum 5 slides.')).toBeVisible()
  // A 6 is refused together with the file chosen beside it: both values are still those from
  // before.
  expect(stored()).toEqual(['', 1])

  await slides.fill('3')
  await button('Confirm').click()
  await expect.poll(stored).toEqual([`${resources}/slideshowpromo.mp4`, 3])
  await expect.element(sheet).not.toBeInTheDocument()

  // Opened again, the sheet accepts a new number alone: 3 becomes 2 and the file stays.
  await row(/^Show Advertisement/).click()
  await slides.fill('2')
  await button('Confirm').click()
  await expect.poll(stored).toEqual([`${resources}/slideshowpromo.mp4`, 2])
})

test('the booth starts anew to find the television, once it has the animations', async () => {
  // It has to resolve, because Connection closes its loader only after the restart, and the last
  // step needs the page free again.
  vi.mocked(restartBooth).mockResolvedValue(undefined)
  await open('tvFunctionsShowSession')
  // A plain file where the folder belongs makes fetching the animations fail, so the tap ends in
  // the error and not in the question.
  await put(animationFolder, new Blob(['no folder']))
  await row(/^Connect to/).click()
  await expect.element(page.getByText('An error has occurred, please try again.')).toBeVisible()
  await button('OK').click()
  await remove(animationFolder)

  await row(/^Connect to/).click()
  await expect.element(button('Reboot Kalvion and Connect')).toBeVisible()
  // Stands in for a change from elsewhere while the question is open. Show Session stays true all
  // along, so No TV has to win over it for the sheet to close.
  updatePreferences({ tvFunctionsNoTv: true })
  await expect.element(sheet).not.toBeInTheDocument()
  updatePreferences({ tvFunctionsNoTv: false })

  // As long as this is held, whenNoGuest() puts the restart off and only the loader shows.
  // Releasing it runs the restart at once, which is why the check after release() doesn't poll.
  const release = holdFolder('photo of guests who have left', () => {})
  await row(/^Connect to/).click()
  await button('Reboot Kalvion and Connect').click()
  await expect.element(page.getByRole('dialog', { name: 'Loading...' })).toBeVisible()
  expect(restartBooth).not.toHaveBeenCalled()
  release()
  expect(restartBooth).toHaveBeenCalledOnce()
  expect(readPreferences().externalScreen).toBe(true)

  await row(/^Custom animations/).click()
  await expect.poll(getRoute).toBe('SettingsPageModalAnimation')
})
