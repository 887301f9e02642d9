import { emit } from '../../core/events.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { config } from '../../platform/config.ts'
import { disconnect } from '../../platform/devices/bluetooth.ts'
import { forgetNetwork, getNetworkName, joinNetwork } from '../../platform/devices/wifi.ts'
import { type FoundDevice, searchDevices } from '../bluetooth/searchDevices.ts'
import { openWifi, serviceControlAndQuery } from './bluetooth.ts'
import { changeGoPro, type GoPro, readGoPro } from './goPro.ts'
import { insertNewGopro, readKnownGoPros, toModel } from './knownGoPros.ts'
import { control, getGoProInfo, setCameraDateTime } from './requests.ts'

type Method = NonNullable<GoPro['connectionMethod']>
type Reached = { name: string; ssid: string; pass: string }

/**
 * Finds GoPros and connects one of them. How that goes is told by events (`events.ts`); the camera that is connected is in
 * `goPro.ts`.
 */
export class ManageGoPro {
  static readonly shared = new ManageGoPro()

  private list: readonly FoundDevice[] = []
  private stopSearch = () => {}
  private attempt = new AbortController()
  /** What the latest attempt has connected: a Bluetooth device, and the camera's own network. */
  private device?: string
  private network?: string

  /** Looks for GoPros, for three minutes at most. */
  startScan() {
    this.stopSearch()
    this.stopSearch = searchDevices(
      ({ services }) => services.some((id) => id.includes(serviceControlAndQuery)),
      (list) => this.setList(list),
    )
  }

  stopScan() {
    this.stopSearch()
  }

  clearList() {
    this.setList([])
  }

  private setList(list: readonly FoundDevice[]) {
    this.list = list
    emit('manageGoProEventList', list)
  }

  /** Over Bluetooth and the camera's own Wi-Fi. `id` is that of a GoPro in the list. */
  connectWireless(id: string) {
    return this.connect(id, 'wireless', async (signal) => {
      const camera = await openWifi(id)
      if (!camera || signal.aborted) return undefined
      this.network = camera.ssid
      if ((await getNetworkName()) === camera.ssid) return camera
      if (signal.aborted) return undefined
      const joined = await joinNetwork({ name: camera.ssid, password: camera.pass })
      if (joined.ok) return camera
      debugLog(`Error connecting to the wifi: ${joined.reason}`)
      return undefined
    })
  }

  /** One of the list, or any that was ever connected. */
  connectByCable(id: string) {
    return this.connect(id, 'wired', async () => {
      const { name } = [...this.list, ...readKnownGoPros()].find((goPro) => goPro.id === id) ?? {}
      const host = name && getWiredHost(name)
      if (!host) return undefined
      updatePreferences({ goProHost: `http://${host}` })
      await control(true)
      return { name, ssid: 'wired', pass: 'wired' }
    })
  }

  /** The first step that fails ends it. Whoever wants another camera disconnects this one first. */
  private async connect(id: string, method: Method, reach: (signal: AbortSignal) => Promise<Reached | undefined>) {
    if (readGoPro().connectionMethod) return
    this.attempt = new AbortController()
    const { signal } = this.attempt
    if (method === 'wireless') emit('manageGoProEventIsConnecting', true)
    this.setConnectionMethod(method)
    this.device = id
    const camera = await reach(signal)
    const info = camera && !signal.aborted && (await getGoProInfo())
    const isSet = info && !signal.aborted && (await setCameraDateTime(info))
    if (signal.aborted) return
    if (!isSet) return this.connectionFail(signal)

    const { model_name, ap_ssid } = info
    const name = (method === 'wired' && ap_ssid) || camera.name
    const modelName = toModel(model_name)
    insertNewGopro({ ...camera, id, name, model: modelName })
    changeGoPro({ goProName: `${name} (${model_name})`, modelName })
    emit('manageGoProEventIsConnecting', false)
    this.setIdConnected(id)
  }

  private async connectionFail(signal: AbortSignal) {
    debugLog('Failed to connect the GoPro')
    await this.letGo()
    // Meanwhile the operator may have given up, or be at the next try.
    if (signal.aborted) return
    emit('manageGoProEventIsConnecting', false)
    emit('manageGoProEventIsFailed', true)
    this.setConnectionMethod(undefined)
  }

  /** Also ends a connection that is being made. */
  async disconnectDevice() {
    this.attempt.abort()
    await control(false)
    await this.letGo()
    emit('manageGoProEventIsConnecting', false)
    this.setConnectionMethod(undefined)
    changeGoPro({ modelName: undefined })
    this.setIdConnected(undefined)
  }

  /** This machine stays in the event's own network: it only leaves the camera's. */
  private async letGo() {
    const { device, network } = this
    this.device = undefined
    this.network = undefined
    await Promise.all([device && disconnect(device), network && forgetNetwork(network)])
  }

  private setConnectionMethod(connectionMethod: Method | undefined) {
    changeGoPro({ connectionMethod })
    emit('manageGoProEventConnectionMethod', connectionMethod)
  }

  private setIdConnected(idConnected: string | undefined) {
    changeGoPro({ idConnected })
    emit('manageGoProEventIdConnected', idConnected)
  }
}

/** The last three digits of its name are part of a camera's address on the cable. */
function getWiredHost(name: string) {
  const [, x, y, z] = /(\d)(\d)(\d)$/.exec(name) ?? []
  return x && y && z && config.GOPRO_WIRED_HOST.replace('X', x).replace('Y', y).replace('Z', z)
}
