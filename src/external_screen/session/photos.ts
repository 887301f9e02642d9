// Which of a session's photos the television shows, and when.
import { readPreferences } from '../../core/preferences.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { backCamera, frontCamera } from '../../devices/camera/ownCamera.tsx'
import { getLastPicture } from '../../session/lastPicture.ts'
import type { SessionRun } from '../../session/SessionRun.ts'
import { countShotsDue } from '../../session/shots/stepAfterShot.ts'
import { readTelevision } from '../modes.ts'

/** Others keep their pictures, or take too long to give them away. */
export const hasOwnCamera = ({ camera }: SessionRun) => camera === frontCamera || camera === backCamera

const showsPhotos = (session: SessionRun) => isPhotoType(session.sessionType) && hasOwnCamera(session)

/** It calls guests together before their first shot, and before each one that follows nothing that it could show. */
export function opensOnTelevision(session: SessionRun) {
  const { isMirrored, shots, choices } = session.getState()
  return isMirrored && choices.accepted !== false && (shots.length === 0 || !showsPhotos(session))
}

/**
 * The photo that the guests have just taken, or how their clip has ended. After a session of a single one it only stays
 * where nothing else waits for the television.
 */
export function getReplay(session: SessionRun) {
  const { sessionType } = session
  const state = session.getState()
  const preferences = readPreferences()
  const isSeries = countShotsDue(sessionType, state.layout, preferences) > 1
  const stays = isSeries || state.stage !== 'televisionEnd' || readTelevision(preferences).mode === 'showSession'
  return hasOwnCamera(session) && stays ? getLastPicture(sessionType, state)?.path : undefined
}

/** Milliseconds. Whoever was asked about the photo has seen it; without one, the guests only get ready again. */
export function getTimeForPhoto(session: SessionRun) {
  if (readPreferences().retakePhotoVideo) return 0
  return showsPhotos(session) ? 5000 : 1500
}
