// What the buttons of the shared alert do. That depends on the preferences at that moment, not on what the alert says.
import { readPreferences } from '../core/preferences.ts'
import { dataUploader } from '../event/sync/dataUploader.ts'
import { t } from '../i18n/i18n.ts'
import { closeAlert } from '../shell/alert.ts'
import { navigate } from '../shell/navigation.ts'
import { lacksLogin } from './watchers/askForLogin.ts'
import { startDrovanaServer } from './watchers/runStation.ts'

export function onConfirmAlert() {
  closeAlert()
  if (lacksLogin()) {
    navigate('SettingsPage', {
      activePage: 'menu_google_drive_dropbox',
      pageSection: t('SETTINGS_PRINT_AND_SHARING'),
      pageTitle: t('SETTINGS_GOOGLE_DRIVE_DROPBOX'),
    })
  } else if (readPreferences().activateDrovana) startDrovanaServer()
}

export function onCancelAlert() {
  if (readPreferences().activateDrovana) dataUploader([{ key: 'activate_drovana', val: false }])
  closeAlert()
}
