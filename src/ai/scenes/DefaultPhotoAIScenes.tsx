import { MissingPage } from '../../settings/MissingPage.tsx'

export const DefaultPhotoAIScenes = MissingPage
