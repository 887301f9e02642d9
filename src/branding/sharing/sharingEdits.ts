import { type Changes, color, type Edits } from '../../settings/page/editors.ts'
import { getDefaultPageData, getPageSections, listShippedKeys } from '../../settings/page/sections.ts'

/** What taps on the page with this key do. */
export const sharingEdits = (page: string): Edits => ({
  color_picker: color({
    // Two buttons have a background each: the sheet names the button, too, as the page's section does.
    sheet({ key }) {
      const sections = getPageSections(getDefaultPageData(page), listShippedKeys(page))
      const section = sections.find(({ items }) => items.some((row) => row.key === key))
      return { title: section?.title, subtitle: section?.items.find((row) => row.key === key)?.title }
    },
  }),
})

/** What gives all settings of a page their defaults back. */
export const resetOf = (page: string): Changes => listShippedKeys(page).map((key) => ({ key, val: '' }))
