// Whether there is internet, and what time it is there.
import { config } from '../../platform/config.ts'
import { request } from '../../platform/internet/http.ts'
import { debugLog } from '../log/debugLog.ts'

const probe = () => request(config.PROBE_URL, { deadline: 3000 })

export async function internetConnection() {
  const { ok, status } = await probe()
  if (!ok) debugLog('No internet connection')
  return status === 200
}

/** Milliseconds since 1970, for devices with a wrong clock; undefined without internet. */
export async function getOnlineDateTime() {
  const { ok, headers } = await probe()
  return (ok && Date.parse(headers.date ?? '')) || undefined
}
