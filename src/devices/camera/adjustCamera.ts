import { CameraLens, SlomoRates } from '../../core/enums.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'
import { type CameraFormat, getCamera, onCamera } from '../../platform/devices/camera.ts'
import type { Side } from '../../platform/devices/cameraList.ts'
import { type Abilities, getZoom, isWithin, readAbilities } from './abilities.ts'

type Lens = 'frontCameraLensType' | 'backCameraLensType'

/** The field that holds the lens of a side. */
export const lensField = (side: Side): Lens => `${side}CameraLensType`

/**
 * How the open camera stands, as far as it can. Lens and brightness are for photos and ordinary clips; slow motion has
 * sensitivity and exposure time.
 */
export function getAdjustment(
  abilities: Abilities,
  { side, frameRate }: Pick<CameraFormat, 'side' | 'frameRate'>,
  preferences: Readonly<Preferences>,
  torch = false,
) {
  const isFast = frameRate > SlomoRates._30
  const exposure = isFast ? 0 : preferences.cameraExposure
  const iso = isFast ? preferences.cameraISO : 0
  const exposureTime = (isFast && preferences.cameraShutterSpeed) || 0
  const isManual = exposureTime > 0 && isWithin(exposureTime / 100, abilities.exposureTime)
  const mode = isManual ? 'manual' : 'continuous'
  return {
    zoom: getZoom(isFast ? CameraLens.WIDE : preferences[lensField(side)], abilities),
    torch: abilities.torch && torch,
    exposureCompensation: isWithin(exposure, abilities.exposureCompensation) ? exposure : undefined,
    iso: iso > 0 && isWithin(iso, abilities.iso) ? iso : undefined,
    exposureMode: abilities.exposureMode?.includes(mode) ? mode : undefined,
    exposureTime: isManual ? exposureTime / 100 : undefined,
  }
}

let torch = false

/** Lights the camera's torch, where it has one, until the answered function is called. */
export function lightTorch() {
  torch = true
  adjust()
  return () => {
    torch = false
    adjust()
  }
}

/** Sets the open camera up as the operator wants it. */
export async function adjust() {
  const camera = getCamera()
  if (!camera) return
  const wanted = Object.entries(getAdjustment(readAbilities(camera), camera.format, readPreferences(), torch))
  const set = Object.fromEntries(wanted.filter(([, value]) => value !== undefined))
  if (Object.keys(set).length === 0) return
  await camera.track
    .applyConstraints({ advanced: [set] })
    .catch((error) => debugLog(`The camera refuses ${JSON.stringify(set)}. ${error}`))
}

/** Does so whenever it opens, and after every change. */
export function adjustCamera() {
  const stops = [
    onCamera(adjust),
    watchPreferences(
      ['frontCameraLensType', 'backCameraLensType', 'cameraExposure', 'cameraISO', 'cameraShutterSpeed'],
      adjust,
    ),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}
