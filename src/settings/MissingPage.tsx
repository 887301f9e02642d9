import { useTranslation } from '../i18n/i18n.ts'
import { SettingsHeader } from '../ui/header/SettingsHeader.tsx'
import { SettingsSectionContainer } from '../ui/rows/SettingsSectionContainer.tsx'
import { SettingsTextRow } from '../ui/rows/SettingsTextRow.tsx'
import type { PageProps } from './registry.ts'

/** Stands in for a settings page that isn't built yet, or that nobody knows. */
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
