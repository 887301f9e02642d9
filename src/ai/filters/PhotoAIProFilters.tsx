import { MissingPage } from '../../settings/MissingPage.tsx'

export const PhotoAIProFilters = MissingPage
