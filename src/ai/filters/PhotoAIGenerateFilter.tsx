import { MissingPage } from '../../settings/MissingPage.tsx'

export const PhotoAIGenerateFilter = MissingPage
