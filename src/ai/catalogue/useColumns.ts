import { type LayoutVariant, useLayoutVariant } from '../../ui/layout.ts'

const columns: Record<LayoutVariant, number> = { portrait: 3, landscape: 4, tablet: 3, 'tablet-landscape': 5 }

/** How many of the chosen ones stand side by side. */
export const useColumns = () => columns[useLayoutVariant()]
