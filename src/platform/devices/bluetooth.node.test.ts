import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { createBluetooth } from '../../../host/devices/bluetooth.ts'
import { openConnections } from '../../../host/devices/bluetoothConnections.ts'
import { plugInBluetooth } from '../../../test/devices/bluetooth.ts'
import { connect, disconnect, getConnected, listen, type Peripheral, read, scan, switchOn, write } from './bluetooth.ts'

const services = { FFE0: { FFE1: 'hello' }, '6E400001-B5A3-F393-E0A9-E50E24DCCA9E': { FFE2: '' } }

let bluetooth: Awaited<ReturnType<typeof plugInBluetooth>>
beforeAll(async () => {
  bluetooth = await plugInBluetooth()
})
afterAll(() => bluetooth.end())

let search: AbortController
let found: Peripheral[]
beforeEach(() => {
  search = new AbortController()
  found = []
})
afterEach(() => search.abort())

const begin = () => scan((device) => found.push(device), search.signal)

test('devices are found while somebody searches, with their names as they come', async () => {
  const spinner = bluetooth.switchOn({ name: 'HMSoft', services })
  const ended = begin()
  const asIs = { id: spinner.id, services: Object.keys(services) }
  await expect.poll(() => found).toEqual([{ ...asIs, name: 'HMSoft' }])
  spinner.rename('DSD TECH')
  await expect.poll(() => found.at(-1)).toEqual({ ...asIs, name: 'DSD TECH' })
  const late = bluetooth.switchOn()
  await expect.poll(() => found.at(-1)).toEqual({ id: late.id, services: [] })
  search.abort()
  expect(await ended).toMatchObject({ ok: true })
  await expect.poll(bluetooth.isSearching).toBe(false)
})

test('a device is connected, written, read and heard, and let go', async () => {
  const answer = (_: string, bytes: Uint8Array, notify: (from: string, bytes: Uint8Array) => void) =>
    notify('FFE2', new Uint8Array([bytes.length]))
  const device = bluetooth.switchOn({ name: 'HMSoft', services, onWrite: answer })
  const to = { id: device.id, service: 'ffe0', characteristic: '0000FFE1-0000-1000-8000-00805f9b34fb' }
  expect(await connect(device.id)).toEqual({
    ok: true,
    value: { id: device.id, name: 'HMSoft', services: Object.keys(services) },
  })
  expect(await getConnected()).toMatchObject({ value: [{ id: device.id, name: 'HMSoft' }] })

  // It belongs to the machine.
  const keyboard = bluetooth.switchOn({ name: 'Keys', icon: 'input-keyboard' })
  await connect(keyboard.id)
  expect(await getConnected()).toMatchObject({ value: [{ id: device.id }] })

  const heard: number[][] = []
  const stop = await listen({ ...to, characteristic: 'FFE2' }, (bytes) => heard.push(bytes))
  await Promise.all([[1, 2, 3], [], [255]].map((bytes) => write(to, bytes)))
  expect(device.writes.map(({ bytes }) => bytes)).toEqual(['010203', '', 'FF'])
  await expect.poll(() => heard).toEqual([[3], [0], [1]])
  stop?.()
  expect(await read(to)).toEqual({ ok: true, value: [...Buffer.from('hello')] })
  expect(await write({ ...to, characteristic: 'FFF1' }, [1])).toEqual({ ok: false, reason: 'the device has no FFF1' })

  expect(await disconnect(device.id)).toMatchObject({ ok: true })
  expect(await getConnected()).toMatchObject({ value: [] })
})

/** What another page than this test's does. Its host notes in a file what it has connected. */
const open = (patience?: number, file = join(tmpdir(), crypto.randomUUID())) => {
  const left = new AbortController()
  return { leave: () => left.abort(), file, ...createBluetooth(left.signal, openConnections(file), patience) }
}
const toController = ({ id }: { id: string }) => ({ id, service: 'FFE0', characteristic: 'FFE1' })

test('a device that was away is found and connected again by the next write', async () => {
  const device = bluetooth.switchOn({ name: 'HMSoft', services })
  const to = toController(device)
  await write(to, [1])
  device.unplug()
  const waiting = [write(to, [2]), write(to, [3])]
  await expect.poll(bluetooth.isSearching).toBe(true)
  device.plugIn()
  expect(await Promise.all(waiting)).toMatchObject([{ ok: true }, { ok: true }])
  expect(device.writes.map(({ bytes }) => bytes)).toEqual(['01', '02', '03'])
  await expect.poll(bluetooth.isSearching).toBe(false)
})

test('a device that never answers holds up nobody for long, and works when it does', async () => {
  const page = open(300)
  const device = bluetooth.switchOn({ name: 'HMSoft', services })
  device.delay = Number.POSITIVE_INFINITY
  const ends = [page.connect(device.id), page.write(toController(device), [1]), page.read(toController(device))]
  expect(await Promise.all(ends)).toMatchObject(ends.map(() => ({ ok: false })))
  expect(
    await page.listen(
      1,
      toController(device),
      () => {},
      () => {},
    ),
  ).toMatchObject({ ok: false })
  // Whoever gives up needs no patience.
  const given = connect(device.id)
  await disconnect(device.id)
  expect(await given).toMatchObject({ ok: false })
  device.delay = 100
  expect(await page.connect(device.id)).toMatchObject({ ok: true })
})

test('what a page has begun ends with it', async () => {
  const page = open()
  const device = bluetooth.switchOn({ name: 'HMSoft', services })
  const searching = page.scan(1, () => {})
  await page.connect(device.id)
  await expect.poll(bluetooth.isSearching).toBe(true)
  expect(device.isConnected()).toBe(true)
  page.leave()
  await searching
  await expect.poll(() => [device.isConnected(), bluetooth.isSearching()]).toEqual([false, false])
})

test('what a killed host has connected is let go by the next one, which then connects it anew', async () => {
  const [spinner, speaker, other] = Array.from({ length: 3 }, () => bluetooth.switchOn({ name: 'HMSoft', services }))
  if (!spinner || !speaker || !other) return
  begin()
  await expect.poll(() => found.length).toBeGreaterThan(2)
  const killed = open()
  for (const { id } of [spinner, other]) await killed.connect(id)
  await killed.disconnect(other.id)
  await Promise.all([speaker, other].map((device) => device.connect()))
  const next = open(undefined, killed.file)
  await expect.poll(spinner.isConnected).toBe(false)
  expect(await next.connect(spinner.id)).toMatchObject({ ok: true, value: { services: Object.keys(services) } })
  expect([spinner, speaker, other].map((device) => device.isConnected())).toEqual([true, true, true])
})

test('Bluetooth that people have switched off is switched on', async () => {
  bluetooth.power(false)
  expect(await begin()).toEqual({ ok: false, reason: 'Resource Not Ready' })
  expect(await switchOn()).toMatchObject({ ok: true })
  expect(bluetooth.isPowered()).toBe(true)
})

test.each([
  ['an adapter', () => bluetooth.pullOut()],
  ['a service', () => bluetooth.end()],
  ['a bus', () => vi.stubEnv('DBUS_SYSTEM_BUS_ADDRESS', 'unix:path=/nowhere')],
])('a machine without %s says so', async (_, prepare) => {
  prepare()
  const device = toController({ id: '00:00:00:00:00:01' })
  const calls = [switchOn(), getConnected(), begin(), connect(device.id), write(device, [1]), disconnect(device.id)]
  expect(await Promise.all(calls)).toEqual(calls.map(() => ({ ok: false, reason: expect.stringMatching(/\w/) })))
  expect(await listen(device, () => {})).toBe(undefined)
})
