/*
 * Drives the settings pages of both booths in a browser, from the tabs through the question and
 * the download to the rows, and checks the preferences that result. `open` sets the preferences
 * and shows a page; the tests then leave and reopen it to see what goes on without it. Downloads
 * are made to fail or are counted through `cloud`, while the mirror box is replaced by mocked
 * answers.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { followTheme } from '../../app/watchers/followTheme.ts'
import { setSpeed, sleep } from '../../core/clock.ts'
import {
  defaultPreferences,
  type Preferences,
  readPreferences,
  setPreferences,
  updatePreferences,
} from '../../core/preferences.ts'
import { onChange } from '../../core/store.ts'
import { lockOrientation } from '../../platform/browser/orientation.ts'
import { put, remove } from '../../platform/files.ts'
import { getBanner } from '../../shell/banner.ts'
import { getEntries, goBack, push } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { checkIfBoxIsFound } from '../box/checkIfBoxIsFound.ts'
import { pairBox } from '../box/pairing.ts'
import { getExperiences } from '../experience/pack.ts'
import { mirrorAudios } from '../mirror/paths.ts'
import { experienceBooth, mirrorBooth } from './booths.ts'
import { finishSetUp } from './setUp.ts'

// With `spy` the real functions keep running and their calls are recorded, until a test sets
// another answer.
vi.mock('../../platform/browser/orientation.ts', { spy: true })
vi.mock('../box/checkIfBoxIsFound.ts', { spy: true })
vi.mock('../box/pairing.ts', { spy: true })

const tab = (name: string) => page.getByRole('tab', { name })
const row = (name: RegExp) => page.getByRole('button', { name })
const button = (name: string) => page.getByRole('button', { name, exact: true })
const dialog = (name: string) => page.getByRole('dialog', { name })
const anyDialog = page.getByRole('dialog')
const downloading = dialog('Downloading files...')
const connect = row(/^Connect to Solvane/)

/**
 * Reads both fields at once, so a test that expects one booth to be on also proves that the other
 * is off.
 */
const isOn = () => {
  const { mirrorBoothEnabled: mirror, experienceBoothEnabled: experience } = readPreferences()
  return { mirror, experience }
}
const none = { mirror: false, experience: false }

/**
 * Starts from the defaults, over which `fields` win. The preferences must be set before the page
 * is drawn, because on mounting it decides by them whether to check the files.
 */
async function open(name: 'mirrorbooth' | 'experience_booth', fields: Partial<Preferences> = {}) {
  setPreferences({ ...defaultPreferences, eventID: 1, ...fields })
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main') }} />)
  push('SettingsPage', { activePage: `menu_${name}`, pageTitle: 'Booth' })
}

// Clearing the mocks empties their recorded calls but keeps their implementations, so the box is
// set to "not found" anew for each test. Tests here also make `assets` fail and count its calls,
// so both are put back.
beforeEach(async () => {
  await page.viewport(800, 1280)
  setSpeed(20)
  vi.clearAllMocks()
  vi.mocked(checkIfBoxIsFound).mockResolvedValue(false)
  await cloud.mend('assets')
  await cloud.forget('assets')
})

test('the mirror booth takes the place of the other, is set up once, and stands upside down', async () => {
  await open('mirrorbooth', { experienceBoothEnabled: true })
  await expect.element(tab('Disabled')).toHaveAttribute('aria-selected', 'true')
  await expect.element(connect).not.toBeInTheDocument()

  // The click clears both fields before it sets this one, which is how the experience booth goes
  // off. Files are missing, so `checkBooth` answers false and the question comes before the
  // download.
  await tab('Enabled').click()
  await dialog('Mirror Booth').getByRole('button', { name: 'Continue' }).click()
  await expect.element(downloading).toBeVisible()
  await expect.element(connect).toBeVisible()
  await expect.element(tab('Enabled')).toHaveAttribute('aria-selected', 'true')
  expect(isOn()).toEqual({ ...none, mirror: true })
  expect(await mirrorBooth.isInstalled()).toBe(true)
  // The set-up restores the orientation itself once the files have arrived and the booth is still
  // on.
  expect(lockOrientation).toHaveBeenLastCalledWith('portrait-secondary')

  await page.getByRole('switch', { name: 'Enable Game Center Button' }).click()
  await expect.poll(() => readPreferences().mirrorBoothGameCentreEnabled).toBe(true)
  await row(/^Direct to Mirror Booth Branding/).click()
  await expect.element(page.getByRole('heading', { name: 'Mirror Booth Branding' })).toBeVisible()
  goBack()

  await tab('Disabled').click()
  await expect.element(connect).not.toBeInTheDocument()
  expect(isOn()).toEqual(none)
  expect(lockOrientation).toHaveBeenLastCalledWith(undefined)
  // The files are there from the first time, so the check leads straight to the rows without a
  // question.
  await tab('Enabled').click()
  await expect.element(connect).toBeVisible()
  await expect.element(anyDialog).not.toBeInTheDocument()
})

test('a booth whose files cannot be had, or are not wanted, is off again', async () => {
  // The booth is on in the preferences but lacks its files, so the question comes on mounting.
  // Closing it runs `decline`, which clears the preference.
  await open('mirrorbooth', { mirrorBoothEnabled: true })
  await dialog('Mirror Booth').getByRole('button', { name: 'Close' }).click()
  expect(isOn()).toEqual(none)

  // No folder: nothing can be unpacked there.
  await remove(mirrorAudios)
  await put(mirrorAudios, new Blob(['voices']))
  await tab('Enabled').click()
  await button('Continue').click()
  // The preference is already cleared by now. The error still shows because its sheet depends on
  // the step alone, unlike the question and the loader.
  await expect.element(page.getByText(/^The files cannot be downloaded/)).toBeVisible()
  await button('OK').click()
  await expect.element(tab('Disabled')).toHaveAttribute('aria-selected', 'true')
  expect(isOn()).toEqual(none)

  // Leaving with the question open counts as a no. The clean-up on unmount switches the booth off,
  // hence the poll.
  await tab('Enabled').click()
  await expect.element(button('Continue')).toBeVisible()
  goBack()
  await expect.poll(isOn).toEqual(none)
})

test('without internet there are no experiences, also for who has left the page meanwhile', async () => {
  // The 503 stands for a missing connection.
  await cloud.fail('assets', { status: 503 })
  await open('experience_booth')
  await tab('Enabled').click()
  await dialog('Experience Booth').getByRole('button', { name: 'Continue' }).click()
  await expect.element(dialog('Error')).toBeVisible()
  expect(isOn()).toEqual(none)
  await button('OK').click()

  await tab('Enabled').click()
  await button('Continue').click()
  await expect.element(downloading).toBeVisible()
  goBack()
  // Leaving doesn't stop a download, and the clean-up acts on an open question only, so the booth
  // is still on here. It goes off when the set-up fails, though no page is left to show the error.
  expect(isOn()).toEqual({ ...none, experience: true })
  await expect.poll(isOn).toEqual(none)
})

test('a set-up that was cut short goes on at the next start', async () => {
  await remove(mirrorAudios)
  setPreferences({ ...defaultPreferences, mirrorBoothEnabled: true })
  // No page is drawn in this test: `finishSetUp` finds the booth that is on, sees that files are
  // missing and fetches them without a question.
  await finishSetUp()
  expect(await mirrorBooth.isInstalled()).toBe(true)

  await cloud.fail('assets', { status: 503 })
  setPreferences({ ...defaultPreferences, experienceBoothEnabled: true })
  // The experience booth needs a pack of its own, which the 503 keeps away, so the same call now
  // ends by switching the booth off.
  await finishSetUp()
  expect(isOn()).toEqual(none)
})

test('the experience booth is set up, then dark, and comes to rest', async () => {
  // Makes the page react to the change of theme that `refresh` brings about. What `followTheme`
  // returns ends that after the test.
  onTestFinished(followTheme())
  await open('experience_booth', { mirrorBoothEnabled: true })
  await tab('Enabled').click()
  await button('Continue').click()
  await expect.element(downloading).toBeVisible()
  // Whoever comes back in the middle waits for the same files.
  goBack()
  await expect.element(downloading).not.toBeInTheDocument()
  // `isSettingUp` is true at this point, so the new page joins the promise kept in `underWay`
  // rather than starting a second set-up. The single download counted below proves it.
  push('SettingsPage', { activePage: 'menu_experience_booth' })
  await expect.element(downloading).toBeVisible()
  await expect.element(row(/^Manage Experiences/)).toBeVisible()
  expect(isOn()).toEqual({ ...none, experience: true })
  expect(await experienceBooth.isInstalled()).toBe(true)
  const downloads = async () => (await cloud.calls('assets')).filter(({ path }) => path.includes('experiencebooth'))
  expect(await downloads()).toHaveLength(1)

  goBack()
  // One tile is put in so that its removal can be seen: the page finds its files, and `refresh`
  // empties the list and sets the dark theme.
  updatePreferences({ experienceBoothItems: [[{ name: 'A', key: 'a' }]] as Preferences['experienceBoothItems'] })
  push('SettingsPage', { activePage: 'menu_experience_booth' })
  // The key of the entry on top. Another key there means that the page was built anew.
  const opened = getEntries().at(-1)?.key
  await expect.poll(() => readPreferences()).toMatchObject({ appTheme: 'dark', experienceBoothItems: [] })
  // Its page is built anew in the other colours, and finds all as it should be.
  await expect.poll(() => getEntries().at(-1)?.key).not.toBe(opened)
  // The rebuilt page checks its files and refreshes as well. If that changed the store and rebuilt
  // the page again, it would never end, so no change may be reported during the 30,000 ms of the
  // test's clock.
  const changed = vi.fn()
  onTestFinished(onChange(changed))
  await expect.element(row(/^Manage Experiences/)).toBeVisible()
  await sleep(30_000)
  await expect.element(anyDialog).not.toBeInTheDocument()
  expect(changed).not.toHaveBeenCalled()
  // One for the set-up, and one for each `refresh`, on reopening and on rebuilding in dark: 1 + 2
  // = 3.
  expect((await downloads()).length).toBeLessThanOrEqual(3)
})

test('the operator chooses experiences, at least one', async () => {
  await experienceBooth.install()
  await open('experience_booth', { experienceBoothEnabled: true })
  // Takes the shape in which the preference stores a choice, so that the two can be compared.
  const all = (await getExperiences()).map(({ key, name }) => ({ value: key, label: name }))
  const options = dialog('Manage Experiences').getByRole('listitem').getByRole('button')
  const chosen = () => options.all().filter((option) => option.element().ariaPressed === 'true')
  const visible = () => readPreferences().experienceBoothItemsVisible
  await row(/^Manage Experiences/).click()
  // Nothing is stored yet, and an empty choice marks every experience.
  await expect.poll(chosen).toHaveLength(all.length)
  await button('Confirm').click()
  await expect.poll(() => visible().toSorted()).toEqual(all.toSorted())

  await row(/^Manage Experiences/).click()
  await expect.poll(chosen).toHaveLength(all.length)
  // Each option starts out pressed, so one click takes it away. With none left, `save` shows the
  // banner and returns before it writes, and the earlier choice stays.
  for (const option of options.all()) await option.click()
  await button('Confirm').click()
  await expect.poll(() => getBanner().message).toBe('SETTINGS_EXPERIENCE_BOOTH_CHOOSE_EXPERIENCES_MINIMUM')
  expect(visible()).toHaveLength(all.length)

  // A list holding one empty list differs from an empty list, so the poll can tell that the switch
  // has cleared it.
  updatePreferences({ experienceBoothItems: [[]] })
  await page.getByRole('switch', { name: 'Show Experiences Only' }).click()
  await expect
    .poll(() => readPreferences())
    .toMatchObject({ experienceBoothExperiencesOnly: true, experienceBoothItems: [] })
})

test('a box that is plugged in is paired, and again when the operator asks for it', async () => {
  await mirrorBooth.install()
  await open('mirrorbooth', { mirrorBoothEnabled: true })
  await expect.element(page.getByText('Status: Solvane not found.: Not Connected')).toBeVisible()
  // Does nothing until `pairBox` is called. From then on it resolves that call's promise, so the
  // test decides how long pairing lasts and how it ends. Hence the wait for the loader before the
  // first answer.
  let answer = (_: boolean) => {}
  const asked = () =>
    new Promise<boolean>((resolve) => {
      answer = resolve
    })
  vi.mocked(pairBox).mockImplementation(asked)
  // From here the box counts as plugged in, and pairing begins without a tap.
  vi.mocked(checkIfBoxIsFound).mockResolvedValue(true)
  await expect.element(dialog('Activating box...')).toBeVisible()
  answer(false)
  await expect.element(page.getByText('Status: Activation needed: Not Connected')).toBeVisible()
  expect(getBanner()).toMatchObject({ message: 'SETTINGS_MIRROR_BOOTH_SOLVANE_ACTIVATING_ERROR', kind: 'error' })

  await button('Activate').click()
  // The button goes as soon as pairing runs, before there is an answer.
  await expect.element(button('Activate')).not.toBeInTheDocument()
  // The mocked `pairBox` writes no preferences, so the test marks the box as activated itself,
  // before it reports success.
  updatePreferences({ mirrorBoothBoxActivatedForSession: true })
  answer(true)
  await expect.element(page.getByText('Status: Connected & running: Connected')).toBeVisible()
  expect(getBanner().message).toBe('SETTINGS_MIRROR_BOOTH_SOLVANE_ACTIVATING_SUCCESS')
  // Once when the box was found, once for the button.
  expect(pairBox).toHaveBeenCalledTimes(2)
})

test('the experience booth tries again when its page is opened again', async () => {
  vi.mocked(pairBox).mockResolvedValue(false)
  vi.mocked(checkIfBoxIsFound).mockResolvedValue(true)
  await experienceBooth.install()
  await open('experience_booth', { experienceBoothEnabled: true, appTheme: 'dark' })
  await expect.element(page.getByText(/^Status: Activation needed/)).toBeVisible()
  // The experience booth has no `showsActivation`, so a failed pairing brings no button.
  await expect.element(button('Activate')).not.toBeInTheDocument()
  goBack()
  push('SettingsPage', { activePage: 'menu_experience_booth' })
  // One call from the first opening and one from the second.
  await expect.poll(() => vi.mocked(pairBox).mock.calls).toHaveLength(2)
})
