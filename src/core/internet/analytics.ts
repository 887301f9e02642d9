// What the booth reports about its use, and where guests must be asked for their consent.
import { analytics, attribution, type EventParameters } from '../../platform/internet/analytics.ts'
import { date } from '../clock.ts'
import { debugLog } from '../log/debugLog.ts'
import type { Preferences } from '../preferences.ts'

/** Reports what an operator or guest did. Nobody waits for it, and a report that fails is lost. */
export function sendLogEvent(name: string, parameters: EventParameters = {}) {
  const shared = { ...parameters, platform: 'android' }
  const dated = { ...shared, date: date().toString() }
  attribution.send(name, shared).then((sent) => {
    if (!sent.ok) debugLog(`Err sendLogEvent Singular ${name} ${JSON.stringify(shared)} ${JSON.stringify(sent.reason)}`)
  })
  analytics.send(name, dated).then((sent) => {
    if (!sent.ok) debugLog(`Err sendLogEvent Analytics ${name} ${JSON.stringify(dated)} ${JSON.stringify(sent.reason)}`)
  })
}

/** Starts the service that tells which advertisement an installation came from. */
export async function initSingular() {
  const started = await attribution.start()
  if (!started.ok) debugLog(`Singular init ERR ${JSON.stringify(started.reason)}`)
}

/** Tells that service whose booth this is. */
export function setIdSingular(user?: number | string | null) {
  if (user) attribution.setUser(String(user))
}

/** The European Union, Iceland, Liechtenstein and Norway. */
const consentCountries =
  'AT BE BG HR CY CZ DK EE FI FR DE GR HU IS IE IT LV LI LT LU MT NL NO PL PT RO SK SI ES SE'.split(' ')

/** Whether the law of a country, a code such as "NL", demands the guests' consent. */
export const gdprEnforced = (country: string) => consentCountries.includes(country)

export const forceGDPR = ({ country }: Pick<Partial<Preferences>, 'country'>) => gdprEnforced(country ?? '')
