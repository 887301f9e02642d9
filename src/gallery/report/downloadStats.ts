import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import { safeName } from '../../core/values/texts.ts'
import { saveReport } from '../../platform/downloads.ts'
import type { Statistics } from '../../statistics/stored.ts'
import { describeShares } from './describeShares.ts'

/** Puts a report of what was shared into the user's downloads. Answers true once it is there. */
export async function downloadStats(statistics: Statistics) {
  const { eventID, eventName } = readPreferences()
  // Few operators ever want one: only they load what draws it.
  const { drawReport } = await import('./drawReport.ts')
  const name = `${eventName?.replace(/[^a-z ]/gi, '')} - ${safeName(eventID ?? '')}-stats.pdf`
  const saved = await saveReport(name, await drawReport(describeShares(statistics)))
  if (saved.ok) return true
  debugLog(`Error saving the statistics: ${saved.reason}`)
  return undefined
}
