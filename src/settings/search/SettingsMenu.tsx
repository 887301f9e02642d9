/*
 * Puts together the list of ways into the settings: the exits of the event, a row for the
 * favorites, and a container for each section of the tree with a row per page. The list goes to
 * SearchPage as its children. A page row opens its page with the title and section of the nodes it
 * was drawn from, while the favorites are pushed as a screen of their own.
 */
import { push } from '../../app/navigation.ts'
import { EventExits } from '../../event/closing/EventExits.tsx'
import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../../ui/Icon.tsx'
import { MenuIcon } from '../rows/MenuIcon.tsx'
import { PageRow } from '../rows/PageRow.tsx'
import { SettingsSectionContainer } from '../rows/SettingsSectionContainer.tsx'
import { SettingsSectionHeader } from '../rows/SettingsSectionHeader.tsx'
import { useOpenPage } from '../useOpenPage.ts'
import { SearchPage } from './SearchPage.tsx'
import { useSettingsTree } from './useSettingsTree.ts'

/** The way to all settings as long as there is no side menu: the search, which begins with a list of the pages. */
export function SettingsMenu() {
  // Only the two fixed texts go through t. Titles of sections and pages are shown as the tree has
  // them.
  const { t } = useTranslation()
  const openPage = useOpenPage()
  return (
    <SearchPage>
      <SettingsSectionContainer>
        <SettingsSectionHeader title={t('SETTINGS_EVENT_MANAGEMENT')} />
        <EventExits />
      </SettingsSectionContainer>
      <SettingsSectionContainer>
        <PageRow
          icon={<Icon name="favorite" size={20} />}
          title={t('SETTINGS_FAVORITE')}
          onPress={() => push('Favorites')}
        />
      </SettingsSectionContainer>
      {useSettingsTree().map(({ key, title: section = '', childs = [] }) => (
        <SettingsSectionContainer key={key}>
          <SettingsSectionHeader title={section} />
          {childs.map(({ key = '', title }) => (
            <PageRow
              key={key}
              icon={<MenuIcon page={key} />}
              title={title}
              onPress={() => openPage(key, { pageTitle: title, pageSection: section })}
            />
          ))}
        </SettingsSectionContainer>
      ))}
    </SearchPage>
  )
}
