import { MissingPage } from '../../settings/MissingPage.tsx'

export const ManageDefaultAI = MissingPage
