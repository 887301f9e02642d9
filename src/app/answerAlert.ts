// What the buttons of the shared alert do. That depends on the preferences at that moment, not on what the alert says.
import { readPreferences } from '../core/preferences.ts'
import { dataUploader } from '../event/sync/dataUploader.ts'
import { t } from '../i18n/i18n.ts'
import { closeAlert } from '../shell/alert.ts'
import { getEntries, navigate } from '../shell/navigation.ts'
import type { Routes } from '../shell/screens.ts'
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
  } else if (readPreferences().activateDrovana) {
    if (!readPreferences().drovanaWifiURL) showStation()
    startDrovanaServer()
  }
}

/** The page asks for the network as soon as the station runs. */
function showStation() {
  const params = getEntries().at(-1)?.params as Partial<Routes['SettingsPage']> | undefined
  if (params?.activePage === 'menu_offline_sharing') return
  navigate('SettingsPage', {
    activePage: 'menu_offline_sharing',
    pageSection: t('SETTINGS_PRINT_AND_SHARING'),
    pageTitle: t('SETTINGS_OFFLINE_SHARING'),
  })
}

export function onCancelAlert() {
  if (readPreferences().activateDrovana) dataUploader([{ key: 'activate_drovana', val: false }])
  closeAlert()
}
