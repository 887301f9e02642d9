/*
 * Drives the spinner code against a fake Bluetooth adapter and compares the bytes that reach a
 * fake device. Most tests follow one path: switch a device on, connect it so that
 * BluetoothManager.shared holds its id, service and type, start a session and end it. startSpinner
 * answers before anything is written, so the writes are polled for. The adapter, the shared
 * connection and the queue of commands outlive a single test, so the order of the steps matters.
 * The last test needs no device and checks preferences alone.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { type FakeDevice, plugInBluetooth } from '../../../test/devices/bluetooth.ts'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { BluetoothManager, connectDevice, removeDevice } from './BluetoothManager.ts'
import { getTurn, startSpinner, turnsForPhotos } from './spinner.ts'

let bluetooth: Awaited<ReturnType<typeof plugInBluetooth>>
beforeAll(async () => {
  bluetooth = await plugInBluetooth()
})
afterAll(() => bluetooth.end())
beforeEach(() => {
  // startSpinner reads its target from this shared object. A connection left by an earlier test
  // would otherwise receive the commands of the next one.
  Object.assign(BluetoothManager.shared, { id: null, uuid: null, type: null })
})

/** A controller that can be written anywhere. */
const switchOn = (name?: string, ids = ['FFE1', 'FFF1', '9801', nordic]) =>
  bluetooth.switchOn({ name, services: { FFE0: Object.fromEntries(ids.map((id) => [id, ''])) } })
/**
 * The default argument above reads this at each call, so it may stand below that function. The
 * table further down reads it while the file loads, so it has to stay above that.
 */
const nordic = '6E400003-B5A3-F393-E0A9-E50E24DCCA9E'

const record = (changes: Partial<Preferences>) => ({ ...defaultPreferences, ...changes }) as Preferences
/**
 * The defaults choose the generic box in pulse mode, so a start and a stop each send both relay
 * frames.
 */
const relay = record({})
/**
 * Any box but the generic one turns the relay off, and the controller's own start and stop frames
 * are sent.
 */
const other = record({ btDefaultTriggerBox: 'other' })
/**
 * The default method has to be off here: with the generic box it would make getTurn choose the
 * relay, and the speed and direction would not reach the device.
 */
const achha = record({ btMethodDefault: false, btMethodAchha: true })
const chacktok = record({ btMethodDefault: false, btMethodChacktok: true })

/**
 * Joins target and content, as in "FFE1 A00101A2", so that one comparison checks the
 * characteristic, the bytes and their order.
 */
const received = ({ writes }: FakeDevice) => writes.map(({ to, bytes }) => `${to} ${bytes}`)

// Frames are separated by a space, so a start with a space in it is a pulse. The names also show
// how a kind is recognised: "My DT-Spinner360" and "S-000 PBECC-" have other text around the part
// that counts.
test.each<[string, Preferences, start: string, stop: string, to: string]>([
  ['DSD TECH', relay, 'A00101A2 A00100A1', 'A00101A2 A00100A1', 'FFE1'],
  ['HMSoft', { ...relay, btDefaultTriggerMode: 'on_off' }, 'A00101A2', 'A00100A1', 'FFE1'],
  ['PBECC-12', relay, 'A00101A2 A00100A1', 'A00101A2 A00100A1', 'FFF1'],
  ['HMSoft', other, '4F0D', '490D', 'FFE1'],
  ['My DT-Spinner360', other, '500D', '570D', 'FFE1'],
  ['S-000 PBECC-', other, '4F0D', '490D', 'FFE1'],
  ['My BLE Tester', other, '4F0D', '490D', '9801'],
  ['MOBIBLE_1', other, '4F0D', '490D', nordic],
  ['PBECC-12', achha, 'AACC227788CCAA', '', 'FFF1'],
  ['PBECC-12', { ...achha, btAchhaDirection: 'forward', btAchhaSpeed: 'super_slow' }, 'AACC111122CCAA', '', 'FFF1'],
  ['PBECC-12', { ...achha, btAchhaSpeed: 'low' }, 'AACC223344CCAA', '', 'FFF1'],
  ['PBECC-12', { ...achha, btAchhaSpeed: 'medium' }, 'AACC225566CCAA', '', 'FFF1'],
  ['360 Controller', chacktok, 'AACC22881100321100FECCAA', '', nordic],
  [
    'A 360 Controller',
    { ...chacktok, btChacktokDirection: 'forward', btChacktokSpeed: 'super_slow' },
    'AACC1110110032110075CCAA',
    '',
    nordic,
  ],
])('%s starts and stops (%#)', async (name, preferences, start, stop, to) => {
  const device = switchOn(name)
  expect(await connectDevice(device.id)).toBe(true)
  // Comes after connecting, because startSpinner takes id, service and type at the moment of the
  // call.
  const end = startSpinner(getTurn(preferences))
  const frames = [start, stop].map((text) => text.split(' ').map((frame) => `${to} ${frame}`))
  // The start has to arrive before the session ends. A session that is over before its turn sends
  // nothing at all.
  await expect.poll(() => received(device)).toEqual(frames[0])
  end()
  // The device keeps its earlier writes, so start and stop are expected together: four frames for
  // a pulse, two for a plain switch.
  await expect.poll(() => received(device)).toEqual(frames.flat())
  const [first, second] = device.writes
  // The two frames of a pulse are 200 ms apart; the limit leaves one millisecond of slack.
  if (start.includes(' ')) expect(Number(second?.at) - Number(first?.at)).toBeGreaterThanOrEqual(199)
  await removeDevice(device.id)
  expect(BluetoothManager.shared).toMatchObject({ id: null, uuid: null, type: null })
})

// The name holds SP110E, which fitsRow accepts for a row, but it gives no type. Its "360
// controller" in small letters isn't taken for the "360 Controller" of the table above. The type
// of the HMSoft connected before must not linger.
test('a device of no known kind gets nothing, also after one that did', async () => {
  await connectDevice(switchOn('HMSoft').id)
  const unknown = switchOn('SP110E, no 360 controller')
  expect(await connectDevice(unknown.id)).toBe(true)
  expect(BluetoothManager.shared).toMatchObject({ id: unknown.id, uuid: 'FFE0', type: null })
  startSpinner(getTurn(relay))()
  // Needs no polling: without a known controller startSpinner returns before it queues anything.
  expect(unknown.writes).toEqual([])
})

// Either lack makes connectDevice answer false, drop the connection and leave no id behind for a
// later session.
test.each([
  ['name', () => switchOn()],
  ['service', () => bluetooth.switchOn({ name: 'HMSoft' })],
])('a device without a %s is let go', async (_, prepare) => {
  const device = prepare()
  expect(await connectDevice(device.id)).toBe(false)
  expect(device.isConnected()).toBe(false)
  expect(BluetoothManager.shared.id).toBe(null)
})

test('a spinner that was pulled out starts with the next session, and never after one', async () => {
  const device = switchOn('HMSoft')
  await connectDevice(device.id)
  device.unplug()
  // Both sessions are queued while the device is away. The second waits for the first, whose write
  // is still looking for the device.
  const sessions = [startSpinner(getTurn(relay)), startSpinner(getTurn(relay))]
  await expect.poll(bluetooth.isSearching).toBe(true)
  // The second one is over before its turn.
  sessions[1]?.()
  // Ending the second session first marks it as ended before its step runs, so it sends neither a
  // start nor a stop.
  device.plugIn()
  await expect.poll(() => received(device)).toHaveLength(2)
  sessions[0]?.()
  // Two frames from the first start and two from its stop make four. The new session adds two more
  // and makes six, with none from the session that was cancelled.
  await expect.poll(() => received(device)).toHaveLength(4)
  startSpinner(getTurn(relay))
  await expect.poll(() => received(device)).toHaveLength(6)
})

test('a pulse that never arrived is followed by none that would start the spinner', async () => {
  let refused = 0
  let refuses = true
  const services = { FFE0: { FFE1: '' } }
  const device = bluetooth.switchOn({
    name: 'HMSoft',
    services,
    onWrite() {
      // A throw here fails the write, and the refused frame doesn't appear among the device's
      // writes.
      if (refuses) throw new Error(`Not connected (${++refused})`)
    },
  })
  await connectDevice(device.id)
  const end = startSpinner(getTurn(relay))
  // Both frames are tried twice.
  await expect.poll(() => refused).toBe(4)
  // Writes work again before the session ends, so a wrongly sent stop pulse would arrive and be
  // noticed.
  refuses = false
  end()
  // Commands run one after another, so the arrival of this single frame also proves that the end
  // of the first session has had its turn and sent nothing.
  startSpinner(getTurn({ ...relay, btDefaultTriggerMode: 'on_off' }))
  await expect.poll(() => received(device)).toEqual(['FFE1 A00101A2'])
})

test.each([
  [relay, { btDefaultSpinnerInPhotoSessions: true }],
  [achha, { btAchhaSpinnerInPhotoSessions: true }],
  [chacktok, { btChacktokSpinnerInPhotoSessions: true }],
])('each tab has its own switch for photo sessions (%#)', (preferences, on) => {
  const all = {
    btDefaultSpinnerInPhotoSessions: true,
    btAchhaSpinnerInPhotoSessions: true,
    btChacktokSpinnerInPhotoSessions: true,
  }
  // Switches off just the row's own field while the other two stay on, so a method that reads a
  // neighbour's switch would answer true and fail.
  const off = Object.fromEntries(Object.keys(on).map((key) => [key, false]))
  expect([turnsForPhotos({ ...preferences, ...on }), turnsForPhotos({ ...preferences, ...all, ...off })]).toEqual([
    true,
    false,
  ])
})
