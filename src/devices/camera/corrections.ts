// Corrects what the record asks of the camera and this one lacks, since another was attached. Each touches its own fields.
import { CameraLens, SlomoRates } from '../../core/enums.ts'
import { updatePreferences } from '../../core/preferences.ts'
import type { LiveCamera } from '../../platform/devices/camera.ts'
import type { Side } from '../../platform/devices/cameraList.ts'
import { atLeast, highRates } from './abilities.ts'
import { lensField } from './adjustCamera.ts'

export const correctLens = (side: Side, lenses: readonly CameraLens[]) =>
  updatePreferences((now) => (lenses.includes(now[lensField(side)]) ? {} : { [lensField(side)]: CameraLens.WIDE }))

/** The next lower rate takes over. Sensitivity and exposure time were chosen for the other one. */
export const correctRate = (rates: readonly SlomoRates[]) =>
  updatePreferences(({ slomoFPSRate }) => {
    const rate = rates.findLast((rate) => rate <= slomoFPSRate) ?? SlomoRates._30
    return rate === slomoFPSRate ? {} : { slomoFPSRate: rate, cameraISO: 0, cameraShutterSpeed: null }
  })

export const correctISO = (values: readonly number[]) =>
  updatePreferences(({ cameraISO }) => (cameraISO && !values.includes(cameraISO) ? { cameraISO: 0 } : {}))

export const correctShutterSpeed = (values: readonly number[]) =>
  updatePreferences(({ cameraShutterSpeed }) =>
    cameraShutterSpeed && !values.includes(cameraShutterSpeed) ? { cameraShutterSpeed: null } : {},
  )

/**
 * Whether there is a camera, and it delivers slow motion as fast as it was asked for. The guest who finds out that it
 * doesn't has to go back; the next ones get what it can.
 */
export function checkRate(camera: LiveCamera | undefined) {
  if (!camera) return false
  const wanted = camera.format.frameRate
  if (wanted === SlomoRates._30) return true
  const delivered = camera.track.getSettings().frameRate ?? 0
  if (delivered >= atLeast(wanted)) return true
  correctRate(highRates.filter((rate) => delivered >= atLeast(rate)))
  return false
}
