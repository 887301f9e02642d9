import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../../core/clock.ts'
import { emit } from '../../../core/events.ts'
import { defaultPreferences, setPreferences } from '../../../core/preferences.ts'
import { isWifiOn } from '../../../platform/devices/wifi.ts'
import { getRoute, push } from '../../../shell/navigation.ts'
import { ManageGoPro } from '../ManageGoPro.ts'
import { CameraGoProConnection } from './CameraGoProConnection.tsx'

vi.mock('../../../platform/devices/wifi.ts', { spy: true })

const manager = ManageGoPro.shared
const cameras = ['GoPro 1234', 'GoPro 5678'].map((name) => ({ id: name.slice(-4), name, services: ['FEA6'] }))
const button = (name: string) => page.getByRole('button', { name, exact: true })
const searching = page.getByRole('dialog', { name: "Searching for GoPro's..." })
const hint = page.getByText('Connecting the GoPro for the first time?')

function open() {
  push('SettingsPage', { activePage: 'SETTING_CAMERA_GOPRO_TITLE' })
  return render(<CameraGoProConnection pageKey="SETTING_CAMERA_GOPRO_TITLE" pageTitle="Connect to GoPro" />)
}

beforeEach(() => {
  setPreferences({ ...defaultPreferences, eventID: 1 })
  vi.spyOn(manager, 'startScan').mockReturnValue()
  vi.spyOn(manager, 'stopScan').mockReturnValue()
  vi.spyOn(manager, 'connectWireless').mockResolvedValue()
  vi.spyOn(manager, 'connectByCable').mockResolvedValue()
})

test('a search that finds nothing ends, and can begin anew', async () => {
  setSpeed(0)
  const { unmount } = await open()
  await expect.element(hint).toBeVisible()
  await expect.element(searching).toBeVisible()
  await pass(5000)
  setSpeed(1)
  await expect.element(searching).not.toBeInTheDocument()
  await button('Refresh').click()
  await expect.element(searching).toBeVisible()
  expect(manager.startScan).toHaveBeenCalledTimes(2)
  emit('manageGoProEventList', cameras)
  await expect.element(button('GoPro 5678')).toBeVisible()
  await expect.element(searching).not.toBeInTheDocument()

  vi.mocked(manager.stopScan).mockClear()
  await unmount()
  expect(manager.stopScan).toHaveBeenCalled()
  await open()
  await expect.element(searching).toBeVisible()
  await expect.element(hint).not.toBeVisible()
})

test('a camera is connected through the air or on a cable, whatever went wrong before', async () => {
  vi.mocked(isWifiOn).mockResolvedValueOnce(false).mockResolvedValue(true)
  await open()
  emit('manageGoProEventList', cameras)
  await expect.element(searching).not.toBeInTheDocument()
  await button('Connect').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await button('GoPro 5678').click()
  await button('Connect').click()
  await button('Wireless').click()
  await expect.element(page.getByText('You need to enable your Wifi')).toBeVisible()
  await button('OK').click()
  await button('Wireless').click()
  await expect.element(page.getByRole('dialog', { name: 'Connecting to GoPro...' })).toBeVisible()
  expect(vi.mocked(manager.connectWireless).mock.calls).toEqual([['5678']])

  emit('manageGoProEventIsConnecting', false)
  emit('manageGoProEventIsFailed', true)
  await expect.element(page.getByText("We couldn't connect to the GoPro.")).toBeVisible()
  await button('Ok').click()
  await button('Connect').click()
  await button('Wired (GoPro 10 or higher)').click()
  expect(vi.mocked(manager.connectByCable).mock.calls).toEqual([['5678']])
  expect(getRoute()).toBe('SettingsPage')
  emit('manageGoProEventIdConnected', '5678')
  expect(getRoute()).toBe('Main')
})

test('operators needn’t wait for a camera that keeps silent', async () => {
  const disconnectDevice = vi.spyOn(manager, 'disconnectDevice').mockResolvedValue()
  await open()
  emit('manageGoProEventIsConnecting', true)
  await page.getByRole('dialog', { name: 'Connecting to GoPro...' }).getByRole('button', { name: 'Close' }).click()
  expect(disconnectDevice).toHaveBeenCalled()
})
