// Which of a session's photos the television shows, and when.
import { readPreferences } from '../../core/preferences.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { backCamera, frontCamera } from '../../devices/camera/ownCamera.tsx'
import type { SessionRun } from '../../session/SessionRun.ts'
import { countShotsDue } from '../../session/shots/stepAfterShot.ts'
import { readTelevision } from '../modes.ts'

/** Only those of the booth's own camera: others keep theirs, or take too long to give them away. */
const showsPhotos = ({ sessionType, camera }: SessionRun) =>
  isPhotoType(sessionType) && (camera === frontCamera || camera === backCamera)

/** It calls guests together before their first shot, and before each one that follows nothing that it could show. */
export function opensOnTelevision(session: SessionRun) {
  const { isMirrored, shots, choices } = session.getState()
  return isMirrored && choices.accepted !== false && (shots.length === 0 || !showsPhotos(session))
}

/** The photo that the guests have just taken. A single one only shows where nothing else waits for the television. */
export function getReplay(session: SessionRun) {
  const { shots, layout } = session.getState()
  const preferences = readPreferences()
  const isSeries = countShotsDue(session.sessionType, layout, preferences) > 1
  const isShown = showsPhotos(session) && (isSeries || readTelevision(preferences).mode === 'showSession')
  return isShown ? shots.at(-1)?.path : undefined
}

/** Milliseconds. Whoever was asked about the photo has seen it; without one, the guests only get ready again. */
export function getReplayTime(session: SessionRun) {
  if (readPreferences().retakePhotoVideo) return 0
  return showsPhotos(session) ? 5000 : 1500
}
