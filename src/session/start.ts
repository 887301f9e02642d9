// Starts capture sessions. A session ends at processing, with one record of everything that the guest chose and took.
import type { KalvionSessionType } from '../core/enums.ts'
import { debugLog } from '../core/log/debugLog.ts'
import { canProcess } from '../processing/start.ts'
import { showBanner } from '../shell/banner.ts'
import { getEntries, navigate, onNavigation, reset } from '../shell/navigation.ts'
import { forNextGuest, forRetake } from './choices.ts'
import { SessionRun } from './SessionRun.ts'

export interface SessionOptions {
  /** The clip is a preview for the video effects: the way back leads to their page. */
  recordFromSettings?: boolean
  /** The next guest starts where the last one did, with the same template and scene. */
  reloadSession?: boolean
}

/** The booth has one camera, so it has one session at a time. */
let current: SessionRun | undefined

// However its screen was closed: a session that nobody sees takes no photos.
onNavigation(() => {
  if (!getEntries().some(({ name, phase }) => name === 'Session' && phase !== 'leaving')) current?.cancel()
})

/** The session with this id, unless another one has begun since. */
export const getSession = (id?: number) => (current?.id === id ? current : undefined)

/** Opens the capture session of this type. One that starts over keeps its own: an AI picture is shared as a photo. */
export function startSession(type: KalvionSessionType, options: SessionOptions = {}) {
  const last = options.reloadSession ? current : undefined
  const sessionType = last?.sessionType ?? type
  const choices = last && forNextGuest(last.getState().choices)
  // It starts by itself: only now the last guest leaves.
  if (options.reloadSession) reset('Main')
  // Some types are only words of stored files and events.
  if (!canProcess(sessionType)) {
    debugLog(`There are no sessions of the type ${sessionType}`)
    return showBanner('ERROR_GENERIC')
  }
  open(new SessionRun(sessionType, options, choices)).start()
}

/** The same guests are back on the session's screen after its end: they go on with the countdown. */
export function repeatSession(ended: SessionRun) {
  const { sessionType, options } = ended
  const { choices, layout } = ended.getState()
  open(new SessionRun(sessionType, options, forRetake(choices), layout)).start(false)
}

function open(session: SessionRun) {
  current?.cancel()
  current = session
  // The screen reads its session from here, so it must be there first.
  navigate('Session', { sessionType: session.sessionType, ...session.options, run: session.id })
  return session
}
