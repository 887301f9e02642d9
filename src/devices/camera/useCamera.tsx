import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react'
import { CameraType, SlomoRates } from '../../core/enums.ts'
import { defaultPreferences, usePreference } from '../../core/preferences.ts'
import { borrowCamera, getCamera, onCamera } from '../../platform/devices/camera.ts'
import { type Barcode, scanCamera } from '../../platform/workers/codes.ts'
import { useIsVisible } from '../../shell/navigation.ts'
import { CameraView } from './CameraView.tsx'

type DeviceCamera = {
  /** The live picture, which fills its parent; nothing while there is no camera. */
  cameraComponent: () => ReactNode
  /** Width of the live picture by its height; undefined while there is no camera. */
  shape: number | undefined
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
  const [barcode, setBarcode] = useState<readonly Barcode[] | null>(null)
  useEffect(() => {
    if (wanted && scanOnly) return scanCamera(setBarcode)
  }, [wanted, scanOnly])

  return {
    cameraComponent: () => camera && <CameraView camera={camera} resizeMode={resizeMode} />,
    shape: camera && camera.width / camera.height,
    barcode,
  }
}
