/*
 * Shows the settings rows for offline sharing and leads an operator from a running station to a
 * network that phones can join. One check, findFault, serves two moments: while rendering, a
 * change in its answer opens the WiFi form or a warning, and on a tap of either code row a fault
 * shows the warning instead of the usual submenu. The warning sheet holds a text key, and no key
 * means that it is closed.
 */
import { useState } from 'react'
import { type Preferences, useFromPreferences } from '../../../core/preferences.ts'
import { type TextKey, useTranslation } from '../../../i18n/i18n.ts'
import { type Edit, form, usual } from '../../../settings/page/editors.ts'
import { RowsPage } from '../../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../../settings/registry.ts'
import { listKeys } from '../../../settings/rules/existingKeys.ts'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'

const forms = {
  add_contact_details: form('SETTINGS_DROVANA_FILL_IN_CONTACT', {
    contact_name: '',
    phone: '',
    weblink: '',
    organisation: '',
  }),
  add_wifi_details: form('SETTINGS_DROVANA_FILL_IN_WIFI', { wifi_name: '', wifi_password: '', wep_wpa_wpa2: 'WPA' }),
}

/** Why phones can't join the station's network by a code. */
function findFault({ drovanaWifiURL, wifiName, wifiPassword }: Readonly<Preferences>) {
  // An existing network code settles the matter, whatever name and password say. Without one,
  // "Party" and "a;b" give the semicolon warning, while unset fields give the general one.
  if (drovanaWifiURL) return undefined
  return /;/.test(wifiName + wifiPassword) ? 'DROVANA_WIFI_SEMICOLON' : 'DROVANA_GENERATE_LOCAL_GALLERY'
}

const isRunning = (now: Readonly<Preferences>) => now.activateDrovana && !!now.drovanaDeviceIP

/** How guests' phones find this booth's gallery without internet. */
export function Drovana(props: PageProps) {
  const { t } = useTranslation()
  const [warning, setWarning] = useState<TextKey>()
  const hide = () => setWarning(undefined)

  // A station that nobody can join changes nothing for guests, so whoever starts one is led on to its network.
  const fault = useFromPreferences((now) => (isRunning(now) ? findFault(now) : undefined))
  const [known, setKnown] = useState(fault)
  const [next, setNext] = useState<string>()
  // Setting state during render makes React render again at once, and storing the new fault first
  // ends the loop. As `known` starts with the current fault, a station that already runs when the
  // page opens triggers nothing; only a later change does.
  if (fault !== known) {
    setKnown(fault)
    setNext(fault === 'DROVANA_GENERATE_LOCAL_GALLERY' ? 'add_wifi_details' : undefined)
    if (fault === 'DROVANA_WIFI_SEMICOLON') setWarning(fault)
  }

  // The fault is worked out from the preferences handed over with the tap, not from the last
  // render.
  const joining: Edit = (row, value, now) => {
    const fault = findFault(now)
    return fault ? () => setWarning(fault) : usual.submenu?.(row, value, now)
  }

  return (
    <RowsPage
      {...props}
      edits={{ ...forms, generate_qr_network: joining, generate_qr_for_drovana: joining }}
      withoutTree={listKeys('menu_offline_sharing')}
      next={next}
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
