import type { FilmType, Filters } from '../effects/editor/filters.ts'

type Props = { sessionType: FilmType; filters: Filters }

export const Waveform = (_: Props) => null
