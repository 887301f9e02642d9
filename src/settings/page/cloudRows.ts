/*
 * Puts two upload buttons below the switch of each cloud drive that is connected, and leaves other
 * rows as they are. A button's key also finds its progress in the context's `uploads`, so the two
 * have to be spelled alike.
 */
import type { Preferences } from '../../core/preferences.ts'
import { type TextKey, t } from '../../i18n/i18n.ts'
import type { RowContext } from '../rules/context.ts'
import type { SettingsItem } from './sections.ts'

/** The switches of the cloud drives, with what can be done while each is on. */
const drives = {
  connect_google_drive: { field: 'connectGoogleDrive', name: 'SETTING_CLOUD_DRIVE', suffix: 'drive' },
  connect_dropbox: { field: 'connectDropbox', name: 'SETTING_CLOUD_DROPBOX', suffix: 'dropbox' },
} as const

/** Adds to each connected drive the rows that fill it. */
export const withCloudRows = (
  rows: readonly SettingsItem[],
  preferences: Readonly<Preferences> | undefined,
  { uploads }: RowContext,
) =>
  rows.flatMap((row): SettingsItem[] => {
    const drive = drives[row.key as keyof typeof drives]
    // Without preferences no drive counts as connected.
    if (!drive || !preferences?.[drive.field]) return [row]
    const button = (files: string, title: TextKey, description: TextKey): SettingsItem => {
      // For the rendered files of Google Drive this gives `upload_rendered_files_drive`.
      const key = `upload_${files}_files_${drive.suffix}`
      // Before any upload is known, the button has no value; later it ends like "3/10".
      const last = uploads?.[key]
      return {
        key,
        option: 'button',
        title: t(title),
        description: `${t(description)} ${t(drive.name)}`,
        value: last && `${t('SETTINGS_TRIGGER_BG_UPLOADED')} ${last.completed}/${last.total}`,
      }
    }
    return [
      row,
      button('rendered', 'SETTING_CLOUD_BUTTON_UPLOAD_RENDERED', 'SETTING_CLOUD_BUTTON_UPLOAD_RENDERED_DESCRIPTION'),
      button('original', 'SETTING_CLOUD_BUTTON_UPLOAD_ORIGINALS', 'SETTING_CLOUD_BUTTON_UPLOAD_ORIGINALS_DESCRIPTION'),
    ]
  })
