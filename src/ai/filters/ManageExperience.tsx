import { MissingPage } from '../../settings/MissingPage.tsx'

export const ManageExperience = MissingPage
