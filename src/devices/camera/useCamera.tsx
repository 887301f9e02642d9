import { type ReactNode, useEffect, useRef, useState, useSyncExternalStore } from 'react'
import { CameraType, SlomoRates } from '../../core/enums.ts'
import { defaultPreferences, usePreference } from '../../core/preferences.ts'
import { borrowCamera, getCamera, onCamera, type Sound } from '../../platform/devices/camera.ts'
import { remove } from '../../platform/files.ts'
import { type Barcode, scanCamera } from '../../platform/workers/codes.ts'
import { leaveBrokenScreen } from '../../shell/errors.ts'
import { useIsVisible } from '../../shell/navigation.ts'
import { CameraView } from './CameraView.tsx'
import { startClip, type VideoFile } from './startClip.ts'
import { type PhotoFile, takePhoto } from './takePhoto.ts'

export type DeviceCamera = {
  /** The live picture, which fills its parent; nothing while there is no camera. With `torch` the camera's light is on. */
  cameraComponent: (torch?: boolean) => ReactNode
  /** Width of the live picture by its height; undefined while there is no camera. */
  shape: number | undefined
  /**
   * The photo becomes `photoFile`, or `previewFile` when it is only a preview. None is taken while scanning or in slow
   * motion.
   */
  snapPhoto: (preview?: boolean) => Promise<void>
  photoFile: PhotoFile | null
  previewFile: PhotoFile | null
  startRecording: (sound?: Sound) => Promise<void>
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
  scanOnly = false,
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
  const [videoFile, setVideoFile] = useState<VideoFile | null>(null)
  const [recording, setRecording] = useState(false)
  const [barcode, setBarcode] = useState<readonly Barcode[] | null>(null)
  useEffect(() => {
    if (wanted && scanOnly) return scanCamera(setBarcode)
  }, [wanted, scanOnly])
  const clip = useRef<ReturnType<typeof startClip>>(undefined)
  const closed = useRef(false)
  useEffect(() => {
    closed.current = false
    return () => {
      closed.current = true
      clip.current?.then((stop) => stop?.())
    }
  }, [])
  // Only this screen shows it.
  useEffect(() => () => void (previewFile && remove(previewFile.path)), [previewFile])

  /** Whoever waits for the photo or clip would wait for ever. When the screen has closed, others are at the booth. */
  function giveUp() {
    if (!closed.current) leaveBrokenScreen()
  }

  return {
    cameraComponent: (torch) => camera && <CameraView camera={camera} resizeMode={resizeMode} torch={torch} />,
    shape: camera && camera.width / camera.height,
    async snapPhoto(preview = false) {
      if (scanOnly || frameRate !== SlomoRates._30) return
      const photo = await takePhoto()
      if (photo) (preview ? setPreviewFile : setPhotoFile)(photo)
      else if (!preview) giveUp()
    },
    photoFile,
    previewFile,
    async startRecording(sound) {
      if (clip.current) return
      // The last clip was handed on, perhaps to another guest.
      setVideoFile(null)
      clip.current = startClip(sound)
      if (await clip.current) return setRecording(true)
      clip.current = undefined
      giveUp()
    },
    async stopRecording() {
      const stop = await clip.current
      if (!stop) return
      clip.current = undefined
      setRecording(false)
      const film = await stop()
      if (film) setVideoFile(film)
      else giveUp()
    },
    recording,
    videoFile,
    barcode,
  }
}
