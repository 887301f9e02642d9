// The wireless networks that this machine joins.
import type { WifiNetwork } from '../../../host/devices/wifi.ts'
import { ask, gone, host } from '../host.ts'

const joins = new Map<string, ReturnType<typeof host.wifi.join>>()

/** Takes up to a minute. Two that want to be in the same network wait for it together: a second try would end the first. */
export function joinNetwork(network: WifiNetwork) {
  const key = JSON.stringify(network)
  const join = joins.get(key) ?? ask(() => host.wifi.join(network), gone, true).finally(() => joins.delete(key))
  joins.set(key, join)
  return join
}

/** Whether operators have left it switched on. */
export const isWifiOn = () => ask(() => host.wifi.isOn(), false, true)

/** Undefined without a network. */
export const getNetworkName = () => ask(() => host.wifi.current(), undefined, true)

/** Leaves the network, and forgets its password. */
export const forgetNetwork = (name: string) => ask(() => host.wifi.forget(name), undefined, true)
