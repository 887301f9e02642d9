import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { usePreferences } from '../../core/preferences.ts'
import { getPageData } from '../../core/tree/settingsTree.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsHeader, type SettingsSearch } from '../../ui/header/SettingsHeader.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { sharedStyles } from '../../ui/rows/sharedStyles.ts'
import type { PageProps } from '../registry.ts'
import type { RowContext } from '../rules/context.ts'
import { getExistingKeys } from '../rules/existingKeys.ts'
import type { Answer, Edits } from './editors.ts'
import { filterSectionBodies } from './filterSectionBodies.ts'
import { PageSections } from './PageSections.tsx'
import { getDefaultPageData, getPageSections, getValue, listShippedKeys, type SectionBody } from './sections.ts'
import { useEditors } from './useEditors.tsx'

type Props = PageProps & {
  /** The rows that the page has for an event without a settings tree; all that it may show, when absent. */
  withoutTree?: readonly string[]
  /** Rows that it doesn't have, whatever the tree says. */
  except?: readonly string[]
  /** Rows that no settings tree has. */
  more?: SectionBody[]
  edits?: Edits
  /** What the header's "more" button leads to; without it there is no such button. */
  onMore?: () => Answer
  /** The tab whose rows are shown. */
  tab?: string
  /** Between the header and the rows. */
  tabs?: ReactNode
  /** Rows above the tabs, which a search never hides. */
  first?: readonly SectionBody[]
  /** Above the rows, and scrolls with them. */
  above?: ReactNode
  context?: RowContext
  highlight?: string
  /** The key of a row that opens by itself as soon as it is named. */
  next?: string
  /** False for a page, or a tab, that shows all of its rows whatever was searched for. */
  enableSearch?: boolean
  /** More sheets. */
  children?: ReactNode
  /** A sheet that nobody has asked for: it is only drawn while no editor is open and no file is being stored. */
  notice?: ReactNode
}

/** A settings page whose rows are the event's settings: all that surrounds them, and their usual editors. */
export function RowsPage({ edits = {}, onMore, tab, context, highlight, next, children, notice, ...page }: Props) {
  const { pageKey, pageTitle, pageSubtitle, fromFavoriteMenu, fromFavoriteSettings, enableSearch = true } = page
  useTranslation()
  const sections = useSections({ ...page, tab })
  const rows = [...sections, ...(page.more ?? [])]
  const { asked, search, setTerm } = useRowSearch(rows, page.search)
  const { press, follow, sheets, isEditing } = useEditors(edits, pageTitle, context)

  const open = useEffectEvent((key: string) => {
    const row = sections.flatMap(({ items }) => items).find((item) => item.key === key)
    if (row) press(row, getValue(row))
  })
  useEffect(() => {
    if (next) open(next)
  }, [next])

  return (
    <main className={layout.page}>
      <SettingsHeader
        // A tab without a search ends the one before.
        key={String(enableSearch)}
        title={pageTitle}
        subtitle={pageSubtitle}
        pageKey={pageKey}
        enableMenu
        enableFavorite
        enableSearch={enableSearch}
        enableBack={page.enableBack}
        enableMore={!!onMore}
        onMore={() => onMore && follow(onMore())}
        fromFavoriteMenu={fromFavoriteMenu}
        fromFavoriteSettings={fromFavoriteSettings}
        search={asked}
        showSearchResults={setTerm}
      />
      {page.first && <PageSections sectionBodies={page.first} onPress={press} context={context} />}
      {page.tabs}
      {/* Each tab begins at its top. */}
      <div key={tab} className={layout.body}>
        <div className={sharedStyles.settingsBottomPadding}>
          {page.above}
          <PageSections
            sectionBodies={rows}
            onPress={press}
            // A tab may well have no rows, while a page without any says so.
            search={enableSearch ? search : page.tabs ? { key: 'hide_empty_results' } : {}}
            highlight={highlight}
            context={context}
          />
        </div>
      </div>
      {sheets}
      {children}
      {!isEditing && notice}
    </main>
  )
}

function useSections({ pageKey, tab = pageKey, withoutTree, except = [] }: Props) {
  const { preferences } = usePreferences()
  // A page that the table doesn't have may show all that ships.
  const allowed = [tab, pageKey].map(getExistingKeys).find((keys) => keys.length) ?? listShippedKeys(tab)
  const isThere = (key: string | null) => !key || !except.includes(key)
  const nodes = getPageData(tab, preferences?.eventData)
  if (nodes) return getPageSections(nodes, allowed.filter(isThere), preferences)
  // What counts only with the guests' consent hides row by row.
  return getPageSections(getDefaultPageData(tab), (withoutTree ?? allowed).filter(isThere), {
    disclaimerAllFunctions: true,
  })
}

/**
 * What the page is searched for. The row that a search before asked for counts until the operator types something else, or
 * goes on to a tab without it. Who has found the page itself or a tab wants all of its rows.
 */
function useRowSearch(rows: readonly SectionBody[], found?: SettingsSearch) {
  const finds = (search: SettingsSearch) => filterSectionBodies(rows, search).some(({ items }) => items.length)
  const [opensWhole] = useState(() => !!found && !finds(found))
  const asked = opensWhole ? {} : found
  const { key, title = '' } = asked ?? {}
  const [term, setTerm] = useState(title)
  const isAsked = term === title
  const search = { key: isAsked ? key : undefined, title: term }
  return { asked, search: isAsked && !finds(search) ? {} : search, setTerm }
}
