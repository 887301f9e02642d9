import { afterAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { FakeGoPro, plugInAdapters } from '../../test/devices/goPro.ts'
import { plugInPrintBox } from '../../test/devices/printBox.ts'
import { pass, setSpeed } from '../core/clock.ts'
import { on } from '../core/events.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../core/preferences.ts'
import { config } from '../platform/config.ts'
import { push, reset } from '../shell/navigation.ts'
import { BluetoothManager, connectDevice, removeDevice } from './bluetooth/BluetoothManager.ts'
import { changeGoPro, readGoPro } from './gopro/goPro.ts'
import { ManageGoPro } from './gopro/ManageGoPro.ts'
import { keepConnected } from './keepConnected.ts'
import { ManageQuenvar } from './printing/ManageQuenvar.ts'

const { bluetooth, wifi, unplug } = await plugInAdapters()
afterAll(unplug)

beforeEach(() => {
  setPreferences({
    ...defaultPreferences,
    eventID: 1,
    camera: 'gopro',
    printingSelectorQuenvar: true,
    printingSelectorQuenvarConnectionHandling: 'manual',
    quenvarManualIp: '127.0.0.1',
  })
  // The pauses between two tries get shorter, and devices keep their time.
  setSpeed(20)
  reset('Main')
  return () => setSpeed(1)
})

async function plugInBox() {
  const { shared } = ManageQuenvar
  let box = await plugInPrintBox()
  Object.assign(config, { QUENVAR_PORT: String(box.port) })
  return {
    connect: () => shared.connect(),
    isConnected: () => shared.isConnected && box.guests === 1,
    unplug: () => box.unplug(),
    async plugIn() {
      box = await plugInPrintBox(box.port)
    },
    /** What a new page knows. */
    forget: () => shared.hangUp(),
    disconnect: () => shared.disconnectQuenvar(),
  }
}

async function plugInGoPro() {
  const { shared } = ManageGoPro
  const goPro = new FakeGoPro()
  Object.assign(config, await goPro.switchOn())
  const device = goPro.advertise(bluetooth, wifi)
  return {
    connect: () => shared.connectWireless(device.id),
    isConnected: () => readGoPro().idConnected === device.id,
    unplug() {
      device.unplug()
      return goPro.switchOff()
    },
    async plugIn() {
      await goPro.switchOn()
      device.plugIn()
    },
    forget: () => changeGoPro({ connectionMethod: undefined, idConnected: undefined }),
    disconnect: () => shared.disconnectDevice(),
  }
}

async function plugInSpinner() {
  const { shared } = BluetoothManager
  const device = bluetooth.switchOn({ name: 'HMSoft', services: { FFE0: { FFE1: '' } } })
  return {
    connect: () => connectDevice(device.id),
    isConnected: () => shared.id === device.id && shared.type === 'relayControl' && device.isConnected(),
    unplug: async () => device.unplug(),
    plugIn: async () => device.plugIn(),
    forget: () => Object.assign(shared, { id: null, uuid: null, type: null }),
    disconnect: () => removeDevice(device.id),
  }
}

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

test.each([
  { name: 'print box', plugIn: plugInBox, disturbs: false },
  { name: 'GoPro', plugIn: plugInGoPro, disturbs: true },
  { name: 'spinner', plugIn: plugInSpinner, disturbs: true },
])('a $name is connected again after a start and after a loss, until it is disconnected', async (kind) => {
  const device = await kind.plugIn()
  onTestFinished(device.unplug)
  await device.connect()
  expect(device.isConnected()).toBe(true)
  device.forget()
  push('Session', { sessionType: 'photo' })
  onTestFinished(keepConnected())
  await wait(500)
  expect(device.isConnected()).toBe(!kind.disturbs)
  reset('Main')
  await expect.poll(device.isConnected).toBe(true)

  await device.unplug()
  await expect.poll(device.isConnected).toBe(false)
  await wait(500)
  await device.plugIn()
  await expect.poll(device.isConnected).toBe(true)

  await device.disconnect()
  await wait(1000)
  expect(device.isConnected()).toBe(false)
})

test('what stays away all evening is tried more and more rarely, and nobody hears of it', async () => {
  const box = await plugInPrintBox()
  onTestFinished(box.unplug)
  Object.assign(config, { QUENVAR_PORT: String(box.port) })
  box.names = []
  updatePreferences({ printerSelected: ['DP'] })
  const onNews = vi.fn()
  for (const event of ['manageLoadingEvent', 'manageErrorEvent', 'manageErrorBoxEvent'] as const)
    onTestFinished(on(event, onNews))
  setSpeed(0)
  onTestFinished(keepConnected())
  await pass(0)
  for (const [index, seconds] of [2, 4, 8, 16, 32, 64, 128, 256, 300, 300].entries()) {
    await expect.poll(() => [box.commands.length, box.guests]).toEqual([index + 1, 0])
    await pass(1000 * seconds - 1)
    expect(box.commands).toHaveLength(index + 1)
    await pass(1)
  }
  expect(onNews).not.toHaveBeenCalled()
  expect(readPreferences().printerSelected).toEqual(['DP'])
})
