import type { VideoEffectEntry } from '../../../../core/records.ts'
import type { FilmType, Filters } from '../filters.ts'

type Props = {
  sessionType: FilmType
  filters: Filters
  /** The entry that the panel adjusts. */
  editingEffect?: VideoEffectEntry
  onAddEffect: () => void
  /** Slow motion gets a timing of its own. */
  onAddTiming: () => void
  onEditEffect: (id: string) => void
  /** To choose what is heard, or to change it. */
  onAudio: () => void
}

export const SwitchSelector = (_: Props) => null
