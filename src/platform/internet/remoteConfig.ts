// The service that holds values which the maker changes from afar. What it said last is kept, also for the next start.
import { date } from '../../core/clock.ts'
import { REMOTE_CONFIG } from '../../core/storageKeys.ts'
import { readJson, writeJson } from '../../core/store.ts'
import { parseRecord } from '../../core/values/json.ts'
import { getIpAddress } from '../device.ts'
import { services } from './services.ts'

type Values = Record<string, string>
/** `at` is missing when the service wants to be asked each time. */
type Fetched = { values: Values; at?: number }

export type FetchSettings = {
  /** How long the service may take, in milliseconds. */
  timeout: number
  /** How long its answer holds, in milliseconds. */
  interval: number
}

/** The value that the service last gave; undefined when it gave none. */
export const getValue = (name: string) => readJson<Fetched>(REMOTE_CONFIG)?.values[name]

/** A service that has made somebody wait in vain isn't asked again before the booth's next start. */
let isSilent = false

/** Gets the latest values, unless those that are here still hold. Answers false when there is no telling. */
export async function fetchAndActivate({ timeout, interval }: FetchSettings) {
  const age = date().getTime() - (readJson<Fetched>(REMOTE_CONFIG)?.at ?? Number.NaN)
  // Small PCs start with a wrong date: what comes from the future holds no longer.
  if (age >= 0 && age < interval) return true
  if (isSilent) return false
  // Without a network only this machine can answer, and it does so at once.
  const deadline = (await getIpAddress()) ? timeout : 500
  const start = performance.now()
  const { ok, status, headers, text } = await services.remoteConfig.get('', { deadline })
  isSilent = status === 0 && performance.now() - start > 1000
  const values = parseRecord<Values>(text)
  if (!ok || !values || !Object.values(values).every((value) => typeof value === 'string')) return false
  const holds = !/no-(cache|store)/.test(headers['cache-control'] ?? '')
  writeJson(REMOTE_CONFIG, { values, at: holds ? date().getTime() : undefined } satisfies Fetched)
  return true
}
