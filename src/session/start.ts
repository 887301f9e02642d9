// Starts capture sessions. A session ends at processing, with one record of everything that the guest chose and took.
import { getEntries, navigate, onNavigation } from '../app/navigation.ts'
import type { KalvionSessionType } from '../core/enums.ts'
import type { TemplateLayout } from '../core/records.ts'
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

/** Opens the capture session of this type. */
export function startSession(sessionType: KalvionSessionType, options: SessionOptions = {}) {
  const choices = options.reloadSession ? current?.getLastingChoices() : undefined
  open(new SessionRun(sessionType, options, choices)).preparingSession()
}

/** The guests are back on the session's screen after its end: they go on with the countdown. */
export function repeatSession(ended: SessionRun) {
  open(new SessionRun(ended.sessionType, ended.options, ended.getLastingChoices())).repeat()
}

function open(session: SessionRun) {
  current?.cancel()
  current = session
  // The screen reads its session from here, so it must be there first.
  navigate('Session', { sessionType: session.sessionType, ...session.options, run: session.id })
  return session
}

/** A photo or a recording as the camera delivered it. */
export interface CapturedFile {
  path: string
}

export interface RecordedVideo extends CapturedFile {
  /** Seconds. */
  duration?: number
  width?: number
  height?: number
}

/** One recording of a video that consists of several. A GoPro's clip has no path: it is still on the camera. */
export interface VideoClipItem extends Partial<RecordedVideo> {
  adjustments: ({ type: 'reverse' } | { type: 'speed'; value: number })[]
}

/** What a session hands to processing. */
export interface ProcessParams {
  /** 'gopro' is the newest video on that camera. */
  originalVideo?: RecordedVideo | 'gopro' | null
  /** Photos to compose or clips to join; a number means so many of the newest photos on the GoPro. */
  fileArray?: readonly CapturedFile[] | readonly VideoClipItem[] | number | null
  sessionType: KalvionSessionType
  template: TemplateLayout
  /** The sheet that an animated GIF is printed on. */
  templatePrintableGif?: TemplateLayout
  /** Addresses of files on the device; empty without one. */
  overlayURL?: string | null
  overlayURLPrintableGif?: string
  backgroundURL?: string | null
  recordFromSettings?: boolean
  /** The song that the guest picked; empty without one. */
  songJukebox?: string
  /** The photo fills a free tile of the mosaic. */
  isMosaic?: boolean
  /** The style that a guest chose for an AI picture. */
  options?: { styleChoice: unknown; customStyleChoice: unknown }
  /** Runs the stored preview clip through the video effects. */
  previewEffect?: boolean
}
