// Bluetooth Low Energy devices around this machine.
import { setTimeout as sleep } from 'node:timers/promises'
import dbus from '@particle/dbus-next'
import { inTime } from '../inTime.ts'
import { reasonOf } from '../results.ts'
import type { Connections } from './bluetoothConnections.ts'
import { type Bluez, findAdapter, pathOf, withBluez } from './bluez.ts'

/** A device as it advertises itself. `services` are the ids of what it offers, in capital letters, short where they can be. */
export type Peripheral = { id: string; name?: string; services: readonly string[] }

/** Short ids, such as "FFE1", and whole ones. */
export type Characteristic = { id: string; service: string; characteristic: string }

export type Answer<Value> = { ok: true; value: Value } | { ok: false; reason: string }

/** `patience` is how long a device may take: one that has been switched on again needs some seconds. */
export const createBluetooth = (left: AbortSignal, connections: Connections, patience = 15_000) => {
  /** What the page does with each device, one after the other, until it disconnects it. */
  const devices = new Map<string, { end: AbortController; last: Promise<unknown> }>()
  /** Searches and notifications. */
  const lasting = new Map<number, AbortController>()

  const attempt = <Value>(work: (bluez: Bluez) => Promise<Value>, ...ends: AbortSignal[]) =>
    inTime(patience, ends, (signal) => connections.free.then(() => withBluez(signal, work))).then(
      (value): Answer<Value> => ({ ok: true, value }),
      (error): Answer<Value> => ({ ok: false, reason: reasonOf(error) }),
    )

  function inTurn<Value>(id: string, work: (bluez: Bluez) => Promise<Value>) {
    const device = devices.get(id) ?? { end: new AbortController(), last: Promise.resolve() }
    devices.set(id, device)
    // That a device has gone may only show when it is used. The system notices a moment later, and connects it again.
    const twice = (bluez: Bluez) => {
      connections.add(id)
      return work(bluez).catch(() => sleep(500, undefined, { signal: bluez.signal }).then(() => work(bluez)))
    }
    const answer = device.last.then(() => attempt(twice, left, device.end.signal))
    device.last = answer
    return answer
  }

  /** For what lasts until the page ends it. Only its beginning must not. */
  async function keep(number: number, begin: (bluez: Bluez) => Promise<unknown>): Promise<Answer<undefined>> {
    const end = new AbortController()
    lasting.set(number, end)
    const impatience = setTimeout(() => end.abort(new Error('no answer')), patience)
    const stay = async (bluez: Bluez) => {
      await begin(bluez)
      clearTimeout(impatience)
      await bluez.until(() => end.signal.aborted)
    }
    const reason = await withBluez(AbortSignal.any([left, end.signal]), stay).catch(reasonOf)
    clearTimeout(impatience)
    return lasting.delete(number) ? { ok: false, reason: String(reason) } : { ok: true, value: undefined }
  }

  function disconnect(id: string) {
    devices.get(id)?.end.abort(new Error('disconnected'))
    devices.delete(id)
    return attempt(async (bluez) => {
      await bluez.call(pathOf(bluez, id), 'org.bluez.Device1.Disconnect')
      connections.remove(id)
    })
  }

  left.addEventListener('abort', connections.end)

  return {
    /** Fails on a machine without Bluetooth, and where people have locked it. */
    switchOn: () =>
      attempt(async (bluez) => {
        const [path, { Powered }] = findAdapter(bluez)
        const on = ['org.bluez.Adapter1', 'Powered', new dbus.Variant('b', true)]
        if (!Powered) await bluez.call(path, 'org.freedesktop.DBus.Properties.Set', 'ssv', ...on)
      }, left),

    /** The devices that this machine is connected to, whoever connected them. */
    getConnected: () =>
      attempt(async (bluez) => {
        const [adapter] = findAdapter(bluez)
        const known = [...bluez.all('Device1')].filter(([path]) => path.startsWith(adapter))
        return known.flatMap(([, device]) => (device.Connected && !isOfSystem(device) ? describe(device) : []))
      }, left),

    /** Reports each device that shows itself, again and again, until `end`. */
    scan: (number: number, onFound: (found: Peripheral) => void) =>
      keep(number, async (bluez) => {
        const report = (path: string) => {
          const device = bluez.all('Device1').get(path)
          if (device?.RSSI !== undefined) onFound(describe(device))
        }
        // Somebody else may be searching already.
        for (const path of bluez.all('Device1').keys()) report(path)
        bluez.listen(report)
        await search(bluez)
      }),

    /** One that is connected already is no failure. */
    connect: (id: string) =>
      inTurn(id, async (bluez) => {
        const { path, advertised } = await reach(bluez, id)
        return describe({ Address: id, ...bluez.all('Device1').get(path), UUIDs: advertised })
      }),

    disconnect,

    /** Connects again first, when the device was away. */
    write: (to: Characteristic, bytes: readonly number[]) =>
      inTurn(to.id, async (bluez) => {
        const { path } = await reach(bluez, to.id)
        await bluez.call(find(bluez, path, to), 'org.bluez.GattCharacteristic1.WriteValue', 'aya{sv}', bytes, {})
      }),

    read: (from: Characteristic) =>
      inTurn(from.id, async (bluez) => {
        const { path } = await reach(bluez, from.id)
        const characteristic = find(bluez, path, from)
        return [
          ...((await bluez.call(characteristic, 'org.bluez.GattCharacteristic1.ReadValue', 'a{sv}', {})) as Buffer),
        ]
      }),

    /** Passes on each value that a connected device sends, from `onReady` until `end`. */
    listen: (number: number, to: Characteristic, onReady: () => void, onValue: (bytes: number[]) => void) =>
      keep(number, async (bluez) => {
        const characteristic = find(bluez, pathOf(bluez, to.id), to)
        bluez.listen((path, _, { Value }) => {
          if (path === characteristic && Value) onValue([...(Value.value as Buffer)])
        })
        await bluez.call(characteristic, 'org.bluez.GattCharacteristic1.StartNotify')
        onReady()
      }),

    /** Ends a search, or notifications. */
    end(number: number) {
      const end = lasting.get(number)
      lasting.delete(number)
      end?.abort()
    },
  }
}

/** Keyboards and loudspeakers are no business of the booth's. */
const isOfSystem = ({ Icon = '' }: { Icon?: string }) => /^(input|audio)-/.test(Icon)

async function search(bluez: Bluez) {
  const [adapter] = findAdapter(bluez)
  const filter = { Transport: new dbus.Variant('s', 'le') }
  await bluez.call(adapter, 'org.bluez.Adapter1.SetDiscoveryFilter', 'a{sv}', filter)
  await bluez.call(adapter, 'org.bluez.Adapter1.StartDiscovery')
  return () => bluez.call(adapter, 'org.bluez.Adapter1.StopDiscovery')
}

/**
 * Connects the device, unless it is connected. What it advertises can only be read before: then the system lists all that
 * it offers.
 */
async function reach(bluez: Bluez, id: string) {
  const path = pathOf(bluez, id)
  const look = () => bluez.all('Device1').get(path)
  // The system forgets devices that were away for a while.
  const stopSearch = look() ? undefined : await search(bluez)
  const device = await bluez.until(look)
  await stopSearch?.()
  try {
    if (!device.Connected) await bluez.call(path, 'org.bluez.Device1.Connect')
    await bluez.until(() => look()?.ServicesResolved)
  } catch (error) {
    // Else it would go on trying, and refuse the next call.
    if (!device.Connected) bluez.tell(path, 'org.bluez.Device1.Disconnect')
    throw error
  }
  return { path, advertised: device.UUIDs }
}

/** Of the same id in several services, the named one's. That may be any: after a connection, their order is the system's. */
function find({ all }: Bluez, device: string, { service, characteristic }: Characteristic) {
  const fitting = [...all('GattCharacteristic1')].filter(
    ([path, { UUID }]) => path.startsWith(`${device}/`) && shorten(UUID) === shorten(characteristic),
  )
  const named = fitting.find(([, { Service }]) => shorten(all('GattService1').get(Service)?.UUID) === shorten(service))
  const [path] = named ?? fitting[0] ?? []
  if (!path) throw new Error(`the device has no ${characteristic}`)
  return path
}

const shorten = (id = '') => id.toUpperCase().replace(/^0000(.{4})-0000-1000-8000-00805F9B34FB$/, '$1')

const describe = ({ Address, Name, UUIDs = [] }: { Address: string; Name?: string; UUIDs?: readonly string[] }) => ({
  id: Address,
  name: Name,
  services: UUIDs.map(shorten),
})
