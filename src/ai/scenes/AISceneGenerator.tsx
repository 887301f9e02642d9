import { MissingPage } from '../../settings/MissingPage.tsx'

export const AISceneGenerator = MissingPage
