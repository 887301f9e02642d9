import { MissingPage } from '../../settings/MissingPage.tsx'

export const PhotoAIGenerateBackground = MissingPage
