// The text of the QR code that joins a phone to a wireless network.
import type { Preferences } from '../preferences.ts'

type Network = Pick<Preferences, 'wifiName' | 'wifiPassword' | 'wepWpaWpa2'>

/**
 * Of the station's network; empty when a part is missing. Stations split the text at each ";", so a network that has one in
 * its name or password has no code.
 */
export const getWifiUrl = ({ wifiName, wifiPassword, wepWpaWpa2 }: Readonly<Network>) =>
  wifiName && wifiPassword && wepWpaWpa2 && !/;/.test(wifiName + wifiPassword)
    ? `WIFI:S:${writeEscapes(wifiName)};T:${wepWpaWpa2};P:${writeEscapes(wifiPassword)};;`
    : ''

/** Phones take a single backslash for the beginning of an escape. */
const writeEscapes = (text: string) => text.replaceAll('\\', '\\\\')
const readEscapes = (text: string) => text.replaceAll('\\\\', '\\')

/** Undefined for a text that lacks one of them. */
export function readWifiText(text: string) {
  const [name, type, password] = text.split(';')
  if (name === undefined || type === undefined || password === undefined) return undefined
  return {
    name: readEscapes(name.replace('WIFI:S:', '')),
    type: type.replace('T:', ''),
    password: readEscapes(password.replace('P:', '')),
  }
}
