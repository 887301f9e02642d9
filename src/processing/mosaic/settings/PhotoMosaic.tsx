/*
 * Shows the settings of the mosaic's wall in tabs, and locks those that would move photos once the
 * wall has one. The open tab lives in the preferences as three flags: a tap or a search writes
 * them through `changeTab`, and `useTab` reads them back, so the page needs no state of its own
 * for it. Whether the wall is in use is worked out from its cells at each change, and also closes
 * the template picker.
 */
import { useEffect, useLayoutEffect, useState } from 'react'
import { sendLogEvent } from '../../../core/internet/analytics.ts'
import { type Preferences, updatePreferences, usePreferences } from '../../../core/preferences.ts'
import { getPageData } from '../../../core/tree/settingsTree.ts'
import { isFree, readCells } from '../../../event/mosaicCells.ts'
import type { Edit } from '../../../settings/page/editors.ts'
import { RowsPage } from '../../../settings/page/RowsPage.tsx'
import type { PageKey, PageProps } from '../../../settings/registry.ts'
import { push } from '../../../shell/navigation.ts'
import { Covered } from '../../../ui/Covered.tsx'
import { SettingsTabMenu } from '../../../ui/page/SettingsTabMenu.tsx'
import { edits } from './rows.tsx'
import { TemplatePicker } from './TemplatePicker.tsx'
import { useReadable } from './useReadable.ts'

const tabs = [
  { value: 'photo_mosaic_tab_layout', field: 'photoMosaicTabLayout' },
  { value: 'photo_mosaic_tab_marking', field: 'photoMosaicTabMarking' },
  { value: 'photo_mosaic_tab_export', field: 'photoMosaicTabExport' },
] as const

type Tab = (typeof tabs)[number]['value']

/** The wall that guests' photos fill: what it shows, how large it is, and how its photos are marked. */
export function PhotoMosaic(page: PageProps) {
  const { activeTab, search } = page
  // A search can name the tab itself by its key, or a row within the tab that `activeTab` names.
  const found = tabs.find(({ value }) => value === activeTab || value === search?.key)?.value
  // The page begins with the tab that a search has found, and not with the last one that was open.
  const [isReady, setReady] = useState(!found)
  // A layout effect runs before the browser paints. `Wall` is rendered only after it, when the
  // flags already name the found tab.
  useLayoutEffect(() => {
    if (found) changeTab(found)
    setReady(true)
  }, [found])
  return isReady && <Wall {...page} />
}

function Wall(page: PageProps) {
  const { preferences } = usePreferences()
  const [tab, changeTab] = useTab(preferences)
  const rows = getPageData(page.pageKey, preferences?.eventData) ?? []
  const menuItems = rows.flatMap(({ key, title = '' }) => {
    // Rows that are no tab drop out here. If none is left, the page has neither tabs nor a search.
    const value = tabs.find(({ value }) => value === key)?.value
    return value ? { value, label: title } : []
  })
  // Until the wall could be read once, it counts as free.
  const isInUse = useReadable(hasPhotos) ?? false
  const [isChoosing, setChoosing] = useState(false)
  // React renders again at once when state is set here, so the picker is gone before it could be
  // used on a wall with photos. The condition is false by then, which ends the loop.
  if (isChoosing && isInUse) setChoosing(false)

  const openPage: Edit = ({ key, title }) => {
    const pageSection = menuItems.find(({ value }) => value === tab)?.label
    return () => push('SettingsPage', { activePage: key as PageKey, pageTitle: title, pageSection, enableBack: true })
  }

  return (
    <>
      <Covered when={isChoosing}>
        <RowsPage
          {...page}
          enableSearch={menuItems.length > 0}
          tab={tab}
          tabs={
            menuItems.length > 0 && (
              <SettingsTabMenu<Tab> menuItems={menuItems} activeTab={tab} activeItemChanged={changeTab} />
            )
          }
          // Only the backend can make a wall.
          withoutTree={[]}
          edits={{ ...edits, submenu: openPage, mosaic_layout_overlay: () => () => setChoosing(true) }}
          context={{ disableMosaicSettings: isInUse }}
        />
      </Covered>
      {isChoosing && <TemplatePicker onClose={() => setChoosing(false)} />}
    </>
  )
}

/** Undefined for a wall that can't be read. */
function hasPhotos(preferences: Readonly<Preferences>) {
  const cells = readCells(preferences)
  // `every` is true for an empty list, so without the check on length an unreadable wall would
  // pass for a free one.
  return cells.length ? !cells.every(isFree) : undefined
}

/** Which tab is open concerns no other device. */
function useTab(preferences?: Readonly<Preferences>) {
  // If several flags are set, the first in the order of `tabs` wins.
  const open = tabs.find(({ field }) => preferences?.[field])?.value
  useEffect(() => {
    if (!open) changeTab('photo_mosaic_tab_layout')
  }, [open])
  return [open ?? 'photo_mosaic_tab_layout', changeTab] as const
}

function changeTab(tab: Tab) {
  sendLogEvent(tab)
  // Writes all three flags together, so that exactly one is true afterwards.
  updatePreferences(Object.fromEntries(tabs.map(({ value, field }) => [field, value === tab])))
}
