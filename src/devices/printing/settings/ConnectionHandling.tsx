import { readPreferences, updatePreferences, usePreferences } from '../../../core/preferences.ts'
import {
  PRINT_WCM_IP_WIRED,
  PRINT_WCM_IP_WIRELESS,
  QUENVAR_IP_WIRED,
  QUENVAR_IP_WIRELESS,
} from '../../../core/printers.ts'
import type { SettingChange } from '../../../event/sync/applyChanges.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { ManageQuenvar } from '../ManageQuenvar.ts'
import { forgetModule } from '../printerModule.ts'
import { HandlingSheets, type Shown } from './HandlingSheets.tsx'

/** How the print box is found. */
export function BoxHandling(sheets: Shown) {
  const { t } = useTranslation()
  const { preferences } = usePreferences()
  return (
    <HandlingSheets
      {...sheets}
      value={preferences?.printingSelectorQuenvarConnectionHandling || 'auto'}
      options={[{ value: 'auto', label: t('SETTINGS_PRINTER_QUENVAR_AUTO') }]}
      onChoose={changeBox}
      addressTitle={t('SETTINGS_PRINTER_QUENVAR_ENTER_IP')}
      address={preferences?.quenvarManualIp}
      usual={[
        { value: QUENVAR_IP_WIRED, label: t('SETTINGS_PRINTER_QUENVAR_DEFAULT_WIRED') },
        { value: QUENVAR_IP_WIRELESS, label: t('SETTINGS_PRINTER_QUENVAR_DEFAULT_WIRELESS') },
      ]}
      onEnter={(address) => changeBox('manual', address)}
    />
  )
}

/** The operator connects the box again. */
function changeBox(handling: string, address?: string) {
  ManageQuenvar.shared.disconnectQuenvar()
  const changes: SettingChange[] = [
    { key: 'printing_selector_quenvar_connection_handling', val: handling },
    { key: 'quenvar_box_connected', val: false },
    { key: 'printer_selected', val: null },
  ]
  if (address) changes.push({ key: 'quenvar_manual_ip', val: address })
  if (handling === 'auto' && readPreferences().quenvarAutoIp !== '')
    changes.push({ key: 'quenvar_auto_ip', val: QUENVAR_IP_WIRELESS })
  dataUploader(changes)
}

const usualModules: readonly unknown[] = [PRINT_WCM_IP_WIRED, PRINT_WCM_IP_WIRELESS]

/** How the wireless module of a printer is found. */
export function ModuleHandling(sheets: Shown) {
  const { t } = useTranslation()
  const { preferences } = usePreferences()
  const host = preferences?.printingWCMHost
  const usual = [
    { value: PRINT_WCM_IP_WIRED, label: t('SETTINGS_PRINTER_WCM_WIRED') },
    { value: PRINT_WCM_IP_WIRELESS, label: t('SETTINGS_PRINTER_WCM_WIRELESS') },
  ]
  return (
    <HandlingSheets
      {...sheets}
      value={host && usualModules.includes(host) ? host : 'manual'}
      options={usual}
      onChoose={(value) => (value === 'manual' ? setModuleHandling(value) : changeModule(value))}
      addressTitle={`${t('SETTINGS_PRINTER_WCM')}: ${t('SETTINGS_PRINTER_QUENVAR_ENTER_IP')}`}
      address={host}
      usual={usual}
      onEnter={changeModule}
    />
  )
}

function changeModule(host: string) {
  // Another module may answer there by now.
  forgetModule(host)
  updatePreferences({ printingWCMHost: host })
  setModuleHandling(usualModules.includes(host) ? 'auto' : 'manual')
}

const setModuleHandling = (val: string) => dataUploader([{ key: 'printing_selector_print_connection_handling', val }])
