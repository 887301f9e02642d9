import { useSyncExternalStore } from 'react'
import { after, ofDevice } from '../../core/clock.ts'
import { KalvionSessionType, SlomoRates } from '../../core/enums.ts'
import { defaultPreferences, readPreferences } from '../../core/preferences.ts'
import { borrowCamera, type CameraFormat, getCamera, onCamera } from '../../platform/devices/camera.ts'
import type { SessionCamera } from '../cameras.ts'
import { CameraView } from './CameraView.tsx'
import { checkRate } from './corrections.ts'
import { startClip } from './startClip.ts'
import { takePhoto } from './takePhoto.ts'

/** Guests may push a cable back in. */
const LONGEST_ABSENCE = 20_000

/** The booth's own camera, as sessions use it. */
const ownCamera = (side: CameraFormat['side']): SessionCamera => ({
  open(sessionType) {
    const frameRate = sessionType === KalvionSessionType.slomo ? readPreferences().slomoFPSRate : SlomoRates._30
    return borrowCamera({ side, ...defaultPreferences.cameraRecordingResolution, frameRate })
  },
  getReady: () =>
    new Promise((resolve) => {
      const answer = () => {
        stopListening()
        stopWaiting()
        resolve(checkRate(getCamera()))
      }
      const stopListening = onCamera(() => getCamera() && answer())
      const stopWaiting = after(getCamera() ? 0 : ofDevice(LONGEST_ABSENCE), answer)
    }),
  useLivePicture() {
    const camera = useSyncExternalStore(onCamera, getCamera)
    return (
      camera && { picture: <CameraView camera={camera} resizeMode="contain" />, shape: camera.width / camera.height }
    )
  },
  takePhoto,
  startClip,
})

export const frontCamera = ownCamera('front')
export const backCamera = ownCamera('back')
