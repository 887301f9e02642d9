import { useTranslation } from '../i18n/i18n.ts'
import { SettingsHeader } from '../ui/header/SettingsHeader.tsx'
import { SettingsSectionContainer } from '../ui/sections/SettingsSectionContainer.tsx'
import { SettingsTextRow } from '../ui/sections/SettingsTextRow.tsx'
import type { PageProps } from './registry.ts'

/** For a key that no page has: those of favourites and of the event's tree may be any text. */
export function MissingPage({ pageTitle, pageSubtitle, fromFavoriteSettings }: PageProps) {
  const { t } = useTranslation()
  return (
    <main>
      <SettingsHeader
        title={pageTitle}
        subtitle={pageSubtitle}
        enableBack
        fromFavoriteSettings={fromFavoriteSettings}
      />
      <SettingsSectionContainer>
        <SettingsTextRow value={t('SETTINGS_PAGE_MISSING')} />
      </SettingsSectionContainer>
    </main>
  )
}
