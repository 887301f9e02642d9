// What the open camera can do, as its track tells. What a camera or browser doesn't offer has no values.
import { CameraLens, SlomoRates } from '../../core/enums.ts'
import { deviceInfo } from '../../platform/device.ts'
import type { LiveCamera } from '../../platform/devices/camera.ts'

type Range = { min: number; max: number }

export type Abilities = {
  /** 1 is the usual view, except for cameras that count in steps of their own. Less than 1 has a lens for wider views. */
  zoom?: Range
  torch?: boolean
  /** In whole and half stops, against what the camera finds right. */
  exposureCompensation?: Range
  exposureMode?: readonly string[]
  /** In units of 100 microseconds. */
  exposureTime?: Range
  iso?: Range
}

export const readAbilities = ({ track }: LiveCamera): Abilities => track.getCapabilities() as Abilities

export const isWithin = (value: number, range?: Range) => !!range && value >= range.min && value <= range.max

const combinesLenses = ({ zoom }: Abilities) => !!zoom && zoom.min < 1 && zoom.max > 1

/** A camera of several lenses tells only how far it zooms, and changes them by itself. */
export const getLenses = (abilities: Abilities): readonly CameraLens[] =>
  combinesLenses(abilities) ? Object.values(CameraLens) : [CameraLens.WIDE]

const teleZooms: Record<string, number | undefined> = { google: 5, huawei: 4 }

/** The zoom that shows what the lens sees; undefined when the camera has none. */
export function getZoom(lens: CameraLens, abilities: Abilities, maker = deviceInfo.brand) {
  const { zoom } = abilities
  if (!zoom) return undefined
  if (combinesLenses(abilities)) {
    if (lens === CameraLens.ULTRA) return zoom.min
    if (lens === CameraLens.TELE) return Math.min(zoom.max, teleZooms[maker.trim().toLowerCase()] ?? 3)
  }
  return Math.max(zoom.min, Math.min(zoom.max, 1))
}

/** Whole stops from the brightest to the darkest. */
export function getExposures({ exposureCompensation: range }: Abilities): readonly number[] {
  if (!range?.min || !range.max) return []
  const [brightest, darkest] = [Math.floor(range.max), Math.ceil(range.min)]
  return Array.from({ length: Math.max(0, brightest - darkest + 1) }, (_, index) => brightest - index)
}

/** 0 leaves it to the camera. */
const withAuto = (values: readonly number[]) => (values.length > 0 ? [0, ...values] : [])

const isoValues = [12800, 6400, 3200, 1600, 800, 400, 200, 100, 50]

export const getIsoValues = ({ iso }: Abilities) => withAuto(isoValues.filter((value) => isWithin(value, iso)))

/** As parts of a second. */
const shutterSpeeds = [30, 60, 125, 250, 500, 1000, 2000, 4000, 8000]

/** In microseconds. None is longer than a picture lasts at this rate. */
export const getShutterSpeeds = ({ exposureTime }: Abilities, rate: number) =>
  withAuto(
    shutterSpeeds
      .filter((speed) => speed >= rate && isWithin(10_000 / speed, exposureTime))
      .map((speed) => Math.round(1_000_000 / speed)),
  )

export const highRates = [SlomoRates._60, SlomoRates._120, SlomoRates._240] as const

/** Some cameras have 59.94 pictures a second where they mean 60. */
export const atLeast = (rate: SlomoRates) => 0.99 * rate

const knownRates = new Map<string, readonly SlomoRates[]>()

/**
 * The high rates of the open camera, from the lowest. It may name one that it delivers only for small pictures: the
 * highest that holds for large ones is found by trying. A camera that has one starts anew for that, but only once.
 */
export async function findRates({ device, track, format }: LiveCamera): Promise<readonly SlomoRates[]> {
  const known = knownRates.get(device.name)
  if (known) return known
  const size = { width: { exact: format.width }, height: { exact: format.height } }
  let rates: readonly SlomoRates[] = []
  for (const rate of highRates.toReversed()) {
    try {
      await track.applyConstraints({ ...size, frameRate: { min: atLeast(rate) } })
    } catch {
      continue
    }
    rates = highRates.filter((other) => other <= rate)
    await track.applyConstraints({ ...size, frameRate: { ideal: format.frameRate } }).catch(() => {})
    break
  }
  // One that was closed meanwhile refuses everything.
  if (track.readyState === 'live') knownRates.set(device.name, rates)
  return rates
}
