// The ways from capture to result.
import { KalvionSessionType } from '../core/enums.ts'
import { burst } from './flows/burst.ts'
import { clips, recording } from './flows/films.ts'
import { fromGoPro } from './flows/goPro.ts'
import { photos } from './flows/photos.ts'
import type { Flow, Job } from './job.ts'
import type { ProcessParams } from './params.ts'

const { animatedVideoGif, boomerang, photo, photoAI, slomo, video } = KalvionSessionType

/** Of those for the session type, the first one that takes the capture makes the result. */
export const flows: { name: string; of: readonly KalvionSessionType[]; flow: Flow }[] = [
  { name: 'photos', of: [photo, photoAI], flow: photos },
  { name: 'burst', of: [animatedVideoGif], flow: burst },
  { name: 'recording', of: [video, slomo, boomerang, animatedVideoGif], flow: recording },
  { name: 'clips', of: [video], flow: clips },
  { name: 'goPro', of: [photo, photoAI, animatedVideoGif, video, slomo, boomerang], flow: fromGoPro(chooseFlow) },
]

export function chooseFlow(params: ProcessParams): { name: string; make: (job: Job) => Promise<boolean> } | undefined {
  for (const { name, of, flow } of flows) {
    const make = of.includes(params.sessionType) && flow(params)
    if (make) return { name, make }
  }
  return undefined
}

/** Whether sessions of this type can have a result at all. Nobody is filmed for nothing. */
export const canProcess = (sessionType: KalvionSessionType) => flows.some(({ of }) => of.includes(sessionType))
