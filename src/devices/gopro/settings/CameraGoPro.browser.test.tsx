/*
 * Renders the GoPro settings in a browser and checks what operators can see and choose. No camera
 * takes part: the tests change the shared GoPro state with changeGoPro, and the page has to
 * follow. Choices are checked in the stored preferences, and opened pages in the navigation
 * entries.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import { CONNECTED_GOPRO } from '../../../core/storageKeys.ts'
import { storageDel, writeJson } from '../../../core/store.ts'
import { getBanner } from '../../../shell/banner.ts'
import { getEntries } from '../../../shell/navigation.ts'
import { changeGoPro, type GoproModel } from '../goPro.ts'
import { ManageGoPro } from '../ManageGoPro.ts'
import { CameraGoPro } from './CameraGoPro.tsx'

/**
 * Starts from the defaults each time, so that no choice of an earlier test remains.
 */
const open = (preferences: Partial<Preferences> = {}) => {
  setPreferences({ ...defaultPreferences, eventID: 1, ...preferences })
  return render(<CameraGoPro />)
}

/**
 * Sets all four fields, so connecting another model leaves nothing of the one before.
 */
const connect = (modelName: GoproModel) =>
  changeGoPro({ connectionMethod: 'wired', idConnected: 'a', goProName: `GoPro 1234 (${modelName})`, modelName })

const row = (name: string) => page.getByRole('button', { name })

/** The wheel gives what stands in its middle. */
async function choose(entry: string) {
  // The match is exact, because an entry's text could also be part of another one's.
  const button = page.getByRole('dialog').getByRole('button', { name: entry, exact: true })
  await button.click()
  // Done takes the middle entry, so the wheel must have arrived there first.
  await expect.element(button).toHaveAttribute('aria-current', 'true')
  await page.getByRole('button', { name: 'Done' }).click()
}

// The state outlives a test, and changeGoPro merges: a field that isn't named here would keep its
// old value.
beforeEach(() => {
  changeGoPro({ connectionMethod: undefined, idConnected: undefined, goProName: undefined, modelName: undefined })
})

test('without a camera operators can connect one, and choose nothing that depends on it', async () => {
  await open({ goProStabilization: 4, goproTrimEnd: false, goProDeleteLastMedia: true })
  await expect.element(row('Slomo FPS')).toBeDisabled()
  await expect.element(row('Stabilization Mode')).toBeDisabled()
  await expect.element(row('Stabilization Mode')).toHaveTextContent('Off')
  await page.getByRole('switch', { name: 'Trim video ending' }).click()
  await page.getByRole('switch', { name: 'Delete last GoPro file' }).click()
  // Both switches turned over, while the stabilization stays 4, though its row reads Off without a
  // camera.
  expect(readPreferences()).toMatchObject({ goproTrimEnd: true, goProDeleteLastMedia: false, goProStabilization: 4 })

  // A double click must open the page only once: the start and one more entry.
  await row('Connect to GoPro').dblClick()
  expect(getEntries().map(({ params }) => params)).toEqual([
    {},
    { activePage: 'SETTING_CAMERA_GOPRO_TITLE', pageTitle: 'Connect to GoPro', pageSection: 'Essentials' },
  ])
})

test('the connected model decides what there is to choose', async () => {
  await open({ goProStabilization: 100 })
  connect('HERO10 Black')
  await expect.element(page.getByText('GoPro 1234 (HERO10 Black): Connected')).toBeVisible()
  await row('Slomo FPS').click()
  await choose('240 FPS')
  await row('Stabilization Mode').click()
  await choose('High')
  // High is stored as 2. After the change to the HERO12, the stored value becomes 0, while the
  // rate of 240 stays.
  expect(readPreferences()).toMatchObject({ goproSlomoRate: 240, goProStabilization: 2 })
  connect('HERO12 Black')
  await expect.element(row('Stabilization Mode')).toHaveTextContent('Off')
  expect(readPreferences()).toMatchObject({ goproSlomoRate: 240, goProStabilization: 0 })
})

test('a camera that was lost is told, and so is its return', async () => {
  // The stored record makes this a camera that was lost. It is removed afterwards, or later tests
  // would find it.
  writeJson(CONNECTED_GOPRO, { id: 'a', method: 'wired' })
  onTestFinished(() => void storageDel(CONNECTED_GOPRO))
  await open({ camera: 'gopro' })
  await expect.element(page.getByText('GoPro: Not Connected')).toBeVisible()
  // A method without an id stands for a camera that is being connected.
  changeGoPro({ connectionMethod: 'wired' })
  await expect.element(page.getByText('GoPro: Connecting...')).toBeVisible()
  connect('HERO10 Black')
  await expect.element(page.getByText('GoPro 1234 (HERO10 Black): Connected')).toBeVisible()
})

test('a model offers no rate that another one had', async () => {
  await open({ goproSlomoRate: 240 })
  connect('HERO8 Black')
  await row('Slomo FPS').click()
  const wheel = page.getByRole('dialog')
  // The stored 240 isn't offered here, so the wheel stands at 120. Waiting for that also makes
  // sure the wheel is there before the absence of 240 is checked.
  await expect.element(wheel.getByRole('button', { name: '120' })).toHaveAttribute('aria-current', 'true')
  expect(wheel.getByRole('button', { name: '240' }).elements()).toHaveLength(0)
})

test('the row that connects a camera also disconnects it', async () => {
  // The spy replaces the real disconnecting, so only the call is checked.
  const disconnectDevice = vi.spyOn(ManageGoPro.shared, 'disconnectDevice').mockResolvedValue()
  connect('HERO10 Black')
  await open()
  await row('Disconnect from Wired GoPro').click()
  expect(disconnectDevice).toHaveBeenCalled()
  expect(getBanner()).toMatchObject({ message: 'SETTINGS_DEVICE_DISCONNECTED', visible: true })
  // Disconnecting opens no page, unlike connecting from the same row.
  expect(getEntries()).toHaveLength(1)
})
