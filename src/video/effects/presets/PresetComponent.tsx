import type { FilmType, Filters } from '../editor/filters.ts'

type Props = { sessionType: FilmType; filters: Filters }

export const PresetComponent = (_: Props) => null
