// An action camera for tests: what it answers through HTTP, what it offers over Bluetooth, and its own Wi-Fi.
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { plugInBluetooth } from './bluetooth.ts'
import { plugInWifi } from './wireless.ts'

type Bluetooth = Awaited<ReturnType<typeof plugInBluetooth>>
type Wifi = Awaited<ReturnType<typeof plugInWifi>>

const WIFI = 'B5F90001-AA8D-11E3-9046-0002A5D5C51B'
const SSID = 'B5F90002-AA8D-11E3-9046-0002A5D5C51B'
const PASSWORD = 'B5F90003-AA8D-11E3-9046-0002A5D5C51B'
const COMMAND = 'B5F90072-AA8D-11E3-9046-0002A5D5C51B'
const RESPONSE = 'B5F90073-AA8D-11E3-9046-0002A5D5C51B'

const FOLDER = '/videos/DCIM/100GOPRO/'

/** What a booth needs to reach it through the air. */
export async function plugInAdapters() {
  const [bluetooth, wifi] = [await plugInBluetooth(), await plugInWifi()]
  return { bluetooth, wifi, unplug: () => Promise.all([bluetooth.end(), wifi.unplug()]) }
}

/** Whoever drives it reads and changes these at any time. */
export class FakeGoPro {
  model = 'HERO9 Black'
  name = 'GoPro 1234'
  ssid = 'GP1234'
  password = 'secret word'
  /** What it takes. */
  photo: Uint8Array = Buffer.from('a photo')
  film: Uint8Array = Buffer.from('a film')
  /** On a cable it obeys nobody who hasn't taken control of it. */
  isOnCable = false
  /** Milliseconds until a shot is in the list. */
  delay = 0
  /** What it says when it is asked for its Wi-Fi; nothing at all without an answer. */
  wifiAnswer: number[] | undefined = [2, 23, 0]

  /** Requests, as they came. */
  readonly heard: string[] = []
  readonly settings: Record<string, string> = {}
  readonly files: { n: string; mod: string; content: Uint8Array }[] = []

  private mode = 'video'
  private isControlled = false
  private isFilming = false
  private count = 0
  private port = 0
  private readonly failures = new Map<string, 'silence' | 'half' | number>()
  private readonly server = createServer(({ url = '' }, response) => {
    this.heard.push(url)
    const failure = [...this.failures].find(([start]) => url.startsWith(start))?.[1]
    if (failure === 'silence') return
    const { status = 200, body = new Uint8Array() } =
      typeof failure === 'number' ? { status: failure } : this.answer(url)
    response.writeHead(status, { 'content-length': body.length })
    if (failure === 'half') response.write(body.subarray(0, body.length / 2), () => response.destroy())
    else response.end(body)
  })

  /** Answers the booth's settings that lead here, through the air and on the cable. */
  async switchOn() {
    // As its name says, see GOPRO_WIRED_HOST.
    const [x, y, z] = this.name.slice(-3)
    this.server.listen(this.port, `127.2${x}.1${y}${z}.51`)
    await once(this.server, 'listening')
    const { address, port } = this.server.address() as AddressInfo
    this.port = port
    return { GOPRO_URL: `http://${address}:${port}`, GOPRO_WIRED_HOST: `127.2X.1YZ.51:${port}` }
  }

  /** Its files and settings stay. */
  async switchOff() {
    this.isControlled = false
    this.server.close()
    this.server.closeAllConnections()
  }

  /** Paths that begin so get no answer, half of it, or this status. */
  fail(start: string, failure: 'silence' | 'half' | number) {
    this.failures.set(start, failure)
  }

  mend() {
    this.failures.clear()
  }

  /** It can be paired from now on. */
  advertise(bluetooth: Bluetooth, wifi: Wifi) {
    return bluetooth.switchOn({
      name: this.name,
      services: {
        FEA6: { [COMMAND]: '', [RESPONSE]: '' },
        [WIFI]: { [SSID]: this.ssid, [PASSWORD]: this.password },
      },
      onWrite: async (_, bytes, notify) => {
        const [, command, , value] = bytes
        if (command === 1) return this.press(value === 1)
        if (command !== 23 || !this.wifiAnswer) return
        await wifi.switchOn(this.ssid)
        notify(RESPONSE, new Uint8Array(this.wifiAnswer))
      },
    })
  }

  /** Its shutter. */
  press(isOn: boolean) {
    if (this.mode === 'photo') {
      if (isOn) this.keep('JPG', this.photo)
      return
    }
    if (this.isFilming && !isOn) this.keep('MP4', this.film)
    this.isFilming = isOn
  }

  private keep(end: string, content: Uint8Array) {
    const n = `GX${String(++this.count).padStart(6, '0')}.${end}`
    const mod = String(Math.floor(Date.now() / 1000))
    setTimeout(() => this.files.push({ n, mod, content }), this.delay)
  }

  private answer(url: string): { status?: number; body?: Uint8Array } {
    const { pathname, searchParams } = new URL(url, 'http://camera')
    if (pathname.startsWith(FOLDER)) {
      const name = decodeURIComponent(pathname.slice(FOLDER.length))
      const body = this.files.find(({ n }) => n === name)?.content
      return body ? { body } : { status: 404 }
    }
    const [, id, value = ''] = /^\/gp\/gpControl\/setting\/(\d+)\/(\d+)$/.exec(pathname) ?? []
    if (id) this.settings[id] = value
    const body = id ? {} : this.act(pathname, searchParams)
    return body ? { body: Buffer.from(JSON.stringify(body)) } : { status: 403 }
  }

  /** Undefined for what it refuses. */
  private act(path: string, query: URLSearchParams): object | undefined {
    switch (path) {
      case '/gp/gpControl/info':
        return { info: { model_name: this.model, ap_ssid: this.ssid } }
      case '/gp/gpMediaList':
        return { media: [{ d: '100GOPRO', fs: this.files.map(({ n, mod }) => ({ n, mod })) }] }
      case '/gp/gpControl/command/mode':
        this.mode = query.get('p') === '1' ? 'photo' : 'video'
        return {}
      case '/gp/gpControl/command/storage/delete/last':
        this.files.pop()
        return {}
      case '/gopro/camera/control/wired_usb':
        this.isControlled = query.get('p') === '1'
        return {}
      case '/gopro/camera/shutter/start':
      case '/gopro/camera/shutter/stop':
        if (this.isOnCable && !this.isControlled) return undefined
        this.press(path.endsWith('start'))
        return {}
      case '/gp/gpControl/command/wireless/pair/complete':
      case '/gopro/camera/set_date_time':
        return {}
    }
    return undefined
  }
}
