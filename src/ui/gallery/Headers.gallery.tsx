/*
 * Shows headers, tab menus and a search bar in several states, as one page of the gallery. The
 * four tab menus share one active tab, so a choice in one of them reaches the others as well. The
 * search bar's term is kept here too.
 */
import { useState } from 'react'
import { SearchBar } from '../header/SearchBar.tsx'
import { SettingsHeader } from '../header/SettingsHeader.tsx'
import { SettingsTabMenu } from '../page/SettingsTabMenu.tsx'
import css from './pages.module.css'

const tabs = ['Layout', 'Marking', 'Export', 'Texts', 'A tab with a long name'].map((label) => ({
  label,
  value: label,
}))
const nothing = () => {}

/**
 * The gallery imports the default export and names the page after the file, so ?page=Headers opens
 * it.
 */
export default function Headers() {
  // Has to equal the value of a tab. Once "Export" is chosen, the menu with only two tabs holds no
  // active one.
  const [tab, setTab] = useState('Layout')
  const [term, setTerm] = useState('print')
  const menu = { activeTab: tab, activeItemChanged: setTab }
  return (
    <main className={`${css.page} ${css.body}`}>
      <SettingsHeader title="Photo Mosaic" subtitle="Photo" enableSearch enableFavorite enableMenu />
      <SettingsTabMenu {...menu} menuItems={tabs.slice(0, 3)} />
      <SettingsHeader
        title="Gallery"
        enableClose
        onClose={nothing}
        enableGalleryOptions
        enableOnlineSync
        showToggleMenu
      />
      <SettingsTabMenu {...menu} menuItems={tabs.slice(0, 2)} buttonsStyle />
      <SettingsHeader title="Choose" enableDelete enableMore enableRefresh enableSelectAll confirmDisabled />
      <SettingsTabMenu {...menu} menuItems={tabs} scroll />
      <SettingsHeader
        title="A photo"
        titleCentered
        enableFaceRecognition
        peopleInPhoto={[1, 2, 3]}
        enableSeen
        enableConfirm
      />
      <SettingsTabMenu {...menu} menuItems={tabs} scroll buttonsStyle noHorizontalPadding />
      <SettingsHeader enableSearch alwaysOpenSearchBar onClose={nothing} />
      <div className={css.states}>
        <SearchBar searchTerm={term} onChangeText={setTerm} searchText="Search" />
      </div>
    </main>
  )
}
