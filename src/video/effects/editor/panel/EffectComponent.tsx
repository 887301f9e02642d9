import type { VideoEffectEntry } from '../../../../core/records.ts'
import type { FilmType } from '../filters.ts'

type Props = {
  sessionType: FilmType
  /** As it is stored. */
  effect: VideoEffectEntry
  /** Seconds of the film. */
  videoMaximumDuration: number
}

export const EffectComponent = (_: Props) => null
