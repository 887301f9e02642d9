// How guests see themselves between their last shot and the result.
import type { KalvionSessionType } from '../core/enums.ts'
import { isPhotoType } from '../core/sessionTypes.ts'
import { removeShots, type ShotFile } from '../devices/cameras.ts'
import { decodePicture } from '../ui/media/atHand.ts'
import type { SessionRun, SessionState } from './SessionRun.ts'

/** Cameras that keep their shots have none. */
export function getLastPicture(sessionType: KalvionSessionType, { shots, still }: SessionState): ShotFile | undefined {
  const last = isPhotoType(sessionType) ? shots.at(-1) : still
  return last?.path ? last : undefined
}

/** At the end of a clip, while that becomes a file. */
export async function takeStill(session: SessionRun) {
  const still = session.signal.aborted ? undefined : await session.camera.takeStill?.()
  if (!still) return
  await decodePicture(still.path)
  if (session.signal.aborted) removeShots([still])
  session.set({ still })
}
