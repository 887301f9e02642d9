// Each GoPro that was ever connected. Passwords are among it: the store keeps them encrypted.
import { MMKV_GOPRO_PERIPHERALS } from '../../core/storageKeys.ts'
import { storageGet, writeJson } from '../../core/store.ts'
import { parseList } from '../../core/values/json.ts'
import { forgetNetwork, getNetworkName } from '../../platform/devices/wifi.ts'
import { GoproModel } from './goPro.ts'

export type GoproPeripheral = {
  id: string
  name: string
  model: GoproModel
  /** Those of its own Wi-Fi; "wired" for one that was on a cable. */
  ssid: string
  pass: string
}

export const readKnownGoPros = () => parseList<GoproPeripheral>(storageGet(MMKV_GOPRO_PERIPHERALS))

/** One that is there already stays as it was. */
export function insertNewGopro(goPro: GoproPeripheral) {
  const known = readKnownGoPros()
  if (!known.some(({ id }) => id === goPro.id)) writeJson(MMKV_GOPRO_PERIPHERALS, [...known, goPro])
}

export const toModel = (name: string): GoproModel =>
  Object.values(GoproModel).find((model) => model === name) ?? GoproModel.HERO_LEGACY

/** The page before this one may have left this machine in a camera's own network, without internet. */
export async function leaveOldNetwork() {
  const known = readKnownGoPros()
  const name = known.length > 0 ? await getNetworkName() : undefined
  if (name && known.some(({ ssid }) => ssid === name)) await forgetNetwork(name)
}
