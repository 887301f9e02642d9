import { useEffect, useState, useSyncExternalStore } from 'react'
import type { SlomoRates } from '../../../core/enums.ts'
import { getCamera, isCameraAway, type LiveCamera, onCamera } from '../../../platform/devices/camera.ts'
import type { Side } from '../../../platform/devices/cameraList.ts'
import { type Abilities, findRates, getIsoValues, getLenses, getShutterSpeeds, readAbilities } from '../abilities.ts'
import { adjust } from '../adjustCamera.ts'
import { correctISO, correctLens, correctRate, correctShutterSpeed } from '../corrections.ts'

type Known = { camera?: LiveCamera; abilities: Abilities; highRates: readonly SlomoRates[] }

const nothing: Known = { abilities: {}, highRates: [] }

/** What a side's camera can do: nothing when it stays away, and undefined as long as that isn't certain. */
export function useAbilities(side: Side) {
  const camera = useSyncExternalStore(onCamera, getCamera)
  const isAway = useSyncExternalStore(onCamera, isCameraAway)
  const [known, setKnown] = useState(nothing)
  useEffect(() => {
    if (camera?.format.side !== side) return
    let isLeft = false
    learn(camera).then((next) => {
      if (isLeft) return
      correct(side, next)
      setKnown(next)
    })
    return () => {
      isLeft = true
    }
  }, [camera, side])
  if (!camera) return isAway ? nothing : undefined
  return known.camera === camera ? known : undefined
}

async function learn(camera: LiveCamera): Promise<Known> {
  const highRates = await findRates(camera)
  // A camera that was tried has forgotten how it stood.
  adjust()
  return { camera, abilities: readAbilities(camera), highRates }
}

/** Another camera may have been attached since the operator chose. */
function correct(side: Side, { camera, abilities, highRates }: Known) {
  correctLens(side, getLenses(abilities))
  correctRate(highRates)
  correctISO(getIsoValues(abilities))
  correctShutterSpeed(getShutterSpeeds(abilities, camera?.format.frameRate ?? 0))
}
