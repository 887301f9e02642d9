import { useState } from 'react'
import { type TextKey, useTranslation } from '../../../i18n/i18n.ts'
import { type Edit, form, usual } from '../../../settings/page/editors.ts'
import { RowsPage } from '../../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../../settings/registry.ts'
import table from '../../../settings/rules/existingKeys.json'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'

/** Without an event's settings tree the page has all its rows. */
const withoutTree = table.menu_offline_sharing.flatMap(({ keys }) => keys)

const forms = {
  add_contact_details: form('SETTINGS_DROVANA_FILL_IN_CONTACT', {
    contact_name: '',
    phone: '',
    weblink: '',
    organisation: '',
  }),
  add_wifi_details: form('SETTINGS_DROVANA_FILL_IN_WIFI', { wifi_name: '', wifi_password: '', wep_wpa_wpa2: 'WPA' }),
}

/** How guests' phones find this booth's gallery without internet. */
export function Drovana(props: PageProps) {
  const { t } = useTranslation()
  const [warning, setWarning] = useState<TextKey>()
  const hide = () => setWarning(undefined)

  const joining: Edit = (row, value, now) => {
    if (now.drovanaWifiURL) return usual.submenu?.(row, value, now)
    const hasSemicolon = /;/.test(now.wifiName + now.wifiPassword)
    return () => setWarning(hasSemicolon ? 'DROVANA_WIFI_SEMICOLON' : 'DROVANA_GENERATE_LOCAL_GALLERY')
  }

  return (
    <RowsPage
      {...props}
      edits={{ ...forms, generate_qr_network: joining, generate_qr_for_drovana: joining }}
      withoutTree={withoutTree}
    >
      <SettingsBottomSheet
        infoWindow
        show={!!warning}
        onClose={hide}
        title={t('DROVANA_MODAL_TITLE')}
        value={warning && t(warning)}
        infoButtons={[{ title: t('BTN_OK'), onPress: hide }]}
      />
    </RowsPage>
  )
}
