import { MissingPage } from '../../settings/MissingPage.tsx'

export const PhotoAICustomComposition = MissingPage
