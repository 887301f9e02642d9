/*
 * Builds the front and back camera that sessions drive through one shared interface. Opening
 * borrows the device, getting ready waits for it and then checks its rate, and the live picture
 * reports which camera is being seen. That report lands in one module-level variable used by both
 * sides, and `views` wakes the wait that depends on it.
 */
import { useSyncExternalStore } from 'react'
import { KalvionSessionType, SlomoRates } from '../../core/enums.ts'
import { createListeners } from '../../core/listeners.ts'
import { defaultPreferences, readPreferences } from '../../core/preferences.ts'
import { waitUntil } from '../../core/waitUntil.ts'
import { borrowCamera, type CameraFormat, getCamera, type LiveCamera, onCamera } from '../../platform/devices/camera.ts'
import type { SessionCamera } from '../cameras.ts'
import { CameraView } from './CameraView.tsx'
import { checkRate } from './corrections.ts'
import { startClip } from './startClip.ts'
import { takePhoto } from './takePhoto.ts'

/** Guests may push a cable back in. */
const LONGEST_ABSENCE = 20_000
/** A slow camera is open long before guests see themselves. */
const FIRST_PICTURE = 5000

/** The camera whose picture guests see. */
let seen: LiveCamera | undefined
const views = createListeners()

function see(camera?: LiveCamera) {
  seen = camera
  views.tell()
}

/** The booth's own camera, as sessions use it. */
const ownCamera = (side: CameraFormat['side']): SessionCamera => ({
  open(sessionType) {
    // Only slow motion takes the stored rate; any other session type opens the camera at 30.
    const frameRate = sessionType === KalvionSessionType.slomo ? readPreferences().slomoFPSRate : SlomoRates._30
    return borrowCamera({ side, ...defaultPreferences.cameraRecordingResolution, frameRate })
  },
  async getReady(next) {
    const isThere = await waitUntil(() => !!getCamera(), onCamera, LONGEST_ABSENCE)
    // Compares identity, since `seen` may still hold a camera that was replaced. The answer is
    // dropped, so the rate is checked even when no picture came in time.
    if (next && isThere) await waitUntil(() => !!seen && seen === getCamera(), views.add, FIRST_PICTURE)
    return checkRate(getCamera())
  },
  useLivePicture() {
    const camera = useSyncExternalStore(onCamera, getCamera)
    return (
      camera && {
        picture: <CameraView camera={camera} resizeMode="contain" onSeen={see} />,
        shape: camera.width / camera.height,
      }
    )
  },
  takePhoto,
  takeStill: takePhoto,
  startClip,
})

export const frontCamera = ownCamera('front')
export const backCamera = ownCamera('back')
