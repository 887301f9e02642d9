// How guests go on from the television that shows their result: there is no sharing screen on this road.
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { printByItself } from '../../devices/printing/printPictures.ts'
import type { ProcessingRun } from '../../processing/ProcessingRun.ts'
import { type FinishedResult, queueResult } from '../../queue/results.ts'
import { nextSession, withNewest } from '../../sharing/finish.ts'
import { navigate, reset } from '../../shell/navigation.ts'
import { readTelevision } from '../modes.ts'

/** The result goes online and into the carousel as soon as it is there, whether or not its guests still are. */
export const publish = (processing: ProcessingRun) => processing.take(bringOnline)

async function bringOnline(result: FinishedResult) {
  const { mediaPath, printableGifPath } = result
  // First of all: what a crash leaves is queued at the next start, but no longer comes into the carousel.
  updatePreferences((now) => withNewest(now, mediaPath))
  await queueResult(result)
  printByItself(printableGifPath || mediaPath)
}

/** The latest run whose guests have gone on. */
let latest = 0

/** On to the thanks, or to the next guests: once, whatever else is tapped or runs out. */
export function goOn(processing: ProcessingRun) {
  if (processing.id <= latest) return
  latest = processing.id
  publish(processing)
  updatePreferences(nextSession)
  if (readTelevision(readPreferences()).thankYou) navigate('Thanks', { sessionType: processing.params.sessionType })
  else reset('Main')
}
