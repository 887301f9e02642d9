import { MissingPage } from '../../settings/MissingPage.tsx'

export const ManageFilters = MissingPage
