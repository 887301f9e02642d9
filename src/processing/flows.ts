// The ways from capture to result.
import { KalvionSessionType } from '../core/enums.ts'
import { photos } from './flows/photos.ts'
import type { Flow } from './job.ts'
import type { ProcessParams } from './params.ts'

/** Of those for the session type, the first one that takes the capture makes the result. */
export const flows: { name: string; of: readonly KalvionSessionType[]; flow: Flow }[] = [
  { name: 'photos', of: [KalvionSessionType.photo], flow: photos },
]

export function chooseFlow(params: ProcessParams) {
  for (const { name, of, flow } of flows) {
    const make = of.includes(params.sessionType) && flow(params)
    if (make) return { name, make }
  }
  return undefined
}

/** Whether sessions of this type can have a result at all. Nobody is filmed for nothing. */
export const canProcess = (sessionType: KalvionSessionType) => flows.some(({ of }) => of.includes(sessionType))
