/*
 * Turns the tree, a term and the chosen pages into hits under the titles of their pages, and opens
 * the right place on a tap. The matching is left to findSettings, which gets the allowed keys and
 * the rows that pages draw by themselves under the current preferences. Thanks to memo, a render
 * of the search page with unchanged deferred props doesn't search again.
 */
import { memo } from 'react'
import { useFromPreferences } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { PageRow } from '../../ui/rows/PageRow.tsx'
import { SettingsSectionContainer } from '../../ui/sections/SettingsSectionContainer.tsx'
import { SettingsSectionHeader } from '../../ui/sections/SettingsSectionHeader.tsx'
import { getSearchableKeys } from '../rules/existingKeys.ts'
import { useOpenPage } from '../useOpenPage.ts'
import { findSettings, type SearchResultGroup, type SearchResultItem } from './findSettings.ts'
import { listOwnRows } from './ownRows.ts'
import css from './SearchPage.module.css'

type Props = { tree: readonly EventDataNode[]; term: string; pages: readonly EventDataNode[] }

/** What the search has found, by page. */
export const SearchResults = memo(function SearchResults({ tree, term, pages }: Props) {
  const { t } = useTranslation()
  const openPage = useOpenPage()
  const allowed = getSearchableKeys()
  const ownRows = useFromPreferences(listOwnRows)
  const groups = findSettings(tree, { term, pages, allowed, ownRows })
  const count = groups.flatMap(({ subItems }) => subItems).length

  // The page opens by the key of the group, even for a row inside of a row. A hit whose key starts
  // with webgallery_branding_tab_ is a tab itself and becomes activeTab. Otherwise the row that
  // holds the hit does, and for one directly on the page it stays undefined.
  const navigateTo = ({ key, title, section }: SearchResultGroup, hit: SearchResultItem) =>
    openPage(key, {
      pageTitle: title,
      pageSection: section,
      search: { key: hit.key, title: hit.title ?? '' },
      activeTab: hit.key.startsWith('webgallery_branding_tab_') ? hit.key : hit.tab,
    })

  // A term without hits still gets its count of 0. Chosen pages without hits and without a term
  // show nothing.
  if (!count && !term) return null
  return (
    <SettingsSectionContainer>
      <div className={css.summary} role="status">
        {count > 0 && term && (
          <p>
            {t('SEARCH_RESULT_TEXT')} <b>"{term}"</b>
          </p>
        )}
        <p>
          {count} {t('SEARCH_RESULT_AMOUNT')}
        </p>
      </div>
      {groups.map((group, position) => (
        <section key={position}>
          <SettingsSectionHeader title={group.title ?? ''} />
          {group.subItems.map((hit, position) => (
            <PageRow key={position} title={hit.title} onPress={() => navigateTo(group, hit)} />
          ))}
        </section>
      ))}
    </SettingsSectionContainer>
  )
})
