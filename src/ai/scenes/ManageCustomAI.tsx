import { MissingPage } from '../../settings/MissingPage.tsx'

export const ManageCustomAI = MissingPage
