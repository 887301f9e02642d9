import { useDeferredValue, useState } from 'react'
import type { EventDataNode } from '../../core/records.ts'
import { toggleByKey } from '../../core/values/toggleByKey.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { hideKeyboard } from '../../platform/browser/keyboard.ts'
import { goBack } from '../../shell/navigation.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { Icon } from '../../ui/Icon.tsx'
import { PageFooter } from '../../ui/page/PageFooter.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { PageFilters, SelectedFilters } from './PageFilters.tsx'
import css from './SearchPage.module.css'
import { SearchResults } from './SearchResults.tsx'
import { useSettingsTree } from './useSettingsTree.ts'

/** Finds settings by their titles and descriptions, on all pages or on some, and leads to them. */
export function SearchPage() {
  const { t } = useTranslation()
  const [term, setTerm] = useState('')
  const [selected, setSelected] = useState<readonly EventDataNode[]>([])
  const [filtering, setFiltering] = useState(false)
  // Hundreds of rows may match. Typing, and settings that change on a page above, don't wait for them.
  const tree = useDeferredValue(useSettingsTree())
  const shownTerm = useDeferredValue(term)

  const toggleSelect = (page: EventDataNode) => setSelected(toggleByKey(selected, page))
  const pageCount = tree.flatMap(({ childs = [] }) => childs).length

  function toggleFilters() {
    hideKeyboard()
    setFiltering(!filtering)
  }

  return (
    <main className={layout.page}>
      <SettingsHeader
        enableClose
        closeArrow
        onClose={goBack}
        enableSearch
        alwaysOpenSearchBar
        showSearchResults={setTerm}
        search={{ key: '', title: term }}
      />
      <button
        type="button"
        aria-expanded={filtering}
        className={`${css.toggle} ${layout.outside}`}
        onClick={toggleFilters}
      >
        {t('SEARCH_FILTERS')} ({selected.length}/{pageCount})
        <Icon name={filtering ? 'arrow_up' : 'arrow_down'} size={16} />
      </button>
      {/* A tap leaves the search bar its focus. Else the keyboard would go, and the rows move below the finger. */}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: It only keeps the focus. */}
      <div key={String(filtering)} className={layout.body} onMouseDown={(event) => event.preventDefault()}>
        {filtering ? (
          <PageFilters tree={tree} selected={selected} onToggle={toggleSelect} />
        ) : (
          <>
            <SelectedFilters selected={selected} onToggle={toggleSelect} />
            {(shownTerm || selected.length > 0) && <SearchResults tree={tree} term={shownTerm} pages={selected} />}
          </>
        )}
      </div>
      {filtering && <PageFooter text={t('SEARCH_BTN')} pale={!selected.length} onPress={() => setFiltering(false)} />}
    </main>
  )
}
