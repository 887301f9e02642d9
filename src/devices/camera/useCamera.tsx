import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react'
import { leaveBrokenScreen } from '../../app/errors.ts'
import { useIsVisible } from '../../app/navigation.ts'
import { CameraType, SlomoRates } from '../../core/enums.ts'
import { defaultPreferences, usePreference } from '../../core/preferences.ts'
import { borrowCamera, getCamera, onCamera } from '../../platform/camera.ts'
import { notBuilt } from '../../platform/notBuilt.ts'
import { CameraView } from './CameraView.tsx'
import { type PhotoFile, takePhoto } from './takePhoto.ts'

/** A finished recording. */
export type VideoFile = { path: string; duration: number; width: number; height: number }
export type Barcode = { type: 'qr' | 'ean-13'; value: string }

export type DeviceCamera = {
  /** The live picture, which fills its parent; nothing while there is no camera. */
  cameraComponent: (torch?: boolean) => ReactNode
  /** Width of the live picture by its height; undefined while there is no camera. */
  shape: number | undefined
  /** The photo becomes `photoFile`, or `previewFile` when it is only a preview. */
  snapPhoto: (preview?: boolean) => Promise<void>
  photoFile: PhotoFile | null
  previewFile: PhotoFile | null
  startRecording: () => Promise<void>
  /** The clip becomes `videoFile`. */
  stopRecording: () => Promise<void>
  recording: boolean
  videoFile: VideoFile | null
  /** The codes of the latest scan that found any. */
  barcode: readonly Barcode[] | null
}

/**
 * The device's own camera for a screen, which has it only while it can be seen and isn't `inactive`. Every type but the
 * front camera means the back one.
 */
export function useCamera(
  cameraType: CameraType | undefined,
  resizeMode: 'contain' | 'cover',
  _scanOnly = false,
  inactive = false,
  highSpeed = false,
): DeviceCamera {
  const rate = usePreference('slomoFPSRate')
  const wanted = useIsVisible() && !inactive
  const side = cameraType === CameraType.FRONT ? 'front' : 'back'
  const frameRate = highSpeed ? rate : SlomoRates._30
  useEffect(() => {
    if (wanted) return borrowCamera({ side, ...defaultPreferences.cameraRecordingResolution, frameRate })
  }, [wanted, side, frameRate])

  const camera = useSyncExternalStore(onCamera, getCamera)
  const [photoFile, setPhotoFile] = useState<PhotoFile | null>(null)
  const [previewFile, setPreviewFile] = useState<PhotoFile | null>(null)

  return {
    cameraComponent: () => camera && <CameraView camera={camera} resizeMode={resizeMode} />,
    shape: camera && camera.width / camera.height,
    async snapPhoto(preview = false) {
      const photo = await takePhoto()
      if (photo) (preview ? setPreviewFile : setPhotoFile)(photo)
      // Whoever waits for the photo would wait for ever.
      else if (!preview) leaveBrokenScreen()
    },
    photoFile,
    previewFile,
    startRecording: async () => notBuilt('startRecording'),
    stopRecording: async () => notBuilt('stopRecording'),
    recording: false,
    videoFile: null,
    barcode: null,
  }
}
