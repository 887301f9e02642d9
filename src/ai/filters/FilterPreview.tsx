import { MissingPage } from '../../settings/MissingPage.tsx'

export const FilterPreview = MissingPage
