import { type ReactNode, useState } from 'react'
import { push } from '../app/navigation.ts'
import { readPreferences, usePreferences } from '../core/preferences.ts'
import { dataUploader } from '../event/dataUploader.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { SettingsHeader, type SettingsSearch } from '../ui/SettingsHeader.tsx'
import { SettingsBottomSheet } from '../ui/sheet/SettingsBottomSheet.tsx'
import type { Sheet } from '../ui/sheet/types.ts'
import { type Changes, type Edit, usual } from './editors.ts'
import { PageSections, type RowPress } from './PageSections.tsx'
import css from './RowsPage.module.css'
import type { PageProps } from './registry.ts'
import { sharedStyles } from './rows/sharedStyles.ts'
import type { RowContext } from './rules/context.ts'
import { getExistingKeys } from './rules/existingKeys.ts'
import { getDefaultPageData, getPageData, getPageSections } from './sections.ts'

type Props = PageProps & {
  /** The rows that the page has for an event without a settings tree; all that it may show, when absent. */
  withoutTree?: readonly string[]
  /** What a tap does that isn't usual for the kind of row: by the row's key, or by its kind. */
  edits?: Readonly<Record<string, Edit>>
  /** The tab whose rows are shown. */
  tab?: string
  /** Between the header and the rows. */
  tabs?: ReactNode
  context?: RowContext
  highlight?: string
  /** More sheets. */
  children?: ReactNode
}

type Open = { sheet: Sheet; save: (result: never) => Changes }

/** A settings page whose rows are the event's settings: all that surrounds them, and their usual editors. */
export function RowsPage({ withoutTree, edits = {}, tab, tabs, context, highlight, children, ...page }: Props) {
  const { pageKey, pageTitle, pageSubtitle, fromFavoriteMenu, fromFavoriteSettings } = page
  useTranslation()
  const sections = useSections(pageKey, tab, withoutTree)
  const [search, setTerm] = useRowSearch(page.search)
  const [open, setOpen] = useState<Open>()
  const [shown, setShown] = useState(false)

  const press: RowPress = (row, value) => {
    const edit = edits[row.key ?? ''] ?? edits[row.option ?? ''] ?? usual[row.option ?? '']
    const answer = edit?.(row, value, readPreferences())
    if (!answer) return
    if (typeof answer === 'function') answer()
    else if ('sheet' in answer) {
      setOpen(answer)
      setShown(true)
    } else if ('page' in answer) {
      const { page: activePage, title } = answer
      push('SettingsPage', { activePage, pageTitle: title, pageSection: pageTitle, enableBack: true })
    } else dataUploader(answer)
  }

  function confirm(result: never) {
    if (open) dataUploader(open.save(result))
    setShown(false)
  }

  return (
    <main className={css.page}>
      <SettingsHeader
        title={pageTitle}
        subtitle={pageSubtitle}
        pageKey={pageKey}
        enableMenu
        enableFavorite
        enableSearch
        enableBack={page.enableBack}
        fromFavoriteMenu={fromFavoriteMenu}
        fromFavoriteSettings={fromFavoriteSettings}
        search={page.search}
        showSearchResults={setTerm}
      />
      {tabs}
      <div className={css.rows}>
        <div className={sharedStyles.settingsBottomPadding}>
          <PageSections
            sectionBodies={sections}
            onPress={press}
            search={search}
            highlight={highlight}
            context={context}
          />
        </div>
      </div>
      {open && (
        // `save` takes what a sheet of this mode gives: both came together.
        <SettingsBottomSheet
          {...({ ...open.sheet, onConfirm: confirm } as Sheet)}
          show={shown}
          onClose={() => setShown(false)}
        />
      )}
      {children}
    </main>
  )
}

function useSections(pageKey: string, tab = pageKey, withoutTree?: readonly string[]) {
  const { preferences } = usePreferences()
  const keys = getExistingKeys(tab)
  const allowed = keys.length ? keys : getExistingKeys(pageKey)
  const nodes = getPageData(tab, preferences?.eventData)
  return nodes
    ? getPageSections(nodes, allowed, preferences)
    : getPageSections(getDefaultPageData(tab), withoutTree ?? allowed, preferences)
}

/** What the page is searched for. The row that a search before asked for counts until the operator types something else. */
function useRowSearch({ key, title: asked = '' }: SettingsSearch = {}) {
  const [term, setTerm] = useState(asked)
  return [{ key: term === asked ? key : undefined, title: term }, setTerm] as const
}
