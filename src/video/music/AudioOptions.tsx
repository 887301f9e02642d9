import type { VideoEffectEntry } from '../../core/records.ts'
import type { FilmType } from '../effects/editor/filters.ts'

type Props = {
  sessionType: FilmType
  currentAudioEffects: readonly VideoEffectEntry[]
  show: boolean
  onClose: () => void
}

export const AudioOptions = (_: Props) => null
