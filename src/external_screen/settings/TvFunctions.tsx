/*
 * Fits the shared rows page to the television. The open tab is no state of its own: it is derived
 * from the preferences, and choosing one writes them, so a change from elsewhere switches the page
 * too. The advertisement and animation hooks bring a sheet and a notice, drawn as children of the
 * page.
 */
import { useState } from 'react'
import { useFromPreferences, usePreference } from '../../core/preferences.ts'
import { getPageData } from '../../core/tree/settingsTree.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { Edit } from '../../settings/page/editors.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import { getDefaultPageData } from '../../settings/page/sections.ts'
import type { PageProps } from '../../settings/registry.ts'
import { push } from '../../shell/navigation.ts'
import { SettingsTabMenu } from '../../ui/page/SettingsTabMenu.tsx'
import { Connection } from './Connection.tsx'
import { edits } from './rows.ts'
import { chooseTab, findTab, isTab, listTabs, type Tab } from './tabs.ts'
import { useAdvertisement } from './useAdvertisement.tsx'
import { useAnimationPack } from './useAnimationPack.tsx'

/** What the television shows, and how. */
export function TvFunctions({ search, ...page }: PageProps) {
  const { t } = useTranslation()
  const tree = usePreference('eventData')
  const tab = useFromPreferences(findTab)
  // Without any tab the television counts as off: the rows are those of No TV, while the menu
  // marks none.
  const isOn = !!tab && tab !== 'tv_functions_no_tv'
  const advertisement = useAdvertisement()
  const { withAnimations, notice } = useAnimationPack()
  // A search that has found a tab wants all of its rows, and a row is found in this one.
  const [asked, setAsked] = useState(isTab(search?.key) ? undefined : { tab, search })
  // Set during rendering, so React starts over before it shows the new tab with the old search.
  if (asked && asked.tab !== tab) setAsked(undefined)

  // The outer call only hands back the inner function. The animations are asked for when that one
  // runs, and the editor opens once they are there.
  const openAnimations: Edit = () => () =>
    withAnimations(() =>
      push('SettingsPageModalAnimation', {
        activePage: 'EXTERNAL_SCREEN_CUSTOM_ANIMATIONS',
        pageTitle: t('EXTERNAL_SCREEN_CUSTOM_ANIMATIONS'),
        pageSection: page.pageTitle,
        enableBack: true,
      }),
    )

  // The four edits that need this component's hooks come after the shared ones, so they win where
  // a key is in both.
  return (
    <RowsPage
      {...page}
      enableBack={page.enableBack || !!search}
      search={asked?.search}
      enableSearch={isOn}
      tab={tab ?? 'tv_functions_no_tv'}
      tabs={
        <SettingsTabMenu<Tab | ''>
          menuItems={listTabs(getPageData(page.pageKey, tree) ?? getDefaultPageData(page.pageKey))}
          activeTab={tab ?? ''}
          activeItemChanged={(next) => next && chooseTab(next, tab)}
          scroll
          buttonsStyle
        />
      }
      above={<Connection enabled={isOn} withAnimations={withAnimations} />}
      edits={{
        ...edits,
        show_slideshow_advertisement: advertisement.edit,
        show_both_tv_advertisement: advertisement.edit,
        show_session_tv_custom_animations: openAnimations,
        show_both_tv_custom_animations: openAnimations,
      }}
    >
      {advertisement.sheet}
      {notice}
    </RowsPage>
  )
}
