/*
 * Drives the shared `ManageGoPro` against simulated Bluetooth and Wi-Fi adapters and a simulated
 * GoPro that notes the requests it hears. Results are read from the stored state, from the events
 * and from the adapters. As the manager is one object for all tests, each test ends by
 * disconnecting, stopping the search and clearing the list.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest'
import { FakeGoPro, plugInAdapters } from '../../../test/devices/goPro.ts'
import { pass, setDate, setSpeed } from '../../core/clock.ts'
import { on } from '../../core/events.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { MMKV_GOPRO_PERIPHERALS } from '../../core/storageKeys.ts'
import { storageDel } from '../../core/store.ts'
import { config } from '../../platform/config.ts'
import { getNetworkName } from '../../platform/devices/wifi.ts'
import type { FoundDevice } from '../bluetooth/searchDevices.ts'
import { changeGoPro, readGoPro } from './goPro.ts'
import { leaveOldNetwork, readKnownGoPros } from './knownGoPros.ts'
import { ManageGoPro } from './ManageGoPro.ts'

const { bluetooth, wifi, unplug } = await plugInAdapters()
afterAll(unplug)

const { shared } = ManageGoPro
const onFail = vi.fn()
on('manageGoProEventIsFailed', onFail)
let list: readonly FoundDevice[] = []
// The manager keeps its list private, so the tests follow it by its event.
on('manageGoProEventList', (found) => {
  list = found
})

let goPro: FakeGoPro
let device: ReturnType<FakeGoPro['advertise']>
beforeEach(async () => {
  onFail.mockClear()
  // Cameras that were connected once stay known, which would let a later test find a name that it
  // should not have.
  storageDel(MMKV_GOPRO_PERIPHERALS)
  goPro = new FakeGoPro()
  Object.assign(config, await goPro.switchOn())
  device = goPro.advertise(bluetooth, wifi)
})
const log = vi.spyOn(console, 'log')
// The camera's password must not appear in the log, whatever the test did. Disconnecting comes
// before unplugging, because it still talks to the camera and to its Bluetooth device.
afterEach(async () => {
  expect(JSON.stringify(log.mock.calls)).not.toContain(goPro.password)
  await shared.disconnectDevice()
  shared.stopScan()
  shared.clearList()
  device.unplug()
  goPro.switchOff()
})

test('a GoPro is found, paired through the air, and let go', async () => {
  // Offers another service than a GoPro, so the search has to leave it out of the list.
  const spinner = bluetooth.switchOn({ name: 'HMSoft', services: { FFE0: {} } })
  shared.startScan()
  await expect.poll(() => list).toMatchObject([{ id: device.id, name: 'GoPro 1234' }])
  spinner.unplug()
  await shared.connectWireless(device.id)
  expect(onFail).not.toHaveBeenCalled()
  const goProName = 'GoPro 1234 (HERO9 Black)'
  expect(readGoPro()).toEqual({
    connectionMethod: 'wireless',
    idConnected: device.id,
    goProName,
    modelName: 'HERO9 Black',
  })
  expect(await getNetworkName()).toBe('GP1234')
  const { id } = device
  expect(readKnownGoPros()).toEqual([
    { id, name: 'GoPro 1234', model: 'HERO9 Black', ssid: 'GP1234', pass: 'secret word' },
  ])

  await shared.disconnectDevice()
  // `toEqual` passes over keys that are undefined: method, id and model are cleared, while the
  // name stays.
  expect(readGoPro()).toEqual({ goProName })
  expect(await getNetworkName()).toBe(undefined)
  expect(device.isConnected()).toBe(false)
})

test('after a crash, the next page leaves the network of the camera', async () => {
  await shared.connectWireless(device.id)
  // Nothing has disconnected the camera, as after a crash, so this machine is still in its
  // network.
  await leaveOldNetwork()
  expect(await getNetworkName()).toBe(undefined)
})

test('a camera that is coming back gives way to an operator, and to work that needs the internet', async () => {
  // Without an event, or with another kind of camera, `reconnect` has nothing to do and answers
  // true.
  updatePreferences({ eventID: 1, camera: 'gopro' })
  await shared.connectWireless(device.id)
  // Polled, because `startScan` doesn't wait until the camera has been let go.
  const isAway = () => expect.poll(readGoPro).toMatchObject({ connectionMethod: undefined, idConnected: undefined })
  await shared.withInternet(async () => {
    await isAway()
    expect(await getNetworkName()).toBe(undefined)
    // True means here that nothing has failed: while work needs the internet, no connection is
    // tried, and the camera stays away.
    expect(await shared.reconnect()).toBe(true)
    await isAway()
  })
  // The device no longer answers, which holds the next connection halfway. The choice is still
  // stored, since `withInternet` lets the camera go without forgetting it.
  device.delay = Number.POSITIVE_INFINITY
  const coming = shared.reconnect()
  // The method is set before the first wait, so it can be read at once; the id follows only when
  // all steps are done.
  expect(readGoPro().connectionMethod).toBe('wireless')
  // Aborts the attempt, so `reconnect` finds no connected id and answers false.
  shared.startScan()
  expect(await coming).toBe(false)
  await isAway()
  device.delay = 0
  await shared.connectWireless(device.id)
  expect(readGoPro().idConnected).toBe(device.id)
})

test('on its cable a GoPro is reached by the digits of its name, and obeys once it is asked to', async () => {
  shared.startScan()
  await expect.poll(() => list).toHaveLength(1)
  // Not among the models that are told apart, so it is stored as "Other model", while the shown
  // name keeps what the camera said.
  goPro.model = 'HERO5 Black'
  // The list has "GoPro 1234", so the digits 2, 3 and 4 go into the address. After that the
  // camera's own network name, "GP1234", takes the place of the found one.
  await shared.connectByCable(device.id)
  expect(readGoPro()).toMatchObject({
    idConnected: device.id,
    goProName: 'GP1234 (HERO5 Black)',
    modelName: 'Other model',
  })
  expect(readPreferences().goProHost).toBe(config.GOPRO_URL)
  await shared.disconnectDevice()
  expect(goPro.heard.at(0)).toBe('/gopro/camera/control/wired_usb?p=1')
  expect(goPro.heard.at(-1)).toBe('/gopro/camera/control/wired_usb?p=0')

  // It is known from now on, and stays as it was first met.
  shared.clearList()
  goPro.ssid = 'GP 2 234'
  // With the list empty and the choice deleted, the name comes from the known cameras: "GP1234"
  // leads to the same address. The shown name follows the network's new one.
  await shared.connectByCable(device.id)
  expect(readGoPro().goProName).toBe('GP 2 234 (HERO5 Black)')
  expect(readKnownGoPros()).toMatchObject([{ name: 'GP1234', ssid: 'wired', pass: 'wired' }])
})

test('on its cable a GoPro comes back after a restart, whatever its own network is called', async () => {
  updatePreferences({ eventID: 1, camera: 'gopro' })
  // If the address were made from this name, it would get the digits 3, 6 and 0. The stored choice
  // keeps the name with which the camera was found, "GoPro 1234", and is looked up before the
  // known cameras.
  goPro.ssid = 'Booth 360'
  shared.startScan()
  await expect.poll(() => list).toHaveLength(1)
  await shared.connectByCable(device.id)
  shared.stopScan()
  shared.clearList()
  // Imitates a restart: the connection is gone, but the stored choice remains.
  changeGoPro({ connectionMethod: undefined, idConnected: undefined })
  expect(await shared.reconnect()).toBe(true)
  expect(readGoPro().idConnected).toBe(device.id)
})

test.each([
  ['HERO8 Black', '/gp/gpControl/command/wireless/pair/complete?success=1&deviceName=Kalvion'],
  ['HERO11 Black Mini', '/gopro/camera/set_date_time?date=2025_1_1&time=0_0_7'],
])('a %s hears %s', async (model, request) => {
  // The clock stands still while connecting, so the seconds in the request are sure to be 7.
  setSpeed(0)
  setDate('2025-01-01T00:00:07')
  goPro.model = model
  await shared.connectWireless(device.id)
  setSpeed(1)
  expect(readGoPro().modelName).toBe(model)
  // Setting the time is the last step that sends a request, so the last one heard shows which form
  // this model gets.
  expect(goPro.heard.at(-1)).toBe(request)
})

// Each case breaks another step: opening the Wi-Fi, reading the info, making sense of it, setting
// the time.
test.each<[string, (goPro: FakeGoPro) => void]>([
  ['refuses to open its Wi-Fi', (goPro) => Object.assign(goPro, { wifiAnswer: [2, 23, 1] })],
  ['answers half', (goPro) => goPro.fail('/gp/gpControl/info', 'half')],
  ['answers nonsense', (goPro) => Object.assign(goPro, { model: null })],
  ['refuses the time', (goPro) => goPro.fail('/gopro/camera/set_date_time', 500)],
])('a GoPro that %s is not connected, and the next try is free', async (_, spoil) => {
  spoil(goPro)
  await shared.connectWireless(device.id)
  expect(onFail).toHaveBeenCalledOnce()
  expect(readGoPro()).toMatchObject({ connectionMethod: undefined, idConnected: undefined })
  // A camera becomes known only after the last step, and a failure also leaves its network.
  expect([readKnownGoPros(), await getNetworkName()]).toEqual([[], undefined])

  Object.assign(goPro, { wifiAnswer: [2, 23, 0], model: 'HERO9 Black' }).mend()
  // Would return at once if the failure had left a connection method behind.
  await shared.connectWireless(device.id)
  expect(readGoPro().idConnected).toBe(device.id)
})

test('a GoPro that never says whether it opens its Wi-Fi is given up', async () => {
  goPro.wifiAnswer = undefined
  // From here time moves only by `pass`, so the test needn't wait for half a minute.
  setSpeed(0)
  const connecting = shared.connectWireless(device.id)
  // The request has to be out before the clock is moved, or its time limit might not be running
  // yet.
  await expect.poll(() => device.writes).toHaveLength(1)
  await pass(30_000)
  setSpeed(1)
  await connecting
  expect(onFail).toHaveBeenCalledOnce()
})

test('a GoPro without a name, without digits, or with a wrong password is not connected', async () => {
  // Both offer the service of a GoPro and are listed, the second as "NO NAME". Neither name ends
  // in three digits, so there is no address.
  const strangers = [{ name: 'GoPro' }, {}].map((offer) => bluetooth.switchOn({ ...offer, services: { FEA6: {} } }))
  shared.startScan()
  await expect.poll(() => list.map(({ name }) => name)).toEqual(['GoPro 1234', 'GoPro', 'NO NAME'])
  for (const { id } of strangers) await shared.connectByCable(id)
  // Without an address the attempt ends before the first request.
  expect(goPro.heard).toEqual([])
  await wifi.refuse()
  await shared.connectWireless(device.id)
  // Once for each of the two strangers, and once for the refused password.
  expect(onFail).toHaveBeenCalledTimes(3)
  for (const stranger of strangers) stranger.unplug()
})
