import { t } from '../../i18n/i18n.ts'
import { type Answer, color, type Edits, menu } from '../../settings/page/editors.ts'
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

/** Offers to clear all settings of a page. */
export const resetMenu = (title: string | undefined, page: string): Answer =>
  menu(title, [
    {
      title: t('SETTINGS_APP_BRANDING_RESET_TO_DEFAULT'),
      icon: 'reset',
      leadsTo: listShippedKeys(page).map((key) => ({ key, val: '' })),
    },
  ])
