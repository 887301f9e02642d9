// How guests leave the sharing screen: with their result in the queue, or without one.
import { debugLog } from '../core/log/debugLog.ts'
import { type Preferences, readPreferences, updatePreferences } from '../core/preferences.ts'
import { printByItself } from '../devices/printing/printPictures.ts'
import { discardResult } from '../processing/photo/outputFiles.ts'
import { forgetResult, noteResult, queueResult, readResult } from '../queue/results.ts'
import { asksConsent } from '../session/gates/consent/asksConsent.ts'
import { startSession } from '../session/start.ts'
import { goBack, navigate, reset } from '../shell/navigation.ts'
import { removeSessionEntry, updateStats, uploadStats } from '../statistics/statistics.ts'
import type { FreshResult } from './sharedResult.ts'

/** The guests are done. The next screen opens once their result and their messages outlive a crash. */
export async function finish(result: FreshResult) {
  const { mediaPath, sessionType, printableGifPath, mosaicPath, mosaicPosition } = result
  const finished = { ...readResult(mediaPath), mediaPath, sessionType, printableGifPath, mosaicPath, mosaicPosition }
  await noteResult(finished)
  await queueResult(finished)

  const preferences = readPreferences()
  printByItself(printableGifPath || mediaPath)
  updatePreferences((now) => afterSession(now, mediaPath))

  const next = screenAfter(preferences)
  if (next === 'Thanks') navigate('Thanks', { sessionType })
  else if (next === 'Session') startSession(sessionType, { reloadSession: true })
  else reset('Main')
}

/** What the next guest finds changed. The second screen shows the three newest results. */
export const afterSession = (now: Readonly<Preferences>, mediaPath: string): Partial<Preferences> => ({
  ...nextSession(now),
  ...withNewest(now, mediaPath, 3),
})

export const nextSession = ({ sessionID }: Readonly<Preferences>) => ({ sessionID: (sessionID || 1) + 1 })

/** The list of the second screen, with a result that has just come. */
export const withNewest = (now: Readonly<Preferences>, path: string, longest?: number): Partial<Preferences> =>
  now.externalScreen
    ? { exScreenCarouselFiles: [{ path, uploaded: false }, ...(now.exScreenCarouselFiles ?? [])].slice(0, longest) }
    : {}

export function screenAfter(preferences: Readonly<Preferences>) {
  const { timeoutThanks, qrToStartData } = preferences
  if (timeoutThanks || qrToStartData !== null) return 'Thanks'
  return awaitsTurn(preferences) ? 'Session' : 'Main'
}

/**
 * Whether the next session opens by itself, until somebody turns the booth. An experience waits for no turn: it would begin
 * again and again with nobody there. Guests who have to agree first begin on the main screen.
 */
export const awaitsTurn = (now: Readonly<Preferences>) =>
  now.motionTrigger && !now.experienceBoothEnabled && !asksConsent(now)

/** Back to where an older file was opened from. */
export function close() {
  uploadStats()
  goBack()
}

/** The guests don't want their result: nothing of it stays. */
export function handleDiscard(result: FreshResult) {
  const { mediaPath } = result
  debugLog(`Discard sharing page. Media: ${mediaPath}`)
  updateStats(null, 'Cancel')
  removeSessionEntry(mediaPath)
  // First of all: after a crash nobody must find it online.
  forgetResult(mediaPath)
  discardResult(result)
}

/** The guests want another try: past processing, back to their session, which starts over. */
export function retakeSession(result: FreshResult) {
  handleDiscard(result)
  // With an experience's music their session has gone, but not the experience.
  if (!goBack() || !goBack()) startSession(result.sessionType)
}
