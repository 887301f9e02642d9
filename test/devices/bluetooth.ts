// Bluetooth for tests: an adapter with devices around it, in place of the system's service.
import dbus, { type Message as Call } from '@particle/dbus-next'
import { systemBus } from './systemBus.ts'

const { Message, Variant, sessionBus } = dbus

type Value = boolean | number | string | string[] | Uint8Array
type Properties = Record<string, Value | undefined>
type Send = (message: InstanceType<typeof Message>) => void

const ADAPTER = '/org/bluez/hci0'

type Offer = {
  name?: string
  /** The kind of device, such as "input-keyboard". */
  icon?: string
  /** By the ids of the services: what reading their characteristics gives. */
  services?: Record<string, Record<string, string | Uint8Array>>
  /** Hears what is written, and refuses it by throwing. Whoever listens to a characteristic gets what `notify` sends. */
  onWrite?: (to: string, bytes: Uint8Array, notify: (from: string, bytes: Uint8Array) => void) => void
}

/** Every program that this test starts sees the adapter from now on. */
export async function plugInBluetooth() {
  const bus = sessionBus({ busAddress: await systemBus() })
  let ended = false
  /** Callers may have gone before they are answered, and the service with them. */
  const send: Send = (message) => ended || bus.send(message)
  const tree = new Tree(send)
  const devices: FakeDevice[] = []
  /** Who searches. The service forgets callers that leave the bus. */
  const searching = new Set<string>()

  function stopSearch(caller: string) {
    if (searching.delete(caller) && !searching.size) for (const { path } of devices) tree.change(path, {}, ['RSSI'])
  }
  function refuseWhenOff() {
    if (!tree.get(ADAPTER).Powered) throw new Error('Resource Not Ready')
  }

  const adapterMethods: Record<string, (call: Call) => void> = {
    Set: ({ body: [, name, { value }] }) => tree.change(ADAPTER, { [name]: value }),
    SetDiscoveryFilter() {},
    StartDiscovery({ sender }) {
      refuseWhenOff()
      searching.add(sender)
      for (const device of devices) device.advertise()
    },
    StopDiscovery: ({ sender }) => stopSearch(sender),
  }

  async function answer(call: Call): Promise<[signature?: string, value?: unknown]> {
    if (call.member === 'GetManagedObjects') return ['a{oa{sa{sv}}}', tree.describe()]
    if (!tree.has(call.path)) throw new Error(`Method "${call.member}" doesn't exist`)
    const device = devices.find(({ path }) => call.path.startsWith(path))
    if (!device) adapterMethods[call.member]?.(call)
    else if (call.member === 'Connect') {
      refuseWhenOff()
      await device.connect()
    } else if (call.member === 'Disconnect') device.disconnect()
    else return device.answer(call)
    return []
  }

  bus.addMethodHandler((call: Call) => {
    answer(call).then(
      ([signature, value]) => send(Message.newMethodReturn(call, signature, signature ? [value] : [])),
      (error) => send(Message.newError(call as never, 'org.bluez.Error.Failed', error.message)),
    )
    return true
  })
  bus.on('message', ({ member, body: [name, , owner] }) => {
    if (member === 'NameOwnerChanged' && !owner) stopSearch(name)
  })
  const rule = { signature: 's', body: ["type='signal',member='NameOwnerChanged'"] }
  const daemon = { destination: 'org.freedesktop.DBus', path: '/org/freedesktop/DBus' }
  await bus.call(new Message({ ...daemon, interface: 'org.freedesktop.DBus', member: 'AddMatch', ...rule }))
  tree.add(ADAPTER, 'Adapter1', { Powered: true })
  await bus.requestName('org.bluez', 0)

  return {
    /** A device that is near the adapter from now on. */
    switchOn(offer: Offer = {}) {
      const device = new FakeDevice(tree, `00:00:00:00:00:${devices.length + 10}`, offer, () => searching.size > 0)
      devices.push(device)
      device.advertise()
      return device
    },
    isSearching: () => searching.size > 0,
    isPowered: () => tree.get(ADAPTER).Powered,
    /** As people do in the system's settings. */
    power: (on: boolean) => tree.change(ADAPTER, { Powered: on }),
    /** The adapter; the service stays. */
    pullOut: () => tree.remove(ADAPTER),
    /** Ends the service. */
    end() {
      ended = true
      bus.disconnect()
    },
  }
}

export class FakeDevice {
  readonly path
  /** What it has taken, and when. */
  readonly writes: { at: number; to: string; bytes: string }[] = []
  /** Milliseconds until a connection stands. `Infinity` is a device that never answers. */
  delay = 0
  private readonly notifying = new Set<string>()
  private isOn = true

  constructor(
    private readonly tree: Tree,
    readonly id: string,
    private readonly offer: Offer,
    private readonly isSearched: () => boolean,
  ) {
    this.path = `${ADAPTER}/dev_${id.replaceAll(':', '_')}`
  }

  isConnected = () => this.tree.get(this.path).Connected === true

  advertise() {
    if (!this.isOn || !this.isSearched() || this.isConnected()) return
    const shown = { RSSI: -50, Name: this.offer.name, Icon: this.offer.icon }
    if (this.tree.has(this.path)) this.tree.change(this.path, shown)
    else this.tree.add(this.path, 'Device1', { Address: this.id, ...this.atRest(), ...shown })
  }

  rename(name: string) {
    this.offer.name = name
    this.advertise()
  }

  /** Without power. The system forgets the device. */
  unplug() {
    this.isOn = false
    this.disconnect()
    this.tree.remove(this.path)
  }

  plugIn() {
    this.isOn = true
    this.advertise()
  }

  async connect() {
    await new Promise((resolve) => this.delay === Number.POSITIVE_INFINITY || setTimeout(resolve, this.delay))
    if (!this.isOn) throw new Error('le-connection-abort-by-local')
    const services = Object.entries(this.offer.services ?? {})
    // From now on the system names all that the device has, in an order of its own.
    const UUIDs = ['1800', ...services.map(([id]) => id)].map(lengthen).sort()
    this.tree.change(this.path, { Connected: true, UUIDs }, ['RSSI'])
    for (const [service, characteristics] of services) {
      const Service = `${this.path}/${service.replaceAll('-', '')}`
      this.tree.add(Service, 'GattService1', { UUID: lengthen(service) })
      for (const id of Object.keys(characteristics))
        this.tree.add(`${Service}/${id.replaceAll('-', '')}`, 'GattCharacteristic1', { UUID: lengthen(id), Service })
    }
    this.tree.change(this.path, { ServicesResolved: true })
  }

  disconnect() {
    this.notifying.clear()
    this.tree.remove(`${this.path}/`)
    this.tree.change(this.path, this.atRest())
  }

  /** What is asked of its characteristics. */
  answer({ path, member, body: [bytes] }: Call): [signature?: string, value?: unknown] {
    const characteristics = Object.entries(Object.assign({}, ...Object.values(this.offer.services ?? {})))
    const [id = '', value = ''] = characteristics.find(([id]) => path.endsWith(`/${id.replaceAll('-', '')}`)) ?? []
    if (member === 'ReadValue') return ['ay', Buffer.from(value as string)]
    if (member === 'StartNotify') this.notifying.add(id)
    if (member === 'WriteValue') {
      this.offer.onWrite?.(id, bytes, (from, bytes) => {
        const [place] = this.notifying.has(from) ? this.tree.find(this.path, from.replaceAll('-', '')) : []
        if (place) this.tree.change(place, { Value: bytes })
      })
      this.writes.push({ at: performance.now(), to: id, bytes: Buffer.from(bytes).toString('hex').toUpperCase() })
    }
    return []
  }

  private atRest = () => ({
    Connected: false,
    ServicesResolved: false,
    UUIDs: Object.keys(this.offer.services ?? {}).map(lengthen),
  })
}

/** The objects that the service shows on the bus. */
class Tree {
  private readonly objects = new Map<string, { kind: string; properties: Properties }>()
  constructor(private readonly send: Send) {}

  has = (path: string) => this.objects.has(path)
  get = (path: string) => this.objects.get(path)?.properties ?? {}
  find = (path: string, end: string) =>
    [...this.objects.keys()].filter((found) => found.startsWith(path) && found.endsWith(end))

  describe = () =>
    Object.fromEntries([...this.objects].map(([path, { kind, properties }]) => [path, { [kind]: pack(properties) }]))

  add(path: string, name: string, properties: Properties) {
    const kind = `org.bluez.${name}`
    this.objects.set(path, { kind, properties })
    this.tell('/', 'ObjectManager', 'InterfacesAdded', 'oa{sa{sv}}', path, { [kind]: pack(properties) })
  }

  /** With what lies below it. */
  remove(start: string) {
    for (const [path, { kind }] of this.objects)
      if (path.startsWith(start)) {
        this.objects.delete(path)
        this.tell('/', 'ObjectManager', 'InterfacesRemoved', 'oas', path, [kind])
      }
  }

  change(path: string, properties: Properties, gone: string[] = []) {
    const found = this.objects.get(path)
    if (!found) return
    Object.assign(found.properties, properties, Object.fromEntries(gone.map((name) => [name, undefined])))
    this.tell(path, 'Properties', 'PropertiesChanged', 'sa{sv}as', found.kind, pack(properties), gone)
  }

  private tell = (path: string, kind: string, name: string, signature: string, ...body: unknown[]) =>
    this.send(Message.newSignal(path, `org.freedesktop.DBus.${kind}`, name, signature, body))
}

const types: Record<string, string> = { boolean: 'b', number: 'n', string: 's' }

const pack = (properties: Properties) =>
  Object.fromEntries(
    Object.entries(properties).flatMap(([name, value]) => {
      if (value === undefined) return []
      const type = value instanceof Uint8Array ? 'ay' : Array.isArray(value) ? 'as' : types[typeof value]
      return [[name, new Variant(type as string, value)]]
    }),
  )

const lengthen = (id: string) => (id.length === 4 ? `0000${id}-0000-1000-8000-00805F9B34FB` : id).toLowerCase()
