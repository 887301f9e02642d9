// What the codes say that the booth scans.
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import type { Preferences } from '../../core/preferences.ts'
import { parseRecord } from '../../core/values/json.ts'
import { getWifiUrl } from '../../core/values/wifiText.ts'
import type { StationActivation } from '../../event/fillPreferences.ts'

export type EventCode = {
  eventID: number | string
  accessKey: string
  env: string
  /** The event lives on the older backend. */
  fromZip: boolean
}

/** Undefined for a code that names no event. */
export function readEventCode(text: string): EventCode | undefined {
  const { event_id, key, version, env } = parseRecord<Record<string, number | string | null>>(text) ?? {}
  if (event_id === undefined || event_id === null) return undefined
  return { eventID: event_id, accessKey: String(key ?? ''), env: String(env ?? ''), fromZip: Number(version) !== 1 }
}

/** Whether the code is that of the event in use. A station has no key, and so no code. */
export const isOfEvent = (
  { eventID, accessKey }: EventCode,
  event: Readonly<Pick<Preferences, 'eventID' | 'eventAccessKey'>>,
) => !!accessKey && String(eventID) === String(event.eventID) && accessKey === event.eventAccessKey

/** Another device shows what a sharing station needs as fields in a fixed order. Undefined for any other code. */
export function readStationCode(text: string): StationActivation | undefined {
  const fields = text.split(';')
  const read = (position: number, name: string) => fields[position]?.replace(`${name}:`, '') ?? ''
  const eventKey = read(5, 'K')
  if (!eventKey || read(6, 'V') !== '1') return undefined
  const optional = (value: string) => (value === '' || value === 'null' ? null : value)
  return {
    networkInfo: `${fields.slice(0, 3).join(';')};;`,
    url: read(3, 'U'),
    eventKey,
    eventName: read(7, 'N') || null,
    eventBackground: optional(read(8, 'B')),
    eventLogo: optional(read(9, 'L')),
  }
}

/** The code with which another device shows what this booth's station has. Empty while phones can't join its network. */
export function writeStationCode(event: Readonly<Preferences>) {
  const network = getWifiUrl({ ...event, wepWpaWpa2: event.wepWpaWpa2 || 'WPA' })
  if (!network || !event.drovanaDeviceIP) return ''
  const station = `http://${event.drovanaDeviceIP}/`
  // The station has copies of both pictures beside its page.
  const picture = (path: string | null) => (path ? station + encodeURIComponent(getNameFromPath(path)) : 'null')
  const fields = {
    U: station,
    E: event.eventID,
    K: event.eventAccessKey,
    V: 1,
    N: event.eventName.replaceAll(';', ' '),
    B: picture(event.appBrandingAppBackgroundImage),
    L: picture(event.appBrandingEventLogo),
  }
  const rest = Object.entries(fields).map(([name, value]) => `${name}:${value};`)
  return network.replace(/;$/, '') + rest.join('')
}
