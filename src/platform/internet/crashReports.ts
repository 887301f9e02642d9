// Errors that the maker should learn of.
import { describeError } from '../../core/log/describeError.ts'
import { redactSecrets } from '../../core/log/secrets.ts'
import { createTally } from '../../core/log/tally.ts'
import { deviceInfo } from '../device.ts'
import { services } from './services.ts'

const count = createTally()

export const crashReports = {
  /**
   * Returns at once. A report that fails is lost, and an error that comes again and again is reported ever more rarely.
   * `details` must not hold secrets or anything about a guest.
   */
  report(error: unknown, details: Record<string, string> = {}) {
    const description = describeError(error)
    const times = count(JSON.stringify(description))
    if (!times) return
    const json = { ...description, times, version: deviceInfo.version, ...redactSecrets(details) }
    // An error in here would be reported, too.
    services.crashReports.post('', { json, deadline: 10_000 }).catch(() => {})
  },
}
