import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from 'vitest'
import { plugInBluetooth } from '../../test/devices/bluetooth.ts'
import { connect, disconnect, getConnected, listen, type Peripheral, read, scan, write } from './bluetooth.ts'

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
