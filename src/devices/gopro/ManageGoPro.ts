import { CameraType } from '../../core/enums.ts'
import { emit } from '../../core/events.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { CONNECTED_GOPRO } from '../../core/storageKeys.ts'
import { readJson, storageDel, writeJson } from '../../core/store.ts'
import { config } from '../../platform/config.ts'
import { disconnect, switchOn } from '../../platform/devices/bluetooth.ts'
import { forgetNetwork, getNetworkName, joinNetwork } from '../../platform/devices/wifi.ts'
import { isGuestBusy } from '../../shell/guests.ts'
import { getRoute } from '../../shell/navigation.ts'
import { type FoundDevice, searchDevices } from '../bluetooth/searchDevices.ts'
import { openWifi, serviceControlAndQuery } from './bluetooth.ts'
import { changeGoPro, type GoPro, readGoPro } from './goPro.ts'
import { insertNewGopro, readKnownGoPros, toModel } from './knownGoPros.ts'
import { control, getGoProInfo, setCameraDateTime } from './requests.ts'

type Method = NonNullable<GoPro['connectionMethod']>
type Reached = { name: string; ssid: string; pass: string }
/** On a cable the camera has no network, but an address that follows from the name with which it was found. */
type Chosen = { id: string; name?: string; method: Method; network?: string }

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
  /** An operator is choosing a camera. */
  private isSearching = false
  /** How much work needs the internet, which the camera's own network doesn't have. */
  private works = 0

  /** Looks for GoPros, for three minutes at most. */
  startScan() {
    this.stopSearch()
    this.isSearching = true
    // A camera that is just coming back would be in the operator's way.
    if (isComing()) this.letCameraGo()
    this.stopSearch = searchDevices(
      ({ services }) => services.some((id) => id.includes(serviceControlAndQuery)),
      (list) => this.setList(list),
    )
  }

  stopScan() {
    this.isSearching = false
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
      await switchOn()
      const camera = signal.aborted ? undefined : await openWifi(id)
      if (!camera || signal.aborted) return undefined
      this.network = camera.ssid
      if ((await getNetworkName()) === camera.ssid) return camera
      if (signal.aborted || isInternetUsed()) return undefined
      const joined = await joinNetwork({ name: camera.ssid, password: camera.pass })
      if (joined.ok) return camera
      debugLog(`Error connecting to the wifi: ${joined.reason}`)
      return undefined
    })
  }

  /** One of the list, or any that was ever connected. */
  connectByCable(id: string) {
    return this.connect(id, 'wired', async () => {
      // The names of known ones may be those of their networks, which people change.
      const known = [...this.list, readJson<Chosen>(CONNECTED_GOPRO), ...readKnownGoPros()]
      const name = known.find((goPro) => goPro?.id === id && goPro.name)?.name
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
    writeJson(CONNECTED_GOPRO, { id, name: camera.name, method, network: this.network } satisfies Chosen)
    emit('manageGoProEventIsConnecting', false)
    this.setIdConnected(id)
  }

  /** Whether the operator has connected a camera that this event needs. */
  isWanted = () => !!readChosen()

  /** Connects the camera again that the operator has connected. Answers false when it stays away. */
  async reconnect(): Promise<boolean> {
    const chosen = readChosen()
    const { idConnected } = readGoPro()
    if (!chosen || this.isSearching || this.works || isComing()) return true
    if (idConnected) {
      // It may have been busy.
      if ((await getGoProInfo()) ?? (await getGoProInfo())) return true
      // Guests who have come meanwhile may still have luck with it.
      if (isGuestBusy() || readGoPro().idConnected !== idConnected) return false
      await this.letCameraGo()
      return this.reconnect()
    }
    // This machine may still be in it, without internet: it leaves when the camera stays away.
    this.network = chosen.network
    await (chosen.method === 'wired' ? this.connectByCable(chosen.id) : this.connectWireless(chosen.id))
    if (readGoPro().idConnected !== chosen.id) return false
    // Meanwhile the operator may have chosen another kind of camera.
    if (!readChosen()) await this.letCameraGo()
    return true
  }

  /** Does work that needs the internet. A camera with a network of its own is let go first, and connected again later. */
  async withInternet<Answer>(work: (hasLeft: boolean) => Promise<Answer>) {
    this.works++
    try {
      const isInNetwork = readGoPro().connectionMethod === 'wireless'
      if (isInNetwork) await this.letCameraGo()
      return await work(isInNetwork)
    } finally {
      this.works--
    }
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

  /** The operator no longer wants the camera. Also ends a connection that is being made. */
  async disconnectDevice() {
    storageDel(CONNECTED_GOPRO)
    await this.letCameraGo()
  }

  private async letCameraGo() {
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

/** The camera that the operator has connected and not disconnected, as long as the event's pictures come from a GoPro. */
function readChosen() {
  const { camera, eventID } = readPreferences()
  return eventID && camera === CameraType.GOPRO ? readJson<Chosen>(CONNECTED_GOPRO) : undefined
}

const isComing = ({ connectionMethod, idConnected } = readGoPro()) => !!connectionMethod && !idConnected

/** Guests may be sending what they have. In a session they wait for this very camera. */
const isInternetUsed = () => isGuestBusy() && getRoute() !== 'Session'

/** The last three digits of its name are part of a camera's address on the cable. */
function getWiredHost(name: string) {
  const [, x, y, z] = /(\d)(\d)(\d)$/.exec(name) ?? []
  return x && y && z && config.GOPRO_WIRED_HOST.replace('X', x).replace('Y', y).replace('Z', z)
}
