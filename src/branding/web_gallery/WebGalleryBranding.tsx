/*
 * Draws the settings of the web gallery as tabs of rows and lays three things over them: the style
 * editor, the passcode entry and a notice that the internet is missing. The rows come from
 * eventData, so a change of it draws them anew. Pressing the styles or choosing a passcode only
 * sets state here; the editor then stores its own text, and endPasscode stores the protection. The
 * notice is withheld while either is open or the page is not in focus.
 */
import { useState } from 'react'
import { useOnline } from '../../core/internet/useOnline.ts'
import { readPreferences, usePreference } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { getPageData } from '../../core/tree/settingsTree.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import { getPageSections, type SettingsItem } from '../../settings/page/sections.ts'
import { Password } from '../../settings/passcode/Password.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { getExistingKeys, listKeys } from '../../settings/rules/existingKeys.ts'
import { goBack, useIsFocused } from '../../shell/navigation.ts'
import { Covered } from '../../ui/Covered.tsx'
import { SettingsTabMenu } from '../../ui/page/SettingsTabMenu.tsx'
import { ErrorSheet } from '../../ui/sheet/ErrorSheet.tsx'
import { StyleEditor } from './StyleEditor.tsx'
import { keepProtection, listFonts, protectWith, webGalleryEdits } from './webGalleryEdits.ts'

const tabKeys = listKeys('menu_web_gallery_branding_tabs')
const isTab = (key = '') => tabKeys.includes(key)

/**
 * A row is a tab by its key alone. Other rows are dropped, and a missing title leaves an empty
 * label.
 */
const listTabs = (rows: readonly EventDataNode[]) =>
  rows.flatMap(({ key = '', title = '' }) => (isTab(key) ? { value: key, label: title } : []))

/** The look of the gallery that guests see on their phones. */
export function WebGalleryBranding({ search, activeTab, ...page }: PageProps) {
  const eventData = usePreference('eventData')
  const rows = getPageData(page.pageKey, eventData) ?? []
  // The route's tab counts for the first drawing only; afterwards the menu alone changes it.
  const [tab, setTab] = useState(activeTab ?? 'webgallery_branding_tab_text')
  // They stay where they are under the operator's finger, whatever becomes of the event.
  const [tabs, setTabs] = useState(() => listTabs(rows))
  // Tabs that arrive after the first drawing are still taken, but once. Setting state while
  // drawing does not go round in circles here, because the list is no longer empty the next time.
  if (!tabs.length && listTabs(rows).length) setTabs(listTabs(rows))
  const focused = useIsFocused()
  const [asksPasscode, setAsksPasscode] = useState(false)
  // The row whose styles are being edited; having one is also what opens the editor.
  const [styles, editStyles] = useState<SettingsItem>()

  // Gets a code when one was entered and none when the entry is closed; an empty code counts as
  // none. Then the protection is settled from the preferences of this moment, not from those of
  // the last drawing.
  function endPasscode(code?: string) {
    setAsksPasscode(false)
    dataUploader(code ? protectWith(code) : keepProtection(readPreferences()))
  }

  return (
    <>
      <Covered when={asksPasscode}>
        <RowsPage
          {...page}
          enableBack={page.enableBack || !!search}
          // Who has searched for a tab, or for what stands above them, wants all of its rows.
          search={
            search && !isTab(search.key) && search.key !== 'tab_logo_gallery_name' ? { title: search.title } : undefined
          }
          first={getPageSections(rows, getExistingKeys(page.pageKey))}
          tabs={
            tabs.length > 0 && <SettingsTabMenu menuItems={tabs} activeTab={tab} activeItemChanged={setTab} scroll />
          }
          tab={tab}
          withoutTree={[]}
          edits={{
            ...webGalleryEdits(() => setAsksPasscode(true)),
            // The whole row is kept, since the editor takes its title, description and present
            // value from it.
            tab_custom_css_global_code: (row) => () => editStyles(row),
          }}
          context={{
            fonts: ['tab_text_header_style', 'tab_logo_typeface_style'].flatMap((key) => listFonts(key, { eventData })),
          }}
          // The page's rows have the tab's name as their key.
          notice={focused && !asksPasscode && !styles && <InternetNeeded key={`internet ${tab}`} />}
        >
          <StyleEditor row={styles} onClose={() => editStyles(undefined)} />
        </RowsPage>
      </Covered>
      <Password show={asksPasscode} webGallerySettings onDone={endPasscode} onClose={() => endPasscode()} />
    </>
  )
}

/** Asks each time that it is drawn anew. */
function InternetNeeded() {
  const { t } = useTranslation()
  const online = useOnline()
  // Closing the notice leaves the page instead of uncovering its rows.
  return <ErrorSheet text={t('WEB_GALLERY_BRANDING_INTERNET_CONNECTION')} show={!online} onClose={goBack} />
}
