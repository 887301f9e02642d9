// A device that shows another one's sharing station has to be in that station's wireless network.
import { debugLog } from '../../../core/log/debugLog.ts'
import { readWifiText } from '../../../core/values/wifiText.ts'
import { getNetworkName, joinNetwork } from '../../../platform/devices/wifi.ts'

/** Whether this device is in the network that the text of a Wi-Fi code names. */
export async function connectionStatus(wifiText: string) {
  const name = readWifiText(wifiText)?.name
  return name !== undefined && (await getNetworkName()) === name
}

/** Joins it. Some devices need to know where they are for that, and may lack the permission. */
export async function connectToDrovanaNetwork(wifiText: string): Promise<boolean | 'location_needed'> {
  const { name, password, type } = readWifiText(wifiText) ?? {}
  if (!name || !password) return false
  const joined = await joinNetwork({ name, password, wep: type?.toUpperCase() === 'WEP' })
  if (joined.ok) return true
  debugLog(`Drovana WifiManaged 1 - Error connecting to the wifi: ${joined.reason}`)
  return joined.reason === 'locationPermissionMissing' && 'location_needed'
}
