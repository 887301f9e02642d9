// The system's Bluetooth service. On the system's bus it shows adapters, the devices that they have seen, and what those
// that are connected offer.
import { once } from 'node:events'
import dbus from '@particle/dbus-next'

const { Message, systemBus } = dbus

/** What is used of each kind of object. */
type Kinds = {
  Adapter1: { Powered: boolean }
  Device1: {
    Address: string
    Name?: string
    /** Names the kind of device, such as "input-keyboard". */
    Icon?: string
    UUIDs?: string[]
    Connected: boolean
    ServicesResolved: boolean
    /** Only while it shows itself to a search. */
    RSSI?: number
  }
  GattService1: { UUID: string }
  GattCharacteristic1: { UUID: string; Service: string; Value?: Uint8Array }
}
type Kind = keyof Kinds
type Variants = Record<string, { value: unknown }>
type Told = (path: string, kind: Kind, changed: Variants) => void

export type Bluez = {
  signal: AbortSignal
  /** The objects of a kind by their paths, as they are now. */
  all: <Name extends Kind>(kind: Name) => ReadonlyMap<string, Readonly<Kinds[Name]>>
  /** Hears of each object that comes or changes. */
  listen: (told: Told) => void
  call: (path: string, method: string, signature?: string, ...args: unknown[]) => Promise<unknown>
  /** The same for what nobody waits for. */
  tell: (path: string, method: string) => void
  /** Waits for something that the service will tell. */
  until: <Value>(look: () => Value) => Promise<NonNullable<Value>>
}

/**
 * Works with the service until the signal: then each wait throws, as it does when there is no service. A search and
 * notifications that were begun end with the work, connections don't.
 */
export async function withBluez<Answer>(signal: AbortSignal, work: (bluez: Bluez) => Promise<Answer>) {
  signal.throwIfAborted()
  const bus = systemBus()
  const gone = new Promise<never>((_, reject) => {
    bus.on('error', reject)
    signal.addEventListener('abort', () => reject(signal.reason))
  })
  const objects: Record<string, Map<string, Record<string, unknown>>> = {}
  const listeners: Told[] = []

  const all = (kind: string) => {
    objects[kind] ??= new Map()
    return objects[kind]
  }

  function note(path: string, kinds: Record<string, Variants>, gone: string[] = []) {
    for (const [name, changed] of Object.entries(kinds)) {
      const kind = name.replace('org.bluez.', '')
      const values = Object.entries(changed).map(([name, { value }]) => [name, value])
      const rest = Object.entries(all(kind).get(path) ?? {}).filter(([name]) => !gone.includes(name))
      all(kind).set(path, Object.fromEntries([...rest, ...values]))
      for (const told of listeners) told(path, kind as Kind, changed)
    }
  }

  // In the order in which they come: a change may follow the whole list within the same packet.
  bus.on('message', ({ signature, member, path, body }) => {
    if (signature === 'a{oa{sa{sv}}}') for (const [path, kinds] of Object.entries(body[0])) note(path, kinds as never)
    if (member === 'InterfacesAdded') note(body[0], body[1])
    if (member === 'PropertiesChanged') note(path, { [body[0]]: body[1] }, body[2])
    if (member === 'InterfacesRemoved') for (const name of body[1]) all(name.replace('org.bluez.', '')).delete(body[0])
  })

  const send = (destination: string, path: string, method: string, signature = '', ...body: unknown[]) => {
    const [, name, member] = /(.*)\.(.*)/.exec(method) ?? []
    return bus.call(new Message({ destination, path, interface: name, member, signature, body }))
  }
  const bluez = {
    signal,
    all: all as Bluez['all'],
    listen: (told) => void listeners.push(told),
    async call(path, method, ...args) {
      signal.throwIfAborted()
      return (await Promise.race([gone, send('org.bluez', path, method, ...args)]))?.body[0]
    },
    tell: (path, method) => void send('org.bluez', path, method).catch(() => {}),
    async until(look) {
      for (;;) {
        const seen = look()
        if (seen) return seen
        await once(bus, 'message', { signal })
      }
    },
  } satisfies Bluez

  try {
    const bus = 'org.freedesktop.DBus'
    const rule = "type='signal',sender='org.bluez'"
    await Promise.race([gone, send(bus, '/org/freedesktop/DBus', `${bus}.AddMatch`, 's', rule)])
    await bluez.call('/', `${bus}.ObjectManager.GetManagedObjects`)
    return await work(bluez)
  } finally {
    bus.disconnect()
  }
}

/** The one that is switched on, where there are several. */
export function findAdapter({ all }: Bluez) {
  const adapters = [...all('Adapter1')]
  const adapter = adapters.find(([, { Powered }]) => Powered) ?? adapters[0]
  if (!adapter) throw new Error('this machine has no Bluetooth')
  return adapter
}

/** Where the service has a device. */
export const pathOf = (bluez: Bluez, id: string) => `${findAdapter(bluez)[0]}/dev_${id.replaceAll(':', '_')}`
