import type { Preferences } from '../../core/preferences.ts'
import { t } from '../../i18n/i18n.ts'
import type { SettingsItem } from './sections.ts'

/** The switches of the cloud drives, with what can be done while each is on. */
const drives = {
  connect_google_drive: { field: 'connectGoogleDrive', name: 'SETTING_CLOUD_DRIVE', suffix: 'drive' },
  connect_dropbox: { field: 'connectDropbox', name: 'SETTING_CLOUD_DROPBOX', suffix: 'dropbox' },
} as const

/** Adds to each connected drive the rows that fill it. */
export const withCloudRows = (rows: readonly SettingsItem[], preferences: Readonly<Preferences> | undefined) =>
  rows.flatMap((row): SettingsItem[] => {
    const drive = drives[row.key as keyof typeof drives]
    if (!drive || !preferences?.[drive.field]) return [row]
    const to = t(drive.name)
    return [
      row,
      {
        key: `upload_rendered_files_${drive.suffix}`,
        option: 'button',
        title: t('SETTING_CLOUD_BUTTON_UPLOAD_RENDERED'),
        description: `${t('SETTING_CLOUD_BUTTON_UPLOAD_RENDERED_DESCRIPTION')} ${to}`,
      },
      {
        key: `upload_original_files_${drive.suffix}`,
        option: 'button',
        title: t('SETTING_CLOUD_BUTTON_UPLOAD_ORIGINALS'),
        description: `${t('SETTING_CLOUD_BUTTON_UPLOAD_ORIGINALS_DESCRIPTION')} ${to}`,
      },
    ]
  })
