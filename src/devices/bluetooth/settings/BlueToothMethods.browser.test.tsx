import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { pass, setSpeed } from '../../../core/clock.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import type { Peripheral } from '../../../platform/devices/bluetooth.ts'
import { getBanner } from '../../../shell/banner.ts'
import { push } from '../../../shell/navigation.ts'
import { BluetoothManager } from '../BluetoothManager.ts'

/** What is around this machine, what it is connected to, and what searches for it. */
const air = vi.hoisted(() => ({
  isThere: true,
  answers: true,
  devices: [] as Peripheral[],
  connected: [] as Peripheral[],
  searches: 0,
  attempts: 0,
}))

vi.mock('../../../platform/devices/bluetooth.ts', async (importOriginal) => {
  const done = { ok: true }
  const failed = { ok: false, reason: 'no' }
  return {
    ...(await importOriginal<object>()),
    switchOn: async () => done,
    getConnected: async () => (air.isThere ? { ok: true, value: air.connected } : failed),
    scan: (onFound: (device: Peripheral) => void, signal: AbortSignal) =>
      new Promise((resolve) => {
        air.searches++
        const advertising = setInterval(() => air.devices.forEach(onFound), 20)
        signal.addEventListener('abort', () => {
          air.searches--
          clearInterval(advertising)
          resolve(done)
        })
      }),
    async connect(id: string) {
      air.attempts++
      if (!air.answers) return failed
      const device = air.devices.find((device) => device.id === id) as Peripheral
      air.connected.push(device)
      return { ok: true, value: device }
    },
    async disconnect(id: string) {
      if (!air.answers) return failed
      air.connected = air.connected.filter((device) => device.id !== id)
      return done
    },
  }
})

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })

/** Taps for as long as the button is there and the tap has led to nothing. */
const tapUntil = (name: string | RegExp, result: () => unknown) =>
  expect
    .poll(() => {
      ;(button(name).query() as HTMLElement | null)?.click()
      return result()
    })
    .toBeTruthy()

const open = () => push('SettingsPage', { activePage: 'menu_bluetooth_methods', pageTitle: 'Methods' })
const device = (name: string): Peripheral => ({ id: name, name, services: ['FFE0'] })

beforeEach(async () => {
  await page.viewport(800, 1280)
  // Taps are guarded for a second.
  setSpeed(20)
  Object.assign(air, { isThere: true, answers: true, devices: [], connected: [], searches: 0, attempts: 0 })
  setPreferences({ ...defaultPreferences, eventID: 1 })
  await render(<StackView screens={collectScreens()} />)
})

test('an operator connects a controller, sees it, and disconnects it, beside a GoPro', async () => {
  air.connected = [device('GoPro 1234')]
  open()
  await button(/Connect To Bluetooth/).click()
  await expect.poll(() => air.searches).toBe(1)
  air.devices = [device('Phone'), device('HMSoft'), device('SP110E')]
  await button('HMSoft').click()
  expect(button('Phone').query()).toBe(null)
  expect(button('SP110E').query()).not.toBe(null)

  air.answers = false
  await button('Connect').click()
  await expect.poll(() => air.attempts).toBe(1)
  expect(BluetoothManager.shared.id).toBe(null)
  air.answers = true
  await tapUntil('Connect', () => BluetoothManager.shared.id)
  expect(BluetoothManager.shared).toMatchObject({ id: 'HMSoft', uuid: 'FFE0', type: 'relayControl' })
  await expect.poll(() => air.searches).toBe(0)

  await expect.element(page.getByText('HMSoft: Connected')).toBeVisible()
  air.answers = false
  await tapUntil(/Disconnect from Device/, () => getBanner().message === 'ERROR_GENERIC')
  air.answers = true
  await tapUntil(/Disconnect from Device/, () => !BluetoothManager.shared.id)
  await expect.element(button(/Connect To Bluetooth/)).toBeVisible()
  await expect.poll(() => getBanner().message).toBe('SETTINGS_DEVICE_DISCONNECTED')
  expect(BluetoothManager.shared.id).toBe(null)
  expect(air.connected).toEqual([device('GoPro 1234')])
})

test('a new search keeps what was found until it finds something', async () => {
  setSpeed(0)
  push('SettingsPage', { activePage: 'bt_achha_connect' })
  air.devices = [device('PBECC-1'), device('HMSoft')]
  await expect.element(button('PBECC-1')).toBeVisible()
  expect(button('HMSoft').query()).toBe(null)
  air.devices = []
  await button('Refresh').click()
  await expect.poll(() => air.searches).toBe(0)
  // The adapter rests before it looks again.
  await pass(5000)
  await expect.poll(() => air.searches).toBe(1)
  expect(button('PBECC-1').query()).not.toBe(null)
  air.devices = [device('PBECC-2')]
  await expect.element(button('PBECC-2')).toBeVisible()
  expect(button('PBECC-1').query()).toBe(null)
})

test('each tab is a way to drive the platform, with settings of its own', async () => {
  open()
  await page.getByRole('tab', { name: 'Achha Tech' }).click()
  const ways = { btMethodDefault: false, btMethodAchha: true, btMethodChacktok: false }
  await expect.poll(readPreferences).toMatchObject(ways)
  await page.getByRole('switch', { name: 'Spinner in Photo Sessions' }).click()
  await expect
    .poll(readPreferences)
    .toMatchObject({ btAchhaSpinnerInPhotoSessions: true, btDefaultSpinnerInPhotoSessions: false })
  await button(/Spinner Speed/).click()
  await button('Super Slow').click()
  await button('Confirm').click()
  await expect.poll(readPreferences).toMatchObject({ btAchhaSpeed: 'super_slow', btChacktokSpeed: 'high' })
})

test('without Bluetooth the operator learns it, and needs no new page once there is some', async () => {
  air.isThere = false
  open()
  const notice = page.getByText(/has no Bluetooth/)
  for (const _ of ['at once', 'again']) {
    await expect.element(notice).toBeVisible()
    await button('OK').click()
    await expect.poll(() => notice.query()).toBe(null)
    await tapUntil(/Connect To Bluetooth/, () => notice.query())
  }
  await button('OK').click()
  air.isThere = true
  await tapUntil(/Connect To Bluetooth/, () => air.searches)
})
